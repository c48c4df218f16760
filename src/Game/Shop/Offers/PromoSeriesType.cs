namespace HammerHatch.Shop;

/// <summary>What an offer is about.</summary>
public enum PromoSeriesType
{
    Gear = 0,
    Pet = 1,
    Mount = 2,

    /// <summary>Items alone.</summary>
    Default = 3,
}
