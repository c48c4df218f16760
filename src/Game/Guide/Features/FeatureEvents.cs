using HammerHatch.Ui;

namespace HammerHatch.Guide;

public static class EventNameFeature
{
    /// <summary>Features may have opened: locks and entrances are up to date.</summary>
    public const string EVENT_FEATURE_ENTRANCE_INIT = "EVENT_FEATURE_ENTRANCE_INIT";

    /// <summary>The player has just seen a feature open.</summary>
    public const string EVENT_FEATURE_ENTRANCE_SHOW_UI = "EVENT_FEATURE_ENTRANCE_SHOW_UI";
}

public sealed class UIFeatureEntranceArgs : UIBaseArgs;

public sealed class UIFeatureEntranceShowArgs : UIBaseArgs
{
    public string featureName = "";
}
