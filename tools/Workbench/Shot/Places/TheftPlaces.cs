/*
 * Photographs the stages of a plunder, from the lobby through matching and the duel to the result
 * and the box at home. TheftPlace.Go(game, args) prepares the same player for them all and then
 * calls the abstract Go(game), in which a subclass goes as far as its picture needs. Subclasses
 * that need a duel call Fight, which returns when it has begun. BestMoment counts from the end of
 * Go, so what it means depends on where that Go stops.
 */
using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Plunder;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>A friendly theft, as far as it is asked to go. The player has three pets.</summary>
internal abstract class TheftPlace : IShotPlace
{
    public abstract string Name { get; }

    protected virtual string? Mount => "mount_001";

    public int Progress => 70;

    /// <summary>
    /// Seconds between the end of Go and the picture, used when there is no "--at".
    /// </summary>
    public virtual float BestMoment(string[] args) => 0.5f;

    public void Go(ShotGame game, string[] args)
    {
        // Tokens, habits and companions must be there before the subclass takes over, because its
        // Go may start a duel at once.
        ItemControl.GainItem(ItemConstant.TOKEN_SPELL, 1500);
        Sim.SensibleHabits.Learn();
        Friends.Join(game, Mount);
        Go(game);
    }

    protected abstract void Go(ShotGame game);

    /// <summary>Goes out for lunch until somebody is fought.</summary>
    protected static void Fight(ShotGame game)
    {
        // Starting only begins the search for an opponent, so Until lets the game run on until the
        // state is FightRun.
        PlunderSystem.Instance.OnStartPlunder();
        game.Until(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun, "the duel begins");
    }
}

/// <summary>The entrance with three boxes left.</summary>
internal class PlunderLobbyPlace : TheftPlace
{
    public override string Name => "plunder-lobby";

    /// <summary>
    /// Boxes left. With 3 the time of the next box is set to 0; with 0 it lies 1440 after the
    /// server's present time, so the lobby has something to wait for.
    /// </summary>
    protected virtual int Left => 3;

    protected override void Go(ShotGame game)
    {
        (PlunderSystem.userdata.rewardChestCount, PlunderSystem.userdata.nextRewardChestTimestamp) = (Left, Left > 0 ? 0 : ServerTime.CurrentTimestamp + 1440);
        // The counts were written straight into userdata, so the locks and the red dot are told to
        // look again.
        FeatureSystem.Instance.RefreshLocks();
        RedDotControl.Refresh("red_dot_plunder");
    }
}

/// <summary>The same with none.</summary>
internal sealed class PlunderLobbyEmptyPlace : PlunderLobbyPlace
{
    public override string Name => "plunder-lobby-empty";

    protected override int Left => 0;
}

internal sealed class MatchingPlace : TheftPlace
{
    public override string Name => "matching";

    /// <summary>After 1.5 seconds somebody is found.</summary>
    public override float BestMoment(string[] args) => 1.2f;

    /// <summary>
    /// Returns without waiting, so the 1.2 seconds run from the start of the search and end while
    /// it is still going on.
    /// </summary>
    protected override void Go(ShotGame game) => PlunderSystem.Instance.OnStartPlunder();
}

internal sealed class MatchingFoundPlace : TheftPlace
{
    public override string Name => "matching-found";

    /// <summary>
    /// Counts from the moment "versus" is shown, not from the start of the search as in
    /// MatchingPlace.
    /// </summary>
    public override float BestMoment(string[] args) => 0.45f;

    protected override void Go(ShotGame game)
    {
        PlunderSystem.Instance.OnStartPlunder();
        game.Until(() => game.Shows("versus"), "somebody is found");
    }
}

internal sealed class DuelPlace : TheftPlace
{
    public override string Name => "battle-duel";

    protected override string? Mount => "mount_001";

    public override float BestMoment(string[] args) => 2;

    protected override void Go(ShotGame game) => Fight(game);
}

internal class PlunderResultPlace : TheftPlace
{
    public override string Name => "plunder-result";

    /// <summary>
    /// Go reads this when it ends the battle, so a subclass gets another result screen by
    /// overriding it alone.
    /// </summary>
    protected virtual BattleEndResultType Result => BattleEndResultType.CloseCallVictory;

    public override float BestMoment(string[] args) => 3.5f;

    protected override void Go(ShotGame game)
    {
        PlunderSystem.userdata.rewardChestCount = 3;
        Fight(game);
        game.Wait(1);
        // Ends the fight by hand after one second, so the result does not depend on how the duel
        // would have gone.
        BattleSystem.Instance.OnBattleEnd(Result);
        game.Until(() => game.Shows("ui_end"), "the result is shown");
    }
}

internal sealed class PlunderLostPlace : PlunderResultPlace
{
    public override string Name => "plunder-lost";

    protected override BattleEndResultType Result => BattleEndResultType.Defeat;
}

/// <summary>The box at home.</summary>
internal sealed class PlunderBoxPlace : TheftPlace
{
    public override string Name => "plunder-box";

    public override float BestMoment(string[] args) => 1.5f;

    protected override void Go(ShotGame game)
    {
        // Set before the fight, so that there is a box to win when it ends.
        PlunderSystem.userdata.rewardChestCount = 3;
        Fight(game);
        BattleSystem.Instance.OnBattleEnd();
        game.Until(() => game.Shows("btn_confirm"), "the result is shown");
        game.Press("btn_confirm");
        // Confirming leads back home, which takes some frames; only then can the box be
        // photographed.
        game.Until(() => game.Shows("btn_open"), "the box stands at home");
    }
}
