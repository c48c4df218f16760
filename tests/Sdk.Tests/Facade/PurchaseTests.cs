/*
 * Drives purchases through KorvoOperationsIapService with the stand in the place of the store. A
 * test begins a purchase, runs past the delay until 0x601 is out, and replies with a bare word or
 * with an answer, an item and an order parted by '%'. Results are checked in the callbacks, in the
 * user data and in the list of paid purchases that the game has yet to confirm. Further tests
 * cover prices, notices that come without a purchase, and the names of store clicks.
 */
using HammerHatch.Platform;
using HammerHatch.Sdk.Game;
using HammerHatch.Sdk.Tests.Events;

namespace HammerHatch.Sdk.Tests.Facade;

public sealed class PurchaseTests
{
    /// <summary>
    /// The store is later asked for "p_499", not for this sku: the item is found in the strategy's
    /// IAPLIST by its price.
    /// </summary>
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
        // The second call is refused at once and does not disturb the first, which gets its own
        // result further down.
        service.PurchaseConsumable(Product, ends.Add);
        Assert.Equal([OperationsIapPurchaseResult.Failed], ends);
        // The store is asked only after a delay, so answers are sent after this.
        stand.Run(2.1f);
        Assert.Equal("p_499", Assert.Single(stand.Messages(0x601)));
        stand.Run(120, 0.5f); // who pays late still gets his goods
        stand.Reply(0x601, answer);
        Assert.Equal([OperationsIapPurchaseResult.Failed, result], ends);
        Assert.Equal(result == OperationsIapPurchaseResult.Completed ? 1 : 0, stand.Data.u_iap_times);
        // The amount is rounded because 4.99f is not exactly 4.99 once it is widened to a double.
        if (stand.Data.u_iap_times == 1) Assert.Equal((4.99, 511), (Math.Round(stand.Data.u_iap_amount, 2), stand.Data.GetRFM()));
    }

    /// <summary>
    /// "buy" and "dear" begin the purchases of two products, a number lets so many seconds pass, "restart" kills the program, all else is
    /// an answer of the store. What was paid when nobody waited any longer follows behind the ends that the game has heard.
    /// </summary>
    [Theory]
    [InlineData("buy 3 canceled buy canceled 3 true", "buy Cancelled, buy Completed", "")] // "canceled" came twice
    [InlineData("buy 3 true true", "buy Completed", "")]
    [InlineData("buy 3 true%p_499%o1 buy 3 true%p_499%o1 true%p_499%o2", "buy Completed, buy Completed", "")]
    [InlineData("buy 3 pending dear true%p_499%o1 3 canceled", "buy Failed, dear Cancelled", "buy")] // paid while another began
    [InlineData("buy 3 pending dear 3 true%p_499%o1 true%p_9999%o2", "buy Failed, dear Completed", "buy")]
    [InlineData("buy 3 pending buy", "buy Failed, buy Failed", "")] // the answer could not be told apart
    [InlineData("buy 3 canceled%p_499 true%p_499%o1", "buy Cancelled", "buy")] // the store thought better of it
    [InlineData("buy 3 restart true%p_499%o1 true%p_499%o1", "", "buy")]
    [InlineData("buy restart canceled%p_499 restart buy 3 true%p_499%o1", "buy Completed", "")]
    [InlineData("buy 3 restart 1000 buy 3 true%p_499%o1 true%p_499%o2", "buy Completed", "buy")] // two payments, two goods
    [InlineData("true true%p_499%o1 true%nothing%o2 % %%%", "", "")]
    public void AnAnswerEndsItsOwnPurchaseHoweverLateItComes(string course, string heard, string late)
    {
        using SdkStand stand = Stand();
        // These lists hide the field of the same name. In "buy 3 pending dear true%p_499%o1 3
        // canceled" the pending answer fails buy1; the payment for p_499 then finds dear2 running,
        // does not fit it and is kept for buy1; the last word cancels dear2. So "buy Failed, dear
        // Cancelled" is heard and "buy" is late.
        List<string> ends = [], delivered = [];
        int bought = 0;
        foreach (string step in course.Split(' '))
        {
            if (step is "buy" or "dear")
            {
                // The counter runs across both products, so IDs such as buy1 and dear2 differ
                // within a course.
                string id = step + ++bought;
                service.PurchaseConsumable(new OperationsIapProduct("offer", "sku", step == "buy" ? 4.99f : 99.99f) { PurchaseId = id }, result =>
                {
                    ends.Add(step + " " + result);
                    if (result != OperationsIapPurchaseResult.Completed) return;
                    // A paid purchase must already be listed when its callback runs, since the
                    // game confirms it from there. Confirming takes it off the list, which leaves
                    // only the late ones for the checks below.
                    Assert.Contains(id, service.GetPaidPurchases());
                    service.ConfirmPurchase(id);
                });
            }
            else if (step == "restart") stand.StartAgain();
            else if (int.TryParse(step, out int seconds)) stand.Run(seconds, 0.1f);
            else stand.Reply(0x601, step);
        }
        // TrimEnd takes the counter off the ID. It knows 1 and 2 only, so a course with a third
        // purchase would need its digit here.
        Assert.Equal((heard, late), (string.Join(", ", ends), string.Concat(service.GetPaidPurchases()).TrimEnd('1', '2')));
        // What was paid but not confirmed must survive a restart, or the player would lose his
        // goods.
        stand.StartAgain();
        Assert.Equal(late.Length > 0 ? 1 : 0, service.GetPaidPurchases().Count);
        // Each payment is booked once, whether it was heard or came late. With one Completed and
        // one late purchase u_iap_times is 2, and an order that is repeated, like o1, adds
        // nothing.
        Assert.Equal(stand.Data.u_iap_times, ends.Count(end => end.EndsWith("Completed", StringComparison.Ordinal)) + service.GetPaidPurchases().Count);
        foreach (string id in service.GetPaidPurchases()) service.ConfirmPurchase(id);
        // The confirmation has to survive a restart as well, or the goods would be handed out
        // twice.
        stand.StartAgain();
        Assert.Empty(service.GetPaidPurchases());
    }

    /// <summary>The player goes on; what he buys meanwhile and what he has paid before do not meet.</summary>
    [Fact]
    public void ASilentStoreLetsThePlayerGo()
    {
        using SdkStand stand = Stand();
        service.PurchaseConsumable(Product, ends.Add);
        stand.Run(20, 0.1f);
        // The loading cover still blocks the player after 20 s and is gone after 30 s. No result
        // is reported at that point.
        Assert.True(Korvo.KorvoSDK.Instance!.Overlays.Loading.Active);
        stand.Run(10, 0.1f);
        Assert.False(Korvo.KorvoSDK.Instance.Overlays.Loading.Active);
        service.PurchaseConsumable(new OperationsIapProduct("other", "sku", 99.99f), ends.Add);
        stand.Run(3);
        Assert.Equal(["p_499", "p_9999"], stand.Messages(0x601));
        // The answer names p_9999, so it ends the second purchase alone; the silent first one adds
        // nothing to the list.
        stand.Reply(0x601, "true%p_9999%o1");
        Assert.Equal([OperationsIapPurchaseResult.Completed], ends);
    }

    [Fact]
    public void WhatCannotBeSoldFailsAtOnce()
    {
        using SdkStand stand = Stand();
        // No product, a product without names and a price that is missing from the IAPLIST all
        // fail within the call, before any time passes.
        service.PurchaseConsumable(null, ends.Add);
        service.PurchaseConsumable(new OperationsIapProduct("", "", 1), ends.Add);
        service.PurchaseConsumable(new OperationsIapProduct("other", "sku", 1.23f), ends.Add);
        Assert.Equal(Enumerable.Repeat(OperationsIapPurchaseResult.Failed, 3), ends);
        // Without a price from the store the product's own is shown in dollars; an answer to 0x603
        // is passed on letter by letter.
        Assert.Equal("$4.99", service.GetLocalizedPrice(Product));
        stand.Answers[0x603] = "4,99 €";
        Assert.Equal("4,99 €", service.GetLocalizedPrice(Product));
    }

    [Fact]
    public void NoticesOfTheStoreAreBookedToo()
    {
        using SdkStand stand = Stand();
        // These come without a purchase begun by the game. "half" lacks the other fields and is
        // skipped, and so is a revenue of NaN, which would otherwise spoil the sum in u_ltv.
        stand.Reply(0x117, "true%sub_499%order1");
        stand.Reply(0x117, "false%p_499%order2");
        stand.Reply(0x117, "half");
        stand.Reply(0x118, "rewarded&NaN");
        stand.Reply(0x118, "rewarded&0.02&ad&unit&US&1");
        stand.Run(2);
        Assert.Equal((1, 0.02), (stand.Data.u_iap_times, stand.Data.u_ltv));
        Dictionary<string, string>[] bought = [.. EventTests.Reported(stand).Where(table => table["event_name"] == "iap_success")];
        // Both notices become events, though u_iap_times counts one; the other is reported with
        // iap_verified "false".
        Assert.Equal([("order1", "true"), ("order2", "false")], bought.Select(table => (table["iap_order"], table["iap_verified"])));
    }

    /// <summary>
    /// Cents are padded to four digits, so 0.99 becomes 0099, while 119.99 keeps its five as 11999.
    /// </summary>
    [Theory]
    [InlineData("offer", 0.99f, "offer_0099")]
    [InlineData("offer", 119.99f, "offer_11999")]
    public void StoreClicksNameTheirPriceInCents(string id, float price, string expected) => Assert.Equal(expected, KorvoOperationsAnalyticsService.StoreId(id, price));

    /// <summary>
    /// 4.99 is listed twice, as inApp and as subscription, so the purchases above also show that
    /// the type is looked at and not the price alone.
    /// </summary>
    private static SdkStand Stand() => new SdkStand(KVOPStrategyModel.Read("""
        {"IAPLIST":[{"TYPE":"inApp","PRICE":"4.99","ANDROID":"p_499"},{"TYPE":"inApp","PRICE":"99.99","ANDROID":"p_9999"},{"TYPE":"subscription","PRICE":"4.99","ANDROID":"sub_499","RESTORE_ITEM":"x"}]}
        """)).WithFacade();
}
