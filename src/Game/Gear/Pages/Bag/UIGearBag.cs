/*
 * Runs the bag's page: it keeps a type filter and the id of one chosen piece, and takes the rest
 * from GearSystem. Keeping, taking apart and wearing redraw nothing themselves; the storage and
 * loadout events, listened to from OnShow on, lead to Refresh. Refresh fills the list before it
 * calls ShowChosen, because FindChosen looks the id up among the listed items.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>
/// The bag: what was taken off waits here to be worn, kept, compared, taken apart or merged. The other file builds the page.
/// </summary>
public sealed partial class UIGearBag : Page
{
    public const string PageName = "gear_bag";

    /// <summary>Free places from which on the count turns red.</summary>
    private const int AlmostFull = 5;

    private BattleGearType? filter;
    /// <summary>
    /// Empty for none. It is an id and not an entry, since Refresh fetches the entries anew.
    /// </summary>
    private string chosenId = "";

    public required UIGearBagParts Parts { get; init; }

    public void OnButtonKeep()
    {
        if (FindChosen() is { } entry) GearSystem.Instance.TrySetGearLocked(chosenId, !entry.userGear.isLocked, notifyStorageChanged: true);
    }

    public void OnButtonTakeApart()
    {
        // Copied because the choice can change while the question is open; the piece asked about
        // is the one taken apart.
        string id = chosenId;
        if (GearSystem.Instance.ShouldShowGearUp(GearTab.Unit, FindChosen())) MessageControl.OnConfirm(LocalizationResolver.GetLocalization("gear:take_apart_better"), TakeApart);
        else TakeApart();

        void TakeApart()
        {
            if (GearSystem.Instance.TryDismantleGear(id, null, null)) AudioManager.PlayEffect("sfx_gear_dismantle");
        }
    }

    public void OnButtonCompare() => GearSystem.Instance.OpenStoredGearComparison(chosenId);

    public void OnButtonWearBest()
    {
        if (GearSystem.Instance.TryQuickEquip(GearTab.Unit, out _)) AudioManager.PlayEffect("sfx_gear_equip");
        else ToastManager.Say("gear:nothing_better");
    }

    public void OnButtonMerge() => GearSystem.Instance.OpenGearMerge(GearTab.Unit);

    /// <summary>Shows one type, or all for null.</summary>
    public void OnTab(BattleGearType? type)
    {
        filter = type;
        chosenId = "";
        Refresh(comeIn: true);
    }

    public override PageLook Look => new("header_gear");

    protected override void OnShow()
    {
        Listen<GearStorageChangedArgs>(EventNameGear.EVENT_GEAR_STORAGE_CHANGED, _ => Refresh());
        Listen<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, _ => Refresh());
        // Draws the page for the first time, so each showing starts with all types and nothing
        // chosen.
        OnTab(null);
    }

    protected override void Refresh() => Refresh(comeIn: false);

    private void Refresh(bool comeIn)
    {
        if (!GearSystem.TryGetInstance(out GearSystem? system)) return;
        List<GearStorageEntry> entries = system.GetStorageEntries(GearTab.Unit);
        // Counted before the filter, so the tab makes no difference. With 100 places, 95 pieces
        // leave 5 and change the colour; 94 do not.
        int capacity = system.GetStorageCapacity(), count = entries.Count;
        Parts.Places.Text = string.Create(CultureInfo.InvariantCulture, $"{count} / {capacity}");
        Parts.Places.Color = capacity - count <= AlmostFull ? KitColors.Poor : KitColors.White;
        Parts.Tabs.Choose(Array.FindIndex(Types, type => type.Type == filter));

        if (filter != null) entries = entries.FindAll(entry => entry.gearData.gearType == filter);
        Parts.List.Fill(entries, comeIn);
        Parts.WearBest.SetLook(system.CanQuickEquip(GearTab.Unit) ? ButtonLook.Secondary : ButtonLook.Disabled);
        Parts.MergeDot.Active = system.CanMergeAnyGear(GearTab.Unit);
        ShowChosen();
    }

    private void ShowCell(GearStorageSlotView cell, GearStorageEntry entry)
    {
        cell.SetData(entry, GearSystem.TryGetInstance(out GearSystem? system) && system.ShouldShowGearUp(GearTab.Unit, entry), Choose);
        cell.objSelected.Active = entry.userGear.instanceId == chosenId;
    }

    private void Choose(GearStorageEntry entry)
    {
        // A second tap on the chosen piece lets go of it.
        chosenId = entry.userGear.instanceId == chosenId ? "" : entry.userGear.instanceId!;
        Parts.List.Refresh();
        ShowChosen();
    }

    private GearStorageEntry? FindChosen() => chosenId.Length == 0 ? null : Parts.List.Items.FirstOrDefault(entry => entry.userGear.instanceId == chosenId);

    private void ShowChosen()
    {
        GearStorageEntry? entry = FindChosen();
        // The piece may have left the bag or the filtered list. Forgetting its id keeps it from
        // being chosen by itself if it is listed again.
        if (entry == null) chosenId = "";
        Parts.Chosen.Active = entry != null;
        Parts.SetListHeight(entry != null);
        if (entry == null) return;
        Parts.ChosenCell.SetData(entry, null);
        Parts.Name.Color = GearKit.NameColor(entry.userGear.rarity);
        Parts.Name.Say(entry.gearData.displayKey);
        // The description's key is made from the name's: "x.name" becomes "x.description".
        Parts.Remark.Say(entry.gearData.displayKey.Replace(".name", ".description", StringComparison.Ordinal));
        Parts.Power.Text = GearFormula.TryCalculatePower(entry.gearData, entry.userGear, out int power) ? UtilityNumberFormatter.FormatAbility(power) : "0";
        Parts.KeepIcon.Color = KitColors.White.WithAlpha(entry.userGear.isLocked ? 1 : 0.45f);
        // Needs an unlocked piece with a rarity below its own. If both stand in the way, the hint
        // speaks of the lock.
        Parts.TakeApart.SetUsable(!entry.userGear.isLocked && RarityUtility.TryGetPrevious(entry.userGear.rarity, out _),
            entry.userGear.isLocked ? "gear:take_apart_kept" : "gear:take_apart_common");
    }
}
