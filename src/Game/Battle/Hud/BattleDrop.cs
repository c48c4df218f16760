/*
 * Keeps a grid of empty cells, made in batches of ten, and puts each drop slot into the cell with
 * the same index. PrepareSlotHierarchy adopts what the container already holds and, once it has
 * succeeded, does no more; GetOrCreateSlot adds cells and slots as rewards need them. Each time
 * the component is enabled, Init clears and trims the grid and shows what was picked up so far,
 * and only then does it register for new reservations.
 */
using System.Globalization;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>
/// What the player has won in this battle. A place is set aside as soon as a thing is on its way; items of one kind share theirs. The
/// grid grows and shrinks by whole rows.
/// </summary>
public sealed partial class BattleDrop : Component, IBattleDropHUDReservationProvider
{
    private const int SlotCapacityBatchSize = 10;
    private const string EmptyName = "battle_drop_slot_empty";

    private readonly List<BattleDropSlot> slots = [];
    private readonly List<RectTransform> emptySlots = [];
    private readonly Dictionary<string, StackableSlotState> stackableSlots = new(StringComparer.Ordinal);
    /// <summary>
    /// Slots in use, and so also the index of the next free one; slots can hold more, because
    /// cleared ones are kept for reuse.
    /// </summary>
    private int occupiedCount;
    private bool isSlotHierarchyReady;

    /// <summary>The grid.</summary>
    public required RectTransform slotContainer { get; init; }

    public required Template prefabEmptySlot { get; init; }

    public required Template prefabSlot { get; init; }

    /// <summary>Called with the number of rows when that changes.</summary>
    public Action<int>? RowsChanged { get; set; }

    public void Init()
    {
        if (!PrepareSlotHierarchy()) return;
        ResetReservations();
        // Runs backwards so that removals leave the lower indexes valid. The slot of the same
        // index sits inside the cell, so it leaves its list too and both lists stay aligned.
        for (int i = emptySlots.Count - 1; i >= SlotCapacityBatchSize; i--)
        {
            emptySlots[i].Object.Active = false;
            emptySlots[i].Object.Destroy();
            emptySlots.RemoveAt(i);
            if (i < slots.Count) slots.RemoveAt(i);
        }
        // Comes after the trimming, since these rewards may make the grid grow again.
        foreach (BattleDropReward reward in BattleDropControl.GetPickedUpSnapshot().Rewards) ShowRewardImmediate(reward);
        RebuildLayout();
    }

    public void Register() => BattleDropControl.RegisterReservationProvider(this);

    public void Unregister() => BattleDropControl.UnregisterReservationProvider(this);

    public void ResetReservations()
    {
        occupiedCount = 0;
        stackableSlots.Clear();
        foreach (BattleDropSlot slot in slots) slot.Clear();
    }

    protected override void OnCreate() => PrepareSlotHierarchy();

    protected override void OnEnable()
    {
        Init();
        Register();
    }

    protected override void OnDisable() => Unregister();

    private bool PrepareSlotHierarchy()
    {
        if (isSlotHierarchyReady) return true;
        foreach (SceneObject child in slotContainer.Object.Children)
            if (child.Transform is RectTransform rect && child.Name.StartsWith(EmptyName, StringComparison.Ordinal)) emptySlots.Add(rect);
        Object.FindAll(slots);
        // Every slot found needs a cell of its own before Attach can index emptySlots, even if
        // there are more than ten.
        if (!EnsureEmptySlots(Math.Max(SlotCapacityBatchSize, slots.Count))) return false;
        for (int i = 0; i < slots.Count; i++)
        {
            Attach(slots[i], i);
            slots[i].Clear();
        }
        isSlotHierarchyReady = true;
        RebuildLayout();
        return true;
    }

    private bool EnsureEmptySlots(int required)
    {
        if (emptySlots.Count >= required) return true;
        // Rounds up to a whole batch: 11 gives (11 + 9) / 10 * 10 = 20, while 10 stays 10.
        int target = Math.Max(SlotCapacityBatchSize, (required + SlotCapacityBatchSize - 1) / SlotCapacityBatchSize * SlotCapacityBatchSize);
        while (emptySlots.Count < target)
        {
            SceneObject made = prefabEmptySlot.Instantiate(slotContainer.Object, empty => empty.Name = string.Create(CultureInfo.InvariantCulture, $"{EmptyName} ({emptySlots.Count})"));
            if (made.Transform is not RectTransform rect)
            {
                GLog.LogError("=== BattleDrop: 空槽位模板根节点必须是 RectTransform prefab=" + prefabEmptySlot.Address + " ===");
                made.Destroy();
                return false;
            }
            made.Active = true;
            emptySlots.Add(rect);
        }
        RebuildLayout();
        return true;
    }

    private BattleDropSlot? GetOrCreateSlot(int index)
    {
        if (index < 0 || !PrepareSlotHierarchy()) return null;
        if (index < slots.Count) return slots[index];
        // Cells come first, because a new slot is instantiated inside the cell that has its index.
        if (!EnsureEmptySlots(index + 1)) return null;
        while (slots.Count <= index)
        {
            SceneObject made = prefabSlot.Instantiate(emptySlots[slots.Count].Object, slot => slot.Name = string.Create(CultureInfo.InvariantCulture, $"battle_drop_slot ({slots.Count})"));
            if (made.Get<BattleDropSlot>() is not { } slot)
            {
                GLog.LogError("=== BattleDrop: Slot prefab 缺少 BattleDropSlot component prefab=" + prefabSlot.Address + " ===");
                made.Destroy();
                return null;
            }
            Attach(slot, slots.Count);
            slot.Clear();
            slots.Add(slot);
        }
        return slots[index];
    }

    /// <summary>
    /// The cell at this index must exist already. Stretching and resetting the scale make the slot
    /// fill it, whatever size it had before.
    /// </summary>
    private void Attach(BattleDropSlot slot, int index)
    {
        slot.Object.SetParent(emptySlots[index].Object);
        slot.Rect.Stretch();
        slot.Transform.LocalScale = Vector2.One;
    }

    private void RebuildLayout()
    {
        // One batch is one row, so 20 cells report 2 rows. Listeners hear of it before the layout
        // is computed.
        RowsChanged?.Invoke(emptySlots.Count / SlotCapacityBatchSize);
        Layout.UpdateAllNow();
        Layout.RebuildNow(slotContainer);
        Layout.UpdateAllNow();
    }
}
