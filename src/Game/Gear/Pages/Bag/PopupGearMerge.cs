/*
 * Runs the merge popup: lists the pieces that may be merged, holds the selection and turns five
 * pieces into one. gearSlots holds the cells on show and selectedGears the picked entries in order
 * of picking, where the first sets the rarity for the rest. BuildList makes fresh, unmarked cells,
 * so the selection is cleared before it runs. A merge goes from OnButtonMerge through Fuse and the
 * reward view to OnMerged, with isMerging set all the way.
 */
using HammerHatch.Assets;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>Asks for the popup that merges pieces.</summary>
public sealed class PopupGearMergeArgs() : PopupArgs(GearSystem.PopupGearMergeName)
{
    /// <summary>Whose bag is shown.</summary>
    public GearTab tab;
}

/// <summary>Five pieces of one rarity are picked and become one of the next. The other file builds the popup.</summary>
public sealed partial class PopupGearMerge : PopupBase
{
    private readonly List<GearMergeSlotView> gearSlots = [];
    private readonly List<GearStorageEntry> selectedGears = [];
    private GearTab gearTab;

    /// <summary>Null for all.</summary>
    private Rarity? currentRarity;

    /// <summary>From the merge until its reward was looked at.</summary>
    private bool isMerging;

    public required SceneObject rectGearList { get; init; }
    public required ScrollView gearListScrollRect { get; init; }
    public required Func<SceneObject> gearMergeSlotPrefab { get; init; }
    public required RenLangTeXiao gearListRevealEffect { get; init; }
    public required GearMergeSelectSlotView[] listSelectedGear { get; init; }
    public required SceneObject objEmpty { get; init; }
    public required SceneObject objList { get; init; }
    public required Label textCurrentRarity { get; init; }

