using System.Globalization;
using HammerHatch.Pets;

namespace HammerHatch.Battle;

public static class BattlePetRules
{
    /// <summary>Most pets that fight beside one hero.</summary>
    public const int MaxEquippedCount = GrowPetSystem.MaxEquippedPetCount;
}

// Which pets may stand there, and whether those who do are the right ones.
public static partial class BattlePetControl
{
    /// <param name="loadout">Null for no pets.</param>
    /// <param name="error">The first fault.</param>
    public static bool TryValidateLoadout(BattlePetLoadoutSnapshot? loadout, out string error)
    {
        error = "";
        if (loadout == null) return true;
        if (loadout.Count > BattlePetRules.MaxEquippedCount) error = string.Create(CultureInfo.InvariantCulture, $"出战宠物超过 {BattlePetRules.MaxEquippedCount} 个");
        for (int i = 0; i < loadout.Count && error.Length == 0; i++)
            if (loadout.Entries[i] is not { InstanceId.Length: > 0, PetData: { unitData: not null, HasValidUnit: true } })
                error = string.Create(CultureInfo.InvariantCulture, $"宠物槽 {i + 1} 必须引用有效的宠物 UnitData");
        return error.Length == 0;
    }

    /// <summary>Whether the pets that stand there are those of a loadout, as strong as it says.</summary>
    public static bool IsCurrentSelectionApplied(BattlePetLoadoutSnapshot? loadout)
    {
        loadout ??= BattlePetLoadoutSnapshot.Empty;
        if (loadout.Count != currentPets.Count) return false;
        for (int i = 0; i < currentPets.Count; i++)
            if (!currentPets[i].Exists() || !IsSamePet(loadout.Entries[i], companions[i].Entry)) return false;
        return true;
    }

    private static bool IsSamePet(BattlePetLoadoutEntry? wanted, BattlePetLoadoutEntry present) =>
        wanted != null && wanted.InstanceId == present.InstanceId && wanted.PetData == present.PetData
        && wanted.Damage == present.Damage && wanted.Health == present.Health && UtilityNumberRule.IsNearly(wanted.AttackInterval, present.AttackInterval)
        && wanted.HasEquivalentAttributes(present) && wanted.Skills.IsEquivalentTo(present.Skills);
}
