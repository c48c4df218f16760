using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>The parts of a piece in its frame.</summary>
/// <param name="Root">The whole cell.</param>
/// <param name="Rarity">Its frame.</param>
/// <param name="Icon">The piece.</param>
/// <param name="Badge">The level, with its text.</param>
/// <param name="Level">The level's text.</param>
internal sealed record GearCell(SceneObject Root, RarityViewNode Rarity, Image Icon, SceneObject Badge, Label Level)
{
    /// <summary>Place among the root's children over the frame and under the piece.</summary>
    public const int AboveFrame = 2;
}

/// <summary>What the pages of the anvil share. Places are pixels from the parent's upper left corner.</summary>
internal static class GearKit
{
    /// <summary>A piece of gear in the frame of its rarity, with its level on the lower edge.</summary>
    public static GearCell GearCell(this SceneObject parent, string name, float x, float y, float size)
    {
        SceneObject root = parent.Box(name, x, y, size, size);
        RarityViewNode frame = root.RarityFrame(size);
        Image icon = root.Icon("icon", "", size / 2, size / 2 - 6, size * 0.72f);
        SceneObject badge = root.Box("level", 0, size - 36, size, 36);
        Label level = badge.Title("text", Words.Plain(), size / 2, 17, size, size < 140 ? 24 : 28, line: KitColors.Deep);
        return new GearCell(root, frame, icon, badge, level);
    }

    /// <summary>Shows a piece in the colours of its rarity.</summary>
    public static void ShowGear(this Image image, BattleGearData? data, Rarity rarity)
    {
        image.Sprite = GearCatalog.SpriteOf(data?.icon ?? default, ItemKit.SetOf(rarity));
        image.Enabled = image.Sprite != null;
        image.PreserveAspect = true;
    }

    /// <summary>Lets the cells of a list pop up one after the other.</summary>
    /// <param name="list">Holds the cells, inside the window that scrolls.</param>
    public static RenLangTeXiao CellsComeIn(this SceneObject list) =>
        list.Parent!.Add(new RenLangTeXiao { parent = list, playOnEnable = false, controlPosition = false, Scalvector = new(0.6f), StarHide = false, scrollViewVisibilityCheck = true });

    /// <summary>Hangs over the upper right corner of what the player has not seen yet.</summary>
    public static SceneObject NewMark(this SceneObject parent, float size)
    {
        SceneObject badge = parent.Plate("new", "badge_new", size - 72, -14, 84, 48, 0.62f).Object;
        badge.Get<Image>()!.CatchesTouches = false;
        badge.Title("text", "gear:new", 42, 22, 74, 26, line: KitColors.LineDanger).Shadow = default;
        return badge;
    }

    /// <summary>Rays that turn slowly about a place.</summary>
    public static Image Rays(this SceneObject parent, string name, float x, float y, float radius, Rgba color)
    {
        Image rays = parent.Icon(name, "fx_summon_rays", x, y, radius * 2);
        rays.Color = color;
        rays.Object.Add(new Turning { DegreesPerSecond = 12 });
        return rays;
    }

    /// <summary>Colour of a rarity as light.</summary>
    public static Rgba LightOf(Rarity rarity) => UtilityColor.TryGetInstance(out UtilityColor? colors) ? colors.GetRarityColor(rarity) : Rgba.White;

    /// <summary>Colour of a rarity's name on parchment.</summary>
    public static Rgba NameColor(Rarity rarity) => rarity switch
    {
        Rarity.Uncommon => Rgba.Hex("2F8A3E"),
        Rarity.Rare => Rgba.Hex("2F62C9"),
        Rarity.Epic => Rgba.Hex("8A3FC4"),
        Rarity.Legendary => Rgba.Hex("C96A0E"),
        Rarity.Mythic => Rgba.Hex("C22E4E"),
        Rarity.Arcane => Rgba.Hex("0E8E94"),
        _ => Rgba.Hex("8B8399"),
    };
}
