/*
 * Carries one pet and the eggs a meeting could give; PetMatingRules stores its ids and rebuilds it
 * from them.
 */
namespace HammerHatch.Pets;

/// <summary>Somebody's pet that a pet could meet.</summary>
public sealed class GrowPetMatingCandidateSnapshot
{
    public required BattlePetData petData { get; init; }
    public PetGender gender { get; init; }
    public string userName { get; init; } = "";
    public int avatarSeed { get; init; }
    public required EggData currentRarityEgg { get; init; }
    /// <summary>
    /// Null in a restored candidate means that nextRarityChance is 0.
    /// </summary>
    public EggData? nextRarityEgg { get; init; }

    /// <summary>Percent.</summary>
    public int currentRarityChance { get; init; }

    /// <inheritdoc cref="currentRarityChance"/>
    public int nextRarityChance { get; init; }
}
