/*
 * Shows one slot for each spell that the battle holds. Init adopts the slots already present and
 * fills them; Register then listens for loadout changes, which rebind all slots, and for started
 * triggers, which animate the slot of that spell. Both calls are left to the user of this
 * component. Disabling it ends the listening, so Register is needed again afterwards.
 */
using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>The hero's tunes: which are ready, which are playing.</summary>
public sealed class BattleSpellView : Component
{
    private readonly Listeners listeners = new();
    private readonly List<BattleSpellViewSlot> slots = [];

    public required Template prefabSpellSlot { get; init; }

    public void Init()
    {
        // Searched only while the list is empty, so a repeated Init does not enter the same slots
        // twice.
        if (slots.Count == 0) Object.FindAll(slots);
        Rebuild(BattleSpellSystem.RuntimeStates);
    }

    public void Register()
    {
        listeners.Add<BattleSpellLoadoutArgs>(EventNameBattleSpell.EVENT_BATTLE_SPELL_LOADOUT_CHANGED, OnLoadoutChanged);
        listeners.Add<BattleSpellTriggerStartedArgs>(EventNameBattleSpell.EVENT_BATTLE_SPELL_TRIGGER_STARTED, OnTriggerStarted);
    }

    public void Unregister()
    {
        listeners.End();
    }

    /// <summary>One slot for each; slots that are left over are cleared and kept.</summary>
    public void Rebuild(IReadOnlyList<BattleSpellRuntimeState>? states)
    {
        int count = states?.Count ?? 0;
        for (int i = 0; i < count; i++) GetOrCreateSlot(i)?.Bind(states![i]);
        // With 5 slots and 3 spells, slots 3 and 4 are cleared.
        for (int i = count; i < slots.Count; i++) slots[i].Clear();
    }

    public BattleSpellViewSlot? GetOrCreateSlot(int index)
    {
        // At most one slot is made per call and it goes to the end of the list, so indexes have to
        // be asked for in rising order, as Rebuild does.
        if (index < slots.Count) return slots[index];
        SceneObject made = prefabSpellSlot.Instantiate(Object, slot => slot.Name = string.Create(CultureInfo.InvariantCulture, $"battle_spell_slot ({slots.Count})"));
        if (made.Get<BattleSpellViewSlot>() is { } view)
        {
            slots.Add(view);
            return view;
        }
        GLog.LogError("=== BattleSpellView: Slot prefab 缺少 BattleSpellViewSlot prefab=" + prefabSpellSlot.Address + " ===");
        made.Destroy();
        return null;
    }

    protected override void OnDisable() => Unregister();

    /// <summary>
    /// Without arguments or a list in them, the current states of the system are used.
    /// </summary>
    private void OnLoadoutChanged(BattleSpellLoadoutArgs? args) => Rebuild(args?.spells ?? BattleSpellSystem.RuntimeStates);

    /// <summary>
    /// A spell that no slot is bound to is passed over.
    /// </summary>
    private void OnTriggerStarted(BattleSpellTriggerStartedArgs? args) => slots.Find(slot => slot.IsBoundTo(args?.spell))?.PlayTrigger();
}
