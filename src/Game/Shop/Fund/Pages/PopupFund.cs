/*
 * Shows one fund as a scrolling list of stages with a button for joining. OnOpen finds the fund,
 * listens for its changes, fills the list and glides to the stage of interest. A claimed gift
 * redraws the list at once, while joining first plays the opening of the locks and redraws
 * afterwards. Build wires the rows and the button to the popup, and purchases go on to FundSystem.
 */
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>The road fund: a road upwards with gifts on both sides.</summary>
public sealed class PopupFund : PopupBase<PopupFundArgs>
{
    /// <summary>
    /// Before joining the list ends at 464 + 890 = 1354, above the button at 1380. Once the button
    /// is gone it may reach down to 1504.
    /// </summary>
    private const float ListTop = 464, ListHeight = 890, JoinedListHeight = 1040, GlideSeconds = 0.6f, LockPause = 0.05f, LockSeconds = 0.3f;

    private FundData? fund;
    /// <summary>
    /// Holds back Refresh while the locks open, since a redraw would switch them off in the middle
    /// of it.
    /// </summary>
    private bool isOpeningLocks;

    public required ListView<int, FundSlotView> Nodes { get; init; }

    /// <summary>Lets the player join.</summary>
    public required SaleButton Sale { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        AnalyticsControl.Tell(static hub => hub.OnLogIAPShow(OperationsStoreNode.Other));
        // A cached popup can be opened again after a run of OpenLocks was cut short, which leaves
        // the flag set.
        isOpeningLocks = false;
        if (!FundSystem.IsInitialized || !AllFund.TryGetFund(Args.fundId, out fund))
        {
            GLog.LogError("=== PopupFund: 初始化失败，Fund 参数或系统无效 ===");
            Close();
            return;
        }
        Listen<FundChangedArgs>(EventNameFund.EVENT_FUND_CHANGED, changed =>
        {
            // Changes to other funds do not concern this popup.
            if (changed?.fundId != fund?.fundId) return;
            if (changed!.changeType == FundChangeType.PaidTrackUnlocked) OpenLocks().Forget();
            else Refresh();
        });
        string id = fund.fundId;
        Sale.Offer(() => FundSystem.GetPaidTrackPrice(id), () => FundSystem.Instance.IsPurchasing(id));
        // The list must be filled before the glide, which looks for its goal among the list's
        // items.
        ShowList();
        GlideToNext(fund);
    }

    public override void Refresh()
    {
        if (isOpeningLocks) return;
        ShowList();
    }

    public void OnButtonPurchase()
    {
        if (fund != null && !IsClosing && FundSystem.TryGetInstance(out FundSystem? system)) system.PurchasePaidTrack(fund.fundId);
    }

    /// <summary>The last stage stands on top.</summary>
    private void ShowList()
    {
        bool hasJoined = FundSystem.IsPaidTrackPurchased(fund!.fundId);
        Sale.Object.Active = !hasJoined;
        Nodes.Rect.Place(40, ListTop, FundSlotView.Width, hasJoined ? JoinedListHeight : ListHeight);
        int count = fund.rewardNodes?.Count ?? 0;
        // The items are node indices in reverse: three nodes give 2, 1, 0, so the first stage lies
        // at the bottom.
        Nodes.Fill([.. Enumerable.Range(1, count).Select(i => count - i)]);
    }

    /// <summary>Goes from the top down to the first gift that waits, or else to where the player stands.</summary>
    private void GlideToNext(FundData shown)
    {
        // Searches from the last item, the first stage, upwards and remembers each readable node.
        // It stops at a waiting gift or a stage not yet won; if all is won and collected, it ends
        // at the topmost stage.
        int next = Nodes.Items.Count - 1;
        for (int i = Nodes.Items.Count - 1; i >= 0; i--)
        {
            if (!FundSystem.TryGetNodeState(shown, Nodes.Items[i], out FundNodeStateSnapshot state)) continue;
            next = i;
            if (state.CanClaimFree || state.CanClaimPaid || !state.isCleared) break;
        }
        RectTransform content = Nodes.Scroll.Content!;
        // Jumps to the goal just to learn its scroll position, then goes back to the top and
        // glides there.
        Nodes.ScrollTo(next);
        float end = content.AnchoredPosition.Y;
        content.AnchoredPosition = content.AnchoredPosition with { Y = 0 };
        _ = content.TweenAnchoredY(end, GlideSeconds).WithEase(Ease.InOutCubic).WithTarget(Nodes.Scroll).Unscaled();
    }

    /// <summary>All locks in sight open from below upwards, then the button goes.</summary>
    private async Task OpenLocks()
    {
        // Remembers which opening this run belongs to. If the popup is gone or has been opened
        // anew after a wait, the run stops and leaves the flag to the newer opening.
        int opening = Opening;
        isOpeningLocks = true;
        for (int i = Nodes.Items.Count - 1; i >= 0; i--)
        {
            // Rows without a cell at the moment have no lock to animate and cost no pause.
            if (Nodes.CellOf(i) is not { } node) continue;
            node.OpenLock();
            await Wait.UnscaledSeconds(LockPause);
            if (!this.Exists() || opening != Opening) return;
        }
        // The pause of 0.3 seconds outlasts the 0.24 a lock takes to shrink, so the last one is
        // done before the redraw.
        await Wait.UnscaledSeconds(LockSeconds);
        if (!this.Exists() || opening != Opening) return;
        // Cleared before the redraw so that later refreshes work again; the redraw itself catches
        // up on those held back.
        isOpeningLocks = false;
        if (!IsClosing) ShowList();
    }

    internal static SceneObject Build()
    {
        // The row and button handlers capture this variable, which is set at the end of the
        // method, before they are used.
        PopupFund? popup = null;
        PopupFrame frame = FrameKit.Popup(FundSystem.PopupName, "fund:title", PopupSize.Large, 1560);
        SceneObject panel = frame.Panel;
        panel.PictureWindow("picture", "pic_fund_main", 156, 70, 720, 326, 372);
        panel.Note("free", "fund:free", 170, 430, 250, 34, KitColors.Quiet, TextAlign.Center);
        panel.Note("paid", "fund:paid", 736, 430, 500, 34, align: TextAlign.Center);
        var grid = new ListGrid(1, FundSlotView.Width, FundSlotView.Height, 0, 0);
        ListView<int, FundSlotView> nodes = panel.ListView<int, FundSlotView>("nodes", 40, ListTop, FundSlotView.Width, ListHeight, grid,
            FundSlotView.Build, (row, index) => row.SetData(popup!.fund!, index));
        SaleButton sale = panel.SaleButton("btn_join", ButtonLook.Primary, "fund:join", 276, 1380, 480, 128, () => popup!.OnButtonPurchase());
        return frame.Root.Add(popup = new PopupFund { Nodes = nodes, Sale = sale, defaultCloseMode = PopupCloseMode.Cache }).Object;
    }
}
