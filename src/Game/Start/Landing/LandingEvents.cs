namespace HammerHatch.Start;

public static class EventNameLoading
{
    /// <summary>The start has come further.</summary>
    public const string EVENT_LOADING_REFRESH_UI = "EVENT_LOADING_REFRESH_UI";

    /// <summary>The loading screen is no longer needed.</summary>
    public const string EVENT_LOADING_CLOSE_UI = "EVENT_LOADING_CLOSE_UI";
}

/// <summary>How far the start has come.</summary>
public sealed class LandingUIArgs : EventArgs
{
    /// <summary>From 0 to 1.</summary>
    public float currentProgress;

    public bool isShowHintText;
}
