namespace HammerHatch.Gear;

/// <summary>The door to the anvil for pages and buttons.</summary>
public static class GearControl
{
    public static void Open() => GearSystem.Instance.Open();

    public static void Close() => GearSystem.Instance.Close();

    /// <summary>Gives the player a Common piece of chance.</summary>
    public static void OnUnlockARandomGearUnit() => GearSystem.Instance.TryRollAndAcquireGear(Rarity.Common, out _, null);
}
