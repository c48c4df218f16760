using HammerHatch.Engine.Text;
using HammerHatch.Player;
using HammerHatch.Rivals;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>Who fights whom in a duel: both faces with their names, the player on the left.</summary>
public sealed class BattleDuelists : Component
{
    private const float PlateWidth = 490, PlateHeight = 168, FaceSize = 136, EmblemSize = 172;

    public required AvatarViewSlot selfAvatarSlot { get; init; }

    public required AvatarViewSlot opponentAvatarSlot { get; init; }

    public required Label selfName { get; init; }

    public required Label opponentName { get; init; }

    public void Show(BattlePlunderMatchSnapshot? match)
    {
        if (match is not { LocalSquad.Display: { } self, OpponentSquad.Display: { } opponent })
        {
            GLog.LogError("=== UIModeBattleFight: 竞技双方资料快照缺失 ===");
            return;
        }
        selfAvatarSlot.SetDynamicData(self.AvatarDynamic, self.Gender);
        selfName.Text = self.DisplayName;
        opponentAvatarSlot.SetDynamicData(opponent.AvatarDynamic, opponent.Gender);
        opponentName.Text = opponent.DisplayName;
    }

    /// <summary>Puts them at the top of a page.</summary>
    public static BattleDuelists AddTo(SceneObject page)
    {
        SceneObject root = page.Layer("duelists");
        (AvatarViewSlot selfFace, Label selfName) = Side(root, "self", 24, isLeft: true);
        (AvatarViewSlot opponentFace, Label opponentName) = Side(root, "opponent", 1080 - 24 - PlateWidth, isLeft: false);
        SceneObject emblem = root.Icon("vs", "round_button", 540, 112, EmblemSize).Object;
        emblem.Icon("swords", "icon_feature_lobby", EmblemSize / 2, EmblemSize / 2 - 4, EmblemSize * 0.72f);
        return root.Add(new BattleDuelists { selfAvatarSlot = selfFace, selfName = selfName, opponentAvatarSlot = opponentFace, opponentName = opponentName });
    }

    private static (AvatarViewSlot, Label) Side(SceneObject root, string name, float x, bool isLeft)
    {
        const float edge = (PlateHeight - FaceSize) / 2, room = PlateWidth - FaceSize - EmblemSize / 2 - 3 * edge;
        Image plate = root.Plate(name, "plate_dark", x, 24, PlateWidth, PlateHeight);
        plate.CatchesTouches = false;
        AvatarViewSlot face = plate.Object.Avatar("face", isLeft ? edge : PlateWidth - edge - FaceSize, edge, FaceSize);
        float text = isLeft ? FaceSize + 2 * edge : PlateWidth - FaceSize - 2 * edge;
        Label label = plate.Object.Title("name", Words.Plain(), text, PlateHeight / 2, room, 40, align: isLeft ? TextAlign.Left : TextAlign.Right);
        return (face, label);
    }
}
