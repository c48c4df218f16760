using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>
/// Lets the picture of an effect breathe, turn and fade by itself. It does not end the effect. Switching it off puts everything back as
/// it was, so that a pooled effect begins clean.
/// </summary>
public sealed class BattleSpellVFXPulseHandler : Component, IFrameUpdate
{
    private const float ShortestDuration = 0.1f;

    /// <summary>What moves; its own object where it is not set.</summary>
    public Transform? visualRoot;

    /// <summary>What fades; the first one below it where it is not set.</summary>
    public SpriteRenderer? spriteRenderer;

    /// <summary>Seconds until it has faded out.</summary>
    public float duration = 6;

    public float fadeInDuration = 0.15f;
    public float fadeOutDuration = 0.3f;

    /// <summary>Share of its size, 0 to 1.</summary>
    public float pulseStrength = 0.08f;

    public float pulseCyclesPerSecond = 1.5f;

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed = 30;

    private Vector2 initialScale;
    private float initialRotation, elapsed;
    private Rgba initialColor = Rgba.White;
    private bool initialized;

    public void FrameUpdate()
    {
        elapsed += Time.Delta;
        Apply(elapsed);
    }

    /// <summary>Shows it as it is after a time.</summary>
    public void Apply(float time)
    {
        if (!initialized || visualRoot == null) return;
        float pulse = 1 + MathF.Sin(MathF.Tau * time * MathF.Max(0, pulseCyclesPerSecond)) * Math.Clamp(pulseStrength, 0, 1);
        visualRoot.LocalScale = initialScale * pulse;
        visualRoot.LocalRotation = initialRotation + rotationSpeed * time;
        if (spriteRenderer == null) return;
        float fadeIn = fadeInDuration > 0 ? Math.Clamp(time / fadeInDuration, 0, 1) : 1;
        float fadeOut = fadeOutDuration > 0 ? Math.Clamp((MathF.Max(ShortestDuration, duration) - time) / fadeOutDuration, 0, 1) : 1;
        spriteRenderer.Color = initialColor.WithAlpha(initialColor.A * MathF.Min(fadeIn, fadeOut));
    }

    public void ResolveReferences()
    {
        visualRoot ??= Transform;
        spriteRenderer ??= Object.Find<SpriteRenderer>();
    }

    public void CaptureInitialState()
    {
        if (initialized || visualRoot == null) return;
        (initialScale, initialRotation, initialColor) = (visualRoot.LocalScale, visualRoot.LocalRotation, spriteRenderer?.Color ?? Rgba.White);
        initialized = true;
    }

    public void RestoreInitialState()
    {
        if (!initialized || visualRoot == null) return;
        visualRoot.LocalScale = initialScale;
        visualRoot.LocalRotation = initialRotation;
        if (spriteRenderer != null) spriteRenderer.Color = initialColor;
    }

    protected override void OnCreate()
    {
        ResolveReferences();
        CaptureInitialState();
    }

    protected override void OnEnable()
    {
        ResolveReferences();
        CaptureInitialState();
        elapsed = 0;
        Apply(0);
    }

    protected override void OnDisable() => RestoreInitialState();
}
