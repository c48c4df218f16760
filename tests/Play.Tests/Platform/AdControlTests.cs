/*
 * Plays rewarded advertisements through AdControl and checks which of the three callbacks answers,
 * and what is taken from the daily count and the tickets. Ask starts a film directly, PlayRewarded
 * shows the ticket offer first, and both write their outcome to the shared list of answers.
 * TakeAnswers reads and empties that list, so each check sees only what came since the last one.
 */
using HammerHatch.Platform;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Platform;

/// <summary>Advertisements as a player meets them, with the film that stands in for them.</summary>
public sealed class AdControlTests
{
    /// <summary>
    /// One placement serves all the tests; it allows three plays a day, which the expected counts
    /// rest on.
    /// </summary>
    private const string Ad = "ad_rewarded_afk_quick";

    private readonly List<string> answers = [];

    private static AdControl Ads => AdControl.Instance;

    [Fact]
    public void AFilmIsPaidWhenItWasSeenAndADayHasOnlySoMany()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        for (int i = 0; i < 3; i++)
        {
            Ask();
            game.Frames(10);
            Ask(); // a second wish meanwhile is refused at once
            Assert.Equal("failed", TakeAnswers());
            game.Frames(330);
            // The film's length alone pays nothing: the answer stays empty until the player
            // presses btn_close.
            Assert.Equal("", TakeAnswers());
            game.Hand.Click("btn_close");
            game.Frames(30);
            Assert.Equal("done", TakeAnswers());
        }
        Assert.Equal(0, Ads.GetRemainAdCount(Ad));
        Ask();
        Assert.Equal("failed", TakeAnswers());

        // A step of 86400 seconds is one day. The daily count is back at 3, while the lifetime
        // count stays at the three films seen, without the refused wishes.
        game.Runtime.Step(86400, draw: false);
        Assert.Equal(3, Ads.GetRemainAdCount(Ad));
        Assert.Equal(3, AnalyticsControl.userdata.adRewardedCount);
    }

    /// <summary>The film stands still while it asks, and goes on when the player stays.</summary>
    [Fact]
    public void WhoLeavesEarlyIsAskedAndGetsNothing()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        Ask();
        game.Frames(60);
        game.Hand.Type("", InputKeys.Escape);
        // More frames than the 340 that see a whole film through in the test above, so a film
        // running on behind the question would be over by now.
        game.Frames(600);
        game.Hand.Click("msg_confirm/body/panel/btn_close");
        game.Frames(60);
        Assert.Equal("", TakeAnswers());
        game.Hand.Type("", InputKeys.Escape);
        game.Frames(30);
        game.Hand.Click("msg_confirm/body/panel/btn_confirm");
        game.Frames(30);
        Assert.Equal("interrupted", TakeAnswers());
        // A film that was broken off takes nothing from the daily count.
        Assert.Equal(3, Ads.GetRemainAdCount(Ad));
    }

    /// <summary>
    /// The numbers are the tickets left of 3 and the plays left of 3. Using a ticket takes one of
    /// each; in the last row the tickets vanish behind the open offer, so the click fails and the
    /// play is kept.
    /// </summary>
    [Theory]
    [InlineData("ticket", "done", 2, 2)]
    [InlineData("cross", "interrupted", 3, 3)]
    [InlineData("closed by the game", "interrupted", 3, 3)]
    [InlineData("ticket gone", "failed", 0, 3)]
    public void EveryEndOfTheTicketOfferLetsTheNextAdvertisementCome(string end, string answer, int tickets, int plays)
    {
        using PlayedGame game = new PlayedGame().ToHome();
        ItemControl.GainItem(ItemConstant.TOKEN_TICKET_AD, 3);
        Ads.PlayRewarded(Ad, () => answers.Add("done"), () => answers.Add("interrupted"), () => answers.Add("failed"));
        game.Frames(30);
        if (end == "ticket gone") ItemControl.EmptyItem(ItemConstant.TOKEN_TICKET_AD);
        if (end == "closed by the game") PopupControl.CloseAll();
        else game.Hand.Click(end == "cross" ? "btn_close" : "btn_ticket");
        game.Frames(30);
        Assert.Equal(answer, TakeAnswers());
        Assert.Equal(tickets, ItemControl.GetItemNum(ItemConstant.TOKEN_TICKET_AD));
        Assert.Equal(plays, Ads.GetRemainAdCount(Ad));
        // An advertisement still held as running would answer "failed" at once; an empty answer
        // shows that the new film has begun.
        Ask();
        Assert.Equal("", TakeAnswers());
    }

    [Fact]
    public void ARestartInTheMiddleOfAFilmLetsTheNextOneCome()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        Ask();
        game.Frames(30);
        game.Through(GameReloader.Restart);
        // The restart calls none of the callbacks of the film it cut off.
        Assert.Equal("", TakeAnswers());
        Ask();
        game.Frames(360);
        game.Hand.Click("btn_close");
        game.Frames(30);
        Assert.Equal("done", TakeAnswers());
    }

    private void Ask() => Ads.PlayRewardedDirect(Ad, () => answers.Add("done"), () => answers.Add("interrupted"), () => answers.Add("failed"));

    /// <summary>
    /// Words are joined by spaces, so two callbacks for one film would show as "done failed"; an
    /// empty text means that none has come.
    /// </summary>
    private string TakeAnswers()
    {
        string taken = string.Join(' ', answers);
        answers.Clear();
        return taken;
    }
}
