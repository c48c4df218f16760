/*
 * Fills a gear slot from a reward: rarity comes from the reward itself, the icon from the catalog
 * entry of that name, and the level is a constant.
 */
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>A piece of gear that was won, with its level.</summary>
public sealed class RewardGearViewSlot : Component
{
    private const int NewGearLevel = 1;

    public required RarityViewNode rarityNode { get; init; }

    public required Image imgIcon { get; init; }

    /// <summary>The plate behind the level.</summary>
    public required SceneObject objEnhancement { get; init; }

    public required Label textEnhancement { get; init; }

    public void Init(GearRewardArgs? reward)
    {
        // A null reward, an unknown name and an entry without source data all end here, with the
        // slot hidden.
        if (reward == null || GearCatalog.GetEntry(reward.gearName)?.sourceData is not { } gear)
        {
            GLog.LogError("=== RewardGearViewSlot: gear not found - " + reward?.gearName + " ===");
            Object.Active = false;
            return;
        }
        rarityNode.SetRarity(reward.rarity);
        imgIcon.ShowIcon(gear.icon);
        GearEnhancementTextUtility.SetValue(objEnhancement, textEnhancement, NewGearLevel);
    }
}
