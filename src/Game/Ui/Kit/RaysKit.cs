namespace HammerHatch.Ui;

/// <summary>Light that streams from behind what is to be admired.</summary>
public static class RaysKit
{
    /// <summary>Slowly turning rays about a place.</summary>
    /// <param name="length">Pixels from the middle to their ends.</param>
    /// <param name="alpha">How bright they are.</param>
    public static SceneObject Rays(this SceneObject parent, float x, float y, float length, float alpha = 0.3f, int count = 18)
    {
        SceneObject rays = parent.Box("rays", x, y, 0, 0);
        for (int i = 0; i < count; i++)
        {
            SceneObject spoke = rays.Box("ray", 0, 0, 0, 0);
            Image ray = spoke.Icon("light", "fx_levelup_ray", 0, -length / 2, length);
            ray.Color = ray.Color.WithAlpha(alpha);
            spoke.Transform.LocalRotation = i * 360f / count;
        }
        rays.Add(new Turning());
        return rays;
    }
}

/// <summary>Turns its object evenly, also in a pause.</summary>
public sealed class Turning : Component, IFrameUpdate
{
    public float DegreesPerSecond { get; init; } = 6;

    public void FrameUpdate() => Transform.LocalRotation += DegreesPerSecond * Time.UnscaledDelta;
}
