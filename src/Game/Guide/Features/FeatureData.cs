using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Guide;

/// <summary>What opens a feature.</summary>
public enum FeatureUnlockConditionType
{
    /// <summary>Open from the start.</summary>
    None = 0,

    /// <summary>A campaign level is reached.</summary>
    Level = 1,

    /// <summary>The player has lost for the first time.</summary>
    FirstDefeat = 2,

    /// <summary>Never in this version.</summary>
    Coming = 99,
}

/// <summary>Where a feature's button stands on the lobby.</summary>
public enum FeatureEntranceType
{
    None = 0,
    Left = 1,
    Right = 2,
}

/// <summary>A part of the game that opens as the player gets on.</summary>
public sealed class FeatureData : DataAsset
{
    /// <summary>What code, saves and other tables call it.</summary>
    public string featureName => Name;

    /// <summary>What opens it. It stays at Coming until it can be played.</summary>
    public FeatureUnlockConditionType unlockConditionType { get; set; } = FeatureUnlockConditionType.Coming;

    /// <summary>Chapter of the level that opens it, from 1.</summary>
    public int unlockChapterID { get; set; }

    /// <summary>Number of that level in its chapter, from 1.</summary>
    public int unlockLevelID { get; set; }

    /// <summary>Whether its opening is shown as an event of its own.</summary>
    public bool showUnlockPresentation { get; set; }

    /// <summary>Sequence that is told right after that.</summary>
    [RowName(typeof(PlotSequenceData))]
    public string? postUnlockPlotSequenceId { get; set; }

    /// <summary>Place among several that open together, the lowest first.</summary>
    public int unlockPresentationOrder { get; set; }

    /// <summary>Templates that are loaded before it is opened.</summary>
    public UIPreloadProfile? uiPreloadProfile { get; set; }

    /// <summary>Where its button stands; its template is "feature_entrance_" + its name.</summary>
    public FeatureEntranceType entranceType { get; set; }

    /// <summary>The land that lies at night behind its closed page; "" for the ground of all pages.</summary>
    public string coverLand { get; set; } = "";

    /// <summary>Key of the name that players read.</summary>
    public string displayNameKey => "feature:" + Name + ".name";

    /// <summary>Key of the line that says what it is.</summary>
    public string descriptionKey => "feature:" + Name + ".description";

    /// <summary>Drawing of its icon.</summary>
    public string icon => "icon_feature_" + ShortName;

    /// <summary>Its name without the word that some of them begin with; so its drawing and its red dot are called.</summary>
    public string ShortName => Name.StartsWith("feature_", StringComparison.Ordinal) ? Name["feature_".Length..] : Name;

    /// <summary>"2-10": the level that opens it.</summary>
    public string GetUnlockLevelLabel() => LevelUtility.GetChapterLevelLabel(unlockChapterID, unlockLevelID);
}
