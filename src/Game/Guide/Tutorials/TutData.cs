using HammerHatch.Engine.Assets;

namespace HammerHatch.Guide;

/// <summary>One button to be tapped.</summary>
public sealed class TutStep
{
    /// <summary>The button's id; see <see cref="TutorialButtonTarget"/>.</summary>
    public string buttonId { get; set; } = "";

    /// <summary>The hand comes from the left, for buttons at the right edge.</summary>
    public bool mirrored { get; set; }

    /// <summary>Key of what is said beside it; "" for the hand alone.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string textKey { get; set; } = "";

    /// <summary>The step ends with this action instead of with the tap.</summary>
    [RowName(typeof(ActionData))]
    public string finishAction { get; set; } = "";

    /// <summary>Seconds that it waits for its button before the tutorial gives up.</summary>
    public float timeoutSeconds { get; set; } = 30;

    /// <summary>The whole tutorial is left out while this feature is closed.</summary>
    [RowName(typeof(FeatureData))]
    public string skipWhenFeatureLocked { get; set; } = "";

    /// <summary>It is left out, without waiting, where its button does not show right away.</summary>
    public bool isOptional { get; set; }
}

/// <summary>Shows where to tap, button after button.</summary>
public sealed class TutData : DataAsset
{
    /// <summary>What sequences call it.</summary>
    public string tutName => Name;

    /// <summary>Key of the name of who explains.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string speakerNameKey { get; set; } = "speaker:marl";

    /// <summary>Drawing of who explains.</summary>
    public string speakerPicture { get; set; } = "speaker_marl";

    /// <summary>The buttons in their order.</summary>
    public List<TutStep> listStep { get; set; } = [];
}

/// <summary>The table of all tutorials.</summary>
public sealed class TutDataCollection : GameDataCollectionBase
{
    /// <summary>All tutorials.</summary>
    [AllRows]
    public List<TutData>? listTutData { get; set; }

    public override void InitializeRuntime() => AllTut.Rows = (listTutData ?? []).ToDictionary(row => row.Name, StringComparer.Ordinal);
}

public static class AllTut
{
    public static Dictionary<string, TutData> Rows { get; internal set; } = [];

    public static TutData? Find(string? tutName) => string.IsNullOrEmpty(tutName) ? null : Rows.GetValueOrDefault(tutName);
}
