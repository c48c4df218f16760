namespace HammerHatch.Core;

/// <summary>One change of a count.</summary>
public readonly record struct ItemBalanceChange(string ItemName, int Delta, int PreviousValue, int CurrentValue)
{
    public bool IsGain => Delta > 0;
}

/// <summary>One cost of several that are paid together.</summary>
public sealed class ItemUsageArgs
{
    public string itemName = "";
    public int costNum;
}

/// <summary>
/// The rules of owning: what can be gained and used, what expires and what a new day brings. All or nothing is paid, and no count
/// passes the largest integer.
/// </summary>
/// <param name="record">The saved record, which a load replaces.</param>
/// <param name="table">The items that exist; none before the tables are up.</param>
/// <param name="clock">Unix seconds.</param>
/// <param name="changed">Told of each change, after it.</param>
public sealed class ItemInventory(
    Func<UserItem> record, Func<IReadOnlyDictionary<string, ItemData>?> table, Func<long> clock, Action<ItemBalanceChange> changed)
{
    private bool isSettling;

    public ItemData? Find(string? name) => string.IsNullOrEmpty(name) ? null : table()?.GetValueOrDefault(name);

    public int Count(string? name) => Find(name) == null ? 0 : record().userItemDict.GetValueOrDefault(name!);

    public bool TryGain(string name, int num, out ItemBalanceChange? change)
    {
        change = null;
        if (Find(name) is not { } data)
        {
            GLog.LogError("=== ItemSystem GainItem: item key:" + name + " not exist ===");
            return false;
        }
        if (num < 1) return false;
        SettleExpired();
        int owned = Count(name);
        if (int.MaxValue - num < owned)
        {
            GLog.LogError($"=== ItemSystem GainItem: balance overflow, item key:{name} current:{owned} gain:{num} ===");
            return false;
        }
        change = Apply(data, num);
        return true;
    }

    /// <summary>Pays all costs, or nothing with the first item that is short.</summary>
    /// <param name="missing">The item that is short and by how many; none where a cost is no cost.</param>
    public bool TryUse(IReadOnlyList<ItemUsageArgs> costs, out (string Name, int Count)? missing)
    {
        missing = null;
        SettleExpired();
        OrderedDictionary<string, long> sums = [];
        foreach (ItemUsageArgs? cost in costs)
        {
            if (Find(cost?.itemName) == null)
            {
                GLog.LogError("=== ItemSystem UseItemBatch: item key:" + cost?.itemName + " not exist ===");
                return false;
            }
            if (cost!.costNum < 1) return false;
            sums[cost.itemName] = sums.GetValueOrDefault(cost.itemName) + cost.costNum;
        }
        foreach ((string name, long sum) in sums)
        {
            if (Count(name) >= sum) continue;
            missing = (name, (int)Math.Min(int.MaxValue, sum - Count(name)));
            return false;
        }
        foreach ((string name, long sum) in sums) Apply(Find(name)!, -(int)sum);
        return true;
    }

    /// <summary>Takes out what has expired. Listeners may gain and use items meanwhile.</summary>
    public void SettleExpired()
    {
        if (isSettling || table() is not { } items) return;
        UserItem owned = record();
        if (owned.dictItemExpiryStacks.Count == 0 && !HasUnstackedExpiring(owned, items)) return;
        isSettling = true;
        try
        {
            ItemExpiry.Normalize(owned, items);
            long now = clock();
            foreach (string name in owned.dictItemExpiryStacks.Keys.ToArray())
            {
                if (owned.dictItemExpiryStacks.GetValueOrDefault(name) is not { } stacks) continue;
                long expired = ItemExpiry.TakeExpired(stacks, now);
                ItemExpiry.DropInvalid(owned, name);
                int previous = owned.userItemDict.GetValueOrDefault(name);
                int removed = (int)Math.Min(expired, previous);
                if (removed < 1) continue;
                Store(owned, name, previous - removed);
                changed(new ItemBalanceChange(name, -removed, previous, previous - removed));
            }
        }
        finally { isSettling = false; }
    }

    /// <summary>Fills up what a new day brings, once a day.</summary>
    /// <param name="day">Start of the day.</param>
    /// <returns>Whether this day was new for any item.</returns>
    public bool TopUpDaily(long day)
    {
        if (table() is not { } items) return false;
        bool isNewDay = false;
        foreach (ItemData data in items.Values)
        {
            int target = data.ResolvedDailyTopUpTarget;
            if (target < 1) continue;
            OrderedDictionary<string, long> days = record().dailyTopUpDayByItem;
            if (days.TryGetValue(data.itemName, out long last) && (days[data.itemName] = DayCalendar.MendStoredDay(last, day)) >= day) continue;
            days[data.itemName] = day;
            isNewDay = true;
            if (Count(data.itemName) < target) TryGain(data.itemName, target - Count(data.itemName), out _);
        }
        return isNewDay;
    }

    /// <summary>
    /// The clock was ahead: what that day filled up is taken out again. Where some of it is used up already, it was tomorrow's, which
    /// then brings no more.
    /// </summary>
    /// <param name="before">The record before that.</param>
    public void TakeBackDay(UserItem before, long today)
    {
        UserItem owned = record();
        foreach ((string name, long day) in owned.dailyTopUpDayByItem.ToArray())
        {
            if (day <= today || Find(name) is not { } data) continue;
            int had = before.userItemDict.GetValueOrDefault(name), has = Count(name), given = Math.Max(0, data.ResolvedDailyTopUpTarget - had);
            long last = before.dailyTopUpDayByItem.GetValueOrDefault(name);
            if (has >= given) owned.dailyTopUpDayByItem[name] = last;
            else owned.dailyTopUpDayByItem[name] = last < today ? today : today + DayCalendar.SecondsPerDay;
            int rest = has >= given ? has - given : last < today ? has : has + had;
            if (rest != has) Apply(data, rest - has);
        }
    }

    private ItemBalanceChange Apply(ItemData data, int delta)
    {
        UserItem owned = record();
        string name = data.itemName;
        int previous = owned.userItemDict.GetValueOrDefault(name), current = Math.Max(0, previous + delta);
        Store(owned, name, current);
        if (current < 1) owned.dictItemExpiryStacks.Remove(name);
        else if (delta > 0) ItemExpiry.Add(owned, data, delta, clock());
        else ItemExpiry.Consume(owned, name, -delta);
        owned.RaiseHighest(name, current);
        var change = new ItemBalanceChange(name, current - previous, previous, current);
        changed(change);
        return change;
    }

    private static void Store(UserItem owned, string name, int count)
    {
        if (count > 0) owned.userItemDict[name] = count;
        else owned.userItemDict.Remove(name);
    }

    private static bool HasUnstackedExpiring(UserItem owned, IReadOnlyDictionary<string, ItemData> items)
    {
        foreach (KeyValuePair<string, int> entry in owned.userItemDict)
            if (ItemExpiry.HasExpiry(items.GetValueOrDefault(entry.Key))) return true;
        return false;
    }
}
