using HammerHatch.Assets;
using HammerHatch.Platform;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Idle;

/// <summary>The watch fire with what has gathered, which goes on gathering while one looks. The other file builds it.</summary>
public sealed partial class PopupAFK : PopupBase, IFrameUpdate
{
    private const string QuickPatrolAdPromptLocalizationKey = "afk:watch_ad_get_one_hour_reward";
    private const string QuickPatrolAdName = "ad_rewarded_afk_quick", Ambience = "amb_watch_fire";

    private readonly FilmOffer patrolOffer = new(nameof(PopupAFK));
    private float displayElapsed, displayHammerCycleElapsed;
    private bool isCapped, isHandingOver;
    private string ambienceBefore = "";

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        Listen<TimeArgs>(EventNameTime.EVENT_TIME_TICK, _ => SyncSnapshot());
    }

    public override void Refresh()
    {
        Scene.ShowHero();
        // In another language the same time reads otherwise.
        displayedElapsedSeconds = -1;
        Coins.Rate.Text = FormatRate(AFKSystem.CoinRewardPerCycle, AFKSystem.CoinPeriodSeconds);
        Hammers.Rate.Text = FormatRate(AFKSystem.HammerRewardPerCycle, AFKSystem.HammerPeriodSeconds);
        SyncSnapshot();
    }

    public void OnButtonClaim()
    {
        // The coins of the next second would open a page of their own.
        if (isHandingOver) return;
        if (AFKSystem.TryGetInstance(out AFKSystem? fire) && !fire.ClaimReward(grant => ShowAfterFlight(grant).Forget())) ShakeClaim();
    }

    /// <summary>Offers an hour more for a film.</summary>
    public void OnButtonQuickPatrol() => patrolOffer.Ask(QuickPatrolAdName, QuickPatrolAdPromptLocalizationKey, static () =>
    {
        if (!AFKSystem.TryGetInstance(out AFKSystem? fire) || !fire.ClaimQuickPatrolReward()) GLog.LogError("=== PopupAFK: 一小时挂机奖励发放失败 ===");
    });

    /// <summary>The bars run with the frames; the numbers follow once a second.</summary>
    public void FrameUpdate()
    {
        if (isCapped) return;
        displayElapsed = MathF.Min(displayElapsed + Time.UnscaledDelta, AFKSystem.MaxElapsedSeconds);
        displayHammerCycleElapsed = (displayHammerCycleElapsed + Time.UnscaledDelta) % AFKSystem.HammerPeriodSeconds;
        isCapped = displayElapsed >= AFKSystem.MaxElapsedSeconds;
        RefreshProgress();
    }

    protected override void OnEnable()
    {
        if (AFKSystem.TryGetInstance(out AFKSystem? fire)) fire.Changed += SyncSnapshot;
        if (!AudioManager.TryGetInstance(out AudioManager? audio)) return;
        ambienceBefore = audio.CurrentAMB;
        audio.PlayAMBWithFade(Ambience, 1);
    }

    protected override void OnDisable()
    {
        if (AFKSystem.TryGetInstance(out AFKSystem? fire))
        {
            fire.Changed -= SyncSnapshot;
            fire.EndDebugPreview();
        }
        // A battle that closes it has brought its own sounds along.
        if (AudioManager.TryGetInstance(out AudioManager? audio) && audio.CurrentAMB == Ambience) audio.PlayAMBWithFade(ambienceBefore, 1);
    }

    private void SyncSnapshot()
    {
        if (!AFKSystem.TryGetInstance(out AFKSystem? fire)) return;
        AFKRewardSnapshot snapshot = fire.GetSnapshot();
        (displayElapsed, displayHammerCycleElapsed, isCapped) = (snapshot.elapsedSeconds, snapshot.hammerCycleElapsedSeconds, snapshot.isCapped);
        ShowNumbers(snapshot);
        RefreshProgress();
    }

    /// <summary>The coins first leave the fire. Who has turned away from it by then, perhaps to a fight, is shown no page: they go to their counters.</summary>
    private async Task ShowAfterFlight(RewardGrantResult grant)
    {
        int opening = Opening;
        isHandingOver = true;
        await Wait.UnscaledSeconds(CoinHeap.FlightSeconds);
        isHandingOver = false;
        if (!this.Exists() || !Object.ActiveInHierarchy || opening != Opening) UIItemGainPresenter.PresentToAvailableTargets(grant.GrantedItemChanges);
        else if (RewardSystem.TryGetInstance(out RewardSystem? rewards)) rewards.ShowGrantedRewards(grant);
    }
}
