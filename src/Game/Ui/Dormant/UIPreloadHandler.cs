namespace HammerHatch.Ui;

/// <summary>Loads the templates of its profile each time it is shown.</summary>
public sealed class UIPreloadHandler : Component
{
    public UIPreloadProfile? profile { get; init; }

    public bool preloadOnEnable { get; set; } = true;

    public void Preload() => UIPreloadControl.Preload(profile);

    protected override void OnEnable()
    {
        if (preloadOnEnable) Preload();
    }
}
