using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>
/// One egg, close up: one of the stock that could go into a nest, or one in a nest with its time, its price and at last its pet. The other
/// file builds the popup.
/// </summary>
public sealed partial class PopupGrowPetEgg : PopupBase<PopupGrowPetEggArgs>
{
    public const string ActionPetHatchRewardClosed = "action_pet_hatch_reward_closed";

    private const string FreeTarget = "btn_pet_first_hatch_free";

    /// <summary>Set while something is done, and from the hatching on: nothing hatches twice.</summary>
    private bool isOperating;

    private EggData? egg;

    private bool IsHatchTaskMode => Args.hatchSlotIndex >= 0;

    /// <summary>Nobody leaves while a shell breaks.</summary>
    public override bool ClosesByEscape => !isOperating;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        isOperating = false;
        if (args is not PopupGrowPetEggArgs || !GrowPetSystem.TryGetInstance(out GrowPetSystem? system) || !EggControl.TryGet(Args.eggId, out egg))
        {
            GLog.LogError("=== PopupGrowPetEgg: invalid egg data ===");
            Close();
            return;
        }
        if (!IsHatchTaskMode && !system.TryGetEgg(egg.EggId, out _))
        {
            GLog.LogError("=== PopupGrowPetEgg: inventory egg is invalid [" + egg.EggId + "] ===");
            Close();
            return;
        }
        Listen<TimeArgs>(EventNameTime.EVENT_TIME_TICK, _ => RefreshTask());
        Listen<PetEggHatchChangedArgs>(EventNamePet.EVENT_PET_EGG_HATCH_CHANGED, changed =>
        {
            if (changed.slotIndex == Args.hatchSlotIndex) RefreshTask();
        });
    }

    public override void OnClose()
    {
        if (!isOperating) base.OnClose();
    }

    public override void Refresh()
    {
        if (egg == null) return;
        WriteTexts(egg);
        if (!IsHatchTaskMode) ShowStock(CanPlace());
        else if (!ShowTask()) Close();
    }

    /// <summary>Lays the egg into a nest, or takes the pet out of it.</summary>
    public void OnButtonHatch()
    {
        if (isOperating || egg == null || !GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) return;
        isOperating = true;
        if (!IsHatchTaskMode)
        {
            bool isLaid = system.TryStartEggHatch(egg.EggId, Args.targetEmptySlotIndex, out _);
            isOperating = false;
            if (isLaid) Close();
            else ShowStock(CanPlace());
            return;
        }
        if (RewardSystem.TryGetInstance(out RewardSystem? rewards) && system.TryClaimEggHatch(Args.hatchSlotIndex, out GrowPetEntry? pet))
        {
            Unwrap(rewards, pet).Forget();
            return;
        }
        isOperating = false;
        ShowTask();
    }

    /// <summary>Lets the egg be ready now, for gems or for nothing.</summary>
    public void OnButtonSkip()
    {
        if (isOperating || !IsHatchTaskMode || !GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) return;
        isOperating = true;
        bool isReady = system.TrySkipEggHatch(Args.hatchSlotIndex, out _);
        isOperating = false;
        if (isReady && !ShowTask()) Close();
    }

    private bool CanPlace() => GrowPetSystem.TryGetInstance(out GrowPetSystem? system)
        && (Args.targetEmptySlotIndex < 0 ? system.HasAvailableEggHatchSlot() : system.IsEggHatchSlotEmpty(Args.targetEmptySlotIndex));

    /// <summary>Follows the nest while nothing else happens; its egg may be gone by now.</summary>
    private void RefreshTask()
    {
        if (!isOperating && IsHatchTaskMode && !ShowTask()) Close();
    }

    private bool ShowTask()
    {
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? system) && system.TryGetEggHatchSlotSnapshot(Args.hatchSlotIndex, out PetEggHatchSlotSnapshot? nest)
            && nest.eggData != null && nest.eggData == egg)
        {
            ShowNest(nest, system.GetEggHatchSkipCost(Args.hatchSlotIndex));
            return true;
        }
        GLog.LogError($"=== PopupGrowPetEgg: invalid hatch task slot [{Args.hatchSlotIndex}] ===");
        return false;
    }

    /// <summary>
    /// The pet is the player's already. The shell breaks, then the pet is shown, also if this popup is gone by then; it closes as soon as the
    /// pet is there, or as soon as nobody looks at it any more.
    /// </summary>
    private async Task Unwrap(RewardSystem rewards, GrowPetEntry pet)
    {
        int opening = Opening;
        await BreakShell();
        var shown = new RewardDisplayData(pet.userPet.instanceId, pet.petData.Icon, pet.Rarity, 1, showQuantity: false, showShard: false) { customViewPrefab = RewardCreatureView.Template };
        rewards.Show([shown], RewardViewType.Overlay, 0, () =>
        {
            Leave();
            ActionControl.OnTriggerAction(ActionPetHatchRewardClosed, "");
        }, Leave);

        void Leave()
        {
            // It stays busy until it is gone: its nest is empty by now.
            if (opening == Opening && this.Exists()) base.OnClose();
        }
    }
}
