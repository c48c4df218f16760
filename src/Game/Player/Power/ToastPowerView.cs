/*
 * Shows a change of power as a short notice whose number counts from the old value to the new.
 * Build makes a plate for more and one for less; Init checks its arguments, shows the plate that
 * fits, starts the count and sets the time of closing. Everything that ends the notice from
 * within, including a failed check, goes through OnClose, which stops both tweens and destroys the
 * object. Both tweens run unscaled, so game speed doesn't change them.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed class UIToastPowerArgs : UIToastCustomArgs
{
    public long oldPower;
    public long newPower;
}

/// <summary>The notice that the player has become stronger or weaker; its number runs from the old strength to the new one.</summary>
public sealed class ToastPowerView : ToastCustomView
{
    public const string Address = "toast_power";

    private const float NumberAnimationDuration = 1, ToastVisualDuration = 2.5f;

    /// <summary>How much higher it comes while a popup is up: whoever forges piece after piece looks at the hero above the popup.</summary>
    private const float RiseOverPopups = 455;

    /// <summary>
    /// Set by Init before the first Show, which relies on it.
    /// </summary>
    private Label? activePowerText;
    private Tween? numberTween, closeTween;
    /// <summary>
    /// Makes a second OnClose do nothing.
    /// </summary>
    private bool isClosing;

    public SceneObject? increaseRoot { get; init; }

    public SceneObject? decreaseRoot { get; init; }

    public static void AddTo(TemplateShelf shelf) => shelf.Add(Address, Build);

    public override void Init(UIToastCustomArgs args)
    {
        if (args is not UIToastPowerArgs power)
        {
            Fail("args must be UIToastPowerArgs");
            return;
        }
        if (increaseRoot == null || decreaseRoot == null)
        {
            Fail("increaseRoot or decreaseRoot is not assigned");
            return;
        }
        // Equal numbers would take the plate for less; PowerSystem doesn't send a notice for them.
        bool isStronger = power.newPower > power.oldPower;
        SceneObject shown = isStronger ? increaseRoot : decreaseRoot;
        increaseRoot.Active = isStronger;
        decreaseRoot.Active = !isStronger;
        activePowerText = shown.Find<Label>();
        if (activePowerText == null)
        {
            Fail("active node has no power text - " + shown.Name);
            return;
        }
        // Added to the position the notice already has, so it has to run just once for each
        // notice.
        if (PopupControl.HasActivePopup) Object.Rect.AnchoredPosition += new Vector2(0, RiseOverPopups);
        UpdatePower(power.oldPower, power.newPower);
        if (isStronger) AudioManager.PlayEffect("sfx_ui_power_up");
        // The count takes 1 second of these 2.5, so the final number stands for about 1.5.
        closeTween = Tween.Call(ToastVisualDuration, OnClose).Unscaled();
    }

    protected override void OnDestroy()
    {
        // Both callbacks reach into this object, so they must not fire after it is gone.
        numberTween?.Kill();
        closeTween?.Kill();
    }

    private void UpdatePower(long from, long to)
    {
        // Writes the old number at once, so that the label's placeholder isn't seen before the
        // first step of the tween.
        Show(from);
        // The difference is taken as a double, so it can't overflow a long. From 1000 to 1500, a
        // progress of 0.4 shows 1200. The end writes the target itself, free of rounding.
        numberTween = Tween.Value(0, 1, NumberAnimationDuration, progress => Show(from + ((double)to - from) * progress)).Unscaled().OnComplete(() => Show(to));
    }

    private void Show(double power) => activePowerText!.Text = UtilityNumberFormatter.FormatAbility(power);

    private void Fail(string reason)
    {
        GLog.LogError("=== ToastPowerView: " + reason + " ===");
        OnClose();
    }

    private void OnClose()
    {
        if (isClosing) return;
        isClosing = true;
        // Called directly, so that the tweens are stopped before the object is destroyed.
        OnDestroy();
        Object.Destroy();
    }

    private static SceneObject Build()
    {
        SceneObject root = SceneObject.Ui(Address);
        root.Rect.SizeDelta = new(460, 116);
        SceneObject body = root.Layer("body");
        SceneObject more = Node(body, "increase", "icon_glyph_up", Rgba.Hex("B6F08A"), Rgba.Hex("1C4A2A")), less = Node(body, "decrease", "icon_glyph_down", KitColors.Poor, KitColors.LineDanger);
        root.Moves(body, first: "PopupIn");
        root.Add(new ToastPowerView { increaseRoot = more, decreaseRoot = less });
        return root;
    }

    private static SceneObject Node(SceneObject parent, string name, string arrow, Rgba fill, Rgba line)
    {
        SceneObject node = parent.Plate(name, "toast_plate", 0, 0, 460, 116).Object;
        // The plate is only to be read, so it takes no touches.
        node.Get<Image>()!.CatchesTouches = false;
        node.Icon("icon", "icon_feature_lobby", 92, 52, 84);
        node.Title("power", Words.Plain(), 150, 54, 200, 48, fill, line, TextAlign.Left);
        node.Icon("arrow", arrow, 384, 54, 60);
        return node;
    }
}
