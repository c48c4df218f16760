/*
 * Shows the growth page of somebody in his second turn. Practised.Open writes turn, level and
 * claimed rewards into the record, lifts the lock from the feature and opens the page; each place
 * then adds its own: experience from a fight, a claim, the offer or a new beginning.
 */
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Somebody in his second turn.</summary>
internal static class Practised
{
    public static void Open(ShotGame game, int level, int waitingFrom, int filmsUpTo)
    {
        UserGrow record = GrowSystem.userdata;
        (record.growTurn, record.growLevel) = (2, level);
        record.settledAttributeTotals = new GrowAttributeTotals(20, 20, 0);
        // Free levels are claimed up to waitingFrom - 1: at level 7 with 6 and 3, levels 1 to 5
        // are claimed, 6 and 7 wait, and films are watched for 1 to 3. waitingFrom must be at
        // least 1, as Enumerable.Range throws on a negative count.
        record.claimedFreeLevels = [.. Enumerable.Range(1, waitingFrom - 1)];
        record.watchedAdLevels = [.. Enumerable.Range(1, filmsUpTo)];
        AllFeature.Find(GrowNavigationSystem.FeatureName)!.unlockConditionType = FeatureUnlockConditionType.None;
        GearStock.Fill();
        // Open has to wait for the feature's action to be registered, which lifting the condition
        // alone does not promise.
        game.Until(() => FeatureUtility.HasFeatureAction(GrowNavigationSystem.FeatureName), "the page stands");
        GrowControl.Open();
        game.Wait(3);
    }
}

internal sealed class GrowPlace : IShotPlace
{
    public string Name => "grow";

    public int Progress => 34;

    /// <param name="game">The game.</param>
    /// <param name="args">"climbing": he comes back from a fight that taught him two levels.</param>
    public void Go(ShotGame game, string[] args)
    {
        bool climbs = args.Contains("climbing");
        Practised.Open(game, climbs ? 5 : 7, 6, 3);
        if (!climbs) return;
        GrowControl.Close();
        game.Wait(1);
        // Gained while the page is closed, so that opening it again shows the climb from level 5.
        // Nothing waits afterwards, which leaves the climb in motion.
        GrowSystem.Instance.AddExperience(2 * GrowRules.ExperiencePerLevel);
        GrowControl.Open();
    }
}

/// <summary>What a claim has brought, for a moment.</summary>
internal sealed class GrowClaimPlace : IShotPlace
{
    public string Name => "grow-claim";

    public int Progress => 34;

    public void Go(ShotGame game, string[] args)
    {
        Practised.Open(game, 7, 6, 3);
        // Only announces a claim to whoever listens; the record is not changed here.
        EventManager.TriggerEvent(EventNameGrow.EVENT_GROW_REWARD_CLAIMED, new GrowRewardClaimedArgs { rewardCount = 2, attribute1 = AttributeType.Damage, attribute2 = AttributeType.Health });
        game.Wait(args.Contains("flying") ? 0.5f : 0.05f);
    }
}

internal sealed class GrowSkipPlace : IShotPlace
{
    public string Name => "grow-skip";

    public int Progress => 34;

    public string? Popup => GrowIAPView.Address;

    public void Go(ShotGame game, string[] args)
    {
        Practised.Open(game, 7, 6, 3);
        GrowSystem.Instance.RequestIAP();
        game.Until(() => PopupControl.HasActivePopup, "the offer opens");
        game.Wait(1);
    }
}

internal sealed class GrowRebirthPlace : IShotPlace
{
    public string Name => "grow-rebirth";

    public int Progress => 34;

    public void Go(ShotGame game, string[] args)
    {
        // At level 20 with 21, all free levels from 1 to 20 are claimed; films are missing for 19
        // and 20.
        Practised.Open(game, 20, 21, 18);
        if (args.Contains("again")) game.Tap("btn_begin_again");
        if (args.Contains("again")) game.Wait(0.7f);
    }
}
