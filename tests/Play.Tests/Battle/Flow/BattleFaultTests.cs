using HammerHatch.Battle;
using HammerHatch.Campaign;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>
/// Whatever fails on the way into a battle or out of it, the player ends in a lobby that lives, and can fight again. Each wait and
/// each load is made to fail, one battle after the other.
/// </summary>
[Trait("Category", "Slow")]
public sealed class BattleFaultTests
{
    public enum Way { In, InFromAnotherLand, OutAfterADefeat, OutAfterAVictory, OutOnFoot }

    [Theory]
    [InlineData(Way.In)]
    [InlineData(Way.InFromAnotherLand)]
    [InlineData(Way.OutAfterADefeat)]
    [InlineData(Way.OutAfterAVictory)]
    [InlineData(Way.OutOnFoot)]
    public void A_failing_wait_never_keeps_the_player_from_home(Way way)
    {
        using var game = new BattleGame(takesResults: false);
        EngineRuntime runtime = game.Game.Runtime;
        FailEach(game, way, fail => runtime.WaitEnded = fail);
    }

    [Theory]
    [InlineData(Way.InFromAnotherLand)]
    [InlineData(Way.OutOnFoot)]
    public void A_failing_load_never_keeps_the_player_from_home(Way way)
    {
        using var game = new BattleGame(takesResults: false);
        EngineRuntime runtime = game.Game.Runtime;
        FailEach(game, way, fail => runtime.Assets.BeforeLoad = fail == null ? null : _ =>
        {
            fail();
            return Task.CompletedTask;
        });
    }

    private static void FailEach(BattleGame game, Way way, Action<Action?> watch)
    {
        // No story waits for him at home.
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        int number = 0;
        bool hasFailed = true;
        for (; hasFailed; number++)
        {
            int left = number;
            hasFailed = false;
            Assert.True(CampaignSystem.TrySetDebugCurrentLevelNumber(1, out string error), error);
            if (way is not (Way.In or Way.InFromAnotherLand)) game.Enter();
            if (way == Way.InFromAnotherLand) LookAtTheNextLevel(game);
            watch(() =>
            {
                if (hasFailed || left-- > 0) return;
                hasFailed = true;
                throw new InvalidOperationException("Made to fail.");
            });
            switch (way)
            {
                case Way.OutAfterADefeat: game.Battle.OnBattleEnd(BattleEndResultType.Defeat); break;
                case Way.OutAfterAVictory: game.Battle.OnBattleEnd(); break;
                case Way.OutOnFoot: game.Battle.OnBattleManualQuit(); break;
                default:
                    CampaignSystem.Instance.OnStartCampaign();
                    Reach(() => game.Battle.CurrentBattleState == BattleStates.FightRun || hasFailed && game.IsAtHome);
                    watch(null);
                    if (!game.IsAtHome) game.Battle.OnBattleEnd(BattleEndResultType.Defeat);
                    break;
            }
            ComeHome();
            watch(null);
            Assert.Equal(1, Time.Scale);
            game.Game.TakeComplaints();
        }
        Assert.True(number > 1, "Nothing was made to fail.");

        // The way of a player: he takes the result, more than once where that fails, and is home when he can fight again.
        void ComeHome()
        {
            UiPointer hand = game.Game.Hand;
            string? button = null;
            for (int taps = 0; taps < 10; taps++)
            {
                Reach(() => IsHome() || (button = Array.Find(["btn_claim", "btn_confirm"], hand.Reaches)) != null);
                if (IsHome()) return;
                hand.Click(button!);
                hand.Wait(60);
            }
            Assert.Fail($"Number {number}: the result does not go.");

            bool IsHome() => game.IsAtHome && !hand.Shows("ui_transit") && hand.Reaches("btn_fight");
        }

        void Reach(Func<bool> place)
        {
            if (!game.Game.Program.RunUntil(place))
                Assert.Fail($"Number {number}, {(hasFailed ? "failed" : "not reached")}: {game.Battle.CurrentWorldState}, {game.Battle.CurrentBattleState}\n" + string.Join('\n', game.Game.TakeComplaints()));
        }
    }

    /// <summary>The world then has to be built anew for the battle.</summary>
    private static void LookAtTheNextLevel(BattleGame game)
    {
        Task<bool> preview = game.Battle.PrepareHomePreviewAsync(CampaignStageRuntime.Next!.LevelData);
        game.Game.Run(() => preview.IsCompleted);
        Assert.True(preview.GetAwaiter().GetResult());
    }
}
