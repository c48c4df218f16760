/*
 * Plays 200 battles in one game and compares what is alive after the 100th with what is alive
 * after the last. The first hundred fill caches and pools, so only growth after them counts.
 * Objects, listeners and assets must match exactly, while memory may grow a little.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;

namespace HammerHatch.Play.Tests.Battle;

public sealed class ManyBattlesTests
{
    private const int Battles = 200, WarmUp = 100;

    /// <summary>Bytes that a battle may leave, in records that grow.</summary>
    private const int LargestRest = 4096;

    [Fact]
    [Trait("Category", "Slow")]
    public void Two_hundred_battles_leave_nothing_behind()
    {
        using var game = new BattleGame();
        string first = "";
        long memory = 0;
        for (int i = 1; i <= Battles; i++)
        {
            // Victories move the campaign on, so it is set back for each battle to be the same.
            Assert.True(CampaignSystem.TrySetDebugCurrentLevelNumber(1, out string error), error);
            game.Enter();
            // Of every four battles one is quit, one lost and two won. Rounds 100 and 200 both
            // divide by 4, so both measured ones were quit.
            if (i % 4 == 0) game.Battle.OnBattleManualQuit();
            else if (i % 4 == 1) game.Battle.OnBattleEnd(BattleEndResultType.Defeat);
            else Champion.Rise();
            game.Game.Run(() => game.IsAtHome);
            game.Game.Frames(30);
            // Both were left on foot, so the lobby is the same.
            if (i != WarmUp && i != Battles) continue;
            string now = $"{game.Game.Runtime.Scenes.All.Sum(scene => scene.Roots.Sum(Count))} objects, {EventManager.Instance!.ListenerCount} listeners, "
                + $"{game.Game.Runtime.Assets.HeldCount} assets";
            long used = GC.GetTotalMemory(forceFullCollection: true);
            if (i == WarmUp) (first, memory) = (now, used);
            else
            {
                Assert.Equal(first, now);
                Assert.InRange(game.Game.Runtime.PendingWaits, 0, 10);
                // 4096 bytes for each of 100 battles allow 409,600 in all.
                Assert.True(used - memory < LargestRest * (Battles - WarmUp), $"{used - memory} bytes more after {Battles - WarmUp} battles.");
            }
        }
        Assert.Empty(game.Game.TakeComplaints());
    }

    private static int Count(SceneObject root) => 1 + root.Children.Sum(Count);
}
