/*
 * Shows the street of dungeon doors, the popup before a door, the fights behind them and the watch
 * fire. ErrandDays.GoToStreet sets the levels and keys and opens the street; Door picks a door
 * from the words on the command line. The places change the dungeon data after that visit, because
 * GoToStreet sets the level of all doors to 12.
 */
using HammerHatch.Battle;
using HammerHatch.Dungeons;
using HammerHatch.Guide;
using HammerHatch.Idle;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Somebody who has gone on errands for some days.</summary>
internal static class ErrandDays
{
    public static void GoToStreet(ShotGame game)
    {
        foreach (DungeonDoor door in RushSystem.Doors) DungeonSystem.userdata.dictDungeonLevel![door.FeatureName] = 12;
        // Spends different numbers of keys, so the doors do not all show the same count.
        ItemControl.TryPay(ItemConstant.KEY_DUNGEON_002, 1);
        ItemControl.TryPay(ItemConstant.KEY_DUNGEON_003, 2);
        FeatureUtility.OnFeature(RushSystem.FeatureName);
        game.Wait(2);
    }

    /// <summary>
    /// Compares the words with what follows "dungeon_" in the feature name: "forge" finds
    /// dungeon_forge. Without a match it is the first door, so a misspelt word goes unnoticed.
    /// </summary>
    public static DungeonDoor Door(string[] args) => RushSystem.Doors.FirstOrDefault(door => args.Contains(door.FeatureName["dungeon_".Length..])) ?? RushSystem.Doors[0];
}

/// <summary>"shot errands won": right after a victory behind the first door.</summary>
internal sealed class ErrandsPlace : IShotPlace
{
    public string Name => "errands";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        ErrandDays.GoToStreet(game);
        if (!args.Contains("won")) return;
        // The street is already open when the level rises, so the page has to be refreshed to show
        // it.
        DungeonSystem.AdvanceDungeonLevel(RushSystem.PetDungeonFeatureName);
        RushSystem.Instance.Refresh(RushViewType.Main);
        game.Wait(1.2f);
    }
}

/// <summary>"shot dungeon-info forge": another door; "shot dungeon-info new": one that nobody has won.</summary>
internal sealed class DungeonInfoPlace : IShotPlace
{
    public string Name => "dungeon-info";

    public string? Popup => RushSystem.PopupDungeonInfoName;

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        ErrandDays.GoToStreet(game);
        DungeonDoor door = ErrandDays.Door(args);
        // Must stand between GoToStreet, which has just set 12, and the opening of the popup,
        // which shows the level.
        if (args.Contains("new")) DungeonSystem.userdata.dictDungeonLevel![door.FeatureName] = 1;
        AllDungeon.TryGet(door.FeatureName, out DungeonData? dungeon);
        RushControl.OpenDungeonInfo(dungeon, door.KeyItemName);
        game.Wait(1);
    }
}

/// <summary>
/// Spends two keys and then borrows DungeonInfoPlace; with no words passed on, that one shows the
/// first door.
/// </summary>
internal sealed class DungeonInfoWithoutKeyPlace : IShotPlace
{
    public string Name => "dungeon-info-nokey";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        ItemControl.TryPay(ItemConstant.KEY_DUNGEON_001, 2);
        new DungeonInfoPlace().Go(game, []);
    }
}

/// <summary>"shot errand forge --at 12": a fight behind a door; "shot errand forge host": when whoever lives there comes;
/// "shot errand forge won" and "lost": how it ended.</summary>
internal sealed class ErrandPlace : IShotPlace
{
    public string Name => "errand";

    public string[] Moments => ["pet host", "forge host", "skill host"];

    /// <summary>Whoever lives there takes his time.</summary>
    public float BestMoment(string[] args) => args.Contains("host") ? 2.5f : 0.5f;

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        ErrandDays.GoToStreet(game);
        DungeonDoor door = ErrandDays.Door(args);
        // Replaces the 12 from GoToStreet, so the fight takes place on the first level.
        DungeonSystem.userdata.dictDungeonLevel![door.FeatureName] = 1;
        AllDungeon.TryGet(door.FeatureName, out DungeonData? dungeon);
        // Entering is started but not awaited; the wait for FightRun below tells when it has
        // worked. The cost is ignored, so the keys spent in GoToStreet do not matter.
        DungeonSystem.Instance.EnterDungeonWithTransitAsync(dungeon, "", ignoreCost: true, null, BattleReturnDestination.Rush).Forget();
        game.Until(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun, "blows fall");
        if (args.Contains("won") || args.Contains("lost"))
        {
            // Ends the battle at once instead of fighting it out; with both words, "won" counts.
            BattleSystem.Instance.OnBattleEnd(args.Contains("won") ? BattleEndResultType.FlawlessVictory : BattleEndResultType.Defeat);
            game.Until(() => game.Shows("btn_claim") || game.Shows("btn_confirm"), "the result is shown");
            game.Wait(2);
            return;
        }
        if (args.Contains("host"))
        {
            // Sixty times the damage carries the hero quickly through the waves before the host.
            Crowd.StrengthenHero(damage: 60);
            game.Until(() => BattleWaveControl.CurrentState.currentWaveIndex == 2, "the host comes");
            // Now the damage factor is only 1/20, so that the host is not struck down before the
            // picture is taken.
            Crowd.StrengthenHero(health: 1, damage: 1 / 20f);
            return;
        }
        // A plain fight gets the default health factor of 60 and moderate damage, so it is still
        // going on at a late moment such as 12 seconds.
        Crowd.StrengthenHero(damage: 4);
    }
}

/// <summary>
/// Sets the last claim back by 8040 seconds, 2 hours 14 minutes, before the popup opens, so that it
/// shows a part of the yield.
/// </summary>
internal sealed class WatchFirePlace : IShotPlace
{
    public string Name => "watch-fire";

    public string? Popup => AFKSystem.PopupName;

    public int Progress => 16;

    public void Go(ShotGame game, string[] args)
    {
        AFKSystem.userdata.lastClaimTimestamp = ServerTime.CurrentTimestamp - 8040;
        AFKSystem.Instance.Open();
        game.Wait(1);
    }
}

/// <summary>"shot watch-fire-full taken --at 0.1,0.3,0.5": the coins leave.</summary>
internal sealed class FullWatchFirePlace : IShotPlace
{
    public string Name => "watch-fire-full";

    public int Progress => 16;

    public void Go(ShotGame game, string[] args)
    {
        // The time of the last claim stays as the game has it here, unlike in WatchFirePlace.
        AFKSystem.Instance.Open();
        game.Wait(1);
        if (args.Contains("taken")) game.Tap("btn_collect");
    }
}
