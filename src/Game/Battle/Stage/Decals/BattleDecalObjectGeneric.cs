using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>A plain picture on the ground, a little different each time. It fades before it goes.</summary>
public sealed class BattleDecalObjectGeneric : BattleDecalBase
{
    private const float FadeSeconds = 0.6f;

    /// <summary>Lies turned at random.</summary>
    public bool randomizeZRotation;

    /// <summary>Degrees, from and to.</summary>
    public Vector2 randomZRotationRange = new(-8, 8);

    private SpriteRenderer? picture;

    protected override void OnInit()
    {
        picture ??= Object.Find<SpriteRenderer>();
        Show(1);
        if (!randomizeZRotation) return;
        float low = MathF.Min(randomZRotationRange.X, randomZRotationRange.Y), high = MathF.Max(randomZRotationRange.X, randomZRotationRange.Y);
        SetLocalZRotationOffset(GameRandom.Looks.Between(low, high));
    }

    protected override void OnTick(float deltaTime) => Show((Data!.ResolvedLifeTime - LifeTimer) / FadeSeconds);

    private void Show(float opacity)
    {
        if (picture != null) picture.Color = picture.Color.WithAlpha(Math.Clamp(opacity, 0, 1));
    }
}
