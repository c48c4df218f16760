/*
 * Runs an SDK initializer once and keeps its result until a reset. InitializeOnceAsync moves State
 * through Initializing to the state of the result and stores that result in LastResult, while Run
 * turns a missing initializer, a null result or an exception into a Failed one.
 * OperationsServiceSlot later needs both an Initialized result and a non-null Sdk before it
 * creates the SDK's own service. A reset allows another run but leaves Sdk as it is.
 */
namespace HammerHatch.Platform;

public enum OperationsSdkInitState
{
    NotStarted = 0,
    Initializing = 1,
    Initialized = 2,

    /// <summary>This build does without it.</summary>
    Skipped = 3,
    Failed = 4,
}

/// <summary>What came of starting the publisher's SDK.</summary>
public sealed class OperationsSdkInitResult(OperationsSdkInitState state, string? errorCode, string? errorMessage, string? sdkVersion)
{
    public OperationsSdkInitState State { get; } = state;

    public string ErrorCode { get; } = errorCode ?? "";

    public string ErrorMessage { get; } = errorMessage ?? "";

    public string SdkVersion { get; } = sdkVersion ?? "";

    /// <summary>
    /// Skipped counts as good enough to go on; NotStarted, Initializing and Failed do not.
    /// </summary>
    public bool CanContinueStartup => State is OperationsSdkInitState.Initialized or OperationsSdkInitState.Skipped;

    public static OperationsSdkInitResult Initialized(string? sdkVersion) => new(OperationsSdkInitState.Initialized, "", "", sdkVersion);

    /// <summary>
    /// The reason travels in ErrorMessage with an empty ErrorCode, so a filled message alone does
    /// not mean failure: ask State.
    /// </summary>
    public static OperationsSdkInitResult Skipped(string? reason) => new(OperationsSdkInitState.Skipped, "", reason, "");

    public static OperationsSdkInitResult Failed(string? errorCode, string? errorMessage, string? sdkVersion) =>
        new(OperationsSdkInitState.Failed, errorCode, errorMessage, sdkVersion);
}

/// <summary>Starts the publisher's SDK once and remembers what came of it.</summary>
public static class OperationsSdkRuntime
{
    private static TaskCompletionSource<OperationsSdkInitResult>? initializationSource;

    /// <summary>The SDK of this build; null in builds without one.</summary>
    public static IOperationsSdk? Sdk { get; set; }

    public static OperationsSdkInitState State { get; private set; }

    public static OperationsSdkInitResult? LastResult { get; private set; }

    /// <summary>Runs an initializer, unless one has run already: then its result holds, whatever it was.</summary>
    public static Task<OperationsSdkInitResult> InitializeOnceAsync(IOperationsSdkInitializer? initializer, SceneObject? sdkInstance)
    {
        // A Failed result is handed out again as well; only a reset leads to another attempt.
        if (LastResult != null && State != OperationsSdkInitState.Initializing) return Task.FromResult(LastResult);
        // Run is synchronous, so on one thread only a call from inside the initializer gets here.
        // It receives the unfinished task and must not block on it.
        if (State == OperationsSdkInitState.Initializing && initializationSource != null) return initializationSource.Task;

        // The local variable lets the task finish even if a reset clears the field while the
        // initializer runs.
        var source = initializationSource = new TaskCompletionSource<OperationsSdkInitResult>();
        State = OperationsSdkInitState.Initializing;
        OperationsSdkInitResult result = Run(initializer, sdkInstance);
        // Result and state are set before the task completes, because code waiting on it may run
        // inside SetResult and read them.
        LastResult = result;
        State = result.State;
        source.SetResult(result);
        return source.Task;
    }

    /// <summary>The program starts again from its first scene, which starts the SDK anew.</summary>
    public static void ResetForApplicationRestart()
    {
        State = OperationsSdkInitState.NotStarted;
        LastResult = null;
        initializationSource = null;
    }

    public static void ResetRuntimeState() => ResetForApplicationRestart();

    private static OperationsSdkInitResult Run(IOperationsSdkInitializer? initializer, SceneObject? sdkInstance)
    {
        if (initializer == null) return OperationsSdkInitResult.Failed("INITIALIZER_MISSING", "运营 SDK 初始化器为空", "");
        try
        {
            return initializer.Initialize(sdkInstance) ?? OperationsSdkInitResult.Failed("RESULT_MISSING", "运营 SDK 初始化器返回了空结果", "");
        }
        catch (Exception exception)
        {
            return OperationsSdkInitResult.Failed("INITIALIZE_EXCEPTION", exception.ToString(), "");
        }
    }
}

/// <summary>Leaves the SDK out.</summary>
public sealed class DisabledSdkInitializer(string reason) : IOperationsSdkInitializer
{
    public OperationsSdkInitResult Initialize(SceneObject? sdkObject)
    {
        if (sdkObject.Exists()) sdkObject.Active = false;
        return OperationsSdkInitResult.Skipped(reason);
    }
}
