using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// The end of a battle as the player sees it: shows the result, and brings him home when he takes it. The other file holds the claim.
/// </summary>
public sealed partial class EndSystem : Singleton<EndSystem>
{
    private const string PageName = "end", BattleEndInterstitialAdName = "ad_interstitial_battle_end";

    private EndSettlement? current;
    private SceneObject? currentEndPage;

    /// <summary>Raised by every opening and every end, so that a page which was late shows nothing old.</summary>
    private int endInitializationRequestId;

    /// <summary>The film was seen, and its reward is still due.</summary>
    public bool CanClaimDoubleWithoutAd => current is { IsDoubleAuthorized: true, Claims.canClaimDoubleReward: true };

    public void Init()
    {
    }

    /// <summary>Shows a result in place of one that still shows.</summary>
    /// <param name="isRequestActive">Asked once the page is there: whether the battle is still the one that ends.</param>
    /// <exception cref="InvalidOperationException">The page cannot be opened.</exception>
    public async Task OnOpen(EndArgs? args, Func<bool>? isRequestActive = null)
    {
        if (args == null)
        {
            GLog.LogError("=== EndSystem: open args is null ===");
            return;
        }
        if (!UIMain.TryGetInstance(out _)) throw new InvalidOperationException("UIMain 未初始化，无法打开结算页");
        UIRouteResult route = await UIRouter.OpenOverlayAsync(PageName);
        currentEndPage = route.Page;
        if (!route.IsSuccess) throw new InvalidOperationException($"结算 UI 加载失败: {route.Status}", route.Exception);
        if (isRequestActive?.Invoke() == false || !BattleSystem.TryGetInstance(out BattleSystem? battle))
        {
            Close();
            return;
        }

        current = new EndSettlement(args);
        isHandlingAction = false;
        BattleSpeedUtility.Reset();
        int request = ++endInitializationRequestId;
        battle.BeginSettlementPreview(args.targetLevel);
        InitializeEndUI(request);
    }

    /// <summary>Remembers that the player has earned the double reward; false where there is none.</summary>
    public bool TryAuthorizeDoubleReward()
    {
        if (current is not { Claims.canClaimDoubleReward: true }) return false;
        current.IsDoubleAuthorized = true;
        return true;
    }

    public static bool IsVictoryResult(BattleEndResultType result) => BattleSystem.IsVictoryResult(result);

    /// <summary>Shows an advertisement after a battle. Nobody asks for it: this game does not interrupt its player.</summary>
    /// <param name="callback">Called once, however it ends.</param>
    public void ShowBattleEndInterstitial(Action? callback)
    {
        if (!AdControl.TryGetInstance(out AdControl? ads))
        {
            GLog.LogError("=== EndSystem: AdControl 未初始化，无法播放战斗结算插屏 ===");
            callback?.Invoke();
            return;
        }
        void Complete()
        {
            Action? once = callback;
            callback = null;
            once?.Invoke();
        }
        ads.PlayInterstitial(BattleEndInterstitialAdName, Complete, Complete, Complete);
    }

    private void InitializeEndUI(int requestId)
    {
        if (requestId == endInitializationRequestId && currentEndPage.Exists() && current != null)
            EventManager.TriggerEvent(EndEventName.EVENT_END_INIT_UI, current.CreatePageArgs());
    }

    /// <summary>Takes the page away and forgets the result.</summary>
    private void Close()
    {
        if (currentEndPage.Exists())
        {
            if (UIMain.TryGetInstance(out UIMain? ui)) ui.ClosePage(currentEndPage);
            else currentEndPage.Destroy();
        }
        currentEndPage = null;
        current = null;
        endInitializationRequestId++;
    }
}
