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

    private readonly List<GearStorageSlotView> cells = [];
    private BattleGearType? filter;
    private string chosenId = "";

    public required UIGearBagParts Parts { get; init; }

    public void OnButtonKeep()
    {
        if (FindChosen() is { } entry) GearSystem.Instance.TrySetGearLocked(chosenId, !entry.userGear.isLocked, notifyStorageChanged: true);
    }

    public void OnButtonTakeApart()
    {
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
        Refresh();
        Parts.Scroll.StopMovement();
        Parts.Scroll.VerticalPosition = 1;
        Parts.Reveal.DoPlayGogoWithoutMask();
    }

    public override PageLook Look => new("header_gear");

    protected override void OnShow()
    {
        Listen<GearStorageChangedArgs>(EventNameGear.EVENT_GEAR_STORAGE_CHANGED, _ => Refresh());
        Listen<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, _ => Refresh());
        OnTab(null);
    }

    protected override void Refresh()
    {
        if (!GearSystem.TryGetInstance(out GearSystem? system)) return;
        List<GearStorageEntry> entries = system.GetStorageEntries(GearTab.Unit);
        int capacity = system.GetStorageCapacity(), count = entries.Count;
        Parts.Places.Text = string.Create(CultureInfo.InvariantCulture, $"{count} / {capacity}");
        Parts.Places.Color = capacity - count <= AlmostFull ? KitColors.Poor : KitColors.White;
        foreach ((BattleGearType? type, SceneObject selected) in Parts.Tabs) selected.Active = type == filter;

        if (filter != null) entries = entries.FindAll(entry => entry.gearData.gearType == filter);
        while (cells.Count < entries.Count) cells.Add(Parts.List.AddChild(GearStorageSlotView.Build(UIGearBagParts.Cell)).Get<GearStorageSlotView>()!);
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].Object.Active = i < entries.Count;
            if (i >= entries.Count) continue;
            cells[i].SetData(entries[i], system.ShouldShowGearUp(GearTab.Unit, entries[i]), Choose);
            cells[i].objSelected.Active = entries[i].userGear.instanceId == chosenId;
        }
        Parts.Empty.Active = entries.Count == 0;
        Parts.WearBest.SetLook(system.CanQuickEquip(GearTab.Unit) ? ButtonLook.Secondary : ButtonLook.Disabled);
        Parts.MergeDot.Active = system.CanMergeAnyGear(GearTab.Unit);
        ShowChosen();
    }

    private void Choose(GearStorageEntry entry)
    {
        chosenId = entry.userGear.instanceId == chosenId ? "" : entry.userGear.instanceId!;
        foreach (GearStorageSlotView cell in cells) cell.objSelected.Active = cell.Entry?.userGear.instanceId == chosenId;
        ShowChosen();
    }

    private GearStorageEntry? FindChosen() =>
        chosenId.Length == 0 ? null : cells.Find(cell => cell.Object.Active && cell.Entry?.userGear.instanceId == chosenId)?.Entry;

    private void ShowChosen()
    {
        GearStorageEntry? entry = FindChosen();
        if (entry == null) chosenId = "";
        Parts.Chosen.Active = entry != null;
        Parts.SetListHeight(entry != null);
        if (entry == null) return;
        Parts.ChosenCell.SetData(entry, null);
        Parts.Name.Color = GearKit.NameColor(entry.userGear.rarity);
        Parts.Name.Say(entry.gearData.displayKey);
        Parts.Remark.Say(entry.gearData.displayKey.Replace(".name", ".description", StringComparison.Ordinal));
        Parts.Power.Text = GearFormula.TryCalculatePower(entry.gearData, entry.userGear, out int power) ? UtilityNumberFormatter.FormatAbility(power) : "0";
        Parts.KeepIcon.Color = KitColors.White.WithAlpha(entry.userGear.isLocked ? 1 : 0.45f);
        bool canTakeApart = !entry.userGear.isLocked && RarityUtility.TryGetPrevious(entry.userGear.rarity, out _);
        Parts.TakeApart.Interactable = canTakeApart;
        Parts.TakeApart.SetLook(canTakeApart ? ButtonLook.Danger : ButtonLook.Disabled);
    }
}
