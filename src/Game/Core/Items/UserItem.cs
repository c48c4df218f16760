namespace HammerHatch.Core;

/// <summary>Items that were gained together and expire together.</summary>
public sealed class ItemExpiryStack
{
    /// <summary>How many of them are left.</summary>
    public int count { get; set; }

    /// <summary>Unix seconds of the game clock.</summary>
    public long expireAtTimestamp { get; set; }

    public static bool IsValid(ItemExpiryStack? stack) => stack is { count: >= 1, expireAtTimestamp: >= 1 };
}

/// <summary>What the player owns, as it is saved.</summary>
public sealed class UserItem
{
    /// <summary>Names of earlier versions and what they became. Advertisement tickets stay what they are.</summary>
    private static readonly (string Legacy, string Current)[] Renamed =
    [
        ("item_token_tavern", ItemConstant.TOKEN_MOUNT),
        (AllItem.LegacyScrapName, ItemConstant.CURRENCY_HAMMER),
        ("item_token_capture", ItemConstant.TOKEN_GACHA),
        ("item_card_privilege_monthly_normal", ItemConstant.PASS_PRIVILEGE_MONTHLY_NORMAL),
        ("item_card_privilege_monthly_premium", ItemConstant.PASS_PRIVILEGE_MONTHLY_PREMIUM),
        ("item_key_dungeon_1", ItemConstant.KEY_DUNGEON_001),
        ("item_key_dungeon_2", ItemConstant.KEY_DUNGEON_002),
        ("item_key_dungeon_3", ItemConstant.KEY_DUNGEON_003),
    ];

    /// <summary>0 until the coins and gems of a new player were handled.</summary>
    public int starterVersion { get; set; }

    /// <summary>Start of the UTC day on which each item was filled up last.</summary>
    public OrderedDictionary<string, long> dailyTopUpDayByItem { get; set; } = [];

    /// <summary>Counts of 1 and more, in the order in which the items came.</summary>
    public OrderedDictionary<string, int> userItemDict { get; set; } = [];

    public OrderedDictionary<string, int> highestOwnedItemCountByItem { get; set; } = [];

    public OrderedDictionary<string, List<ItemExpiryStack>> dictItemExpiryStacks { get; set; } = [];

    /// <summary>Brings a loaded record into order: old names, items that no longer exist, counts that cannot be.</summary>
    /// <param name="table">The items that exist; without it only the names are brought up to date.</param>
    public void ValidateOwnedItems(IReadOnlyDictionary<string, ItemData>? table)
    {
        CreateMissingMaps();
        starterVersion = Math.Max(0, starterVersion);
        foreach ((string legacy, string current) in Renamed) MigrateRenamedItem(legacy, current);
        if (table == null) return;

        foreach ((string name, int count) in userItemDict.ToArray())
        {
            if (count >= 1 && table.ContainsKey(name)) continue;
            userItemDict.Remove(name);
            dictItemExpiryStacks.Remove(name);
        }
        foreach ((string name, int count) in highestOwnedItemCountByItem.ToArray())
            if (count < 1 || !table.ContainsKey(name)) highestOwnedItemCountByItem.Remove(name);
        foreach ((string name, int count) in userItemDict) RaiseHighest(name, count);
        ItemExpiry.Normalize(this, table);
    }

    /// <summary>Maps that a file left out or gave as nothing.</summary>
    public void CreateMissingMaps()
    {
        dailyTopUpDayByItem ??= [];
        userItemDict ??= [];
        highestOwnedItemCountByItem ??= [];
        dictItemExpiryStacks ??= [];
    }

    /// <summary>Notes that so many were owned; whether that is a new record.</summary>
    public bool RaiseHighest(string name, int count)
    {
        if (count < 1 || highestOwnedItemCountByItem.GetValueOrDefault(name) >= count) return false;
        highestOwnedItemCountByItem[name] = count;
        return true;
    }

    private void MigrateRenamedItem(string legacy, string current)
    {
        if (userItemDict.Remove(legacy, out int count))
        {
            long sum = Math.Max(0L, count) + Math.Max(0, userItemDict.GetValueOrDefault(current));
            if (sum > 0) userItemDict[current] = (int)Math.Min(int.MaxValue, sum);
        }
        if (highestOwnedItemCountByItem.Remove(legacy, out int highest)) RaiseHighest(current, highest);
        if (!dictItemExpiryStacks.Remove(legacy, out List<ItemExpiryStack>? stacks) || stacks is not { Count: > 0 }) return;
        if (dictItemExpiryStacks.GetValueOrDefault(current) is { } list) list.AddRange(stacks);
        else dictItemExpiryStacks[current] = stacks;
    }
}
