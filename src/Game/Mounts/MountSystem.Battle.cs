namespace HammerHatch.Mounts;

/// <summary>This part: what a battle takes over.</summary>
public sealed partial class MountSystem
{
    /// <summary>The mount that the hero rides, or null.</summary>
    public BattleMountData? GetEquippedMount() => null;
}
