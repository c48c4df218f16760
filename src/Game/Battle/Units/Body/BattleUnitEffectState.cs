using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Ends one temporary effect when it is disposed; a second time does nothing.</summary>
public sealed class BattleEffectHandle(Action? dispose) : IDisposable
{
    private Action? dispose = dispose;

    public void Dispose()
    {
        Action? action = dispose;
        dispose = null;
        action?.Invoke();
    }
}

/// <summary>What became of damage that another unit takes over.</summary>
public readonly struct BattleDamageRedirectResult(float consumedDamage, float appliedDamage)
{
    public static BattleDamageRedirectResult None => default;

    /// <summary>What the first unit is spared.</summary>
    public float ConsumedDamage { get; } = MathF.Max(0, consumedDamage);

    /// <summary>What the other one lost.</summary>
    public float AppliedDamage { get; } = MathF.Max(0, appliedDamage);
}

/// <summary>
/// The temporary effects on one unit. Each addition gives a handle that removes just that effect; whoever adds one disposes it.
/// </summary>
public sealed class BattleUnitEffectState(UnitBase? owner)
{
    private readonly List<AttributePercentEntry> attributePercentEntries = [];
    private readonly List<float> incomingDamageReductions = [];
    private readonly List<float> incomingDamageModifiers = [];
    private readonly List<OutgoingDamageEntry> outgoingDamageEntries = [];
    private readonly List<RedirectEntry> redirectEntries = [];
    private long nextRedirectOrder;

    // Classes, since two effects of the same size are still two.
    private sealed class AttributePercentEntry(AttributeType type, float value)
    {
        public readonly AttributeType Type = type;
        public readonly float Value = value;
    }

    private sealed class OutgoingDamageEntry(float bonus, Func<UnitBase, bool>? predicate)
    {
        public readonly float Bonus = bonus;
        public readonly Func<UnitBase, bool>? Predicate = predicate;
    }

    private sealed class RedirectEntry(UnitBase? receiver, float rate, int priority, long order)
    {
        public readonly UnitBase? Receiver = receiver;
        public readonly float Rate = rate;
        public readonly int Priority = priority;
        public readonly long Order = order;
    }

    /// <summary>Raises an attribute by a share of its base; dodge by the value itself, attack speed in attacks a second.</summary>
    public BattleEffectHandle AddAttributePercent(AttributeType type, float value)
    {
        float before = GetAttributePercentTotal(type);
        var entry = new AttributePercentEntry(type, value);
        attributePercentEntries.Add(entry);
        ApplyTotal(type, before, GetAttributePercentTotal(type));
        return new BattleEffectHandle(() => Remove(entry));
    }

    public float GetAttributePercentTotal(AttributeType type)
    {
        float total = 0;
        foreach (AttributePercentEntry entry in attributePercentEntries)
            if (entry.Type == type) total += entry.Value;
        return total;
    }

    /// <summary>Takes a share off every damage; several take it one after the other.</summary>
    public BattleEffectHandle AddIncomingDamageReduction(float value) => AddTo(incomingDamageReductions, Math.Clamp(value, 0, 1));

    /// <summary>Adds a share to every damage; several add up.</summary>
    public BattleEffectHandle AddIncomingDamageModifier(float value) => AddTo(incomingDamageModifiers, MathF.Max(0, value));

    /// <summary>Adds a share to its own damage, against some targets or all.</summary>
    public BattleEffectHandle AddOutgoingDamageBonus(float value, Func<UnitBase, bool>? predicate)
    {
        var entry = new OutgoingDamageEntry(MathF.Max(0, value), predicate);
        outgoingDamageEntries.Add(entry);
        return new BattleEffectHandle(() => outgoingDamageEntries.Remove(entry));
    }

    /// <summary>Lets another unit take a share of the damage. The lowest priority counts, the oldest among equals.</summary>
    public BattleEffectHandle AddDamageRedirect(UnitBase? receiver, float rate, int priority)
    {
        var entry = new RedirectEntry(receiver, Math.Clamp(rate, 0, 1), priority, nextRedirectOrder++);
        redirectEntries.Add(entry);
        return new BattleEffectHandle(() => redirectEntries.Remove(entry));
    }

    public float ResolveOutgoingDamageMultiplier(UnitBase target)
    {
        float multiplier = 1;
        foreach (OutgoingDamageEntry entry in outgoingDamageEntries)
            if (entry.Predicate == null || entry.Predicate(target)) multiplier += entry.Bonus;
        return MathF.Max(0, multiplier);
    }

    public float ResolveIncomingDamage(float damage)
    {
        float kept = 1, added = 0;
        foreach (float reduction in incomingDamageReductions) kept *= 1 - reduction;
        foreach (float modifier in incomingDamageModifiers) added += modifier;
        return MathF.Max(0, kept * damage * (1 + added));
    }

    /// <summary>Hands a part of the damage on, where someone stands in for the unit.</summary>
    public BattleDamageRedirectResult RedirectDamage(float damage, UnitBase? source)
    {
        if (!(damage > 0) || FindRedirect() is not { } entry) return BattleDamageRedirectResult.None;
        float consumed = MathF.Min(damage, MathF.Round(entry.Rate * damage, MidpointRounding.ToEven));
        if (!(consumed > 0)) return BattleDamageRedirectResult.None;
        BattleDamageApplyResult taken = entry.Receiver!.ApplyBattleDamage(new BattleDamageRequest(source, consumed, BattleDamageKind.Transfer));
        return new BattleDamageRedirectResult(consumed, taken.AppliedDamage);
    }

    /// <summary>Ends all effects and takes back what they changed.</summary>
    public void Clear()
    {
        while (attributePercentEntries.Count > 0) Remove(attributePercentEntries[^1]);
        incomingDamageReductions.Clear();
        incomingDamageModifiers.Clear();
        outgoingDamageEntries.Clear();
        redirectEntries.Clear();
        nextRedirectOrder = 0;
    }

    private RedirectEntry? FindRedirect()
    {
        RedirectEntry? best = null;
        foreach (RedirectEntry entry in redirectEntries)
        {
            if (!entry.Receiver.Exists() || entry.Receiver.isDead || entry.Rate <= 0) continue;
            if (best == null || entry.Priority < best.Priority || entry.Priority == best.Priority && entry.Order < best.Order) best = entry;
        }
        return best;
    }

    private static BattleEffectHandle AddTo(List<float> values, float value)
    {
        values.Add(value);
        return new BattleEffectHandle(() => values.Remove(value));
    }

    private void Remove(AttributePercentEntry entry)
    {
        float before = GetAttributePercentTotal(entry.Type);
        if (attributePercentEntries.Remove(entry)) ApplyTotal(entry.Type, before, GetAttributePercentTotal(entry.Type));
    }

    private void ApplyTotal(AttributeType type, float before, float after)
    {
        if (owner == null) return;
        switch (type)
        {
            case AttributeType.Dodge:
                owner.ModifyRuntimeAttribute(type, after - before, AttributeModifierOp.Add);
                break;
            case AttributeType.AttackSpeed:
                owner.ModifyRuntimeAttribute(type, Interval(after) / Interval(before), AttributeModifierOp.Multiply);
                break;
            default:
                owner.ModifyRuntimeAttributePercent(type, after - before);
                break;
        }
        // The attribute holds seconds between attacks: faster means less.
        static float Interval(float total) => 1 / MathF.Max(0.05f, 1 + total);
    }
}
