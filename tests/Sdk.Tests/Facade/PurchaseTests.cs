using HammerHatch.Platform;
using HammerHatch.Sdk.Game;
using HammerHatch.Sdk.Tests.Events;

namespace HammerHatch.Sdk.Tests.Facade;

public sealed class PurchaseTests
{
    private static readonly OperationsIapProduct Product = new("offer", "sku_0499", 4.99f);

    private readonly KorvoOperationsIapService service = new();
    private readonly List<OperationsIapPurchaseResult> ends = [];

    [Theory]
    [InlineData("true", OperationsIapPurchaseResult.Completed)]
    [InlineData("canceled", OperationsIapPurchaseResult.Cancelled)]
    [InlineData("pending", OperationsIapPurchaseResult.Failed)]
    [InlineData("anything", OperationsIapPurchaseResult.Failed)]
    public void OnePurchaseRunsAtATimeAndIsBookedWhenItIsPaid(string answer, OperationsIapPurchaseResult result)
    {
        using SdkStand stand = Stand();
        service.PurchaseConsumable(Product, ends.Add);
        service.PurchaseConsumable(Product, ends.Add);
        Assert.Equal([OperationsIapPurchaseResult.Failed], ends);
        stand.Run(2.1f);
        Assert.Equal("p_499", Assert.Single(stand.Messages(0x601)));
        stand.Run(120, 0.5f); // who pays late still gets his goods
        stand.Reply(0x601, answer);
        Assert.Equal([OperationsIapPurchaseResult.Failed, result], ends);
        Assert.Equal(result == OperationsIapPurchaseResult.Completed ? 1 : 0, stand.Data.u_iap_times);
        if (stand.Data.u_iap_times == 1) Assert.Equal((4.99, 511), (Math.Round(stand.Data.u_iap_amount, 2), stand.Data.GetRFM()));
    }

    [Fact]
    public void WhatCannotBeSoldFailsAtOnce()
    {
        using SdkStand stand = Stand();
        service.PurchaseConsumable(null, ends.Add);
        service.PurchaseConsumable(new OperationsIapProduct("", "", 1), ends.Add);
        service.PurchaseConsumable(new OperationsIapProduct("other", "sku", 1.23f), ends.Add);
        Assert.Equal(Enumerable.Repeat(OperationsIapPurchaseResult.Failed, 3), ends);
        Assert.Equal("$4.99", service.GetLocalizedPrice(Product));
        stand.Answers[0x603] = "4,99 €";
        Assert.Equal("4,99 €", service.GetLocalizedPrice(Product));
    }

    [Fact]
    public void NoticesOfTheStoreAreBookedToo()
    {
        using SdkStand stand = Stand();
        stand.Reply(0x117, "true%sub_499%order1");
        stand.Reply(0x117, "false%p_499%order2");
        stand.Reply(0x117, "half");
        stand.Reply(0x118, "rewarded&NaN");
        stand.Reply(0x118, "rewarded&0.02&ad&unit&US&1");
        stand.Run(2);
        Assert.Equal((1, 0.02), (stand.Data.u_iap_times, stand.Data.u_ltv));
        Dictionary<string, string>[] bought = [.. EventTests.Reported(stand).Where(table => table["event_name"] == "iap_success")];
        Assert.Equal([("order1", "true"), ("order2", "false")], bought.Select(table => (table["iap_order"], table["iap_verified"])));
    }

    [Theory]
    [InlineData("offer", 0.99f, "offer_0099")]
    [InlineData("offer", 119.99f, "offer_11999")]
    public void StoreClicksNameTheirPriceInCents(string id, float price, string expected) => Assert.Equal(expected, KorvoOperationsAnalyticsService.StoreId(id, price));

    private static SdkStand Stand() => new SdkStand(KVOPStrategyModel.Read("""
        {"IAPLIST":[{"TYPE":"inApp","PRICE":"4.99","ANDROID":"p_499"},{"TYPE":"subscription","PRICE":"4.99","ANDROID":"sub_499","RESTORE_ITEM":"x"}]}
        """)).WithFacade();
}
