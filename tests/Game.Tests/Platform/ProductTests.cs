using HammerHatch.Platform;
using HammerHatch.Workbench.Check;

namespace HammerHatch.Game.Tests.Platform;

public sealed class ProductTests
{
    [Theory]
    [InlineData(0.99f, "")]
    [InlineData(0, " (priceUSD must be above 0, not 0)")]
    [InlineData(-0.99f, " (priceUSD must be above 0, not -0.99)")]
    public void APriceThatNobodyCanPayIsAFault(float price, string fault)
    {
        var row = new SKUData { Name = "sku", priceUSD = price };
        Assert.Equal(fault.Length == 0, row.TryValidate(out string error));
        Assert.Equal(fault, FaultsInEnglish.Beside(error));
    }
}
