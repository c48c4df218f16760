using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>What an offer is about.</summary>
public enum PromoSeriesType
{
    Gear = 0,
    Pet = 1,
    Mount = 2,

    /// <summary>Items alone.</summary>
    Default = 3,
}

/// <summary>Room for an offer on the page where its thing belongs. Pages stand below the shop, so that the shop fills it; without offers it stays empty.</summary>
public sealed class OfferPlace : Component
{
    /// <summary>Puts the way to the offers into a place; set when the program begins.</summary>
    public static Action<OfferPlace>? Fill { get; set; }

    public required PromoSeriesType SeriesType { get; init; }

    /// <summary>Pixels across the button.</summary>
    public required float Size { get; init; }

    /// <summary>With the offer's name below it.</summary>
    public bool IsNamed { get; init; }

    protected override void OnCreate() => Fill?.Invoke(this);
}

public static class OfferPlaceKit
{
    /// <summary>Keeps room for an offer; its middle at a place.</summary>
    public static OfferPlace OfferPlace(this SceneObject parent, PromoSeriesType seriesType, float x, float y, float size = 128, bool isNamed = false) =>
        parent.Box("offer", x, y, 0, 0).Add(new OfferPlace { SeriesType = seriesType, Size = size, IsNamed = isNamed });
}
