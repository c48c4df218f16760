namespace HammerHatch.Rivals;

/// <summary>Picks among things of different rarities: those near the wanted one come most often, the others now and then.</summary>
internal readonly record struct RarityDraw(int Reach, double Rest)
{
    public static readonly RarityDraw Mounts = new(4, 0.35);

    public static readonly RarityDraw Companions = new(3, 0.25);

    /// <summary>The rarity that an opponent mostly has: a weak one lags a step behind.</summary>
    public static int AnchorOf(BattleOpponentStrengthTier tier, int allowed) => tier == BattleOpponentStrengthTier.Weak ? Math.Max(allowed - 1, 0) : allowed;

    /// <summary>One draw; the list must not be empty.</summary>
    public T Pick<T>(IReadOnlyList<T> candidates, Func<T, Rarity> rarityOf, int anchor, Random random)
    {
        double[] weights = new double[candidates.Count];
        for (int i = 0; i < weights.Length; i++) weights[i] = Math.Max(0, Reach - Math.Abs(RarityUtility.GetGearIndex(rarityOf(candidates[i])) - anchor)) + Rest;
        return candidates[PickIndex(weights, random)];
    }

    /// <summary>An index drawn by weight, in one draw.</summary>
    public static int PickIndex(IReadOnlyList<double> weights, Random random)
    {
        double rest = random.NextDouble() * weights.Sum();
        for (int i = 0; i < weights.Count; i++)
        {
            rest -= weights[i];
            if (rest <= 0) return i;
        }
        return weights.Count - 1;
    }
}
