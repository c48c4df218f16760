using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>What jumps off the anvil at the blow, in the light of its rarity. From there it falls into its card.</summary>
public sealed class ForgedPiece : Component
{
    /// <summary>Pixels that it jumps above the iron, and its height.</summary>
    private const float Rise = 64, Size = 176;

    /// <summary>Seconds of the jump.</summary>
    private const float Jump = 0.2f;

    /// <summary>Where its middle hangs then, from the page's upper left corner.</summary>
    public static readonly Vector2 Place = new(AnvilTemplates.IronX + 62, AnvilTemplates.AnvilTop - Rise - Size / 2);

    private static readonly Rgba Plain = Rgba.Hex("FFE9A0");

    private Image icon = null!, glow = null!, rays = null!;

    /// <summary>Builds it out of sight.</summary>
    public static ForgedPiece AddTo(SceneObject parent)
    {
        SceneObject root = parent.Box("forged", Place.X, Place.Y, 0, 0);
        var piece = new ForgedPiece { glow = root.Glow(0, 0, 190), rays = root.Rays("rays", 0, 0, 210, Rgba.White), icon = root.Icon("icon", "", 0, 0, Size) };
        root.Active = false;
        return root.Add(piece);
    }

    public void Show(BattleGearData data, Rarity rarity)
    {
        Rgba light = rarity == Rarity.Common ? Plain : GearKit.LightOf(rarity);
        icon.ShowGear(data, rarity);
        glow.Color = light.WithAlpha(0.9f);
        rays.Color = light.WithAlpha(0.8f);
        rays.Object.Active = rarity > Rarity.Common;
        Tween.KillAll(this);
        Object.Active = true;
        RectTransform body = icon.Rect;
        Tween.KillAll(body);
        float height = -Rise - Size / 2;
        body.AnchoredPosition = body.AnchoredPosition with { Y = height };
        body.LocalScale = new(0.3f);
        body.LocalRotation = -24;
        body.TweenAnchoredY(0, Jump).WithEase(Ease.OutCubic).Unscaled();
        body.TweenScale(1, Jump).WithEase(Ease.OutBack).Unscaled();
        body.TweenRotation(0, Jump).WithEase(Ease.OutBack).Unscaled();
    }

    /// <summary>Lets the comparison have it, which takes a moment to appear.</summary>
    public void HandOver() => Tween.Call(0.07f, Hide).WithTarget(this).Unscaled();

    public void Hide()
    {
        Tween.KillAll(this);
        Object.Active = false;
    }
}
