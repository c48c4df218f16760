/*
 * Buys through IAPControl against a pretend store whose dialog the test answers with btn_pretend
 * or btn_cancel. Buy writes "bought" or "not" to the shared list, and TakeAnswers reads and
 * empties it between the steps. The tests hold the control to one purchase at a time, to the price
 * of its tables, and to freeing itself when a purchase ends.
 */
using HammerHatch.Platform;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Platform;

/// <summary>Purchases in the stand-in for a store.</summary>
public sealed class IAPControlTests
{
    /// <summary>
    /// The pair that is accepted together; the same product with another sku is refused.
    /// </summary>
    private const string Product = "iap_shop_gem_2", Sku = "hammerhatch_0499";

    private readonly List<string> answers = [];

    [Theory]
    [InlineData("btn_pretend", "bought", 1)]
    [InlineData("btn_cancel", "not", 0)]
    public void ThePlayerDecidesAndOnlyOneRunsAtATime(string button, string answer, int count)
    {
        using PlayedGame game = new PlayedGame().ToHome();
        Assert.Equal("$4.99", IAPControl.Instance.GetLocalPriceString(Product));
        Buy(Sku);
        game.Frames(40);
        // The first purchase is still waiting in its dialog, so this one is answered "not" at once
        // and leaves the first untouched.
        Buy(Sku);
        Assert.Equal("not", TakeAnswers());
        game.Hand.Click(button);
        game.Frames(30);
        Assert.Equal(answer, TakeAnswers());
        Assert.Equal(count, AnalyticsControl.userdata.iapCount);
        Assert.False(IAPControl.Instance.IsPurchaseInProgress);
    }

    [Fact]
    public void AnOfferWithAnotherPriceThanTheTablesIsRefused()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        Buy("hammerhatch_0099");
        // No frame runs in between: the refusal comes within the call itself.
        Assert.Equal("not", TakeAnswers());
        Assert.False(IAPControl.Instance.IsPurchaseInProgress);
    }

    /// <summary>Whoever bought may want the next thing at once.</summary>
    [Fact]
    public void ASuccessMayBeginTheNextPurchase()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        // The next purchase starts inside the success callback. It works only if the first no
        // longer counts as running by then; otherwise the inner Buy would add "not".
        IAPControl.Instance.OnPurchaseConsumable(Sku, Product, () => Buy(Sku), null, OperationsStoreNode.Store);
        game.Frames(40);
        game.Hand.Click("btn_pretend");
        game.Frames(60);
        // Empty means that the second purchase was neither refused nor finished: its dialog is
        // open and waits for the click below.
        Assert.Equal("", TakeAnswers());
        game.Hand.Click("btn_pretend");
        game.Frames(30);
        Assert.Equal("bought", TakeAnswers());
    }

    /// <summary>The player taps the price once more while the offer closes.</summary>
    [Fact]
    public void AnOfferThatClosesSellsNothingMore()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        AllIap.TryGet(Product, out IAPData? offer, out _);
        PopupControl.OpenInternal(new PopupIAPConfirmArgs { iapData = offer, onConfirm = () => answers.Add("bought") });
        game.Frames(40);
        game.Hand.Click("btn_confirm");
        // The place is kept because the later tap goes to a point on the screen, whatever lies
        // there by then.
        Vector2 price = game.Hand.Position;
        game.Frames(40);
        game.Hand.Click("btn_pretend");
        // Stops as soon as the first answer is in, so that the tap falls while the offer is still
        // closing.
        game.Run(() => answers.Count > 0);
        game.Hand.Click(price);
        game.Frames(60);
        // A second sale would read "bought bought".
        Assert.Equal("bought", TakeAnswers());
        Assert.False(IAPControl.Instance.IsPurchaseInProgress || PopupControl.HasActivePopup);
    }

    private void Buy(string sku) => IAPControl.Instance.OnPurchaseConsumable(sku, Product, () => answers.Add("bought"), () => answers.Add("not"));

    private string TakeAnswers()
    {
        string taken = string.Join(' ', answers);
        answers.Clear();
        return taken;
    }
}
