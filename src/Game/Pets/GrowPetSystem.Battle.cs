namespace HammerHatch.Pets;

/// <summary>This part: what a battle takes over.</summary>
public sealed partial class GrowPetSystem
{
    /// <summary>Whether a pet goes into battle.</summary>
    public bool IsPetEquipped(string? instanceId) => false;

    /// <summary>The pets that go into battle, as they are now.</summary>
    public BattlePetLoadoutSnapshot BuildBattleLoadoutSnapshot() => BattlePetLoadoutSnapshot.Empty;
}
