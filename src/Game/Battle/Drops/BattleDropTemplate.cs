using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>Builds what lies on the ground: shadow, light of rare things, and the thing itself.</summary>
internal static class BattleDropTemplate
{
    /// <summary>World units that a drawing unit of an icon takes before it is sized for its kind.</summary>
    private const float IconUnit = 0.0105f;

    /// <summary>World units from the ground to the middle of the icon.</summary>
    private const float Middle = 0.3f;

    public static SceneObject Build()
    {
        var root = new SceneObject(BattleAssetCollector.DropPrefabName);
        SpriteRenderer shadow = root.AddChild("shadow").Add(new SpriteRenderer { Unit = IconUnit, Color = KitColors.Ink.WithAlpha(0.28f), SortingOrder = -2 });
        SceneObject fx = root.AddChild("fx");
        fx.Transform.LocalPosition = new Vector3(0, Middle, 0);
        fx.AddChild("basic").Add(Light());
        SceneObject arcane = fx.AddChild("arcane");
        arcane.Add(Light()).Color = Rgba.Hex("1FD1C2");
        BattleDropItemFXHandler handler = fx.Add(new BattleDropItemFXHandler());
        fx.Active = false;
        SceneObject render = root.AddChild("render");
        render.Transform.LocalPosition = new Vector3(0, Middle, 0);
        root.Add(new BattleDropItem { spriteIcon = render.Add(new SpriteRenderer { Unit = IconUnit }), renderRoot = render, spriteShadow = shadow, fxHandler = handler });
        return root;
    }

    private static SpriteRenderer Light() => new() { Sprite = KitArt.Sprite("fx_summon_rays"), Size = new Vector2(1.9f), SortingOrder = -1, Light = true };
}
