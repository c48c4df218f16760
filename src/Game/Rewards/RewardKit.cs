/*
 * Builds slot templates for counted items and for gear with a level. Both start from Frame, which
 * lays down the rarity frame and the icon, then add their own labels and the component that is
 * bound to a reward later. Places and sizes follow from the slot's size, so one layout serves
 * large and small slots.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>Slots for rewards, of any size in pixels.</summary>
public static class RewardKit
{
    public static Template SlotTemplate(float size) => new("reward_slot", () =>
    {
        SceneObject slot = Frame("reward_slot", size, out RarityViewNode frame, out Image icon);
        Image shard = slot.Icon("shard", "fx_piece_shard", size * 0.17f, size * 0.19f, size * 0.27f);
        shard.Object.Active = false;
        // Text shrinks with the slot but not below 26: a slot of 220 gets about 46, and the floor
        // holds under roughly 124.
        Label count = slot.Title("count", Words.Plain(), size - 8, size - 8 - size * 0.1f, size - 12, MathF.Max(26, size * 0.21f), align: TextAlign.Right);
        slot.Add(new RewardViewSlot { rarityNode = frame, imgItem = icon, textNum = count, objShard = shard.Object });
        return slot;
    });

    public static Template GearSlotTemplate(float size) => new("reward_gear_slot", () =>
    {
        SceneObject slot = Frame("reward_gear_slot", size, out RarityViewNode frame, out Image icon);
        // The plate covers the lowest three tenths, from 154 down in a slot of 220.
        SceneObject badge = slot.Box("level", 0, size - size * 0.3f, size, size * 0.3f);
        Label level = badge.Title("text", Words.Plain(), size / 2, size * 0.15f, size - 12, MathF.Max(26, size * 0.17f));
        slot.Add(new RewardGearViewSlot { rarityNode = frame, imgIcon = icon, objEnhancement = badge, textEnhancement = level });
        return slot;
    });

    private static SceneObject Frame(string name, float size, out RarityViewNode frame, out Image icon)
    {
        SceneObject slot = SceneObject.Ui(name);
        slot.Rect.SizeDelta = new Vector2(size);
        frame = slot.RarityFrame(size);
        icon = slot.Icon("icon", "", size / 2, size / 2 - 1, size * 0.72f);
        return slot;
    }
}
