/*
 * Starts the game anew in three ways, a restart, a reset of the user data and a restart of the
 * application, and checks that nothing piles up. StartAgain carries out one such round and waits
 * for the same resting point, so that the object counts and memory readings taken after it can be
 * compared. Other tests restart in the middle of building the world and format a number under a
 * foreign culture.
 */
using System.Diagnostics;
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.Start;

public sealed class StartTests
{
    /// <summary>The third way also takes down what lives as long as the program.</summary>
    [Theory]
    [InlineData("restart")]
    [InlineData("reset")]
    [InlineData("application")]
    public void TheGameStartsAgainAndAgainWithoutAComplaintOrALeftover(string kind)
    {
        using PlayedGame game = new PlayedGame().ToHome();
        game.TakeComplaints(); // a new player has no save yet
        string before = "";
        for (int i = 0; i < 4; i++)
        {
            StartAgain(game, kind);
            string[] complaints = game.TakeComplaints();
            // A reset brings exactly two complaints per round, the other kinds none; the texts are
            // joined as the message, so a failure shows what was said.
            Assert.True((kind == "reset" ? 2 : 0) == complaints.Length, string.Join("\n", complaints));
            string now = $"{Count(game)} objects, {EventManager.Instance!.ListenerCount} listeners, {game.Runtime.PendingWaits} waits";
            // The first round only sets the mark. Rounds two to four are compared with the one
            // before, so a steady growth of even one object fails.
            if (i > 0) Assert.Equal(before, now);
            before = now;
        }
    }

    [Theory]
    [InlineData("restart")]
    [InlineData("reset")]
    [InlineData("application")]
    [Trait("Category", "Slow")]
    public void StartingAgainKeepsNoMemory(string kind)
    {
        const int Restarts = 10, LargestRest = 8192; // bytes
        using PlayedGame game = new PlayedGame().ToHome();
        // Music is rendered meanwhile, which takes and frees many megabytes. What restarts leave behind shows in every round.
        var time = Stopwatch.StartNew();
        // Holds the smallest growth of the rounds so far, since a single round can be spoiled by
        // memory that the music holds just then.
        long more, least = long.MaxValue;
        do
        {
            long before = GC.GetTotalMemory(forceFullCollection: true);
            for (int i = 0; i < Restarts; i++) StartAgain(game, kind);
            more = GC.GetTotalMemory(forceFullCollection: true) - before;
            // The loop ends once a round stays within 10 * 8192 = 81920 bytes either way, or after
            // 20 seconds. A true leak shows in the smallest value as well.
            least = Math.Min(least, more);
        } while (Math.Abs(more) > Restarts * LargestRest && time.Elapsed.TotalSeconds < 20);
        Assert.True(least <= Restarts * LargestRest, $"{least} bytes more after {Restarts} restarts.");
    }

    [Fact]
    public void TheGameStartsAgainWhileItsWorldIsStillBeingBuilt()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        game.TakeComplaints(); // a new player has no save yet
        // Eight restarts, after 0, 4, 8 and up to 28 frames, each without waiting for home, so
        // they cut into different steps of the building.
        for (int frames = 0; frames < 30; frames += 4)
        {
            game.Frames(frames);
            game.Through(GameReloader.Restart);
            string[] complaints = game.TakeComplaints();
            Assert.True(complaints.Length == 0, $"After {frames} frames: {string.Join('\n', complaints)}");
        }
    }

    [Fact]
    public void NumbersDoNotFollowTheSystem()
    {
        // Must be set before the game is created. German writes a decimal comma, so a number that
        // followed the system would read 1,5k.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        using var game = new PlayedGame();
        Assert.Equal("1.5k", UtilityTextFormat.GetNumFormat(1500));
    }

    private static void StartAgain(PlayedGame game, string kind)
    {
        game.Through(kind switch { "restart" => GameReloader.Restart, "reset" => GameReloader.ResetUserData, _ => GameReloader.RestartApplication });
        // Returns only when the world stands in preview and one more frame has passed; measured
        // earlier, the counts would depend on how far the building had come.
        game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        game.Frames(1);
    }

    private static int Count(PlayedGame game) => game.Runtime.Scenes.All.Sum(scene => scene.Roots.Sum(CountBelow));

    /// <summary>Without what the shop draws for each new player: one bundle holds one thing, another three.</summary>
    private static int CountBelow(SceneObject root) => root.Name == "today" ? 1 : 1 + root.Children.Sum(CountBelow);
}
