/*
 * Shows one rival on a card and reports taps on it. Build lays out the card and hands both the
 * card's and the fight button's taps to the same callback, with the slot itself as argument.
 * SetData then fills or hides the card and keeps the rival in opponent, where the popup reads him
 * when a tap arrives. Jump is a short greeting that the popup plays once a rival is chosen.
 */
using System.Globalization;
using HammerHatch.Engine.Tweens;
using HammerHatch.Names;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

/// <summary>One neighbour on the ladder: who he is, how strong, and what beating him brings.</summary>
public sealed class ArenaChallengeSlot : Component
{
    public const float Width = 856, Height = 270;

    private const string VictoryScoreLocalizationKey = "arena:score_add";

    public required AvatarViewHubNamePower opponentView { get; init; }

    public required Label victoryScore { get; init; }

    public required Button button { get; init; }

    /// <summary>Who is shown now.</summary>
    public ArenaChallengeOpponent? opponent { get; private set; }

    public void SetData(ArenaChallengeOpponent? rival)
    {
        // Set before the early return, so an empty card also forgets its former rival and a tap on
        // it finds nobody.
        opponent = rival;
        Object.Active = rival != null;
        if (rival == null) return;
        ArenaRobotEntry robot = rival.Robot;
        opponentView.SetData(AgentNameGeneratorDefault.WithSpaces(robot.DisplayName), robot.NameInfo.languageCode, rival.EstimatedPower, robot.AvatarDynamic, robot.Gender);
        // The colour follows from the robot's index, as it does in the ladder's rows and on the
        // door plate.
        opponentView.avatarViewSlot!.back!.Color = AvatarKit.CrowdColor(robot.Index);
        victoryScore.Say(VictoryScoreLocalizationKey, UILocalizationArgument.Raw(rival.VictoryScore.ToString(CultureInfo.InvariantCulture)));
    }

    /// <summary>He is glad to be asked.</summary>
    public void Jump()
    {
        RectTransform face = opponentView.avatarViewSlot!.Rect;
        Tween.KillAll(face, complete: true);
        // The height read here is where the second tween brings the face back to.
        float rest = face.AnchoredPosition.Y;
        // Up 22 in 0.12 seconds, then down in 0.14; the fall is started by the rise's completion,
        // so the two do not write the position together.
        _ = face.TweenAnchoredY(rest + 22, 0.12f).WithEase(Ease.OutQuad).Unscaled().OnComplete(() => _ = face.TweenAnchoredY(rest, 0.14f).WithEase(Ease.InQuad).Unscaled());
    }

    /// <param name="isEven">The even match has the yellow button.</param>
    internal static ArenaChallengeSlot Build(SceneObject parent, float x, float y, bool isEven, Action<ArenaChallengeSlot> tapped)
    {
        // Captured by both tap handlers and null until the return statement assigns it.
        ArenaChallengeSlot? slot = null;
        SceneObject card = parent.Card("rival", x, y, Width, Height).Object;
        card.MakeButton().Clicked += () => tapped(slot!);
        AvatarViewSlot face = card.Avatar("face", 24, 28, 204);
        face.dynamicAvatarSlot!.Enliven();
        Label name = card.Note("name", Words.Plain(), 256, 62, 570, 40);
        card.Icon("swords", "icon_feature_lobby", 284, 126, 60);
        Label power = card.Note("power", Words.Plain(), 326, 128, 190, 38, KitColors.Quiet);
        card.Icon("trophy", "icon_item_point_trophy", 284, 204, 66);
        Label score = card.Title("score", Words.Plain(), 330, 206, 190, 50, KitColors.Gold, KitColors.LinePrimary, Engine.Text.TextAlign.Left);
        Button fight = card.Button("btn_challenge", isEven ? ButtonLook.Primary : ButtonLook.Secondary, "lobby:fight", Width - 330, 128, 304, 112, () => tapped(slot!), 42);
        return slot = card.Add(new ArenaChallengeSlot
        {
            opponentView = card.Add(new AvatarViewHubNamePower { avatarViewSlot = face, textName = name, textPower = power }), victoryScore = score, button = fight,
        });
    }
}
