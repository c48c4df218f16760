using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Keeps hammer and egg of the waiting sign in motion, also in a pause.</summary>
public sealed class Spinner : Component, IFrameUpdate
{
    /// <summary>Degrees to which the hammer is raised.</summary>
    private const float Swing = 34;

    private float time;

    public required RectTransform Egg { get; init; }

    public required RectTransform Hammer { get; init; }

    public void FrameUpdate()
    {
        time = (time + Time.UnscaledDelta) % 1;
        // Slowly up, quickly down at 0.62, a small rebound, then the egg wobbles off the blow.
        float raised = time < 0.5f ? EaseCurves.SmoothStep(time / 0.5f) : time < 0.62f ? 1 - (time - 0.5f) / 0.12f : 0.12f * MathF.Max(0, MathF.Sin((time - 0.62f) * 12));
        Hammer.LocalRotation = -Swing * MathF.Max(0, raised);
        float since = time >= 0.62f ? time - 0.62f : time + 0.38f, wobble = MathF.Exp(-since * 7);
        Egg.LocalRotation = 7 * wobble * MathF.Sin(since * 26);
        Egg.LocalScale = new Vector2(1 + 0.05f * wobble * MathF.Cos(since * 22), 1 - 0.05f * wobble * MathF.Cos(since * 22));
    }
}
