using HammerHatch.Rivals;

namespace HammerHatch.Battle;

/// <summary>
/// A launch request frozen for one run, with what the run adds. Whoever drops one whose cost was not taken cancels it.
/// </summary>
public sealed class BattleRunContext
{
    private readonly IBattleEntryReservation? entryReservation;
    private bool entryCommitted;

    public BattleRunContext(BattleLaunchRequest? request)
    {
        levelData = request?.levelData;
        source = request?.source ?? BattleEntrySource.Unknown;
        sourceId = request?.sourceId ?? "";
        options = request?.options?.Clone() ?? BattleLaunchOptions.Development;
        plunderMatch = request?.plunderMatch?.Clone();
        encounterProgression = request?.encounterProgression?.Clone();
        returnDestination = request?.returnDestination ?? BattleReturnDestination.Lobby;
        entryReservation = request?.entryReservation;
    }

    public LevelData? levelData { get; }

    public BattleEntrySource source { get; }

    public string sourceId { get; }

    public BattleLaunchOptions options { get; }

    public BattlePlunderMatchSnapshot? plunderMatch { get; }

    public BattleEncounterProgressionSnapshot? encounterProgression { get; }

    public BattleReturnDestination returnDestination { get; }

    /// <summary>Taken at the start of a campaign battle that counts.</summary>
    public CampaignFatigueSnapshot? campaignFatigue { get; set; }

    /// <inheritdoc cref="campaignFatigue"/>
    public CampaignHammerDropQuotaSnapshot? campaignHammerDropQuota { get; set; }

    public bool countsTowardBattleStats { get; set; }

    /// <summary>The player's first battle that counts.</summary>
    public bool isFirstRecordedBattle { get; set; }

    /// <summary>Empty until a session is reserved.</summary>
    public string sessionId { get; set; } = "";

    /// <summary>Takes the entry cost, where there is one to take. False when the mode refuses.</summary>
    public bool TryCommitEntry()
    {
        if (entryCommitted) return true;
        if (options.consumeEntryCost && entryReservation != null && !entryReservation.TryCommit()) return false;
        return entryCommitted = true;
    }

    /// <summary>Lets a cost that depends on the result be taken. False where the entry was never committed.</summary>
    public bool TrySettleEntry(BattleEndResultType result) =>
        entryCommitted && (entryReservation is not IBattleOutcomeEntryReservation outcome || outcome.TrySettle(result));

    /// <summary>Gives the cost back, unless it was taken.</summary>
    public void CancelEntry()
    {
        if (!entryCommitted) entryReservation?.Cancel();
    }
}
