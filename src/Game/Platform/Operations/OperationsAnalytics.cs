/*
 * Carries what is known about a level's start or end to the analytics service of this run. The two
 * data classes force their numbers into range when they are built, so a service can use them
 * unchecked. Callers reach the service through OperationsAnalyticsRuntime.Service, which falls
 * back to one that does nothing while the slot holds none. Configure fills the slot from the
 * result of the SDK's start, and ResetRuntimeState resets it.
 */
using System.Globalization;

namespace HammerHatch.Platform;

/// <summary>A level that begins. Numbers count from 1.</summary>
public sealed class OperationsLevelStartData(int levelNumber, int chapterId, int stageId, string? difficulty, long coin, long diamond, long power, string? templateId)
{
    public int LevelNumber { get; } = Math.Max(1, levelNumber);
    public int ChapterId { get; } = Math.Max(1, chapterId);
    public int StageId { get; } = Math.Max(1, stageId);
    /// <summary>
    /// Null and blank both become "1", whereas TemplateId replaces only null.
    /// </summary>
    public string Difficulty { get; } = string.IsNullOrWhiteSpace(difficulty) ? "1" : difficulty;
    public long Coin { get; } = Math.Max(0, coin);
    public long Diamond { get; } = Math.Max(0, diamond);
    public long Power { get; } = Math.Max(0, power);
    public string TemplateId { get; } = templateId ?? "";

    /// <summary>
    /// Built from the corrected numbers: chapter 2, stage 3 give "2_3", and 0 and 0 give "1_1".
    /// </summary>
    public string LevelId => string.Create(CultureInfo.InvariantCulture, $"{ChapterId}_{StageId}");
}

/// <summary>A level that ended, whatever came of it.</summary>
public sealed class OperationsLevelEndData
{
    public OperationsLevelEndData(int levelNumber, int chapterId, int stageId, int currentWave, int totalWaves, int completedWaves,
        int winningCount, string? failureNode, string? templateId)
    {
        LevelNumber = Math.Max(1, levelNumber);
        ChapterId = Math.Max(1, chapterId);
        StageId = Math.Max(1, stageId);
        // Must come before the two clamps below, which use it as their upper bound. With at least
        // 1 here, Math.Clamp cannot get a minimum above its maximum, which would throw.
        TotalWaves = Math.Max(1, totalWaves);
        // An attempt that was given up may come with wave 0 and is then noted as wave 1.
        CurrentWave = Math.Clamp(currentWave, 1, TotalWaves);
        // Zero is allowed here, as a level can end before any wave is won; 7 of 5 waves become 5.
        CompletedWaves = Math.Clamp(completedWaves, 0, TotalWaves);
        WinningCount = Math.Max(0, winningCount);
        FailureNode = failureNode ?? "";
        TemplateId = templateId ?? "";
    }

    public int LevelNumber { get; }
    public int ChapterId { get; }
    public int StageId { get; }
    public int CurrentWave { get; }
    public int TotalWaves { get; }
    public int CompletedWaves { get; }
    public int WinningCount { get; }
    public string FailureNode { get; }
    public string TemplateId { get; }

    public string LevelId => string.Create(CultureInfo.InvariantCulture, $"{ChapterId}_{StageId}");

    /// <summary>Share of the waves that were won, in percent, rounded up.</summary>
    public int Progress => (int)Math.Clamp(Math.Ceiling(CompletedWaves * 100.0 / TotalWaves), 0, 100);
}

/// <summary>Takes notes of what players do.</summary>
public interface IOperationsAnalyticsService
{
    /// <summary>
    /// The empty bodies let a service implement only the notes it wants. A method whose signature
    /// does not match compiles too, but calls through the interface then land in the empty body.
    /// </summary>
    void SetPlayerId(string playerId) { }

    void TrackLevelStart(OperationsLevelStartData data) { }

    void TrackLevelComplete(OperationsLevelEndData data) { }

    void TrackLevelFailed(OperationsLevelEndData data) { }

    void TrackLevelRevive(OperationsLevelEndData data, string reviveType) { }

    void TrackLevelQuit(OperationsLevelEndData data) { }

    void TrackStoreShow(OperationsStoreNode node) { }

    void TrackStoreClick(string productId, float priceUsd, OperationsStoreNode node) { }

    void TrackStoreSuccess() { }
}

/// <summary>Takes no notes.</summary>
public sealed class DisabledOperationsAnalyticsService : IOperationsAnalyticsService;

/// <summary>The analytics service of this run.</summary>
public static class OperationsAnalyticsRuntime
{
    /// <summary>
    /// One instance serves all callers, as it keeps no state.
    /// </summary>
    private static readonly DisabledOperationsAnalyticsService DisabledService = new();
    private static readonly OperationsServiceSlot<IOperationsAnalyticsService> slot = new();

    /// <summary>
    /// Ask for it at each use instead of keeping it: a reference taken before Configure may be the
    /// one that takes no notes.
    /// </summary>
    public static IOperationsAnalyticsService Service => slot.Service ?? DisabledService;

    /// <summary>
    /// The slot gets two ways to make a service, one from the SDK and one for when there is none.
    /// The second ignores the reason it is handed, since this disabled service has nowhere to tell
    /// it.
    /// </summary>
    public static void Configure(OperationsSdkInitResult? sdkResult) =>
        slot.Configure(sdkResult, sdk => sdk.CreateAnalyticsService(), _ => DisabledService);

    public static void ResetRuntimeState() => slot.Reset();
}
