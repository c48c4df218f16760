/*
 * Answers what the player may collect from a fund, grants its gifts and sells its paid track. The
 * queries join three sources: the fund's row, the player's saved record and the number of
 * completed levels, which FundRules turns into a state. Claims and sales each change the record
 * first and then go through Tell, so listeners that read the state again find the new one. Store
 * purchases and payments already made share Sell, which hands on the set of running purchases that
 * IsPurchasing reads.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

public static class EventNameFund
{
    public const string EVENT_FUND_CHANGED = "EVENT_FUND_CHANGED";
}

/// <summary>
/// Listeners choose by this how to redraw: the popup plays the opening of the locks for
/// PaidTrackUnlocked and simply refreshes for the others.
/// </summary>
public enum FundChangeType
{
    PaidTrackUnlocked = 0,
    RewardClaimed = 1,

    /// <summary>Nothing adds any: the road alone counts.</summary>
    DebugProgressAdded = 2,
}

/// <summary>
/// Carries the fund's id so that a listener can pass over changes to other funds.
/// </summary>
public sealed class FundChangedArgs : EventArgs
{
    public string fundId = "";

    /// <summary>Null when the player has joined.</summary>
    public string? nodeId;

    public FundRewardTrack track;
    public FundChangeType changeType;
}

/// <summary>The road fund: every mile walked is paid back, and once more to those who join.</summary>
public sealed class FundSystem : GameSystem<FundSystem>
{
    public const string FeatureName = "fund", DefaultFundId = "fund_main", UserDataKey = "Fund", PopupName = "popup_fund",
        ActionFundUpdate = "action_fund_update", RedDotKey = "red_dot_fund";

    /// <summary>
    /// Ids of funds with a purchase under way. Sell hands it to the sale, and PurchasePaidTrack
    /// refuses a fund that is in it.
    /// </summary>
    private readonly HashSet<string> activePurchaseOperations = new(StringComparer.Ordinal);

    internal static readonly GameRecord<UserFund> Saved = new(UserDataKey, static record => record.EnsureValid());

    public static UserFund userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserFund? value) => Saved.Set(value);

    /// <summary>
    /// The red dot and the feature's entry both stand for the default fund; another fund has to be
    /// opened through OpenFund with its own id.
    /// </summary>
    public void Init()
    {
        Mark(RedDotKey, static () => CanClaimAnyReward(DefaultFundId));
        FeatureUtility.OnAddFeature(FeatureName, static () => OpenFund(DefaultFundId));
    }

    public static void OpenFund(string? fundId)
    {
        // The id is checked before the popup is asked for, so a blank or unknown one ends in the
        // log.
        if (AllFund.TryGetFund(fundId, out _)) PopupControl.TryOnPlayerPopup(new PopupFundArgs { fundId = fundId! });
        else GLog.LogError("=== FundSystem: 找不到 Fund 配置, fund=" + fundId + " ===");
    }

    /// <summary>
    /// A blank id is answered with false before a record is asked for under it.
    /// </summary>
    public static bool IsPaidTrackPurchased(string? fundId) =>
        !string.IsNullOrWhiteSpace(fundId) && userdata.GetOrCreate(fundId).hasPurchasedPaidTrack;

    public static bool IsNodeClaimed(string? fundId, string? nodeId, FundRewardTrack track) =>
        !string.IsNullOrWhiteSpace(fundId) && userdata.GetOrCreate(fundId).IsClaimed(nodeId, track);

    public static bool TryGetNodeState(FundData? fund, int nodeIndex, out FundNodeStateSnapshot state)
    {
        state = default;
        if (fund == null) return false;
        return FundRules.TryGetState(fund, userdata.GetOrCreate(fund.fundId), nodeIndex, CampaignSystem.GetCompletedLevelCount(), out state);
    }

    /// <summary>
    /// A locked feature answers false whatever the record holds, which keeps the red dot away until
    /// the player can open the fund.
    /// </summary>
    public static bool CanClaimAnyReward(string? fundId) =>
        FeatureUtility.CheckIsUnlock(FeatureName) && AllFund.TryGetFund(fundId, out FundData? fund)
            && FundRules.HasClaimable(fund, userdata.GetOrCreate(fund.fundId), CampaignSystem.GetCompletedLevelCount());

    /// <summary>Grants the gifts of a stage and shows them.</summary>
    public bool TryClaimReward(string? fundId, string? nodeId, FundRewardTrack track)
    {
        // An unknown fund or node is logged as an error; the refusals further down are ordinary
        // play and stay silent.
        if (!AllFund.TryGetFund(fundId, out FundData? fund) || !fund.TryGetNode(nodeId, out FundRewardNodeData? node))
        {
            GLog.LogError("=== FundSystem: 领取失败，节点无效, fund=" + fundId + ", node=" + nodeId + " ===");
            return false;
        }
        UserFundData record = userdata.GetOrCreate(fund.fundId);
        if (track == FundRewardTrack.Paid && !record.hasPurchasedPaidTrack) return false;
        // Claim stands last because it grants: it runs only once the stage is won and this track
        // of it is not yet collected.
        return FundRules.IsCleared(node, CampaignSystem.GetCompletedLevelCount()) && !record.IsClaimed(nodeId, track) && Claim(fund, node, track, record);
    }

    /// <summary>Never: there is no progress but that of the road.</summary>
    public static bool DebugAddProgress(string fundId) => false;

    public static string GetPaidTrackPrice(string? fundId) =>
        AllFund.TryGetFund(fundId, out FundData? fund) ? StorePrice.Read(fund.paidTrackProductId) : "";

    /// <summary>Whether the store thinks about letting the player join.</summary>
    public bool IsPurchasing(string fundId) => activePurchaseOperations.Contains(fundId);

    /// <summary>Lets the player join. The callback always runs; false where it came to nothing at once.</summary>
    public bool PurchasePaidTrack(string? fundId, Action<bool>? callback = null)
    {
        if (!TryGetPaidTrackPrice(fundId, out StorePrice? price))
        {
            GLog.LogError("=== FundSystem: 购买失败，IAP配置或控制器无效, fund=" + fundId + " ===");
            callback?.Invoke(false);
            return false;
        }
        // The id cannot be blank here, since a price was found for it. A fund that is joined or
        // being bought is refused, so a second press starts no second sale.
        if (IsPaidTrackPurchased(fundId) || IsPurchasing(fundId!))
        {
            callback?.Invoke(false);
            return false;
        }
        // True means that the sale was started; whether the player joined is told by the callback.
        Sell(fundId!, price, callback);
        return true;
    }

    /// <summary>Lets a player join who has paid already.</summary>
    public void Deliver(string fundId, PaidPrice paid) => Sell(fundId, paid, static hasJoined =>
    {
        if (hasJoined) ToastManager.Say("shop:bought");
    });

    private void Sell(string fundId, Price price, Action<bool>? callback)
    {
        // Both functions look up the record when they are called, not when the sale begins, so
        // they see a track unlocked in the meantime.
        var sale = new Sale
        {
            Price = price,
            IsStillOpen = () => !IsPaidTrackPurchased(fundId),
            Mark = () => userdata.GetOrCreate(fundId).hasPurchasedPaidTrack = true,
        };
        // A null result means that nothing was sold. Listeners are told before the callback runs,
        // and the callback runs in both cases.
        sale.Run(fundId, activePurchaseOperations, sold =>
        {
            if (sold != null) Tell(fundId, null, FundRewardTrack.Paid, FundChangeType.PaidTrackUnlocked);
            callback?.Invoke(sold != null);
        });
    }

    private static bool Claim(FundData fund, FundRewardNodeData node, FundRewardTrack track, UserFundData record)
    {
        // Rows with a missing item, a random number or a wrong count of gifts give null, and then
        // nothing is granted or marked.
        if (FundRules.BuildRewards(node, track) is not { } rewards) return false;
        // The grant comes before the mark. If the rewards cannot be entered, the record stays as
        // it was and the player can try again.
        if (!RewardSystem.TryGetInstance(out RewardSystem? system) || !system.TryGrantBatch(rewards, null, out RewardGrantResult? granted)
            || !granted.HasRewards)
        {
            GLog.LogError($"=== FundSystem: 奖励入账失败, fund={fund.fundId}, node={node.nodeId}, track={track} ===");
            ToastManager.Say(RewardSystem.CannotHoldKey);
            return false;
        }
        // Marked before NotifyGrant, which is asked to trigger the save, so the gifts and the mark
        // are both in place by then.
        record.TryMarkClaimed(node.nodeId, track);
        Tell(fund.fundId, node.nodeId, track, FundChangeType.RewardClaimed);
        system.NotifyGrant(granted, triggerSaveAction: true);
        system.ShowGrantedRewards(granted);
        return true;
    }

    /// <summary>
    /// Gives null for an unknown fund as well as for a product without a store price; the caller
    /// treats both as a failed purchase.
    /// </summary>
    private static bool TryGetPaidTrackPrice(string? fundId, [NotNullWhen(true)] out StorePrice? price)
    {
        price = AllFund.TryGetFund(fundId, out FundData? fund) ? StorePrice.Of(fund.paidTrackProductId, UserDataKey, fund.fundId) : null;
        return price != null;
    }

    /// <summary>
    /// Reports a change twice over: as an event with full details, and as an action that carries
    /// just the fund's id.
    /// </summary>
    private static void Tell(string fundId, string? nodeId, FundRewardTrack track, FundChangeType change)
    {
        EventManager.TriggerEvent(EventNameFund.EVENT_FUND_CHANGED,
            new FundChangedArgs { fundId = fundId, nodeId = nodeId, track = track, changeType = change });
        ActionControl.OnTriggerAction(ActionFundUpdate, fundId);
    }
}
