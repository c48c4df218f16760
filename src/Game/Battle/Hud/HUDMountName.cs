/*
 * Shows a mount's name at the screen position of a point in the world. Show fills the label and
 * starts one tween sequence that ends by hiding the object, while LateUpdate keeps the root on the
 * moving point. The root follows the world and only the label inside it rises, so the two
 * movements never write to the same rectangle.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>The name of a mount over its rider: it rises, stays a second and fades, also while the game stands still.</summary>
public sealed class HUDMountName : Component, ILateUpdate
{
    private const float EnterDuration = 0.25f, EnterOffsetY = 16, VisibleDuration = 1, FadeDuration = 0.25f, TextSize = 40, TextWidth = 600;

    private Tween? motion;
    private Transform? place;

    public static Template Template { get; } = new("hud_mount_name", Build);

    public required CanvasGroup Group { get; init; }

    public required Label Text { get; init; }

    public LateGroup LateGroup => LateGroup.HeadUp;

    /// <param name="key">Key of the name.</param>
    /// <param name="fallback">Stands where no language has a word for it.</param>
    /// <param name="over">The point of the world over which it hangs.</param>
    public void Show(string key, string fallback, Transform over)
    {
        // The old sequence ends by hiding the object and would cut the new name short.
        motion?.Kill();
        place = over;
        Text.Say(key);
        if (string.IsNullOrWhiteSpace(Text.Text)) Text.Text = fallback;
        Object.Active = true;
        Group.Alpha = 0;
        Text.Rect.AnchoredPosition = new Vector2(0, -EnterOffsetY);
        // Rise and fade-in share the first 0.25 seconds, the name stands until 1.25, and at 1.5 it
        // is gone and the object inactive.
        motion = Tween.Sequence()
            .Append(Group.TweenAlpha(1, EnterDuration))
            .Join(Text.Rect.TweenAnchoredY(0, EnterDuration).WithEase(Ease.OutCubic))
            .Wait(VisibleDuration)
            .Append(Group.TweenAlpha(0, FadeDuration))
            .Call(() => Object.Active = false)
            .Unscaled();
        // Places the name at once, so that it is not first seen where the previous one hung.
        LateUpdate();
    }

    public void LateUpdate()
    {
        // When the point is gone, the name stays where it was last and finishes its fade.
        if (place is not { } over || !over.Object.Exists() || !HUDManager.TryGetInstance(out HUDManager? hud)) return;
        Vector2 point = hud.GetScreenPos(over.Position);
        Transform.Position = new Vector3(point, 0);
    }

    /// <summary>
    /// A running sequence would otherwise go on working on destroyed objects.
    /// </summary>
    protected override void OnDestroy() => motion?.Kill();

    private static SceneObject Build()
    {
        SceneObject root = SceneObject.Ui("hud_mount_name");
        root.Rect.SizeDelta = Vector2.Zero;
        return root.Add(new HUDMountName
        {
            Group = root.Add(new CanvasGroup { BlocksInput = false, Interactable = false }),
            Text = Middle(root).Add(new Label { Size = TextSize, Outline = KitColors.Ink, OutlineWidth = TextSize * 0.11f, Shadow = new Vector2(0, 3), RichText = false }),
        }).Object;
    }

    private static SceneObject Middle(SceneObject root)
    {
        SceneObject text = SceneObject.Ui("text");
        text.Rect.SizeDelta = new Vector2(TextWidth, TextSize * 1.4f);
        return root.AddChild(text);
    }
}
