/*
 * Slides a plate in with a newcomer's face, name and the seat count, and takes it away again after
 * a while. Announce fills the plate and sets the countdown in left; FrameUpdate runs it down and
 * calls Move when it ends. That same countdown tells Announce whether the plate is already in
 * view.
 */
using System.Globalization;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Names;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

/// <summary>Tells at the foot of the ladder who has just come in: newcomers stand at its end, where nobody looks.</summary>
public sealed class ArenaDoor : Component, IFrameUpdate
{
    private const float Width = 760, Height = 108, ShownSeconds = 2.6f, ComeSeconds = 0.25f, Below = 150;

    private LabelFont? nameFont;
    /// <summary>
    /// Seconds the plate still stays; zero or less means it is away or leaving.
    /// </summary>
    private float left;

    public required CanvasGroup Group { get; init; }

    public required AvatarViewSlot Face { get; init; }

    public required Label NameText { get; init; }

    public required Label Seats { get; init; }

    /// <param name="seated">How many are there now, the player among them.</param>
    public void Announce(ArenaRobotEntry newcomer, int seated)
    {
        Face.SetDynamicData(newcomer.AvatarDynamic, newcomer.Gender);
        Face.back!.Color = AvatarKit.CrowdColor(newcomer.Index);
        NameText.Text = AgentNameGeneratorDefault.WithSpaces(newcomer.DisplayName);
        (nameFont ??= new LabelFont(NameText)).UseLanguageAsync(newcomer.NameInfo.languageCode).Forget();
        // The added one is the player's seat, since RobotCount leaves him out.
        Seats.Text = string.Create(CultureInfo.InvariantCulture, $"{seated}/{ArenaRobotScoreboard.RobotCount + 1}");
        // If a second newcomer arrives while the plate stands, the words change in place and the
        // time starts anew, without another slide.
        if (left <= 0) Move(from: -Below, to: 0, alpha: 1, Ease.OutBack);
        left = ShownSeconds;
    }

    public void FrameUpdate()
    {
        if (left <= 0) return;
        left -= Time.UnscaledDelta;
        // Reached once per showing, because the next frame returns at the first test.
        if (left <= 0) Move(from: 0, to: -Below, alpha: 0, Ease.InQuad);
    }

    /// <summary>
    /// The plate starts invisible with no time left, so the next Announce slides it in.
    /// </summary>
    protected override void OnEnable() => (left, Group.Alpha) = (0, 0);

    protected override void OnDisable()
    {
        nameFont?.Cancel();
        Tween.KillAll(this);
    }

    private void Move(float from, float to, float alpha, Ease ease)
    {
        // Ends an unfinished slide or fade; otherwise two tweens would write the same position and
        // alpha.
        Tween.KillAll(this);
        // Half the height is taken off: 0 gives -54, the plate's resting place in its box, and
        // -150 gives -204, below it.
        _ = Tween.Value(from, to, ComeSeconds, y => Group.Rect.AnchoredPosition = Group.Rect.AnchoredPosition with { Y = y - Height / 2 }).WithEase(ease).WithTarget(this).Unscaled();
        _ = Group.TweenAlpha(alpha, ComeSeconds).WithTarget(this).Unscaled();
    }

    /// <param name="foot">Where it stands, from the parent's top.</param>
    internal static ArenaDoor Build(SceneObject parent, float foot)
    {
        SceneObject place = parent.Box("door", 540 - Width / 2, foot - Height, Width, Height), plate = place.Plate("plate", "plate_dark", 0, 0, Width, Height).Object;
        // Touches go through the plate to the list beneath it.
        plate.Get<Image>()!.CatchesTouches = false;
        AvatarViewSlot face = plate.Avatar("face", 16, 12, 84);
        Label name = plate.Title("name", Words.Plain(), 120, 38, 470, 34, align: TextAlign.Left);
        plate.Title("text", ArenaViewSlot.PlayerEnteringLocalizationKey, 120, 76, 470, 26, KitColors.Gold, align: TextAlign.Left);
        Label seats = plate.Title("seats", Words.Plain(), Width - 32, Height / 2, 140, 38, align: TextAlign.Right);
        return place.Add(new ArenaDoor { Group = plate.Add(new CanvasGroup()), Face = face, NameText = name, Seats = seats });
    }
}
