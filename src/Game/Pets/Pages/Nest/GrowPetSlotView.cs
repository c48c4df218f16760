using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>A pet or an egg among all that the player has, or a pet on somebody's sheet.</summary>
public sealed class GrowPetSlotView : Component
{
    public required PetCell Cell { get; init; }

    public required TutorialButtonTarget Target { get; init; }

    public void SetData(GrowPetInventoryEntry entry, GrowPetSystem system)
    {
        if (entry.petEntry is { } pet) SetPetData(pet, system);
        else if (entry.eggEntry is { } egg) SetEggData(egg);
    }

    public void SetEggData(GrowPetEggEntry egg) => Cell.ShowEgg(EggCategoryUtility.GetRarityId(egg.eggData.rarity), PetKit.ColorsOf(egg.eggData));

    /// <summary>Shows a pet to be read only, or the place where it would stand.</summary>
    /// <param name="icon">None for nobody.</param>
    /// <param name="unlocked">Whether the place is open.</param>
    public void SetDisplayData(AssetReference icon, Rarity rarity, int level, bool unlocked)
    {
        if (unlocked && icon.IsValid) Cell.ShowPet(icon, EggCategoryUtility.GetRarityId(rarity), LevelText(level), "");
        else Cell.ShowPlace(unlocked);
    }

    /// <summary>Lets tutorials point at it; "" for no longer.</summary>
    public void SetTutorialTarget(string buttonId) => Target.SetButtonId(buttonId);

    public static GrowPetSlotView Build(SceneObject frame, float size)
    {
        PetCell cell = frame.PetCell("creature", 0, 0, size);
        return cell.Object.Add(new GrowPetSlotView { Cell = cell, Target = cell.Object.Add(new TutorialButtonTarget()) });
    }

    private void SetPetData(GrowPetEntry pet, GrowPetSystem system)
    {
        string instanceId = pet.userPet.instanceId, power = "0";
        int level = pet.userPet.level;
        if (system.TryGetPetInfo(instanceId, out GrowPetInfoSnapshot? info)) (level, power) = (info.level, UtilityNumberFormatter.FormatAbility(info.power));
        Cell.ShowPet(new AssetReference(pet.petData.unitData!.unitName), EggCategoryUtility.GetRarityId(pet.Rarity), LevelText(level), power);
        Cell.HasTick = system.IsPetEquipped(instanceId);
        Cell.IsLocked = pet.userPet.isLocked;
    }

    private static string LevelText(int level) => LocalizationResolver.GetLocalization("dynamic:lv_x", [Math.Max(1, level).ToString(CultureInfo.InvariantCulture)]);
}
