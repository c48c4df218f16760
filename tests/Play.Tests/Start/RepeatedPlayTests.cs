using HammerHatch.Workbench.Sim;

namespace HammerHatch.Play.Tests.Start;

/// <summary>Balance is judged by comparing simulated plays: they may differ by what was changed only, not by what else the machine did.</summary>
public sealed class RepeatedPlayTests
{
    private const int Fights = 3;

    [Fact]
    public void The_same_seed_ends_alike_on_a_busy_machine()
    {
        string calm = Play();
        using var end = new CancellationTokenSource();
        Task[] busy = [.. Enumerable.Range(0, 2 * Environment.ProcessorCount).Select(_ => Task.Run(() =>
        {
            while (!end.IsCancellationRequested) Thread.SpinWait(1000);
        }))];
        try { Assert.Equal(calm, Play()); }
        finally
        {
            end.Cancel();
            Task.WaitAll(busy);
        }
    }

    /// <summary>Fights and forges a little, and tells where that ended: the next draw is the same only after the same draws.</summary>
    private static string Play()
    {
        using var game = new FastGame(7);
        Assert.True(game.RunHome());
        List<string> story = [$"home in frame {Time.Frame}"];
        for (int i = 0; i < Fights; i++)
        {
            Assert.True(game.Fight());
            story.Add($"{SensiblePlayer.Visit()}, frame {Time.Frame}");
        }
        return string.Join('\n', [.. story, $"next draw {GameRandom.Source.Next()}"]);
    }
}
