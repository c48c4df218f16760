namespace HammerHatch.Spells;

public static class BattleSpellRules
{
    /// <summary>Most tunes that a hero takes into a battle.</summary>
    public const int MaxEquippedCount = 3;
}

/// <summary>What a hero takes into a battle.</summary>
public static class BattleSpellLoadout
{
    /// <summary>No tune at all.</summary>
    public static IReadOnlyList<BattleSpellLoadoutEntry> EmptyEntries { get; } = [];

    /// <summary>Tunes as somebody plays them who has just learned them. Missing ones are left out.</summary>
    public static IReadOnlyList<BattleSpellLoadoutEntry> CreateLevelOne(IReadOnlyList<BattleSpellData?>? spellDataList) =>
        spellDataList is not { Count: > 0 } ? EmptyEntries : [.. spellDataList.OfType<BattleSpellData>().Select(data => new BattleSpellLoadoutEntry(data))];
}

/// <summary>One tune that a hero takes into a battle, as strong as he plays it.</summary>
public sealed class BattleSpellLoadoutEntry(BattleSpellData? data, int level, float cooldownSeconds, float effectValue, float effectValueMultiplier)
{
    /// <summary>A tune at level one.</summary>
    public BattleSpellLoadoutEntry(BattleSpellData? data)
        : this(data, 1, data?.cooldownSeconds ?? 0, data?.effectValue ?? 0, 1)
    {
    }

    public BattleSpellData? Data { get; } = data;

    public int Level { get; } = Math.Max(1, level);

    public float CooldownSeconds { get; } = MathF.Max(BattleSpellData.ShortestCooldown, cooldownSeconds);

    /// <summary>The main value at its level.</summary>
    public float EffectValue { get; } = MathF.Max(0, effectValue);

    /// <summary>What its other growing values are multiplied with.</summary>
    public float EffectValueMultiplier { get; } = MathF.Max(0, effectValueMultiplier);
}
