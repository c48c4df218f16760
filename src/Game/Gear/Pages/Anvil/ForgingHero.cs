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

    /// <summary>What he strikes with.</summary>
    public static BattleGearData? Hammer => DefaultUserConfig.Current?.GetRuntimeStarterWeapon();

    /// <param name="speed">1 for the usual tempo.</param>
    public void Strike(float speed)
    {
        puttingAway?.Kill();
        StrikeAsync(speed).Forget();
    }

    /// <summary>The stroke is over.</summary>
    public void Rest()
    {
        HeroStage.Current?.SetTempo(1);
        puttingAway = holdsHammer ? Tween.Call(PutAwayDelay, PutHammerAway).Unscaled() : null;
    }

    /// <summary>Gives him back at once what he wears.</summary>
    public void PutHammerAway()
    {
        HeroStage.Current?.SetTempo(1);
        puttingAway?.Kill();
        puttingAway = null;
        if (!holdsHammer) return;
        holdsHammer = false;
        if (WornWeapon() is { } worn) HeroStage.Current?.HoldAsync(worn).Forget();
    }

    private static BattleGearData? WornWeapon() =>
        GearSystem.TryGetInstance(out GearSystem? system) && system.TryGetLoadoutEntry(GearTab.Unit, BattleGearType.Weapon, out GearStorageEntry? worn) ? worn.gearData : null;

    private async Task StrikeAsync(float speed)
    {
        if (!holdsHammer && WornWeapon() is not { weaponCategory: BattleWeaponCategory.Heavy } && Hammer is { } hammer && HeroStage.Current is { } stage)
        {
            holdsHammer = true;
            await stage.HoldAsync(hammer);
        }
        HeroStage.Current?.Strike();
        HeroStage.Current?.SetTempo(speed);
    }
}
