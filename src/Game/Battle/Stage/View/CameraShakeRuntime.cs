using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>The shakes that run at the same time, added up.</summary>
internal sealed class CameraShakeRuntime
{
    /// <summary>Farther than this, in world units, the view is never thrown, however much happens.</summary>
    private const float MaximumCombinedOffset = 0.55f;

    private readonly List<ActiveShake> activeShakes = [];
    private int nextSeed;

    /// <summary>False where the shake has no strength, or happens where the camera does not look.</summary>
    public bool Play(CameraShakeData? data, Camera? camera, Vector3 worldPosition)
    {
        if (data == null || !camera.Exists()) return false;
        Vector2 strength = data.ResolvedPositionStrength;
        if (!(strength.LengthSquared() > float.Epsilon)) return false;
        if (data.onlyWhenVisible && !Sees(camera, worldPosition, data.ResolvedViewportPadding)) return false;
        int n = ++nextSeed;
        activeShakes.Add(new ActiveShake
        {
            Duration = data.ResolvedDuration, Strength = strength, Frequency = data.ResolvedFrequency, DecayPower = data.ResolvedDecayPower,
            SeedX = 3.17f * n + 17.31f, SeedY = 5.29f * n + 41.73f,
        });
        return true;
    }

    /// <summary>Moves all shakes on and answers by how much the view is off its place.</summary>
    public Vector3 Evaluate(float seconds)
    {
        Vector2 offset = Vector2.Zero;
        for (int i = activeShakes.Count - 1; i >= 0; i--)
        {
            ActiveShake shake = activeShakes[i];
            shake.Elapsed += MathF.Max(seconds, 0);
            float progress = Math.Clamp(shake.Elapsed / shake.Duration, 0, 1), turn = shake.Elapsed * shake.Frequency;
            var swing = new Vector2(2 * Noise.At(shake.SeedX, turn) - 1, 2 * Noise.At(shake.SeedY, turn) - 1);
            offset += swing * shake.Strength * MathF.Pow(1 - progress, shake.DecayPower);
            if (progress < 1) activeShakes[i] = shake;
            else activeShakes.RemoveAt(i);
        }
        float length = offset.Length();
        if (length > MaximumCombinedOffset) offset *= MaximumCombinedOffset / length;
        return new Vector3(offset, 0);
    }

    public void Clear() => activeShakes.Clear();

    public static bool Sees(Camera? camera, Vector3 worldPosition, float padding)
    {
        if (!camera.Exists() || !camera.IsActiveAndEnabled) return false;
        Vector3 at = camera.WorldToViewport(worldPosition);
        return at.Z > 0 && at.X >= padding && at.X <= 1 - padding && at.Y >= padding && at.Y <= 1 - padding;
    }

    private struct ActiveShake
    {
        public float Duration, Frequency, DecayPower, Elapsed, SeedX, SeedY;
        public Vector2 Strength;
    }
}
