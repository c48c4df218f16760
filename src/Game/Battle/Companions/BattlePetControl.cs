using HammerHatch.Pets;

namespace HammerHatch.Battle;

/// <summary>How pets take their places around the hero.</summary>
public enum BattlePetFormationMoveMode
{
    SmoothFollow = 0,
    FastSettle = 1,
}

/// <summary>The pets that fight beside the hero. Nobody owns any yet: all of them are always in their places.</summary>
public static class BattlePetControl
{
    public static IReadOnlyList<UnitBase> CurrentPets { get; } = [];

    /// <summary>Lets the pets of a loadout stand beside the hero.</summary>
    public static Task<IReadOnlyList<UnitBase>> CreatePreviewPetsAsync(UnitBase? hero, BattlePetLoadoutSnapshot? loadout) => Task.FromResult(CurrentPets);

    public static bool TryValidateLoadout(BattlePetLoadoutSnapshot? loadout, out string error)
    {
        error = loadout is { Count: > 0 } ? "No pet can fight yet." : "";
        return error.Length == 0;
    }

    /// <summary>Whether the pets that stand there are those of a loadout.</summary>
    public static bool IsCurrentSelectionApplied(BattlePetLoadoutSnapshot? loadout) => loadout is not { Count: > 0 };

    /// <param name="offsets">From the hero, one for each place; null for the usual ones.</param>
    public static void SetPreviewFormation(
        IReadOnlyList<Vector2>? offsets, bool facesPlayer, float moveSpeedMultiplier, BattlePetFormationMoveMode moveMode)
    {
    }

    public static void RestorePreviewFormation(float moveSpeedMultiplier, BattlePetFormationMoveMode moveMode)
    {
    }

    public static void RestoreCombatFormation()
    {
    }

    public static bool ArePreviewPetsAtFormation() => true;

    public static void EndPreview()
    {
    }

    public static void BeginWaveCombat()
    {
    }

    public static void EndWaveCombat()
    {
    }

    /// <summary>Forgets the pets; their bodies are somebody else's affair.</summary>
    public static void ClearTracking()
    {
    }

    public static void DestroyCurrentPets()
    {
    }
}
