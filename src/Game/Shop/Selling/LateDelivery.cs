using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>
/// Hands over what the store says was paid when nobody waited for it any longer: minutes later, or in another run. Goods and the end of
/// their note come in one save, and only when that lies on the disk is the payment confirmed. So it is told of again until the player has
/// his goods, and then never.
/// </summary>
public sealed class LateDelivery : Singleton<LateDelivery>, IFrameUpdate
{
    private const string SaveAction = "purchase_delivered";

    /// <summary>Seconds until the next look, and until goods are offered again that the player could not take; that time doubles.</summary>
    private const double Pause = 1, FirstRetry = 30;

    /// <summary>By purchase: when its goods are offered again, and how long that was put off.</summary>
    private readonly Dictionary<string, (double At, double Pause)> retries = new(StringComparer.Ordinal);

    private double next;
    private bool isConfirming;

    /// <summary>All sellers are up, and the player looks at his home and at nothing else.</summary>
    private static bool CanDeliver => ShopSystem.IsInitialized && SequenceHostControl.IsActive && SequenceHostControl.CurrentPhase != SequenceTriggerPhase.HomeEntered
        && !PopupControl.HasActivePopup && !(ActingSystem.TryGetInstance(out ActingSystem? acting) && acting.IsActing);

    public void FrameUpdate()
    {
        if (isConfirming || Time.RealNow < next || !CanDeliver) return;
        next = Time.RealNow + Pause;
        foreach (string id in OperationsIapRuntime.Service.GetPaidPurchases())
        {
            (double at, double pause) = retries.GetValueOrDefault(id, (0, FirstRetry));
            if (Time.RealNow < at) continue;
            if (PurchaseNotes.Find(id) is not { } note || TryDeliver(note)) ConfirmAsync(id).Forget();
            else retries[id] = (Time.RealNow + pause, pause * 2);
            return; // each has its own popup
        }
    }

    private static bool TryDeliver(PurchaseNote note)
    {
        var paid = new PaidPrice(note);
        switch (note.seller)
        {
            case ShopSystem.UserDataKey: ShopSystem.Instance.Deliver(note.goods, paid); break;
            case FundSystem.UserDataKey: FundSystem.Instance.Deliver(note.goods, paid); break;
            case PromoSystem.UserDataKey: PromoSystem.Instance.Deliver(note.goods, paid); break;
            case PrivilegeSystem.UserDataKey when PrivilegeSystem.TryGetInstance(out PrivilegeSystem? passes): passes.Deliver(note.goods, paid); break;
        }
        if (PurchaseNotes.Find(note.purchaseId) == null) return true;
        GLog.LogWarning("=== LateDelivery: paid, but not handed over yet [" + note.seller + ": " + note.goods + "] ===");
        return false;
    }

    private async Task ConfirmAsync(string id)
    {
        isConfirming = true;
        try
        {
            if (GameSaver.TryGetInstance(out GameSaver? saver) && await saver.SaveNowAsync(SaveAction)) OperationsIapRuntime.Service.ConfirmPurchase(id);
        }
        finally { isConfirming = false; }
    }
}
