namespace HammerHatch.Rivals;

/// <summary>What kind of player somebody is.</summary>
public enum AgentRankingType
{
    Zombie = 0,
    CasualPlayer = 1,
    ActivePlayer = 2,
    MoneySpender = 3,
    GOAT = 4,
}

/// <summary>What happens to a stored leaderboard whose rule has changed since.</summary>
public enum AgentRankingRuleMismatchPolicy
{
    UseSavedState = 0,
    ResetRankingState = 1,
    RejectReplay = 2,
}

/// <summary>How common a kind of player is, and how he behaves.</summary>
public sealed class AgentRankingArchetypeConfig
{
    public AgentRankingType type { get; set; }

    public int weight { get; set; }

    public float activeRate { get; set; }

    public float shoppingRate { get; set; }

    /// <summary>Below 0 it follows from the two above.</summary>
    public float skillRate { get; set; } = -1;

    /// <inheritdoc cref="skillRate"/>
    public float socialRate { get; set; } = -1;
}

/// <summary>With what score somebody begins who spends less than a bound.</summary>
public sealed class AgentRankingInitScoreBandConfig
{
    public float shoppingRateMaxExclusive { get; set; }

    public int scoreMinInclusive { get; set; }

    public int scoreMaxExclusive { get; set; }
}

/// <summary>What a tick brings to somebody who stands above a place, the first being 0.</summary>
public sealed class AgentRankingScoreBandConfig
{
    public int maxRankExclusive { get; set; }

    public int scoreMinInclusive { get; set; }

    public int scoreMaxExclusive { get; set; }
}

/// <summary>How a leaderboard of made-up players moves.</summary>
public sealed class AgentRankingRule
{
    /// <summary>Compared with that of a stored leaderboard.</summary>
    public int ruleVersion = 1;

    public int updateIntervalSec = 1800;

    /// <summary>Ticks that are made up for after a longer absence.</summary>
    public int maxOfflineUpdateCount = 2;

    /// <summary>Games that somebody can save up.</summary>
    public int maxPlayCount = 4;

    /// <summary>How likely somebody plays without one, as a share of his usual chance.</summary>
    public float exhaustedChanceScale = 0.01f;

    public int playCountRecoveryIntervalTicks = 8;

    public int playCountRecoveryAmount = 1;

    public List<AgentRankingArchetypeConfig?> archetypeConfigs = CreateArchetypes();

    public List<AgentRankingInitScoreBandConfig?> initScoreBands = CreateInitBands();

    public List<AgentRankingScoreBandConfig?> rankDeltaScoreBands = CreateRankBands();

    /// <summary>A copy in which everything is within its limits; where nothing of a list is left, the usual one takes its place.</summary>
    public AgentRankingRule CreateValidatedCopy()
    {
        var copy = new AgentRankingRule
        {
            ruleVersion = Math.Max(1, ruleVersion),
            updateIntervalSec = Math.Max(1, updateIntervalSec),
            maxOfflineUpdateCount = Math.Max(1, maxOfflineUpdateCount),
            maxPlayCount = Math.Max(0, maxPlayCount),
            exhaustedChanceScale = AgentPersona.Clamp01(exhaustedChanceScale),
            playCountRecoveryIntervalTicks = Math.Max(0, playCountRecoveryIntervalTicks),
            playCountRecoveryAmount = Math.Max(0, playCountRecoveryAmount),
            archetypeConfigs = Copy(archetypeConfigs, CreateArchetypes, CopyArchetype),
            initScoreBands = [.. Copy(initScoreBands, CreateInitBands, CopyBand).OrderBy(static band => band!.shoppingRateMaxExclusive)],
            rankDeltaScoreBands = [.. Copy(rankDeltaScoreBands, CreateRankBands, CopyBand).OrderBy(static band => band!.maxRankExclusive)],
        };
        if (copy.archetypeConfigs.Sum(static kind => (long)kind!.weight) < 1) copy.archetypeConfigs[0]!.weight = 1;
        return copy;
    }

