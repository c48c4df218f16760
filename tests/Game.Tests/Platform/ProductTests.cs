/*
 * Checks that a product is sound only with a price above zero, and that the fault quotes the
 * refused price.
 */
using HammerHatch.Platform;

namespace HammerHatch.Game.Tests.Platform;

public sealed class ProductTests
{
    [Theory]
    [InlineData(0.99f, "")]
    [InlineData(0, "needs a priceUSD above 0, not 0")]
    [InlineData(-0.99f, "needs a priceUSD above 0, not -0.99")]
    public void APriceThatNobodyCanPayIsAFault(float price, string fault)
    {
        var row = new SKUData { Name = "sku", priceUSD = price };
        using IDisposable reading = Faults.ReadInEnglish(static (_, _) => { });
        // An empty fault text stands for a sound row.
        Assert.Equal(fault.Length == 0, row.TryValidate(out string error));
        Assert.Equal(fault, error);
    }
}
