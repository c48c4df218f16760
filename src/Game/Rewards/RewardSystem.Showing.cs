using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

// How rewards reach the player's eyes. Everything is granted before it is shown.
public partial class RewardSystem
{
    /// <inheritdoc cref="OnReward(IReadOnlyList{RewardArgs}, IReadOnlyList{GearRewardArgs}, RewardViewType, Action, Action)"/>
    public void OnReward(IReadOnlyList<RewardArgs?>? listRewardArgs, RewardViewType rewardViewType, Action? callback = null, Action? onOpened = null) =>
        OnReward(listRewardArgs, null, rewardViewType, callback, onOpened);

    /// <summary>Grants a batch, saves and shows it.</summary>
    /// <param name="callback">Runs when it has been shown; never where the batch was refused.</param>
    /// <param name="onOpened">Runs when popup or chest are there.</param>
    public void OnReward(IReadOnlyList<RewardArgs?>? listRewardArgs, IReadOnlyList<GearRewardArgs>? listGearRewards, RewardViewType rewardViewType,
        Action? callback = null, Action? onOpened = null)
    {
        if (!TryGrantBatch(listRewardArgs, listGearRewards, out RewardGrantResult? result))
        {
            GLog.LogError("=== RewardSystem: reward grant rejected ===");
            return;
        }
        NotifyGrant(result, triggerSaveAction: true);
        if (!result.HasRewards)
        {
            callback?.Invoke();
            return;
        }

        var popup = new PopupRewardArgs
        {
            displayRewards = BuildGrantedDisplayData(result),
            callback = () =>
            {
                UIItemGainPresenter.Present(result.GrantedItemChanges);
                callback?.Invoke();
            },
        };
        switch (rewardViewType)
        {
            case RewardViewType.Overlay:
                popup.onOpened = onOpened;
                OpenRewardPopup(popup);
                break;
            case RewardViewType.Chest:
                ShowChestRewards(popup, onOpened);
                break;
            case RewardViewType.Flyer:
                popup.callback();
                break;
            default:
                UIItemGainPresenter.SyncImmediately(result.GrantedItemChanges);
                callback?.Invoke();
                break;
        }
    }

    /// <summary>Shows what the caller has granted and prepared itself.</summary>
    /// <param name="rewardRarity">The look of the chest.</param>
    public void Show(IReadOnlyList<RewardDisplayData?>? rewards, RewardViewType rewardViewType, int rewardRarity, Action? callback = null, Action? onOpened = null)
    {
        List<RewardDisplayData> shown = [.. (rewards ?? []).OfType<RewardDisplayData>().Where(entry => entry.IsValid)];
        if (shown.Count == 0 || rewardViewType is not (RewardViewType.Overlay or RewardViewType.Chest))
        {
            callback?.Invoke();
            return;
        }
        var popup = new PopupRewardArgs { displayRewards = shown, rewardRarity = rewardRarity, callback = callback };
        if (rewardViewType == RewardViewType.Chest)
        {
            ShowChestRewards(popup, onOpened);
            return;
        }
        popup.onOpened = onOpened;
        OpenRewardPopup(popup);
    }

    /// <summary>Shows a grant in the popup; then its items fly to their counters.</summary>
    public void ShowGrantedRewards(RewardGrantResult? grantResult, Action? callback = null, Action? onOpened = null)
    {
        if (grantResult is not { HasRewards: true })
        {
            callback?.Invoke();
            return;
        }
        Show(BuildGrantedDisplayData(grantResult), RewardViewType.Overlay, 0, () =>
        {
            UIItemGainPresenter.PresentToAvailableTargets(grantResult.GrantedItemChanges);
            callback?.Invoke();
        }, onOpened);
    }

    /// <summary>Items first, then gear. What has no icon is left out.</summary>
    public List<RewardDisplayData> BuildGrantedDisplayData(RewardGrantResult? result) => result == null ? []
        : RewardDisplayData.Of(result.GrantedItemChanges.Where(static change => change.IsGain).Select(static change => (change.ItemName, change.Delta)), result.GrantedGearRewards);

    public void OpenRewardPopup(PopupRewardArgs? popupArgs)
    {
        if (popupArgs != null) PopupControl.OpenInternal(popupArgs);
    }

    /// <summary>Opens a chest with them.</summary>
    /// <param name="onOpened">Runs when the chest stands there, or else when it is over; then the request's own callback.</param>
    private static void ShowChestRewards(PopupRewardArgs popupArgs, Action? onOpened)
    {
        bool hasOpened = false;
        ShowChestOpen(new RewardChestOpenArgs
        {
            rewardArgs = popupArgs,
            chestRarity = popupArgs.rewardRarity,
            onOpened = Opened,
            onComplete = End,
            onCanceled = End,
        });

        void Opened()
        {
            hasOpened = true;
            onOpened?.Invoke();
        }

        void End()
        {
            if (!hasOpened) Opened();
            popupArgs.Complete();
        }
    }

    /// <summary>Opens the page with a chest. Whoever asked for it hears of its end in any case.</summary>
    public static void ShowChestOpen(RewardChestOpenArgs? args) => ShowChestOpenAsync(args).Forget();

    /// <summary>The same for those who wait until the chest stands there.</summary>
    public static async Task ShowChestOpenAsync(RewardChestOpenArgs? args)
    {
        if (args == null)
        {
            GLog.LogError("=== RewardSystem: invalid chest open args ===");
            return;
        }
        UIRouteResult result = await UIRouter.OpenAsync(new UIRouteRequest
        {
            PageName = ChestOpenPageName,
            Args = args,
            PageType = UIPageType.Overlay,
            TransitionMode = UITransitionMode.Overlay,
        });
        if (result.IsSuccess) return;
        string line = "=== RewardSystem: 打开奖励页失败 status=" + result.Status + " ===";
        // Somebody who goes on before the chest stands there opens it later.
        if (result.Status is UIRouteStatus.Superseded or UIRouteStatus.Cancelled) GLog.Log(line);
        else GLog.LogError(line);
        args.End(isCompleted: false);
    }
}
