/*
 * Drives MatchingSystem.Instance inside a HomeGame and checks what each Task<bool> answers, what
 * the page shows and that nothing is complained of. The searches of the first test share that
 * system and follow one another: one finds its opponent, the later ones are overtaken, left with
 * Escape or closed. The other test calls the gender rule directly, without a game.
 */
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;
using HammerHatch.Rivals;

namespace HammerHatch.Play.Tests.Plunder;

/// <summary>The search for an opponent.</summary>
public sealed class MatchingTests
{
    [Fact]
    public void Of_several_searches_only_the_newest_that_is_let_run_finds_somebody()
    {
        using var home = new HomeGame(completedLevels: 16);
        MatchingSystem matching = MatchingSystem.Instance;
        double start = Time.UnscaledNow;
        Task<bool> found = matching.PlayDemoAsync(new MatchingArgs { opponent = new() { displayName = "Otto" }, opponentDisplayType = MatchingOpponentDisplayType.Strong });
        home.Game.Run(() => found.IsCompleted);
        Assert.True(Answer(found));
        Assert.Equal(2.15, Time.UnscaledNow - start, 0.1);
        Assert.Equal((true, "They brought dessert"), (home.Shows("ui_matching/versus"), home.TextOf("ui_matching/matched/ribbon/text")));
        // Once somebody is found, Escape no longer closes the page.
        home.Hand.Type("", InputKeys.Escape);
        Assert.True(home.Shows("ui_matching"));

        int cancelled = 0;
        Task<bool> overtaken = matching.PlayDemoAsync(null), left = matching.PlayArenaAsync(new MatchingArgs { minimumSearchSeconds = 5, maximumSearchSeconds = 3, onCanceled = () => cancelled++ });
        home.Hand.Wait(20);
        // The second search answers the first with false at once and goes on itself.
        Assert.False(Answer(overtaken) || left.IsCompleted);
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(3);
        Assert.Equal((false, 1, false), (Answer(left), cancelled, home.Shows("ui_matching")));

        Task<bool> closed = matching.PlayDemoAsync(null);
        home.Hand.Wait(20);
        matching.Close();
        matching.Close();
        home.Hand.Wait(3);
        Assert.Equal((false, false), (Answer(closed), home.Shows("ui_matching")));
        Assert.Empty(home.Game.TakeComplaints());

        // Asking an unfinished task for its result would block the thread that runs the frames, so
        // this throws instead.
        static bool Answer(Task<bool> task) => task.IsCompleted ? task.GetAwaiter().GetResult() : throw new InvalidOperationException("It still searches.");
    }

    [Fact]
    public void A_seed_says_who_somebody_is()
    {
        // Odd seeds are male. In C# -1 % 2 is -1, so a comparison with 1 would miss the last one.
        Assert.Equal([UserGender.Male, UserGender.Female, UserGender.Male], ((int[])[7, 8, -1]).Select(MatchingSystem.ResolveDeterministicVisibleGender));
    }
}
