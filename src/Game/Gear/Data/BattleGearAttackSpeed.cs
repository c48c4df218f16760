/*
 * Turns a weapon's tempo into seconds, a text key or a rank, and seconds back into a tempo. Both
 * directions share the same three intervals, so seconds turned into a tempo and back snap to 2.5,
 * 1.5 or 1. A number outside the enum counts as Normal throughout.
 */
namespace HammerHatch.Gear;

/// <summary>The three tempos of weapons.</summary>
public enum BattleGearAttackSpeed
{
    Slow = 0,
    Normal = 1,
    Fast = 2,
}

public static class BattleGearAttackSpeedUtility
{
    private const float SlowInterval = 2.5f, NormalInterval = 1.5f, FastInterval = 1.0f;

    /// <summary>Seconds between two attacks.</summary>
    public static float GetAttackInterval(BattleGearAttackSpeed speed) => speed switch
    {
        BattleGearAttackSpeed.Slow => SlowInterval,
        BattleGearAttackSpeed.Fast => FastInterval,
        _ => NormalInterval,
    };

    public static string GetLocalizationKey(BattleGearAttackSpeed speed) => speed switch
    {
        BattleGearAttackSpeed.Slow => "gear:attack_speed.slow",
        BattleGearAttackSpeed.Fast => "gear:attack_speed.fast",
        _ => "gear:attack_speed.normal",
    };

    /// <summary>Larger is faster.</summary>
    public static int GetComparisonValue(BattleGearAttackSpeed speed) => speed switch
    {
        BattleGearAttackSpeed.Slow => 0,
        BattleGearAttackSpeed.Fast => 2,
        _ => 1,
    };

    /// <summary>The tempo nearest to an interval in seconds; between two, the normal one.</summary>
    public static BattleGearAttackSpeed FromAttackInterval(float interval)
    {
        // Zero and negatives become 0.01, which is nearest to Fast. NaN stays NaN, fails both
        // comparisons below and ends as Normal.
        interval = MathF.Max(0.01f, interval);
        float slow = MathF.Abs(interval - SlowInterval), normal = MathF.Abs(interval - NormalInterval), fast = MathF.Abs(interval - FastInterval);
        // Strict comparisons give ties to Normal: 2.0 is 0.5 from Slow and from Normal, so it is
        // Normal; 2.1 is Slow.
        if (slow < normal && slow < fast) return BattleGearAttackSpeed.Slow;
        return fast < normal ? BattleGearAttackSpeed.Fast : BattleGearAttackSpeed.Normal;
    }
}
