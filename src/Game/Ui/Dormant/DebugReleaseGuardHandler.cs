namespace HammerHatch.Ui;

/// <summary>Takes its object away where the developer's tools are off; for things on pages that only developers may see.</summary>
public sealed class DebugReleaseGuardHandler : Component
{
    public static bool ShouldDestroy() => !DebugToolRuntime.IsEnabled;

    protected override void OnCreate()
    {
        if (!ShouldDestroy()) return;
        Object.Active = false;
        Object.Destroy();
    }
}
