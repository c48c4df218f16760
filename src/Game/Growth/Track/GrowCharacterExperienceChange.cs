namespace HammerHatch.Growth;

/// <summary>One gain of know-how: where the hero stood before it and after. Saved with the campaign's last settlement.</summary>
public sealed class GrowCharacterExperienceChange
{
    public int turn { get; set; }
    public int previousLevel { get; set; }
    public int previousExperience { get; set; }
    public int currentLevel { get; set; }
    public int currentExperience { get; set; }
    public int gainedExperience { get; set; }

    [System.Text.Json.Serialization.JsonIgnore]
    public bool HasProgressChanged => previousLevel != currentLevel || previousExperience != currentExperience;

    public GrowCharacterExperienceChange Clone() => (GrowCharacterExperienceChange)MemberwiseClone();
}
