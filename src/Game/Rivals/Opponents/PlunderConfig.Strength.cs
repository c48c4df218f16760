namespace HammerHatch.Rivals;

public sealed partial class PlunderConfig
{
    /// <summary>Keeps the draw of the kind apart from the opponent's own draws.</summary>
    private const int TierSeed = 0x5F3759DF;

    private const int RatioSalt = 17;

    /// <summary>An even match is never exactly even: the two sides stay this far apart at least, or a fifth of the range.</summary>
    private const float EvenGap = 0.01f;

    /// <summary>Least and most strength of a kind, beside the player's.</summary>
    public Vector2 GetOpponentPowerRatioRange(BattleOpponentStrengthTier tier) => tier switch
    {
        BattleOpponentStrengthTier.Strong => strongOpponentPowerRatio,
        BattleOpponentStrengthTier.Weak => weakOpponentPowerRatio,
        _ => equalOpponentPowerRatio,
    };

    /// <summary>The same kind for the same seed.</summary>
    public BattleOpponentStrengthTier ResolveOpponentStrengthTier(int seed) => ResolveOpponentStrengthTier(new Random(seed ^ TierSeed));

    public BattleOpponentStrengthTier ResolveOpponentStrengthTier(Random? random = null)
    {
        float weak = MathF.Max(weakOpponentWeight, 0), equal = weak + MathF.Max(equalOpponentWeight, 0), all = equal + MathF.Max(strongOpponentWeight, 0);
        if (all <= 0) return BattleOpponentStrengthTier.Equal;
        double roll = (random ?? GameRandom.Source).NextDouble() * all;
        return roll < weak ? BattleOpponentStrengthTier.Weak : roll < equal ? BattleOpponentStrengthTier.Equal : BattleOpponentStrengthTier.Strong;
    }

    /// <summary>The opponent's whole strength beside the player's; the same for the same seed.</summary>
    public float ResolveOpponentPowerRatio(BattleOpponentStrengthTier tier, int seed)
    {
        (float least, float most) = (GetOpponentPowerRatioRange(tier).X, GetOpponentPowerRatioRange(tier).Y);
        float sample = ResolveStableUnitSample(seed, RatioSalt + (int)tier);
        if (tier != BattleOpponentStrengthTier.Equal || !(least < 1 && most > 1)) return least + MathF.Min(sample, 1) * (most - least);

        float gap = MathF.Min((most - least) * 0.2f, EvenGap);
        return sample < 0.5f
            ? least + MathF.Min(2 * sample, 1) * (1 - gap - least)
            : 1 + gap + Math.Clamp((sample - 0.5f) * 2, 0, 1) * (most - (1 + gap));
    }

    /// <summary>A share from 0 to about 1 that depends on nothing but seed and salt.</summary>
    public static float ResolveStableUnitSample(int seed, int salt)
    {
        unchecked
        {
            uint x = (uint)seed ^ (uint)(salt + 1) * 0x9E3779B9;
            x ^= x >> 16;
            x *= 0x7FEB352D;
            x ^= x >> 15;
            x *= 0x846CA68B;
            return ((x & 0xFFFFFF) ^ x >> 16) / 16777215f;
        }
    }
}
