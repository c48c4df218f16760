using HammerHatch.Core;

namespace HammerHatch.Growth;

/// <summary>What practice has added to the hero, in whole percent.</summary>
public readonly record struct GrowAttributeTotals(int damage, int health, int defense);

/// <summary>The hero's practice. Nobody can practise yet: it adds nothing.</summary>
public partial class GrowSystem : Singleton<GrowSystem>
{
    public Task Init() => Task.CompletedTask;

    public GrowAttributeTotals GetAttributeTotals() => default;

    /// <summary>The factor that a bonus in percent makes; never below 1.</summary>
    public static float CalculateAttributeMultiplier(float percentageBonus) => 1 + MathF.Max(0, percentageBonus) / 100;
}
