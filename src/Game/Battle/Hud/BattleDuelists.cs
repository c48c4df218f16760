/*
 * Builds, fills and moves the heading of a duel: two mirrored plates with an emblem between them.
 * AddTo creates the objects, and Show fills them from the match snapshot and places them to suit
 * the current battle state. While enabled, the component listens for phase changes: FightStart
 * plays the entrance and FightEnd greys the loser's face. Every movement goes through Place, which
 * measures from each plate's Home.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Names;
using HammerHatch.Player;
using HammerHatch.Rivals;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// Who fights whom in a duel: both faces with their names, the player on the left. They come in from both sides when the first blows
/// fall, and whoever has lost turns grey.
/// </summary>
public sealed class BattleDuelists : Component
{
    /// <summary>
    /// On the width of 1080 used below, the plates cover 24 to 514 and 566 to 1056.
    /// </summary>
    private const float PlateWidth = 490, PlateHeight = 168, FaceSize = 136, EmblemSize = 172, Edge = 24;
    private const float SlideSeconds = 0.28f, LandSeconds = 0.2f;
    private const string LandSound = "sfxgroup_battle_impact_hammer";

    private static readonly Rgba Grey = Rgba.Hex("6E6478");

    public required BattleDuelist Self { get; init; }

    public required BattleDuelist Opponent { get; init; }

    public required SceneObject Emblem { get; init; }

    public void Show(BattlePlunderMatchSnapshot? match)
    {
        if (match is not { LocalSquad.Display: { } self, OpponentSquad.Display: { } opponent })
        {
            GLog.LogError("=== UIModeBattleFight: 竞技双方资料快照缺失 ===");
            return;
        }
        Self.Show(self);
        Opponent.Show(opponent);
        // If the fight is already running, the entrance is over and everything stands in place.
        // Otherwise the plates wait outside: 490 + 24 = 514 pixels is just enough to push the left
        // one from 24 to -490.
        bool isFighting = BattleSystem.TryGetInstance(out BattleSystem? battle) && battle.CurrentBattleState == BattleStates.FightRun;
        Place(isFighting ? 0 : PlateWidth + Edge, isFighting ? 1 : 0);
    }

    /// <summary>Puts them at the top of a page.</summary>
    public static BattleDuelists AddTo(SceneObject page)
    {
        SceneObject root = page.Layer("duelists");
        BattleDuelist self = Side(root, "self", isLeft: true), opponent = Side(root, "opponent", isLeft: false);
        SceneObject emblem = root.Icon("vs", "round_button", 540, 112, EmblemSize).Object;
        emblem.Icon("swords", "icon_feature_lobby", EmblemSize / 2, EmblemSize / 2 - 4, EmblemSize * 0.72f);
        return root.Add(new BattleDuelists { Self = self, Opponent = opponent, Emblem = emblem });
    }

    protected override void OnEnable() => EventManager.StartListening<BattlePhaseArgs>(EventNameBattle.EVENT_BATTLE_PHASE_CHANGED, OnPhase);

    protected override void OnDisable()
    {
        EventManager.StopListening<BattlePhaseArgs>(EventNameBattle.EVENT_BATTLE_PHASE_CHANGED, OnPhase);
        // The entrance tweens carry this component as their target, so this stops them from moving
        // the plates after it is disabled.
        Tween.KillAll(this);
    }

    private static BattleDuelist Side(SceneObject root, string name, bool isLeft)
    {
        // With these sizes edge is 16 and room is 490 - 136 - 86 - 48 = 220, which keeps the text
        // clear of the face and of the emblem's half. The text starts at 168 on the left plate and
        // ends at 322 on the right one.
        const float edge = (PlateHeight - FaceSize) / 2, room = PlateWidth - FaceSize - EmblemSize / 2 - 3 * edge;
        Image plate = root.Plate(name, "plate_dark", isLeft ? Edge : 1080 - Edge - PlateWidth, 24, PlateWidth, PlateHeight);
        plate.CatchesTouches = false;
        AvatarViewSlot face = plate.Object.Avatar("face", isLeft ? edge : PlateWidth - edge - FaceSize, edge, FaceSize);
        float text = isLeft ? FaceSize + 2 * edge : PlateWidth - FaceSize - 2 * edge;
        TextAlign align = isLeft ? TextAlign.Left : TextAlign.Right;
        return plate.Object.Add(new BattleDuelist
        {
            Face = face,
            Name = plate.Object.Title("name", Words.Plain(), text, PlateHeight / 2, room, 40, align: align),
            Number = plate.Object.Title("number", Words.Plain(), text, PlateHeight / 2 + 24, room, 32, KitColors.Faded, align: align),
        });
    }

    private void OnPhase(BattlePhaseArgs? phase)
    {
        if (phase?.state == BattleStates.FightStart) ComeIn();
        // Both may fall at once, or neither: then the player has lost.
        else if (phase?.state == BattleStates.FightEnd)
            (BattleUnitControl.PlayerUnit is { isDead: false } && BattlePlunderControl.OpponentHero is { isDead: true } ? Opponent : Self).Tint(Grey, 0.66f);
    }

    private void ComeIn()
    {
        // Drops an entrance that is still running, since its tweens would fight with the new ones
        // over the same positions.
        Tween.KillAll(this);
        Place(PlateWidth + Edge, 0);
        Tween.Value(PlateWidth + Edge, 0, SlideSeconds, away => Place(away, 0)).WithEase(Ease.OutCubic).WithTarget(this).Unscaled();
        // The delay equals the slide, so the emblem appears as the plates arrive, shrinks from 1.9
        // to its normal size and sounds on landing, 0.48 seconds after the start. Being unscaled,
        // both tweens keep their pace when the game's time scale changes.
        Tween.Value(1.9f, 1, LandSeconds, size => Place(0, size)).WithEase(Ease.InCubic).WithDelay(SlideSeconds).WithTarget(this).Unscaled()
            .OnComplete(() => AudioManager.PlayEffect(LandSound));
    }

    /// <param name="away">Pixels by which the plates are still outside.</param>
    /// <param name="emblem">Size of the sign between them; 0 before it is there.</param>
    private void Place(float away, float emblem)
    {
        // Opposite signs send each plate out over its own side.
        Self.Rect.AnchoredPosition = Self.Home - new Vector2(away, 0);
        Opponent.Rect.AnchoredPosition = Opponent.Home + new Vector2(away, 0);
        Emblem.Active = emblem > 0;
        Emblem.Transform.LocalScale = new Vector2(emblem);
    }
}

/// <summary>One of the two: a face with its name.</summary>
public sealed class BattleDuelist : Component
{
    public required AvatarViewSlot Face { get; init; }

    public required Label Name { get; init; }

    /// <summary>The number behind a name that the game has given.</summary>
    public required Label Number { get; init; }

    /// <summary>Where the plate lies.</summary>
    public Vector2 Home { get; private set; }

    public void Show(BattleParticipantDisplaySnapshot person)
    {
        Face.SetDynamicData(person.AvatarDynamic, person.Gender);
        string name = AgentNameGeneratorDefault.WithSpaces(person.DisplayName);
        // A name that WithSpaces has changed is taken to end in a number. A result such as "Red
        // Fox 12" is cut at its last space into "Red Fox" and "12"; an unchanged name is kept
        // whole and the number stays empty.
        bool hasNumber = name != person.DisplayName;
        int end = hasNumber ? name.LastIndexOf(' ') : name.Length;
        (Name.Text, Number.Text) = (name[..end], name[end..].Trim());
        Name.Size = hasNumber ? 36 : 40;
        // Side puts the number 24 below the plate's middle, so an offset of 24 returns a lone name
        // to the middle, and 44 lifts it to make room for the number.
        Name.Rect.AnchoredPosition = Name.Rect.AnchoredPosition with { Y = Number.Rect.AnchoredPosition.Y + (hasNumber ? 44 : 24) };
        // Removes the grey that an earlier defeat may have left.
        Tint(default, 0);
    }

    /// <summary>Colours the face.</summary>
    public void Tint(Rgba color, float amount)
    {
        foreach (Image image in Face.Object.FindAll<Image>()) (image.Flash, image.FlashAmount) = (color, amount);
    }

    /// <summary>
    /// Has to be read before Place first moves the plate, or the shifted position would become the
    /// one that it returns to.
    /// </summary>
    protected override void OnCreate() => Home = Rect.AnchoredPosition;
}
