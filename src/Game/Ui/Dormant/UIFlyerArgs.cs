namespace HammerHatch.Ui;

/// <summary>One icon that flies from a place (counted from the middle of the screen) to a place of the user interface's world.</summary>
public sealed class UIFlyerArgs
{
    public string rewardName = "";
    public Vector2 spawmPos;
    public Vector2 targetPos;
    public float scale = 1;

    /// <summary>Seconds before it sets out.</summary>
    public float delay;
}

/// <summary>A way in which a single icon flies.</summary>
public interface IUIFlyerSingleFlight
{
    Task RunAsync(IUIFlyerFlightHost host, UIFlyerArgs args);
}
