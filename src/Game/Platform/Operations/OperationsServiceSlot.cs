namespace HammerHatch.Platform;

/// <summary>Keeps the service that was chosen at the program's start. A second choice changes nothing.</summary>
internal sealed class OperationsServiceSlot<TService> where TService : class
{
    private bool isConfigured;

    /// <summary>The chosen service; null before the choice.</summary>
    public TService? Service { get; private set; }

    /// <param name="create">Makes the SDK's own service.</param>
    /// <param name="disabled">Makes the one that does without, for a reason.</param>
    public void Configure(OperationsSdkInitResult? sdkResult, Func<IOperationsSdk, TService> create, Func<string, TService> disabled)
    {
        if (isConfigured) return;
        Service = sdkResult?.State == OperationsSdkInitState.Initialized && OperationsSdkRuntime.Sdk is { } sdk
            ? create(sdk)
            : disabled(sdkResult == null ? "运营 SDK 初始化结果为空" : "运营 SDK 状态为 " + sdkResult.State);
        isConfigured = true;
    }

    public void Reset()
    {
        Service = null;
        isConfigured = false;
    }
}
