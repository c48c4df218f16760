using System.Globalization;

namespace HammerHatch.Spells;

/// <summary>The numbers that the description of a tune names.</summary>
public static class TuneTexts
{
    /// <summary>In the order of their places in the text; most tunes name none.</summary>
    public static string[] ValuesOf(GrowSpellData data, BattleSpellData tune, int level)
    {
        if (tune.boostAttackSpeed) return [Write(data.ResolveEffectValue(level))];
        if (tune.effectType != SpellEffectType.ProjectileDamageControlSecondaryDamage) return [];
        return
        [
            Write(data.ResolveEffectValue(level)),
            Write(data.ResolveAdditionalEffectValue(tune.secondaryDamage, tune.secondaryDamageGrowsWithLevel ? level : 1)),
            Write(data.ResolveAdditionalEffectValue(tune.controlDurationSeconds, tune.controlDurationGrowsWithLevel ? level : 1)),
        ];
    }

    private static string Write(float value) => value.ToString("0.#", CultureInfo.InvariantCulture);
}
