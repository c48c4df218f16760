/*
 * Shows a drawn tune in the reward overlay, where GrowSpellView passes Template as the custom
 * view. Template builds the glow, the disc and a rising note whose delay comes from the slot's
 * InstanceId, so that neighbours differ. Bind then fills disc and glow from the reward's icon and
 * rarity.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

/// <summary>A drawn tune among rewards: its disc in a light of its rarity.</summary>
public sealed class RewardSpellViewSlot : RewardDisplayView
{
    private const float Size = 220;

    public required TuneDisc Disc { get; init; }

    public required Image Light { get; init; }

    internal static Template Template { get; } = new("reward_spell_slot", static () =>
    {
        SceneObject slot = SceneObject.Ui("reward_spell_slot");
        slot.Rect.SizeDelta = new Vector2(Size);
        Image light = slot.Glow(Size / 2, Size / 2, 190);
        slot.Add(new RewardSpellViewSlot { Light = light, Disc = slot.Tune("disc", Size / 2, Size / 2, Size) });
        // One after the other, as if all of them hummed.
        RisingNote.AddTo(slot, Size * 0.84f, 34, 52, slot.InstanceId * 0.37f % 1);
        return slot;
    });

    public override void Bind(RewardDisplayData? data)
    {
        // Invalid data is logged and hides the slot before its icon is touched.
        if (data is not { IsValid: true })
        {
            GLog.LogError("=== RewardSpellViewSlot: invalid display [" + (data?.sourceId ?? "null") + "] ===");
            Object.Active = false;
            return;
        }
        Disc.Show(KitArt.Sprite(data.icon.Address!), data.rarity.ToString().ToLowerInvariant());
        bool isCommon = data.rarity == Rarity.Common;
        // Common tunes get a faint yellow light at 0.4, uncommon ones green and all higher ones
        // light blue, both at 0.9.
        Light.Color = Rgba.Hex(isCommon ? "FFF0A8" : data.rarity == Rarity.Uncommon ? "B9F28C" : "9CD8FF").WithAlpha(isCommon ? 0.4f : 0.9f);
    }
}
