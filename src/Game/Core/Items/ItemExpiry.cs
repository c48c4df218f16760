namespace HammerHatch.Core;

/// <summary>
/// Items that last some days: each gain is a stack with its own end, and what is used comes from the stacks that end first. The
/// count of such an item always equals the sum of its stacks.
/// </summary>
public static class ItemExpiry
{
    public static bool HasExpiry(ItemData? data) => data is { expiryPolicy: ItemExpiryPolicy.ExpireAfterDays, expiryDays: > 0 };

    /// <summary>Adds the stack of a gain; nothing for items that last.</summary>
    public static void Add(UserItem record, ItemData data, int count, long now)
    {
        if (count < 1 || !HasExpiry(data)) return;
        if (record.dictItemExpiryStacks.GetValueOrDefault(data.itemName) is not { } stacks) record.dictItemExpiryStacks[data.itemName] = stacks = [];
        stacks.Add(new ItemExpiryStack { count = count, expireAtTimestamp = now + (long)data.expiryDays * DayCalendar.SecondsPerDay });
        Sort(stacks);
    }

    /// <summary>Takes items from the stacks that end first.</summary>
    public static void Consume(UserItem record, string name, int count)
    {
        if (count < 1 || record.dictItemExpiryStacks.GetValueOrDefault(name) is not { } stacks) return;
        Sort(stacks);
        foreach (ItemExpiryStack? stack in stacks)
        {
            if (stack == null || stack.count < 1) continue;
            int taken = Math.Min(stack.count, count);
            stack.count -= taken;
            count -= taken;
            if (count == 0) break;
        }
        DropInvalid(record, name);
    }

    /// <summary>Takes out the stacks that have ended and tells how many items they held.</summary>
    public static long TakeExpired(List<ItemExpiryStack> stacks, long now)
    {
        long expired = 0;
        for (int i = stacks.Count - 1; i >= 0; i--)
        {
            if (ItemExpiryStack.IsValid(stacks[i]))
            {
                if (now < stacks[i].expireAtTimestamp) continue;
                expired += stacks[i].count;
            }
            stacks.RemoveAt(i);
        }
        return expired;
    }

    /// <summary>Makes counts and stacks agree after a load: the smaller of both holds.</summary>
    public static void Normalize(UserItem record, IReadOnlyDictionary<string, ItemData> table)
    {
        foreach (string name in record.dictItemExpiryStacks.Keys.ToArray())
            if (!HasExpiry(table.GetValueOrDefault(name)) || record.userItemDict.GetValueOrDefault(name) < 1) record.dictItemExpiryStacks.Remove(name);

        foreach ((string name, int owned) in record.userItemDict.ToArray())
        {
            if (owned < 1 || !HasExpiry(table.GetValueOrDefault(name))) continue;
            DropInvalid(record, name);
            List<ItemExpiryStack>? stacks = record.dictItemExpiryStacks.GetValueOrDefault(name);
            if (stacks != null) Sort(stacks);
            long held = stacks?.Sum(stack => (long)stack.count) ?? 0;
            if (held < 1) record.userItemDict.Remove(name);
            else if (held < owned) record.userItemDict[name] = (int)held;
            else
                for (long surplus = held - owned; surplus > 0; surplus -= int.MaxValue) Consume(record, name, (int)Math.Min(surplus, int.MaxValue));
        }
    }

    /// <summary>Items of stacks that still last.</summary>
    public static int CountValid(List<ItemExpiryStack>? stacks, long now) =>
        (int)Math.Min(int.MaxValue, stacks?.Where(stack => stack is { count: > 0 } && now < stack.expireAtTimestamp).Sum(stack => (long)stack.count) ?? 0);

    /// <summary>When the next stack ends; 0 where none lasts.</summary>
    public static long NearestEnd(List<ItemExpiryStack>? stacks, long now)
    {
        long nearest = 0;
        foreach (ItemExpiryStack? stack in stacks ?? [])
            if (stack is { count: > 0 } && now < stack.expireAtTimestamp && (nearest == 0 || stack.expireAtTimestamp < nearest)) nearest = stack.expireAtTimestamp;
        return nearest;
    }

    public static void DropInvalid(UserItem record, string name)
    {
        if (!record.dictItemExpiryStacks.TryGetValue(name, out List<ItemExpiryStack>? stacks)) return;
        stacks?.RemoveAll(stack => !ItemExpiryStack.IsValid(stack));
        if (stacks is not { Count: > 0 }) record.dictItemExpiryStacks.Remove(name);
    }

    private static void Sort(List<ItemExpiryStack> stacks) =>
        stacks.Sort((a, b) => (a?.expireAtTimestamp ?? long.MaxValue).CompareTo(b?.expireAtTimestamp ?? long.MaxValue));
}
