/*
 * Runs the page that shows a battle's result and passes the player's claim on to EndSystem. An
 * event brings the arguments to OnInitUI, which numbers the request and starts InitializeAsync:
 * that sets up the scene at once, then waits for hero, pet, experience and rewards in turn. The
 * buttons come at the end, or sooner through Hurry; hurry.Active also serves as the sign that they
 * are still to come. A claim starts with TryBeginClaim, which shuts out further ones until
 * CancelClaim or a new result.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// The result of a battle: how it went, what the hero has learned, what he brings home. The page grants nothing; its buttons end in
/// <see cref="EndSystem"/>. The other file shows hero and pet.
/// </summary>
public sealed partial class UIEnd : Page
{
    public const string Address = EndTemplate.Address;

    private const string LOC_END_DEFEAT = "end:defeat", LOC_END_CONFIRM = "end:confirm", AdRewardedClaimX2 = "ad_rewarded_battle_end_x2", HomeMusic = "bgm_lobby";

    /// <summary>
    /// isClaiming is the lock on all claim buttons; the other two are taken from claimAvailability
    /// with each result and decide which buttons appear.
    /// </summary>
    private bool isClaiming, canClaimDoubleReward, hasRewards;

    /// <summary>Number of the latest result: what still shows an older one stops.</summary>
    private int initialization;

    public required SceneObject objWin { get; init; }

    public required SceneObject objLose { get; init; }

    public required SceneObject objBtnConfirmed { get; init; }

    /// <summary>The word on it.</summary>
    public required Label confirmText { get; init; }

    public required SceneObject objBtnClaim { get; init; }

    public required SceneObject objBtnClaimX2 { get; init; }

    /// <summary>Catches the taps of those who cannot wait, until the buttons are there.</summary>
    public required SceneObject hurry { get; init; }

    /// <summary>Stands in the buttons' place while the player is on his way.</summary>
    public required SceneObject waiting { get; init; }

    public required EndViewXP endViewXP { get; init; }

    public required Label txtLoseStyle { get; init; }

    public required SceneObject objHammer { get; init; }

    public required Label textHammer { get; init; }

    public required EndViewReward endViewReward { get; init; }

    /// <summary>Where everything stands, and the land behind it.</summary>
    public required EndStage stage { get; init; }

    /// <summary>The home stands behind it before it goes, and new features fly to its tabs.</summary>
    public override PageLook Look => new(Footer: true, OverHeader: true, IsQuiet: true);

    /// <summary>There is only one way on.</summary>
    public override void OnBack() => OnConfirm();

    public override void OnConfirm()
    {
        // The first confirm only brings the buttons, so nobody claims by a tap meant to skip; the
        // next one goes to the base page. Back takes the same way.
        if (hurry.Active) Hurry();
        else base.OnConfirm();
    }

    /// <summary>Brings the buttons now; what there is to see goes on.</summary>
    public void Hurry() => ShowButtons();

    public static void AddTo(TemplateShelf shelf) => shelf.Add(Address, EndTemplate.Build);

    public void OnInitUI(UIEndArgs? args)
    {
        if (args == null) return;
        // Raising the number makes an earlier run outdated: when the second result gets 2, the run
        // that holds 1 stops at its next IsCurrent.
        int request = ++initialization;
        // Nobody awaits this task, so its exceptions arrive in the callback.
        InitializeAsync(args, request).Forget(exception =>
        {
            GLog.LogError("=== UIEnd: 结算界面初始化失败 ===\n" + exception);
            // Whatever could not be shown, the way home is.
            if (IsCurrent(request)) ShowButtons();
        });
    }

    public void OnConfirmed() => ClaimOnce();

    public void OnClaim() => ClaimOnce();

    /// <summary>Takes everything twice, for a film. One that was seen already is not shown again.</summary>
    public void OnClaimX2()
    {
        // The right to double is checked first, so that a refused tap does not take the lock. From
        // here on each way must end in Claim or CancelClaim, or the buttons stay dead.
        if (!canClaimDoubleReward || !TryBeginClaim()) return;
        if (!EndSystem.TryGetInstance(out EndSystem? end)) Fail("EndSystem 未初始化，无法领取双倍奖励");
        else if (end.CanClaimDoubleWithoutAd) Claim(grantDoubleReward: true);
        else if (!AdControl.TryGetInstance(out AdControl? ads)) Fail("AdControl 未初始化，无法领取双倍奖励");
        else
        {
            ads.PlayRewarded(AdRewardedClaimX2, () =>
            {
                // The film takes a while, so page and EndSystem are looked up afresh. The lock is
                // held all that time, and only an authorized reward goes on to the claim; the
                // other two callbacks release it.
                if (this.Exists() && EndSystem.TryGetInstance(out EndSystem? system) && system.TryAuthorizeDoubleReward()) Claim(grantDoubleReward: true);
                else CancelClaim();
            }, CancelClaim, CancelClaim);
        }
    }

    /// <summary>
    /// Tests and sets with no wait in between, so the second of two quick taps gets false. Whoever
    /// gets true holds the claim and must see it through or cancel it.
    /// </summary>
    public bool TryBeginClaim()
    {
        if (isClaiming) return false;
        return isClaiming = true;
    }

    public void CancelClaim()
    {
        // Released even when the page is gone; only the scene parts need it to exist.
        isClaiming = false;
        if (!this.Exists()) return;
        waiting.Active = false;
    }

    protected override void OnCreate()
    {
        ResetVisuals();
        EventManager.StartListening<UIEndArgs>(EndEventName.EVENT_END_INIT_UI, OnInitUI);
    }

    protected override void OnShow()
    {
        ResetVisuals();
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.PlayBGM(HomeMusic, 1);
        endViewReward.Prepare();
    }

    protected override void OnDestroy()
    {
        EventManager.StopListening<UIEndArgs>(EndEventName.EVENT_END_INIT_UI, OnInitUI);
        // No run still waiting counts as current after this.
        initialization++;
        ForgetFigures();
    }

    /// <summary>
    /// Also switches hurry off, so ShowButtons does nothing until a result has arrived. Without the
    /// right to double, OnClaimX2 returns at once.
    /// </summary>
    private void ResetVisuals()
    {
        foreach (SceneObject part in (SceneObject[])[objWin, objLose, objBtnConfirmed, objBtnClaim, objBtnClaimX2, waiting, hurry]) part.Active = false;
        objHammer.Active = false;
        canClaimDoubleReward = false;
        endViewXP.Prepare(null);
        HidePet();
    }

    private async Task InitializeAsync(UIEndArgs args, int request)
    {
        endViewReward.Prepare();
        (hasRewards, canClaimDoubleReward) = (args.claimAvailability.canClaim, args.claimAvailability.canClaimDoubleReward);
        isClaiming = false;
        foreach (SceneObject button in (SceneObject[])[objBtnConfirmed, objBtnClaim, objBtnClaimX2, waiting]) button.Active = false;
        // Must be on before anything can fail: ShowButtons works only while it is, and the error
        // handler in OnInitUI relies on that to offer the way home.
        hurry.Active = true;

        bool isVictory = EndSystem.IsVictoryResult(args.battleEndResultType);
        objWin.Active = isVictory;
        objLose.Active = !isVictory;
        stage.Show(args, isVictory, hasRewards);
        endViewXP.Prepare(args.characterExperienceChange);
        ShowDailyHammers(args);
        txtLoseStyle.Say(LOC_END_DEFEAT);
        confirmText.Say(args.story?.ButtonKey ?? LOC_END_CONFIRM);
        PlayResultSound(isVictory);

        // Without a story the comparison with null gives false, so he holds no gift.
        await ShowHeroAsync(isVictory, args.story?.Gift.Length > 0, request);
        await ShowPetAsync(request);
        await endViewXP.PlayAsync(args.characterExperienceChange, () => CheerForLevel(isVictory));
        // Hero and pet simply return when their request is outdated, so it has to be asked again
        // here before the rewards are played.
        if (!IsCurrent(request)) return;
        if (hasRewards) await endViewReward.PlayAsync(args.listRewardArgs, args.listGearRewards, args.listPetEggRewards);
        else endViewReward.Prepare();
        if (!IsCurrent(request)) return;

        if (isVictory) stage.ThrowConfetti();
        // Does nothing if the player has hurried and the buttons are already there.
        ShowButtons();
    }

    private void ShowButtons()
    {
        // Lets only the first call through, whether it comes from Hurry, from the error handler or
        // from the end of the show. Later calls would place the buttons again.
        if (!hurry.Active) return;
        hurry.Active = false;
        // Without rewards there is only the confirm button; with them there is the claim button,
        // and the double one beside it if allowed.
        objBtnConfirmed.Active = !hasRewards;
        objBtnClaim.Active = hasRewards;
        objBtnClaimX2.Active = hasRewards && canClaimDoubleReward;
        stage.PlaceButtons(objBtnClaim, objBtnClaimX2, objBtnConfirmed);
    }

    private void ShowDailyHammers(UIEndArgs args)
    {
        // Shown only for campaign battles with a limit above 0. A negative count is shown as 0, so
        // -1 of 5 reads as 0 and 5.
        objHammer.Active = args is { settlementSource: BattleEntrySource.Campaign, dailyHammerDropLimit: > 0 };
        if (!objHammer.Active) return;
        textHammer.Say("end:daily_hammer_earned_x_y", Number(Math.Max(0, args.dailyHammerDropCount)), Number(Math.Max(1, args.dailyHammerDropLimit)));

        static UILocalizationArgument Number(int value) => UILocalizationArgument.Raw(value.ToString(CultureInfo.InvariantCulture));
    }

    private static void PlayResultSound(bool isVictory)
    {
        if (!AudioManager.TryGetInstance(out AudioManager? audio)) return;
        string defeat = ProfileSystem.userdata.userGender == UserGender.Female ? "sfx_ui_end_defeat_female" : "sfx_ui_end_defeat_male";
        audio.PlaySFX(isVictory ? "sfx_ui_end_victory" : defeat);
    }

    private void ClaimOnce()
    {
        if (TryBeginClaim()) Claim(grantDoubleReward: false);
    }

    private void Claim(bool grantDoubleReward) => ClaimAsync(grantDoubleReward).Forget(exception =>
    {
        // An exception must free the lock too, or the player could not try again.
        GLog.LogError("=== UIEnd: 奖励领取失败 ===\n" + exception);
        CancelClaim();
    });

    private async Task ClaimAsync(bool grantDoubleReward)
    {
        if (!EndSystem.TryGetInstance(out EndSystem? end))
        {
            Fail("EndSystem 未初始化，无法完成奖励领取");
            return;
        }
        // Stays on until CancelClaim. After a success neither it nor the lock is taken back here.
        waiting.Active = true;
        // On success the page is closed by then.
        if (!await end.ClaimAndReturnHomeAsync(grantDoubleReward)) CancelClaim();
    }

    /// <summary>
    /// For callers who hold the claim: it logs the reason and gives the claim back.
    /// </summary>
    private void Fail(string reason)
    {
        GLog.LogError("=== UIEnd: " + reason + " ===");
        CancelClaim();
    }

    /// <summary>
    /// Asked after a wait, before the page is touched. The number rules out older results; Exists
    /// comes before Object, which is only asked of a living page.
    /// </summary>
    private bool IsCurrent(int request) => request == initialization && this.Exists() && Object.ActiveInHierarchy;
}
