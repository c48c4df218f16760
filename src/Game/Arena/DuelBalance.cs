namespace HammerHatch.Arena;

/// <summary>What a duel brings.</summary>
public sealed class DuelBalance : BalanceData<DuelBalance>
{
    /// <summary>Stamps for mounts.</summary>
    public int stampsForVictory { get; set; } = 4;

    /// <inheritdoc cref="stampsForVictory"/>
    public int stampsForDefeat { get; set; } = 2;

    /// <summary>Score for beating somebody stronger; the same for the player and for all who share his room.</summary>
    public int scoreAgainstStronger { get; set; } = 5;

    public int scoreAgainstEqual { get; set; } = 3;

    public int scoreAgainstWeaker { get; set; } = 1;

    public override bool TryValidate(out string error)
    {
        error = stampsForVictory < 1 || stampsForDefeat < 1 ? "a duel must bring a stamp"
            : scoreAgainstWeaker < 1 || scoreAgainstEqual < scoreAgainstWeaker || scoreAgainstStronger < scoreAgainstEqual
                ? "scores must be at least 1, and never less against somebody stronger"
            : "";
        return error.Length == 0;
    }
}
