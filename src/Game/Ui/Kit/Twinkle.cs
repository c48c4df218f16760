namespace HammerHatch.Ui;

/// <summary>Lets a spark come and go, also in a pause.</summary>
public sealed class Twinkle : Component, IFrameUpdate
{
    private const float Round = 1.6f;

    private float time;

    /// <summary>Share of a round by which it comes later than others.</summary>
    public float Delay { get; init; }

    public void FrameUpdate()
    {
        time += Time.UnscaledDelta;
        float wave = MathF.Sin((time / Round - Delay) * MathF.Tau);
        Transform.LocalScale = new Vector2(0.75f + 0.3f * wave);
    }
}
