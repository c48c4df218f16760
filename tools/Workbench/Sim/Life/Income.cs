using HammerHatch.Arena;
using HammerHatch.Dungeons;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Spells;

namespace HammerHatch.Workbench.Sim.Life;

/// <summary>What comes in by the day, and whether everything that an open feature costs does.</summary>
internal sealed class Income
{
    /// <summary>What one pays with, and the feature where one does.</summary>
    private static readonly (string Item, string Feature)[] Prices =
    [
        (ItemConstant.CURRENCY_COIN, GearSystem.FeatureName),
        (ItemConstant.CURRENCY_HAMMER, GearSystem.FeatureName),
        (ItemConstant.MAT_PET_FOOD, GrowPetConfig.FeatureName),
        (ItemConstant.TOKEN_GACHA, GrowPetConfig.FeatureName),
        (ItemConstant.TOKEN_SPELL, GrowSpellSystem.FeatureName),
        (ItemConstant.TOKEN_MOUNT, CampaignMountUnlockRules.MountFeatureName),
        (ItemConstant.KEY_ARENA, ArenaSystem.FeatureName),
        .. RushSystem.Doors.Select(static door => (door.KeyItemName, door.FeatureName)),
    ];

    private readonly Dictionary<string, long> today = new(StringComparer.Ordinal), total = new(StringComparer.Ordinal);
    private int days;

    public Income()
    {
        // The first day's keys are there already.
        foreach ((string item, _) in Prices) Add(item, ItemControl.CountOwned(item));
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, change => Add(change.itemName, change.changeValue));
    }

    /// <summary>Begins the next day.</summary>
    /// <returns>What the player has none of, and got none of today.</returns>
    public string[] EndDay()
    {
        string[] missing = [.. Prices.Where(price => FeatureUtility.CheckIsUnlock(price.Feature) && !today.ContainsKey(price.Item) && ItemControl.CountOwned(price.Item) == 0).Select(static price => price.Item)];
        foreach ((string item, long count) in today) total[item] = total.GetValueOrDefault(item) + count;
        today.Clear();
        days++;
        return missing;
    }

    private void Add(string item, int count)
    {
        if (count > 0) today[item] = today.GetValueOrDefault(item) + count;
    }

    public override string ToString() => "a day brings " + string.Join(", ", total.Where(static entry => entry.Value > 0).OrderByDescending(static entry => entry.Value)
        .Select(entry => FormattableString.Invariant($"{(double)entry.Value / days:0} {entry.Key.Replace("item_", "", StringComparison.Ordinal)}")));
}
