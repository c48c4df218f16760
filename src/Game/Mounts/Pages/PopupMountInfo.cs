using HammerHatch.Ui;

namespace HammerHatch.Mounts;

/// <summary>Takes a seat and shows what changes: one mount, compared with the ridden one. The other files build the popup and show who sits on it.</summary>
public sealed partial class PopupMountInfo : PopupBase<PopupMountInfoArgs>
{
    /// <summary>Set while something is done: a second tap does nothing.</summary>
    private bool actionInProgress;

    private MountInfoSnapshot? currentSnapshot;

    /// <summary>The player's mount; "" for one that he does not have.</summary>
    public string CurrentMountInstanceId => currentSnapshot?.instanceId ?? "";

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        actionInProgress = false;
        currentSnapshot = null;
        if (args is not PopupMountInfoArgs { mountId.Length: > 0 })
        {
            GLog.LogError("=== PopupMountInfo: invalid mount info args ===");
            Close();
            return;
        }
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, changed =>
        {
            if (changed?.itemName == currentSnapshot?.mountData.shardItem?.itemName) Refresh();
        });
        Listen<MountCollectionChangedArgs>(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, changed =>
        {
            if (changed == null || changed.mountId == Args.mountId) Refresh();
        });
        Listen<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, _ => Refresh());
    }

    public override void OnClosed()
    {
        ForgetRider();
        base.OnClosed();
    }

    public override void Refresh()
    {
        // The page of the ride that has just begun shows no other buttons.
        if (isRidingOff) return;
        if (!MountSystem.TryGetInstance(out MountSystem? system) || !system.TryGetMountInfo(Args.mountId, out MountInfoSnapshot? mount))
        {
            GLog.LogError("=== PopupMountInfo: mount data unavailable [" + Args.mountId + "] ===");
            Close();
            return;
        }
        currentSnapshot = mount;
        Show(mount, system.TryGetEquippedMountInfo(out MountInfoSnapshot? ridden) ? ridden : null);
    }

    /// <summary>Sits down or gets off.</summary>
    public void OnButtonSeat()
    {
        if (currentSnapshot is not { isOwned: true, instanceId.Length: > 0 } mount || !MountSystem.TryGetInstance(out MountSystem? system) || !BeginAction()) return;
        if (mount.isEquipped)
        {
            system.TryUnequipMount(mount.instanceId);
            actionInProgress = false;
            Refresh();
            return;
        }
        isRidingOff = true;
        if (system.TryEquipMount(mount.instanceId))
        {
            RideOff().Forget();
            return;
        }
        actionInProgress = isRidingOff = false;
        Refresh();
    }

    public void OnButtonUpgrade()
    {
        if (currentSnapshot is not { canUpgrade: true, instanceId.Length: > 0 } mount || !MountSystem.TryGetInstance(out MountSystem? system) || !BeginAction()) return;
        bool isBetter = system.TryUpgradeMount(mount.instanceId);
        actionInProgress = false;
        Refresh();
        if (isBetter) PlayImproved(currentSnapshot.isMaxLevel);
    }

    /// <summary>Takes it in, or says how many stars are missing.</summary>
    public void OnButtonUnlock()
    {
        if (currentSnapshot is not { isOwned: false } mount || !BeginAction()) return;
        bool isNew = false;
        if (!mount.isStarUnlocked) ItemControl.ShowNotEnoughItemToast(ItemConstant.POINT_TAMER_BADGE, Math.Max(1, mount.unlockStar - mount.currentStarCount));
        else isNew = MountSystem.TryGetInstance(out MountSystem? system) && system.TryUnlockMount(mount.mountId);
        actionInProgress = false;
        Refresh();
        if (isNew) PlayImproved(isStar: true);
    }

    private bool BeginAction()
    {
        if (actionInProgress) return false;
        return actionInProgress = true;
    }
}
