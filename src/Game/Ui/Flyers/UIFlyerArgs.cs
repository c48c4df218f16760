namespace HammerHatch.Ui;

/// <summary>
/// Several icons that fly together. Starts count from the middle of the screen, goals are places of the user interface's world. Tuning
/// values that are not above 0 take the motion's own.
/// </summary>
public sealed class UIFlyerBatchArgs
{
    public Vector2 spawmPoint;
    public Vector3 targetPoint;

    /// <summary>The item whose icon flies.</summary>
    public string targetName = "";

    /// <summary>How far around its beginning the flight spreads. Callers write the name this way.</summary>
    public int spawmCircleRadius;

    /// <summary>How many; each motion has a limit.</summary>
    public int flyerNum;

    /// <summary>An item whose icon flies instead, for motions that know it.</summary>
    public string flyerIconName = "";

    /// <summary>Sound once at the start.</summary>
    public string sfxDrop = "";

    /// <summary>Sound at each arrival.</summary>
    public string sfxCollect = "";

    public Action? onFlyerArrive;

    public float riseDuration, hoverDuration, toTargetDuration, riseHeight, hoverSpread, toTargetArcHeight, toTargetPeakScale, arriveEndScale;
    public float toFinalScaleDuration;
}

/// <summary>What a motion needs to show something.</summary>
public interface IUIFlyerFlightHost
{
    /// <summary>Makes an icon at a place counted from the middle of the screen.</summary>
    Task<UIFlyerView> SpawnFlyerAsync(Vector2 spawmPosition);

    /// <summary>Shows for a moment that something has arrived at a place.</summary>
    Task PlayImpactAtAsync(Vector3 targetPosition);
}

/// <summary>A way in which a batch flies. It ends when the last icon is on its way.</summary>
public interface IUIFlyerBatchFlight
{
    Task RunAsync(IUIFlyerFlightHost host, UIFlyerBatchArgs args);
}

/// <summary>An icon on its way.</summary>
public sealed class UIFlyerView : Component
{
    public required Engine.Ui.Image image { get; init; }

    public void OnItemFlyEnd() => Object.Destroy();
}
