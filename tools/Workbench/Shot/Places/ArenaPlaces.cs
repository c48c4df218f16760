/*
 * Brings the game to the arena at different points of a competition. The places share
 * ArenaDays.GoToArena, which writes a made-up competition into the user data, starts the system on
 * it, provides keys and opens the page; days and score decide what the page shows. From there each
 * place presses on as far as its picture needs.
 */
using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Somebody who has taken a seat some time ago.</summary>
internal static class ArenaDays
{
    private const int Day = 86400;

    /// <param name="days">Since he sat down; 0 for somebody who has not.</param>
    public static void GoToArena(ShotGame game, double days, int score)
    {
        // The competition runs three natural days from the start of the day on which the player
        // sat down. With 1.9 days, begin is 164160 seconds ago and the end still lies ahead; with
        // 3.5 days the end has passed, which is what ArenaResultPlace wants. 0 days leaves the
        // state at ReadyToStart.
        long now = ServerTime.CurrentTimestamp, begin = now - (long)(days * Day), day = ServerTime.GetNaturalDayStartTimestamp(begin);
        ArenaSystem.SetUserData(new UserArena
        {
            competitionState = days > 0 ? ArenaCompetitionState.Active : ArenaCompetitionState.ReadyToStart, competitionIndex = 1, robotSeed = 77, playerScore = score,
            competitionStartTimestamp = day, competitionEndTimestamp = ServerTime.AddNaturalDays(day, 3), agentSimulationStartTimestamp = begin,
        });
        // Comes after SetUserData, so that the system starts with the prepared competition.
        ArenaSystem.Instance.Init();
        // Fills the keys up to three: somebody with 1 gets 2 more, somebody with 4 gets none.
        ItemControl.GainItem(ItemConstant.KEY_ARENA, Math.Max(0, 3 - ItemControl.CountOwned(ItemConstant.KEY_ARENA)));
        UIScreen.Open(ArenaSystem.UIName);
        game.Wait(1.5f);
    }
}

/// <summary>"shot arena-ready start --at 0.5": while everybody sits down, the ladder comes, and others look for a seat.</summary>
internal sealed class ArenaReadyPlace : IShotPlace
{
    public string Name => "arena-ready";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        ArenaDays.GoToArena(game, 0, 12);
        if (args.Contains("start")) game.Tap("btn_start");
    }
}

/// <summary>"shot arena new": a while after the player has sat down.</summary>
internal sealed class ArenaPlace : IShotPlace
{
    public string Name => "arena";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        if (!args.Contains("new"))
        {
            ArenaDays.GoToArena(game, 1.9, 18);
            return;
        }
        // Sits down through the page's own button instead of prepared data, then lets 14 seconds
        // pass.
        ArenaDays.GoToArena(game, 0, 0);
        game.Press("btn_start");
        game.Wait(14);
    }
}

/// <summary>
/// The challenge popup in the middle of a competition, reached by the button that ArenaDuelPlace
/// also uses.
/// </summary>
internal sealed class ArenaChallengePlace : IShotPlace
{
    public string Name => "arena-challenge";

    public string? Popup => ArenaChallenge.PopupName;

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        ArenaDays.GoToArena(game, 1.9, 18);
        game.Press("btn_challenge");
        game.Wait(0.6f);
    }
}

/// <summary>
/// After 3.5 days the three natural days are over, so the page opens on a finished competition.
/// </summary>
internal sealed class ArenaResultPlace : IShotPlace
{
    public string Name => "arena-result";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args) => ArenaDays.GoToArena(game, 3.5, 31);
}

/// <summary>"shot arena-duel won --at 2": the fight for a ribbon; with "won", the ladder after it, on which the player climbs.</summary>
internal sealed class ArenaDuelPlace : IShotPlace
{
    public string Name => "arena-duel";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        ArenaDays.GoToArena(game, 1.9, 14);
        game.Press("btn_challenge");
        game.Wait(0.6f);
        game.Tap("rival");
        // The fight has to run before it can be photographed or, with "won", be ended below.
        game.Until(static () => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun, "the duel begins");
        game.Wait(2);
        if (!args.Contains("won")) return;
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
        game.Until(() => game.Shows("btn_claim") || game.Shows("btn_confirm"), "the result shows");
        game.Wait(1);
        // "won result" stays on the result of the battle; "won" alone leaves it and goes back to
        // the ladder.
        if (args.Contains("result")) return;
        // The result offers one button or the other; the claim goes first where both show.
        game.Tap(game.Shows("btn_claim") ? "btn_claim" : "btn_confirm");
        game.Until(() => game.Program.IsHome && game.Shows("ui_" + ArenaSystem.UIName), "the arena is there again");
    }
}
