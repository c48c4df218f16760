namespace HammerHatch.Battle;

/// <summary>What the campaign asks for beyond its stages.</summary>
public sealed class CampaignBalance : BalanceData<CampaignBalance>
{
    /// <summary>The first battle of a day that brings half.</summary>
    public int fatiguedFrom { get; set; } = 300;

    /// <summary>The first that brings nothing but hammers.</summary>
    public int exhaustedFrom { get; set; } = 500;

    /// <summary>More health of all enemies in the very first stage.</summary>
    public float firstStageHealth { get; set; } = 10;

    /// <summary>More damage of its Common enemies.</summary>
    public float firstStageDamage { get; set; } = 20;

    public override bool TryValidate(out string error)
    {
        error = fatiguedFrom < 1 || exhaustedFrom < fatiguedFrom ? "fatiguedFrom must be at least 1 and at most exhaustedFrom"
            : !(firstStageHealth >= 0 && firstStageDamage >= 0) ? "the first stage cannot take from its enemies"
            : "";
        return error.Length == 0;
    }
}
