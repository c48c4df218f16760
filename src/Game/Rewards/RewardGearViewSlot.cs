using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>A piece of gear that was won, with its level.</summary>
public sealed class RewardGearViewSlot : Component
{
    private const int NewGearLevel = 1;

    private bool hasLoggedMissingRarityNode;

    public RarityViewNode? rarityNode { get; set; }

    public Image? imgIcon { get; init; }

    /// <summary>The plate behind the level.</summary>
    public SceneObject? objEnhancement { get; init; }

    public Label? textEnhancement { get; init; }

    public void Init(GearRewardArgs? reward)
    {
        if (reward == null || GearCatalog.GetEntry(reward.gearName)?.sourceData is not { } gear)
        {
            GLog.LogError("=== RewardGearViewSlot: gear not found - " + reward?.gearName + " ===");
            Object.Active = false;
            return;
        }
        if (rarityNode != null) rarityNode.SetRarity(reward.rarity);
        else if (!hasLoggedMissingRarityNode)
        {
            hasLoggedMissingRarityNode = true;
            GLog.LogError("=== RewardGearViewSlot: rarityNode is not assigned ===");
        }
        imgIcon?.ShowIcon(gear.icon);
        GearEnhancementTextUtility.SetValue(objEnhancement, textEnhancement, NewGearLevel);
    }

    protected override void OnCreate()
    {
        rarityNode ??= Object.Find<RarityViewNode>();
        if (!GearEnhancementTextUtility.SetValue(objEnhancement, textEnhancement, 0)) GLog.LogError("=== RewardGearViewSlot: enhancement references are not assigned ===");
    }
}
