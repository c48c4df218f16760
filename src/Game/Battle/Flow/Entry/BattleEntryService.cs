using HammerHatch.Rivals;

namespace HammerHatch.Battle;

/// <summary>
/// Holds the one battle that was asked for and has not begun. A request that is refused or dropped gives back what its mode had set
/// aside for it.
/// </summary>
public static class BattleEntryService
{
    /// <summary>None before the game's first frame.</summary>
    public static IBattleHost? Host { get; set; }

    /// <summary>The battle that waits, or null.</summary>
    public static BattleLaunchRequest? CurrentRequest { get; private set; }

    /// <summary>Asks for a battle on a level and brings the game there. False, after a line in the log, where that cannot be.</summary>
    /// <param name="sourceId">The mode's own name for this battle.</param>
    /// <param name="options">Null for a battle that counts.</param>
    public static bool TryEnter(
        LevelData? levelData, BattleEntrySource source, string? sourceId, BattleLaunchOptions? options = null,
        IBattleEntryReservation? entryReservation = null, BattlePlunderMatchSnapshot? plunderMatch = null,
        BattleEncounterProgressionSnapshot? encounterProgression = null, BattleReturnDestination returnDestination = BattleReturnDestination.Lobby)
    {
        if (LevelControl.ResolveBattleLevelData(levelData) is not { } level) return Refuse("无法解析目标关卡", entryReservation);
        if (Host == null) return Refuse("Game 状态机尚未初始化", entryReservation);
        Install(level, source, sourceId, options, entryReservation, plunderMatch, encounterProgression, returnDestination);
        Host.GoToBattle();
        return true;
    }

    /// <summary>The same for the name of a level in the table.</summary>
    public static bool TryEnter(
        string? levelName, BattleEntrySource source, string? sourceId, BattleLaunchOptions? options = null,
        IBattleEntryReservation? entryReservation = null, BattlePlunderMatchSnapshot? plunderMatch = null,
        BattleEncounterProgressionSnapshot? encounterProgression = null, BattleReturnDestination returnDestination = BattleReturnDestination.Lobby) =>
        AllLevel.TryGetLevel(levelName, out LevelData? level)
            ? TryEnter(level, source, sourceId, options, entryReservation, plunderMatch, encounterProgression, returnDestination)
            : Refuse("未找到关卡 level=" + levelName, entryReservation);

    /// <summary>Asks for the next battle from within a battle: the game is there already.</summary>
    public static bool Prepare(
        LevelData? levelData, BattleEntrySource source, string? sourceId, BattleLaunchOptions? options = null,
        IBattleEntryReservation? entryReservation = null, BattlePlunderMatchSnapshot? plunderMatch = null,
        BattleEncounterProgressionSnapshot? encounterProgression = null, BattleReturnDestination returnDestination = BattleReturnDestination.Lobby)
    {
        if (LevelControl.ResolveBattleLevelData(levelData) is not { } level)
        {
            entryReservation?.Cancel();
            return false;
        }
        Install(level, source, sourceId, options, entryReservation, plunderMatch, encounterProgression, returnDestination);
        return true;
    }

    /// <summary>Takes the waiting request for a level. One for another level is dropped, and a battle that gives nothing takes its place.</summary>
    public static BattleLaunchRequest Consume(LevelData? levelData)
    {
        BattleLaunchRequest? request = CurrentRequest;
        CurrentRequest = null;
        if (request?.levelData != null && levelData != null && request.levelData.levelName == levelData.levelName) return request.Clone();
        request?.entryReservation?.Cancel();
        return CreateFallback(levelData);
    }

    /// <summary>A battle that nobody asked for: it neither costs nor gives anything.</summary>
    public static BattleLaunchRequest CreateFallback(LevelData? levelData) =>
        new() { levelData = levelData, sourceId = levelData?.levelName ?? "", options = BattleLaunchOptions.Development };

    /// <summary>Drops the waiting request.</summary>
    public static void Clear() => Replace(null);

    private static void Install(
        LevelData level, BattleEntrySource source, string? sourceId, BattleLaunchOptions? options, IBattleEntryReservation? entryReservation,
        BattlePlunderMatchSnapshot? plunderMatch, BattleEncounterProgressionSnapshot? encounterProgression, BattleReturnDestination returnDestination)
    {
        Replace(new BattleLaunchRequest
        {
            levelData = level,
            source = source,
            sourceId = sourceId,
            options = options,
            entryReservation = entryReservation,
            plunderMatch = plunderMatch,
            encounterProgression = encounterProgression,
            returnDestination = returnDestination,
        }.Clone()); // what the caller changes afterwards is his own
        CacheData.selectedLevelData = level;
    }

    private static void Replace(BattleLaunchRequest? request)
    {
        BattleLaunchRequest? dropped = CurrentRequest;
        CurrentRequest = request;
        dropped?.entryReservation?.Cancel();
    }

    private static bool Refuse(string reason, IBattleEntryReservation? entryReservation)
    {
        entryReservation?.Cancel();
        GLog.LogError("=== BattleEntryService: " + reason + " ===");
        return false;
    }
}
