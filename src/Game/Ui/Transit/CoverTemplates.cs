using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>What lies over the whole screen while the game is busy.</summary>
public static class CoverTemplates
{
    /// <summary>The input lock: nothing to be seen, except by developers.</summary>
    public static SceneObject Acting()
    {
        SceneObject root = FrameKit.Screen("ui_acting");
        root.Add(new Canvas { OverrideSorting = true, SortingOrder = UiRoot.ActingOrder });
        Image mask = root.Layer("mask").Add(new Image { Color = Rgba.White.WithAlpha(0) });
        Image hint = root.Icon("hint", "icon_glyph_lock", 1040, 1880, 44);
        hint.Color = Rgba.White.WithAlpha(0.5f);
        root.Add(new UIActing { objMask = mask.Object, objDebugHint = hint.Object });
        return root;
    }

    /// <summary>A curtain that drops, waits, and rises again.</summary>
    public static SceneObject Transit()
    {
        SceneObject root = FrameKit.Screen("ui_transit");
        root.Add(new Canvas { OverrideSorting = true, SortingOrder = UiRoot.TransitOrder });
        // Nobody taps at what is about to be covered.
        root.Layer("catcher").Add(new Image { Color = Rgba.Clear });
        SceneObject curtain = root.Layer("curtain");
        // Longer than the screen: it swings past its place.
        curtain.Rect.Stretch(bottom: -150, top: -90);
        curtain.Backdrop();
        SceneObject hem = curtain.Plate("hem", "page_header", -20, 0, 1120, 150).Object;
        hem.Rect.AnchorMin = hem.Rect.AnchorMax = new(0.5f, 0);
        hem.Rect.AnchoredPosition = new(0, 75);
        curtain.Glow(540, 1050, 420);
        curtain.Spinner(540, 1050, 320);
        Animator animator = root.Moves(curtain, first: "", rig: "ui_transit");
        root.Add(new UITransition { animator = animator });
        return root;
    }
}
