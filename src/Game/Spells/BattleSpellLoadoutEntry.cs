namespace HammerHatch.Spells;

/// <summary>One tune that a hero takes into a battle, as strong as he plays it. Nobody has learned any yet.</summary>
public sealed class BattleSpellLoadoutEntry(BattleSpellData? data, int level, float cooldownSeconds, float effectValue, float effectValueMultiplier)
{
    private const float ShortestCooldown = 0.1f;

    /// <summary>A tune at level one.</summary>
    public BattleSpellLoadoutEntry(BattleSpellData? data)
        : this(data, 1, data?.cooldownSeconds ?? 0, data?.effectValue ?? 0, 1)
    {
    }

    public BattleSpellData? Data { get; } = data;

    public int Level { get; } = Math.Max(1, level);

    public float CooldownSeconds { get; } = MathF.Max(ShortestCooldown, cooldownSeconds);

    /// <summary>The main value at its level.</summary>
    public float EffectValue { get; } = MathF.Max(0, effectValue);

    /// <summary>What its other growing values are multiplied with.</summary>
    public float EffectValueMultiplier { get; } = MathF.Max(0, effectValueMultiplier);
}
