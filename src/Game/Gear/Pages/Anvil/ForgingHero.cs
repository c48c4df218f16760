using HammerHatch.Battle;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Gear;

/// <summary>
/// Lets the hero of the living world strike the anvil. Nobody forges with a bow: whoever wears anything but a hammer takes his first one
/// for the stroke, and puts it away when what he made hides him.
/// </summary>
internal sealed class ForgingHero
{
    /// <summary>Seconds after a stroke until the comparison stands before him.</summary>
    private const float PutAwayDelay = 0.25f;

    private Tween? puttingAway;
    private bool holdsHammer;

    private static BattleGearData? Hammer => DefaultUserConfig.Current?.GetRuntimeStarterWeapon();

    /// <summary>Loads the hammer, so that it is at hand for the first stroke.</summary>
    public static void Prepare() => BattleUnitControl.LoadWeaponPrefabAsync(Hammer, BattleUnitControl.WeaponPrefabLoadScope.SharedAddressable).Forget();

    /// <param name="speed">1 for the usual tempo.</param>
    public void Strike(float speed)
    {
        puttingAway?.Kill();
        StrikeAsync(speed).Forget();
    }

    /// <summary>The stroke is over.</summary>
    public void Rest()
    {
        SetTempo(1);
        puttingAway = holdsHammer ? Tween.Call(PutAwayDelay, PutHammerAway).Unscaled() : null;
    }

    /// <summary>Gives him back at once what he wears.</summary>
    public void PutHammerAway()
    {
        SetTempo(1);
        puttingAway?.Kill();
        puttingAway = null;
        if (!holdsHammer) return;
        holdsHammer = false;
        if (WornWeapon() is { } worn) Hold(worn).Forget();
    }

    private static UnitObjectPlayer? FindHero() => BattleUnitControl.PlayerUnit is UnitObjectPlayer hero && hero.Exists() ? hero : null;

    private static void SetTempo(float speed)
    {
        if (FindHero()?.animationHandler?.animator is { } animator && animator.Exists()) animator.Speed = speed;
    }

    private static BattleGearData? WornWeapon() =>
        GearSystem.TryGetInstance(out GearSystem? system) && system.TryGetLoadoutEntry(GearTab.Unit, BattleGearType.Weapon, out GearStorageEntry? worn) ? worn.gearData : null;

    private static Task Hold(BattleGearData weapon) =>
        BattleUnitControl.EquipPlayerWeaponAsync(FindHero()?.ViewRoot, weapon.Name, BattleUnitControl.WeaponPrefabLoadScope.SharedAddressable);

    private async Task StrikeAsync(float speed)
    {
        if (!holdsHammer && WornWeapon() is not { weaponCategory: BattleWeaponCategory.Heavy } && Hammer is { } hammer)
        {
            holdsHammer = true;
            await Hold(hammer);
        }
        FindHero()?.animationHandler?.PlayAttack();
        SetTempo(speed);
    }
}
