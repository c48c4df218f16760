namespace HammerHatch.Pets;

// Who goes into battle.
public sealed partial class GrowPetSystem
{
    /// <summary>Places among the fighters that the player can fill; none while the nest is closed.</summary>
    public int GetUnlockedPetSlotCount()
    {
        if (GrowPetConfig.Current == null) PetWarnings.Say("GrowPetConfig is not initialized");
        return ResolveBattlePetSlotLimit();
    }

    /// <summary>The same without a word in the log.</summary>
    public static int GetBattleEquippedPetSlotLimit() => ResolveBattlePetSlotLimit();

    public bool IsPetSlotUnlocked(int slotIndex) => slotIndex is >= 0 and < MaxEquippedPetCount && slotIndex < GetUnlockedPetSlotCount();

    /// <summary>Whether a pet goes into battle.</summary>
    public bool IsPetEquipped(string? instanceId) => !string.IsNullOrEmpty(instanceId) && Record.equippedPetInstanceIds.Contains(instanceId);

    public bool CanEquipPet(string? instanceId) =>
        TryGetPet(instanceId, out _) && (IsPetEquipped(instanceId) || userdata.equippedPetInstanceIds.Count < GetUnlockedPetSlotCount());

    public bool TryEquipPet(string? instanceId)
    {
        if (!CanEquipPet(instanceId)) return false;
        if (IsPetEquipped(instanceId)) return true;
        userdata.equippedPetInstanceIds.Add(instanceId!);
        TellFightersChanged(instanceId!);
        return true;
    }

    public bool TryUnequipPet(string? instanceId)
    {
        if (string.IsNullOrEmpty(instanceId) || !Record.equippedPetInstanceIds.Remove(instanceId)) return false;
        TellFightersChanged(instanceId);
        return true;
    }

    /// <summary>Lets the first fighter rest.</summary>
    public bool TryUnequipPet() => TryUnequipPet(Record.equippedPetInstanceIds.FirstOrDefault());

    /// <summary>The fighters in the order of their places.</summary>
    public List<GrowPetEntry> GetEquippedPets()
    {
        UserPet record = Record;
        PetTables tables = Tables;
        return [.. record.equippedPetInstanceIds.Take(ResolveBattlePetSlotLimit()).Select(id => PetRules.Find(record, tables, id)).OfType<GrowPetEntry>()];
    }

    public GrowPetEntry? GetEquippedPet() => GetEquippedPets().FirstOrDefault();

    /// <summary>The next place for a pet that rests; false where none is free or none rests.</summary>
    public bool TryGetNextPetEquipSlotIndex(out int slotIndex)
    {
        slotIndex = -1;
        UserPet record = Record;
        int fighters = record.equippedPetInstanceIds.Count;
        if (fighters >= ResolveBattlePetSlotLimit()) return false;
        PetTables tables = Tables;
        foreach (UserPetInstance pet in record.petInstances)
        {
            if (tables.FindPet(pet.petId) == null || record.equippedPetInstanceIds.Contains(pet.instanceId)) continue;
            slotIndex = fighters;
            return true;
        }
        return false;
    }

    /// <summary>The pets that go into battle, as they are now.</summary>
    public BattlePetLoadoutSnapshot BuildBattleLoadoutSnapshot() =>
        Record.equippedPetInstanceIds.Count == 0 ? BattlePetLoadoutSnapshot.Empty : PetInfoRules.PrepareForBattle(GetEquippedPets(), Tables, warnings);

    private static int ResolveBattlePetSlotLimit() => GrowPetConfig.Current == null || !IsFeatureUnlocked() ? 0 : GrowPetConfig.GetUnlockedPetSlotCount();

    private static void TellFightersChanged(string instanceId)
    {
        userdata.SyncLegacyEquippedPet();
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, new PetEquippedChangedArgs { instanceId = instanceId });
        ActionControl.OnTriggerAction(ActionPetEquippedUpdate, instanceId);
    }
}
