/*
 * Holds the two prices that GrowSpellSystem reads for drawing.
 */
namespace HammerHatch.Spells;

/// <summary>What tunes cost, in sheets of music.</summary>
public sealed class TuneBalance : BalanceData<TuneBalance>
{
    public int priceOfOne { get; set; } = 20;

    public int priceOfFive { get; set; } = 100;

    /// <summary>
    /// Prices start at 1; TrySummon divides by priceOfOne, so 0 would throw there.
    /// </summary>
    public override bool TryValidate(out string error)
    {
        error = priceOfOne < 1 || priceOfFive < 1 ? "tunes must cost a sheet" : "";
        return error.Length == 0;
    }
}
