namespace HammerHatch.Growth;

/// <summary>What the track of practice asks for and gives.</summary>
public sealed class GrowBalance : BalanceData<GrowBalance>
{
    public int experiencePerLevel { get; set; } = 100;

    /// <summary>Percent that a reward adds to its attribute.</summary>
    public int rewardPercent { get; set; } = 2;

    /// <summary>Percent that every finished turn adds to health and damage.</summary>
    public int turnPercent { get; set; } = 10;

    public override bool TryValidate(out string error)
    {
        error = experiencePerLevel < 1 || rewardPercent < 1 || turnPercent < 1 ? "every number must be at least 1" : "";
        return error.Length == 0;
    }
}
