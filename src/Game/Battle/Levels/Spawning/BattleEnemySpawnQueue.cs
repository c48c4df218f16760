using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Lets enemies in one after the other, so that the living and those that are being made never pass the limit. First come, first
/// served. A permit is the number of the battle for which it was given; those of earlier battles mean nothing.
/// </summary>
public static class BattleEnemySpawnQueue
{
    /// <summary>The answer to a request that was refused.</summary>
    public const int NoPermit = -1;

    private static readonly Queue<Request> requests = [];
    private static readonly Action<UnitCamp> aliveCountChanged = OnAliveCountChanged;
    private static int reservedCount, sessionVersion, scheduledSession;
    private static bool isPumpScheduled;

    /// <summary>Waits until an enemy may be made.</summary>
    /// <returns>A permit to give back once it is made, or <see cref="NoPermit"/>.</returns>
    public static Task<int> AcquireAsync(CancellationToken cancellation)
    {
        Subscribe();
        if (cancellation.IsCancellationRequested) return Task.FromResult(NoPermit);
        var request = new Request(sessionVersion);
        requests.Enqueue(request);
        request.Registration = cancellation.Register(() =>
        {
            request.Answer(NoPermit);
            SchedulePump();
        });
        Pump();
        return request.Permit;
    }

    public static void Release(int permitSession)
    {
        if (!IsCurrent(permitSession)) return;
        reservedCount = Math.Max(0, reservedCount - 1);
        SchedulePump();
    }

    public static bool IsCurrent(int permitSession) => permitSession == sessionVersion;

    /// <summary>Begins another battle: whoever waits is refused.</summary>
    public static void Clear()
    {
        Subscribe();
        isPumpScheduled = false;
        reservedCount = 0;
        sessionVersion++;
        // An answer may bring new requests at once; those belong to the new battle.
        Request[] refused = [.. requests];
        requests.Clear();
        foreach (Request request in refused) request.Answer(NoPermit);
    }

    /// <summary>How many enemies may live at once.</summary>
    public static int ResolveMaxConcurrentEnemyCount() =>
        BattleConfig.Current?.ResolvedMaxConcurrentEnemyCount ?? BattleConfig.DefaultMaxConcurrentEnemyCount;

    /// <summary>The registry forgets its listeners with each session of the program.</summary>
    private static void Subscribe()
    {
        BattleUnitRegistry.AliveCountChanged -= aliveCountChanged;
        BattleUnitRegistry.AliveCountChanged += aliveCountChanged;
    }

    private static void OnAliveCountChanged(UnitCamp camp)
    {
        if (camp == UnitCamp.Enemy) SchedulePump();
    }

    private static void Pump()
    {
        while (requests.TryPeek(out Request? first))
        {
            if (!first.IsAnswered && first.Session == sessionVersion)
            {
                if (BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy) + reservedCount >= ResolveMaxConcurrentEnemyCount()) return;
                reservedCount++;
                requests.Dequeue();
                first.Answer(sessionVersion);
                continue;
            }
            requests.Dequeue();
            first.Answer(NoPermit);
        }
    }

    private static void SchedulePump()
    {
        if (isPumpScheduled || !EngineRuntime.IsRunning) return;
        isPumpScheduled = true;
        scheduledSession = sessionVersion;
        PumpNextFrameAsync(sessionVersion).Forget();
    }

    private static async Task PumpNextFrameAsync(int session)
    {
        await Wait.NextFrame();
        if (!isPumpScheduled || session != sessionVersion || session != scheduledSession) return;
        isPumpScheduled = false;
        Pump();
    }

    private sealed class Request(int session)
    {
        private readonly TaskCompletionSource<int> completion = new();

        public int Session { get; } = session;

        /// <summary>The caller's cancellation, told off with the answer.</summary>
        public CancellationTokenRegistration Registration { get; set; }

        public bool IsAnswered => completion.Task.IsCompleted;

        public Task<int> Permit => completion.Task;

        public void Answer(int permit)
        {
            Registration.Unregister();
            completion.TrySetResult(permit);
        }
    }
}
