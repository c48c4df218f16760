/*
 * Pairs the popup name from FundSystem.PopupName with a fund id.
 */
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>Shows a fund.</summary>
public sealed class PopupFundArgs() : PopupArgs(FundSystem.PopupName)
{
    public string fundId = "";
}
