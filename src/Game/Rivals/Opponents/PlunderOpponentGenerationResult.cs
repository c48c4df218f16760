namespace HammerHatch.Rivals;

/// <summary>An opponent who was made up, and how strong he is beside the player. It never changes.</summary>
/// <param name="seed">What he was made from.</param>
/// <param name="squad">His side of the duel, without name and face.</param>
/// <param name="targetPowerRatio">How strong he was meant to be, the player's strength being 1.</param>
/// <param name="gearSummary">For people who look for faults, as the two that follow.</param>
public sealed class PlunderOpponentGenerationResult(
    int seed, BattlePlunderSquadSnapshot? squad, long localHeroPower, long opponentHeroPower, long localPetPower, long opponentPetPower,
    long localSpellPower, long opponentSpellPower, BattleOpponentStrengthTier strengthTier, BattleOpponentAdvantageSlot advantageSlot,
    float targetPowerRatio, string? gearSummary, string? petSummary, string? spellSummary)
{
    public const float SmallestPowerRatio = 0.01f;

    public int Seed { get; } = seed;

    public BattlePlunderSquadSnapshot? Squad { get; } = squad?.Clone();

    public long LocalHeroPower { get; } = localHeroPower;

    public long OpponentHeroPower { get; } = opponentHeroPower;

    public long LocalPetPower { get; } = localPetPower;

    public long OpponentPetPower { get; } = opponentPetPower;

    public long LocalSpellPower { get; } = localSpellPower;

    public long OpponentSpellPower { get; } = opponentSpellPower;

    public BattleOpponentStrengthTier StrengthTier { get; } = strengthTier;

    public BattleOpponentAdvantageSlot AdvantageSlot { get; } = advantageSlot;

    public float TargetPowerRatio { get; } = MathF.Max(SmallestPowerRatio, targetPowerRatio);

    public string GearSummary { get; } = gearSummary ?? "";

    public string PetSummary { get; } = petSummary ?? "";

    public string SpellSummary { get; } = spellSummary ?? "";
}