    /// <summary>A range with at least one number, none of them negative.</summary>
    public static (int Min, int Max) NormalizeRange(int sourceMin, int sourceMax)
    {
        int min = Math.Clamp(sourceMin, 0, int.MaxValue - 1);
        return (min, Math.Max(min + 1, sourceMax));
    }

    private static List<T?> Copy<T>(List<T?>? source, Func<List<T?>> fallback, Func<T, T> copy) where T : class
    {
        List<T?> kept = [.. (source ?? []).OfType<T>().Select(copy)];
        return kept.Count > 0 ? kept : [.. fallback().OfType<T>().Select(copy)];
    }

    private static AgentRankingArchetypeConfig CopyArchetype(AgentRankingArchetypeConfig source)
    {
        float active = AgentPersona.Clamp01(source.activeRate), shopping = AgentPersona.Clamp01(source.shoppingRate);
        return new()
        {
            type = source.type, weight = Math.Max(0, source.weight), activeRate = active, shoppingRate = shopping,
            skillRate = AgentPersona.Clamp01(source.skillRate < 0 ? 0.75f * active + 0.25f * shopping : source.skillRate),
            socialRate = source.socialRate < 0 ? active : AgentPersona.Clamp01(source.socialRate),
        };
    }

    private static AgentRankingInitScoreBandConfig CopyBand(AgentRankingInitScoreBandConfig source)
    {
        (int min, int max) = NormalizeRange(source.scoreMinInclusive, source.scoreMaxExclusive);
        return new() { shoppingRateMaxExclusive = MathF.Max(0.0001f, source.shoppingRateMaxExclusive), scoreMinInclusive = min, scoreMaxExclusive = max };
    }

    private static AgentRankingScoreBandConfig CopyBand(AgentRankingScoreBandConfig source)
    {
        (int min, int max) = NormalizeRange(source.scoreMinInclusive, source.scoreMaxExclusive);
        return new() { maxRankExclusive = Math.Max(1, source.maxRankExclusive), scoreMinInclusive = min, scoreMaxExclusive = max };
    }

    private static List<AgentRankingArchetypeConfig?> CreateArchetypes() =>
    [
        new() { type = AgentRankingType.Zombie, weight = 100, activeRate = 0, shoppingRate = 0, skillRate = 0.05f, socialRate = 0.05f },
        new() { type = AgentRankingType.CasualPlayer, weight = 200, activeRate = 0.2f, shoppingRate = 0, skillRate = 0.25f, socialRate = 0.45f },
        new() { type = AgentRankingType.ActivePlayer, weight = 400, activeRate = 0.8f, shoppingRate = 0.3f, skillRate = 0.65f, socialRate = 0.7f },
        new() { type = AgentRankingType.MoneySpender, weight = 290, activeRate = 0.5f, shoppingRate = 0.9f, skillRate = 0.55f, socialRate = 0.55f },
        new() { type = AgentRankingType.GOAT, weight = 10, activeRate = 1, shoppingRate = 1, skillRate = 1, socialRate = 0.8f },
    ];

    private static List<AgentRankingInitScoreBandConfig?> CreateInitBands()
    {
        return [Band(0.15f, 5, 30), Band(0.3f, 25, 60), Band(0.45f, 55, 80), Band(0.6f, 70, 90), Band(0.75f, 80, 100), Band(1.01f, 95, 120)];

        static AgentRankingInitScoreBandConfig Band(float below, int min, int max) => new() { shoppingRateMaxExclusive = below, scoreMinInclusive = min, scoreMaxExclusive = max };
    }

    private static List<AgentRankingScoreBandConfig?> CreateRankBands()
    {
        return [Band(1, 55, 75), Band(2, 35, 60), Band(3, 30, 45), Band(9, 20, 35), Band(24, 10, 25), Band(49, 5, 15), Band(int.MaxValue, 2, 8)];

        static AgentRankingScoreBandConfig Band(int below, int min, int max) => new() { maxRankExclusive = below, scoreMinInclusive = min, scoreMaxExclusive = max };
    }
}
