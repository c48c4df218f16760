using HammerHatch.Rivals;

namespace HammerHatch.Battle;

/// <summary>A cost that a mode has set aside for a battle.</summary>
public interface IBattleEntryReservation
{
    /// <summary>Takes the cost now; later calls give the first answer.</summary>
    bool TryCommit();

    /// <summary>Gives it back; it can no longer be taken.</summary>
    void Cancel();
}

/// <summary>A cost that depends on how the battle ended.</summary>
public interface IBattleOutcomeEntryReservation
{
    bool TrySettle(BattleEndResultType result);
}

/// <summary>How a mode scales the enemies of a battle.</summary>
public sealed class BattleEncounterProgressionSnapshot
{
    public int progressionLevel;
    public int enemyUnitLevel;
    public float enemyHealthMultiplier = 1;
    public float enemyDamageMultiplier = 1;

    public BattleEncounterProgressionSnapshot Clone() => (BattleEncounterProgressionSnapshot)MemberwiseClone();
}

/// <summary>The battle that a mode wants.</summary>
public sealed class BattleLaunchRequest
{
    public LevelData? levelData;
    public BattleEntrySource source;

    /// <summary>The mode's own name for this battle; it comes back with the settlement.</summary>
    public string? sourceId = "";

    public BattleLaunchOptions? options;

    /// <summary>Whoever holds the request commits or cancels it.</summary>
    public IBattleEntryReservation? entryReservation;

    /// <summary>Both sides of a plunder or arena battle.</summary>
    public BattlePlunderMatchSnapshot? plunderMatch;

    public BattleEncounterProgressionSnapshot? encounterProgression;
    public BattleReturnDestination returnDestination;

    /// <summary>The same with its own copies; only the reservation is shared.</summary>
    public BattleLaunchRequest Clone() => new()
    {
        levelData = levelData,
        source = source,
        sourceId = sourceId ?? "",
        options = options?.Clone() ?? BattleLaunchOptions.Standard,
        entryReservation = entryReservation,
        plunderMatch = plunderMatch?.Clone(),
        encounterProgression = encounterProgression?.Clone(),
        returnDestination = returnDestination,
    };
}
