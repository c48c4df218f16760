/*
 * Sells passes and hands out their gifts. Two states count: the item held by ItemControl tells
 * whether a pass is valid, and the saved record tells whether its gifts were collected. OnPurchase
 * and Deliver both end in Sell, where a Sale takes the price, grants the goods and writes a fresh
 * record; OnClaim later marks that record. Init needs the table of passes loaded as well, since it
 * looks up each saved name there.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>The passes of the toll gate. The gate is closed: the game creates no such system, and only the record is kept.</summary>
public sealed class PrivilegeSystem : GameSystem<PrivilegeSystem>
{
    /// <summary>
    /// Also the seller's name in purchase notes, by which LateDelivery finds its way back to
    /// Deliver.
    /// </summary>
    public const string UserDataKey = "Privilege";

    /// <summary>
    /// Names of passes being sold. Sale.Run adds and removes them, and turns down a second sale of
    /// the same name meanwhile.
    /// </summary>
    private readonly HashSet<string> purchasing = new(StringComparer.Ordinal);

    internal static readonly GameRecord<UserPrivilege> Saved = new(UserDataKey);

    public static UserPrivilege userdata => Saved.Value;

    /// <summary>
    /// A save may hold null here; the new dictionary is stored in the record, so what is added to
    /// it is saved.
    /// </summary>
    private static Dictionary<string, UserPrivilegeData?> Owned => userdata.dictPrivilege ??= new(StringComparer.Ordinal);

    public static void RegisterModuleData() => Saved.Register();

    /// <summary>Forgets passes that have run out. Items and save are there by then.</summary>
    public void Init()
    {
        ItemControl.SettleExpiredItems();
        // Works on a copy of the keys, since the loop removes entries. Permanent passes and names
        // without a row stay.
        foreach (string name in Owned.Keys.ToArray())
            if (AllPrivilege.dictData.GetValueOrDefault(name) is { isPermanent: false } pass
                && ItemControl.CheckIsItemExpired(pass.privilegeItemName))
                Owned.Remove(name);
    }

    public static void Open() => UIScreen.Open(UISeasonCard.PageName);

    /// <summary>
    /// A permanent pass is counted, a timed one is asked for its expiry. Null gives false, which
    /// OnClaim relies on.
    /// </summary>
    public static bool HasValidPrivilegeItem(PrivilegeData? pass) =>
        pass is { isPermanent: true } ? ItemControl.GetItemNum(pass.privilegeItemName) > 0
        : pass != null && !ItemControl.CheckIsItemExpired(pass.privilegeItemName);

    /// <summary>
    /// No entry, or a null one, counts as not collected.
    /// </summary>
    public static bool IsClaimed(PrivilegeData? pass) => pass != null && Owned.GetValueOrDefault(pass.privilegeName) is { claimed: true };

    /// <summary>
    /// Asks only the tables; StorePrice.Of also wants the store to be initialized.
    /// </summary>
    public static bool TryGetPurchaseProduct(PrivilegeData? pass, [NotNullWhen(true)] out IAPData? product) =>
        AllIap.TryGet(pass?.productID, out product, out SKUData? sku) && !string.IsNullOrWhiteSpace(sku.skuID);

    public static string GetLocalPrice(PrivilegeData? pass) => StorePrice.Read(pass?.productID);

    public bool IsPurchasing(PrivilegeData? pass) => pass != null && purchasing.Contains(pass.privilegeName);

    /// <summary>Sells a pass with its gift. One that the player has is not sold again.</summary>
    public void OnPurchase(PrivilegeData? pass, Action? onSuccess = null)
    {
        if (pass == null || HasValidPrivilegeItem(pass)) return;
        // Seller and pass name go into the note for a late payment. Without a price only the error
        // is logged, and onSuccess does not run.
        if (StorePrice.Of(pass.productID, UserDataKey, pass.privilegeName) is { } price) Sell(pass, price, onSuccess);
        else GLog.LogError("=== PrivilegeSystem: IAP配置无效或控制器未初始化 privilege=" + pass.privilegeName + ", product=" + pass.productID + " ===");
    }

    /// <summary>Hands over a pass that was paid already.</summary>
    public void Deliver(string privilegeName, PaidPrice paid)
    {
        // With an unknown name nothing is settled, so the note stays and LateDelivery tries again
        // after 30 seconds, then 60.
        if (AllPrivilege.dictData.GetValueOrDefault(privilegeName) is { } pass) Sell(pass, paid, null);
    }

    private void Sell(PrivilegeData pass, Price price, Action? onSuccess)
    {
        // Sale asks IsStillOpen after payment, as the pass may have arrived meanwhile. Mark
        // replaces the old entry, so claimed is false again and a renewed pass can be collected
        // once more.
        var sale = new Sale
        {
            Price = price, Items = [new RewardArgs(pass.privilegeItemName, 1), Read(pass.unlockReward)],
            IsStillOpen = () => !HasValidPrivilegeItem(pass), Mark = () => Owned[pass.privilegeName] = new UserPrivilegeData(),
        };
        sale.Run(pass.privilegeName, purchasing, sold =>
        {
            if (sold == null) return;
            Show(sold);
            onSuccess?.Invoke();
        });
    }

    /// <summary>Collects the gifts of a pass, once for each purchase.</summary>
    public void OnClaim(PrivilegeData? pass, Action? onSuccess = null)
    {
        if (!HasValidPrivilegeItem(pass) || IsClaimed(pass)) return;
        RewardArgs[] gifts = [.. pass!.claimReward.Select(Read)];
        // Asked first for the reason to show; a grant that fails afterwards ends silently.
        if (!RewardSystem.Instance.CanHold(gifts, null, out string reason))
        {
            ToastManager.Say(reason);
            return;
        }
        if (!RewardSystem.Instance.TryGrantBatch(gifts, null, out RewardGrantResult? granted)) return;
        // Written only once the gifts are granted, and before Show, whose NotifyGrant asks for the
        // save.
        Owned[pass.privilegeName] = new UserPrivilegeData { claimed = true };
        Show(granted);
        onSuccess?.Invoke();
    }

    /// <summary>Whether a pass of the player is good for something.</summary>
    public static bool CheckIsOwnPrivilege(PrivilegeType kind) =>
        Owned.Keys.Any(name => AllPrivilege.dictData.GetValueOrDefault(name)?.listPrivilegeType.Contains(kind) == true);

    private static void Show(RewardGrantResult granted)
    {
        RewardSystem.Instance.NotifyGrant(granted, triggerSaveAction: true);
        RewardSystem.Instance.ShowGrantedRewards(granted);
    }

    /// <summary>
    /// Reads the form that PrivilegeData checks: "item_currency_gem^300" becomes 300 of
    /// item_currency_gem.
    /// </summary>
    private static RewardArgs Read(string reward)
    {
        (string item, int count) = UtilityReward.GetRewardString(reward);
        return new RewardArgs(item, count);
    }
}
