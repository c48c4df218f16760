/*
 * Keeps the player's total power and tells the header and the notice when it changes.
 * RefreshPlayerPower builds the hero through CreateHero, from table values, gear, practice and
 * mounts, and hands his attributes to UpdatePower, which adds the equipped pets and stores the
 * sum. CalculateHeroPower takes the same way for any gear but leaves out the pets and stores
 * nothing. Every change of the total after Init passes through NotifyPowerChanged, which compares
 * it with the old one.
 */
using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>
/// How strong the player is altogether: his hero with gear and practice, and the pets at his side. Whatever changes it shows in the
/// header, and as a notice that counts.
/// </summary>
public sealed partial class PowerSystem : GameSystem<PowerSystem>
{
    private const string PlayerUnitName = "player";

    public long totalPower { get; private set; }

    public void Init()
    {
        totalPower = 0;
        StartListening();
        // The first count starts from 0, so a notice here would announce the whole strength as a
        // gain.
        RefreshPlayerPower(showToast: false);
    }

    public long GetTotalPower() => totalPower;

    /// <summary>Counts everything anew.</summary>
    public long RefreshPlayerPower(bool showToast)
    {
        // Without a gear system the hero is counted bare. Only a missing hero, when the unit table
        // isn't there or has no entry for him, sets the power to 0.
        if (CreateHero(GearSystem.TryGetInstance(out GearSystem? gear) ? gear.BuildBattleGearRuntimeSnapshot() : null) is not var (hero, attackType))
        {
            Clear(showToast);
            return 0;
        }
        return UpdatePower(hero.Get(AttributeType.Health), hero.Get(AttributeType.Damage), hero.Get(AttributeType.Defense), hero.Get(AttributeType.AttackSpeed), attackType, showToast);
    }

    /// <summary>How strong the hero would be in these things, without his pets.</summary>
    public static long CalculateHeroPower(BattleGearRuntimeSnapshot worn) => CreateHero(worn) is var (hero, attackType)
        ? PowerFormula.Calculate(hero.Get(AttributeType.Health), hero.Get(AttributeType.Damage), hero.Get(AttributeType.Defense), hero.Get(AttributeType.AttackSpeed), attackType)
        : 0;

    /// <summary>The hero with all that makes him strong; null before the tables are up.</summary>
    private static (UnitAttributeSet Attributes, UnitAttackType AttackType)? CreateHero(BattleGearRuntimeSnapshot? worn)
    {
        // Covers both a table that isn't loaded and one without the player.
        if (AllUnit.dictData?.GetValueOrDefault(PlayerUnitName) is not { } player) return null;
        UnitAttributeSet attributes = player.CreateRuntimeAttributes();
        UnitAttackType attackType = player.ResolvedAttackType;
        if (worn != null)
        {
            // Sums go in before overrides, so where gear has both for one attribute, the override
            // is applied last. Practice and mounts follow further down and multiply what gear has
            // made of it.
            foreach ((AttributeType type, float value) in worn.attributes.UnitValues) attributes.Modify(type, value, AttributeModifierOp.Add);
            foreach ((AttributeType type, float value) in worn.attributes.UnitOverrideValues) attributes.Modify(type, value, AttributeModifierOp.Set);
            // The weapon decides how the hero attacks; with no weapon found in the table, the
            // unit's own type stays.
            if (AllBattleGear.dictData?.GetValueOrDefault(worn.unitLoadout.GetGearName(BattleGearType.Weapon)) is { } weapon) attackType = weapon.ResolvedWeaponAttackType;
        }
        ApplyPlayerProgressionAttributes(attributes);
        return (attributes, attackType);
    }

