using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>Slots for things of the item table. Places are pixels from the parent's upper left corner.</summary>
public static class ItemKit
{
    /// <summary>A frame that follows a rarity; children "frame_normal" and "frame_arcane".</summary>
    public static RarityViewNode RarityFrame(this SceneObject parent, float size)
    {
        Image normal = parent.Plate("frame_normal", "frame_rarity", 0, 0, size, size, size / 160, "common");
        Image arcane = parent.Plate("frame_arcane", "frame_rarity", 0, 0, size, size, size / 160, "arcane");
        arcane.Object.Active = false;
        return parent.Add(new RarityViewNode
        {
            imageColor = normal,
            objNormal = normal.Object,
            objArcane = arcane.Object,
            frameOf = static rarity => KitArt.Sprite("frame_rarity", SetOf(rarity)),
        });
    }

    /// <summary>Name of the colours in which drawings show a rarity.</summary>
    public static string SetOf(Rarity rarity) => rarity switch
    {
        Rarity.Uncommon => "uncommon",
        Rarity.Rare => "rare",
        Rarity.Epic => "epic",
        Rarity.Legendary => "legendary",
        Rarity.Mythic => "mythic",
        Rarity.Arcane => "arcane",
        _ => "common",
    };

    /// <summary>A slot that code fills with an item.</summary>
    public static ItemViewSlot ItemSlot(this SceneObject parent, string name, float x, float y, float size)
    {
        SceneObject slot = parent.Box(name, x, y, size, size);
        RarityViewNode frame = slot.RarityFrame(size);
        Image icon = slot.Icon("icon", "", size / 2, size / 2 - 1, size * 0.72f);
        Image shard = slot.Icon("shard", "fx_piece_shard", size * 0.17f, size * 0.19f, size * 0.27f);
        shard.Object.Active = false;
        Label count = slot.Title("count", Words.Plain(), size - 8, size - 8 - size * 0.1f, size - 12, MathF.Max(26, size * 0.21f), align: TextAlign.Right);
        return slot.Add(new ItemViewSlot { imgTarget = icon, rarityView = frame, textNum = count, objShard = shard.Object });
    }
}
