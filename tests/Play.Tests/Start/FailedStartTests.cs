/*
 * Starts the game with something broken or missing and checks what the player sees, what is
 * written and what still works afterwards. The tests build a PlayedGame, whose constructor starts
 * the program, and then run its frames until the expected state is reached. They cover a fault in
 * a start stage, a missing server time, features that are asked for before their system is ready,
 * and a restart with saves still waiting.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Start;

public sealed class FailedStartTests
{
    /// <summary>The screen must come up whatever is broken: here the font, there the colours of the configuration.</summary>
    [Theory]
    [InlineData("preset.font", "font_en")]
    [InlineData("core.managers", "")]
    public void AFaultEndsOnAScreenThatNamesItAndInAFile(string stage, string brokenAsset)
    {
        using var game = new PlayedGame(config =>
        {
            // An empty asset name stands for the other case, in which the configuration is broken
            // instead of a file.
            if (brokenAsset.Length == 0) config.colorSheet = null;
        });
        // The constructor has already started the program, but this is in place before the test
        // runs any frame.
        game.Runtime.Assets.BeforeLoad = address => address == brokenAsset ? Task.FromException(new IOException("broken")) : Task.CompletedTask;
        string file = Path.Combine(game.Folder, StartupFailureOverlay.LogFileName);
        game.Run(() => File.Exists(file));
        // The picture is read below, so this step has to draw, unlike those of PlayedGame.Frames.
        game.Runtime.Step(0.1f);

        string[] report = File.ReadAllLines(file);
        // The font fails with an IOException, yet the report names an InvalidOperationException in
        // both cases.
        Assert.Equal(["Startup failed", "Stage: " + stage, "Error: InvalidOperationException"], report[..3]);
        Assert.Equal("Please take a screenshot and send it to the developer.", report[^1]);
        PlainText[] shown = [.. game.Runtime.Picture.Quads.ToArray().Select(quad => Picture.ById(quad.Picture)).OfType<PlainText>()];
        Assert.Contains(shown.SelectMany(text => text.Lines), line => line.Text == "Stage: " + stage);
        Assert.Contains(shown.SelectMany(text => text.Lines), line => line.Text == "Log: " + file);
    }

    [Fact]
    public void WithoutTheTimeThereIsOnlyAMessageAndTheNextTryMayGoWell()
    {
        // The initializer sets Now after the constructor has run, so the time must be asked for
        // only in later frames.
        using var game = new PlayedGame { Now = 0 };
        game.Run(() => UIMessage.IsShowing && !UILanding.IsShowing);
        game.Frames(30);
        Assert.Equal("SERVER_TIME_TIMEOUT", RuntimeTimeStartupState.ErrorCode);
        // The systems are not built while the time is unknown, so a new try can begin from
        // nothing.
        Assert.DoesNotContain(game.Runtime.Scenes.Active.Roots, root => root.Name is "[System]" or "[GameSaver]");
        Assert.False(TimeManager.TryGetInstance(out _));

        game.Now = 1893456000;
        game.Through(() => game.Hand.Click("btn_reconnect"));
        Assert.Equal(1893456000, TimeManager.Instance.loginTimestamp);
    }

    [Fact]
    public void AFeatureThatIsOpenedTooEarlyWaitsForItsSystemAndAFailedOneNeverOpens()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        // Drops what was logged on the way home, so that the count at the end belongs to the two
        // features alone.
        game.TakeComplaints();
        var ready = new TaskCompletionSource();
        int opened = 0;
        InitManager.Instance.ScheduleDeferredFeature("early", async () =>
        {
            await ready.Task;
            FeatureUtility.OnAddFeature("early", () => opened++);
        });
        InitManager.Instance.ScheduleDeferredFeature("broken", () => throw new IOException("broken"));
        // Both are asked for while neither is there. The first request is kept and carried out
        // once, when the feature is added.
        FeatureUtility.OnFeature("early");
        FeatureUtility.OnFeature("broken");
        game.Frames(5);
        Assert.Equal(0, opened);
        ready.SetResult();
        game.Frames(5);
        Assert.Equal(1, opened);
        Assert.Equal(2, game.TakeComplaints().Length);
    }

    /// <summary>What is still to be written is not lost, and the clock goes on.</summary>
    [Fact]
    public void ARestartKeepsWhatWasPlayed()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        game.Frames(200);
        int coins = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);
        ActionControl.OnTriggerAction("action_reward_get");
        game.Frames(10);
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 7);
        ActionControl.OnTriggerAction("action_profile_update"); // waits a second before it writes
        // Ten minutes pass, so the game's clock is well ahead of the fixed time that PlayedGame
        // gives.
        game.Frames(600, 1);
        long before = TimeManager.Instance.GetCurrentTimeStamp();
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 5);
        ActionControl.OnTriggerAction("action_reward_get");
        // Two frames are about 0.03 seconds, so the restart comes before the delayed write below
        // is due.
        game.Frames(2);
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 1);
        ActionControl.OnTriggerAction("action_profile_update");
        double restartedAt = Time.RealNow;
        game.Through(GameReloader.Restart);
        // 7 + 5 + 1 = 13: the last coin counts although no frame ran after it.
        Assert.Equal(coins + 13, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN));
        // PlayedGame.Now has not moved, so a clock taken from it alone would fall below the lower
        // bound. The upper one allows the real time of the restart, cut to whole seconds, and one
        // more: 2.7 seconds allow 3.
        Assert.InRange(TimeManager.Instance.GetCurrentTimeStamp(), before, before + (long)(Time.RealNow - restartedAt) + 1);
    }
}