    /// <summary>Sets the hero's values and adds the pets.</summary>
    /// <param name="attackInterval">Seconds between two attacks.</param>
    public long UpdatePower(double health, double damage, double defense, double attackInterval, UnitAttackType attackType = UnitAttackType.Melee, bool showToast = false)
    {
        // Kept before the total is overwritten, since both the comparison and the notice need it.
        long old = totalPower;
        totalPower = SaturatingAdd(PowerFormula.Calculate(health, damage, defense, attackInterval, attackType), CalculateEquippedPetPower());
        NotifyPowerChanged(old, showToast);
        return totalPower;
    }

    public void Clear(bool showToast)
    {
        // Goes through the same notification as a count, so the header falls to 0 and the notice
        // can run down from the old power.
        long old = totalPower;
        totalPower = 0;
        NotifyPowerChanged(old, showToast);
    }

    /// <summary>For the developer's panel.</summary>
    public void OnDebugToastPower() => ShowPowerToast(0, 1000).Forget();

    /// <summary>A sum of what is positive, at most the largest number.</summary>
    public static long SaturatingAdd(long left, long right)
    {
        // What is below 1 counts as nothing: -5 and 7 give 7, -5 and -3 give 0.
        if (left < 1) return Math.Max(0, right);
        // The right side is compared with the room that is left, because adding first could
        // overflow and turn negative.
        return right < 1 ? left : right < long.MaxValue - left ? left + right : long.MaxValue;
    }

    private static void ApplyPlayerProgressionAttributes(UnitAttributeSet attributes)
    {
        GrowAttributeTotals practice = GrowSystem.TryGetInstance(out GrowSystem? grow) ? grow.GetAttributeTotals() : default;
        MountGlobalAttributeBonus mounts = MountBonus();
        // Practice is in hundredths and the mount rate is a fraction; they are added up before
        // multiplying. Practice of 25 and a rate of 0.1 give 1 + 0.25 + 0.1 = 1.35. Practice below
        // 0 counts as 0.
        attributes.Modify(AttributeType.Damage, 1 + (0.01f * Math.Max(0, practice.damage) + mounts.damageRate), AttributeModifierOp.Multiply);
        attributes.Modify(AttributeType.Health, 1 + (0.01f * Math.Max(0, practice.health) + mounts.healthRate), AttributeModifierOp.Multiply);
    }

    private static long CalculateEquippedPetPower()
    {
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? pets)) return 0;
        MountGlobalAttributeBonus mounts = MountBonus();
        long sum = 0;
        foreach (BattlePetLoadoutEntry? pet in pets.BuildBattleLoadoutSnapshot().Entries)
        {
            // An entry can be null, and adds nothing.
            if (pet == null) continue;
            UnitAttackType type = pet.PetData?.unitData?.ResolvedAttackType ?? UnitAttackType.Melee;
            // Mounts strengthen pets as well as the hero. Pets count with a defense of 0, and
            // their own attack interval and type go into the formula.
            sum = SaturatingAdd(sum, PowerFormula.Calculate(mounts.HealthMultiplier * pet.Health, mounts.DamageMultiplier * pet.Damage, 0, pet.AttackInterval, type));
        }
        return sum;
    }

    private static MountGlobalAttributeBonus MountBonus() => MountSystem.TryGetInstance(out MountSystem? mounts) ? mounts.GetGlobalAttributeBonus() : default;

    private void NotifyPowerChanged(long old, bool showToast)
    {
        // An equal total touches neither header nor notice, so handlers may ask for a count
        // freely. A changed one refreshes the header even when no notice is wanted.
        if (totalPower == old) return;
        HeaderControl.RefreshPower(totalPower);
        if (showToast) ShowPowerToast(old, totalPower).Forget();
    }

    private static async Task ShowPowerToast(long oldPower, long newPower)
    {
        // The prefab is awaited, so the notice can come later than the change. Both numbers were
        // handed over beforehand, and a further change in the meantime doesn't alter them.
        var args = new UIToastPowerArgs { prefab = await GameAsset.GetPrefabAsync(ToastPowerView.Address), oldPower = oldPower, newPower = newPower };
        if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.ShowCustom(args);
    }
}
