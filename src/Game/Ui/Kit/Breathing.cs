namespace HammerHatch.Ui;

/// <summary>Lets a light swell and fade, also in a pause.</summary>
public sealed class Breathing : Component, IFrameUpdate
{
    private float time;

    public required Image Light { get; init; }

    /// <summary>Its strength at the least, and when it shines most.</summary>
    public float Least { get; init; } = 0.5f;

    /// <inheritdoc cref="Least"/>
    public float Most { get; init; } = 1;

    public float Seconds { get; init; } = 3;

    public void FrameUpdate()
    {
        time = (time + Time.UnscaledDelta / Seconds) % 1;
        Light.Color = Light.Color.WithAlpha(Least + (Most - Least) * (0.5f + 0.5f * MathF.Sin(time * MathF.Tau)));
    }
}