    /// <summary>
    /// An opening starts from scratch, with no filter, no selection and no merge under way, even if
    /// the popup was last closed halfway through one. Without fitting args the tab is Unit.
    /// </summary>
    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        gearTab = (args as PopupGearMergeArgs)?.tab ?? GearTab.Unit;
        currentRarity = null;
        isMerging = false;
        Flash.Active = false;
        ClearSelection();
        RefreshRarityText();
        BuildList();
    }

    /// <summary>Steps through all rarities.</summary>
    public void OnButtonRarityChoose()
    {
        if (isMerging) return;
        // The steps form a ring: from all to the first gear rarity, then upwards, and after the
        // last, where TryGetNext fails, back to null for all.
        if (currentRarity is not { } shown) OnRaritySelected(RarityUtility.FirstGearRarity);
        else OnRaritySelected(RarityUtility.TryGetNext(shown, out Rarity next) ? next : null);
    }

    /// <summary>Picks five of the lowest rarity that has as many.</summary>
    public void OnButtonAddAll()
    {
        if (!GearSystem.TryGetInstance(out GearSystem? system)) return;
        // Only the cells on show are offered, so the filter and the exclusions made in BuildList
        // hold here too.
        List<GearStorageEntry> five = system.PickFive(gearSlots.Select(slot => slot.Entry!));
        if (five.Count == 0)
        {
            ToastManager.Say("gear:merge_empty");
            return;
        }
        // The five replace what was picked by hand. If none were found this is not reached, and
        // the old picks stay.
        ClearSelection();
        selectedGears.AddRange(five);
        foreach (GearMergeSlotView slot in gearSlots) slot.SetSelected(five.Contains(slot.Entry!));
        RefreshSelection();
        RefreshMasks();
    }

    public void OnButtonMerge()
    {
        if (isMerging || selectedGears.Count != GearSystem.MergeRequiredCount || !GearSystem.TryGetInstance(out GearSystem? system)) return;
        // Set before the call and taken back if the merge is refused. After a success it stays set
        // until OnMerged, so a second press is turned away.
        isMerging = true;
        if (!system.TryMergeGears([.. selectedGears.Select(entry => entry.userGear.instanceId)], out UserGearArgs? merged, null))
        {
            isMerging = false;
            return;
        }
        AudioManager.PlayEffect("sfx_gear_merge");
        ShowMerged(merged!).Forget();
    }

    private async Task ShowMerged(UserGearArgs merged)
    {
        // The merge itself is already done; what follows only shows it. If the popup vanishes
        // during Fuse, the reward is still shown and OnMerged then returns at once.
        await Fuse();
        if (GearCatalog.GetEntry(merged.gearName)?.sourceData is { icon.IsValid: true } data && RewardSystem.TryGetInstance(out RewardSystem? rewards))
        {
            string caption = LocalizationResolver.GetLocalization(data.displayKey) + ", " + LocalizationResolver.GetDynamicLevelText(merged.level);
            rewards.Show([new RewardDisplayData(data.Name, data.icon, merged.rarity, 1, showQuantity: false, showShard: false) { caption = caption }], RewardViewType.Overlay, 0, OnMerged);
            return;
        }
        // With no valid icon or no reward system there is no view to call back, so OnMerged is
        // called directly; otherwise isMerging would stay set.
        GLog.LogError("=== PopupGearMerge: 合成装备缺少展示图标 gear=" + merged.gearName + " ===");
        OnMerged();
    }

    /// <summary>The new piece was looked at.</summary>
    private void OnMerged()
    {
        if (!this.Exists() || !IsActiveAndEnabled) return;
        ClearSelection();
        BuildList();
        isMerging = false;
        PlayReveal();
    }

    private void OnRaritySelected(Rarity? rarity)
    {
        if (rarity is { } wanted && !RarityUtility.IsDefined(wanted)) return;
        bool isSame = rarity == currentRarity;
        if (!isSame)
        {
            ClearSelection();
            currentRarity = rarity;
        }
        RefreshRarityText();
        if (isSame) return;
        BuildList();
        PlayReveal();
    }

    private void PlayReveal()
    {
        if (gearSlots.Count > 0) gearListRevealEffect.DoPlayGogoWithoutMask();
    }

    private void BuildList()
    {
        rectGearList.ClearChildren();
        gearSlots.Clear();
        if (GearSystem.TryGetInstance(out GearSystem? system))
        {
            foreach (GearStorageEntry entry in system.GetStorageEntries(gearTab))
            {
                // The && binds tighter than the ||: a piece is skipped if it misses the filter, or
                // is locked, or is worn in any loadout.
                if (currentRarity is { } wanted && entry.userGear.rarity != wanted || entry.userGear.isLocked || system.IsGearEquippedInAnyLoadout(entry.userGear.instanceId)) continue;
                GearMergeSlotView slot = rectGearList.AddChild(gearMergeSlotPrefab()).Get<GearMergeSlotView>()!;
                slot.SetData(entry, OnGearSlotClicked);
                gearSlots.Add(slot);
            }
        }
        objList.Active = gearSlots.Count > 0;
        objEmpty.Active = gearSlots.Count == 0;
        // The new cells are laid out first, so the scroll position is set against their height and
        // not that of the old list.
        Layout.UpdateAllNow();
        gearListScrollRect.StopMovement();
        gearListScrollRect.VerticalPosition = 1;
    }

    private void OnGearSlotClicked(GearMergeSlotView slot)
    {
        if (slot.Entry is not { } entry || !GearSystem.TryGetInstance(out GearSystem? system)) return;
        // A tap on a picked piece takes it out, and those after it move up a place. Otherwise the
        // piece must be mergeable, there must be room, and its rarity must be that of the first
        // pick; if not, nothing changes.
        int picked = selectedGears.FindIndex(other => other.userGear.instanceId == entry.userGear.instanceId);
        if (picked >= 0) selectedGears.RemoveAt(picked);
        else if (!system.CanMergeRarity(entry.userGear.rarity) || selectedGears.Count >= GearSystem.MergeRequiredCount
            || selectedGears.Count > 0 && selectedGears[0].userGear.rarity != entry.userGear.rarity) return;
        else selectedGears.Add(entry);
        slot.SetSelected(picked < 0);
        RefreshSelection();
        RefreshMasks();
    }

    /// <summary>
    /// Leaves the marks and masks of the list cells as they are, so a caller must rebuild the list
    /// or set them again.
    /// </summary>
    private void ClearSelection()
    {
        selectedGears.Clear();
        RefreshSelection();
    }

    private void RefreshSelection()
    {
        for (int i = 0; i < listSelectedGear.Length; i++)
        {
            if (i < selectedGears.Count) listSelectedGear[i].SetData(selectedGears[i]);
            else listSelectedGear[i].Clear();
        }
        ShowOutcome();
    }

    /// <summary>
    /// Under a filter the list holds a single rarity, so nothing needs masking. Call it after the
    /// selection has changed, as it reads the first pick.
    /// </summary>
    private void RefreshMasks()
    {
        foreach (GearMergeSlotView slot in gearSlots)
            slot.SetMask(currentRarity == null && selectedGears.Count > 0 && slot.Entry!.userGear.rarity != selectedGears[0].userGear.rarity);
    }

    private void RefreshRarityText() => textCurrentRarity.Say(currentRarity is { } rarity ? RarityUtility.GetLocalizationKey(rarity) : "gear/ui/all_gear");
}
