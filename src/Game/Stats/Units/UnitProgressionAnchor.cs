namespace HammerHatch.Stats;

/// <summary>One point of the curve that unit strength follows along the stages.</summary>
public sealed class UnitProgressionAnchor
{
    /// <summary>Stage number, from 1.</summary>
    public int stage { get; set; } = 1;

    /// <summary>Factor of damage and health at that stage.</summary>
    public float multiplier { get; set; } = 1;

    /// <summary>Kept by hand when the curve is computed anew.</summary>
    public bool locked { get; set; }
}
