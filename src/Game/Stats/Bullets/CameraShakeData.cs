using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>One way in which the camera shakes. Read the resolved values.</summary>
public sealed class CameraShakeData : DataAsset
{
    /// <summary>Seconds.</summary>
    public float duration { get; set; } = 0.25f;

    /// <summary>World units to either side, across and up.</summary>
    public Vector2 positionStrength { get; set; } = new(0.15f, 0.1f);

    /// <summary>Turns a second.</summary>
    public float frequency { get; set; } = 24;

    /// <summary>How quickly it fades; 1 fades evenly.</summary>
    public float decayPower { get; set; } = 1.5f;

    /// <summary>Only for what happens in the picture.</summary>
    public bool onlyWhenVisible { get; set; } = true;

    /// <summary>How far from the picture's edge that must be, as a share of the picture.</summary>
    public float viewportPadding { get; set; } = 0.02f;

    public float ResolvedDuration => MathF.Max(duration, 0.01f);

    public Vector2 ResolvedPositionStrength => Vector2.Max(positionStrength, Vector2.Zero);

    public float ResolvedFrequency => MathF.Max(frequency, 0.1f);

    public float ResolvedDecayPower => MathF.Max(decayPower, 0.1f);

    public float ResolvedViewportPadding => Math.Clamp(viewportPadding, 0, 0.4f);
}
