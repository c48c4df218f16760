/*
 * Draws a triangle whose three corners lie on axes running out from a shared centre, each as far
 * out as one value between 0 and 1. SetAttributes stores the values and starts a tween that calls
 * Grow with a rising progress. Grow keeps that progress and calls Refresh, and Change lays the
 * quads from the stored values alone, so it can run at any moment of the tween. Disabling the view
 * ends the tween.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Pets;

/// <summary>What a pet is good at, as a triangle between damage, health and tempo that grows out of the middle.</summary>
public sealed class PetBaseAttributeRadarView : GraphicEffect
{
    public const float RevealStartProgress = 0.08f, RevealDuration = 0.5f;

    /// <summary>
    /// Full thickness of an outline; Line puts half of it on each side.
    /// </summary>
    private const float EdgeWidth = 7;

    /// <summary>Tips of the axes as shares of the frame, counted from its lower left corner.</summary>
    public static readonly Vector2 DamageEndNormalized = new(0.5f, 0.890625f), HealthEndNormalized = new(0.0546875f, 0.125f), AttackSpeedEndNormalized = new(0.94140625f, 0.125f);

    /// <summary>
    /// Mean of the three tips, about (0.499, 0.380). It has to stay below them, because static
    /// fields are initialised in the order they are written.
    /// </summary>
    public static readonly Vector2 RadarCenterNormalized = (DamageEndNormalized + HealthEndNormalized + AttackSpeedEndNormalized) / 3;

    private Tween? revealTween;

    public Rgba fillColor { get; init; } = Rgba.Hex("63E6FF");

    public Rgba EdgeColor { get; init; } = Rgba.Hex("14809A");

    /// <summary>Lengths of the axes, 0 to 1.</summary>
    public float damageNormalized { get; private set; } = 1;

    /// <inheritdoc cref="damageNormalized"/>
    public float healthNormalized { get; private set; } = 1;

    /// <inheritdoc cref="damageNormalized"/>
    public float attackSpeedNormalized { get; private set; } = 1;

    public float revealProgress { get; private set; } = 1;

    public void SetAttributes(float damage, float health, float attackSpeed)
    {
        damageNormalized = Math.Clamp(damage, 0, 1);
        healthNormalized = Math.Clamp(health, 0, 1);
        attackSpeedNormalized = Math.Clamp(attackSpeed, 0, 1);
        // An older tween would otherwise go on writing revealProgress against the new one.
        StopRevealAnimation();
        // Applied at once, so that the new values are not seen at the previous size before the
        // tween's first step.
        Grow(RevealStartProgress);
        revealTween = Tween.Value(RevealStartProgress, 1, RevealDuration, Grow).WithEase(Ease.OutCubic).Unscaled();
    }

    /// <summary>Stops the growing where it is.</summary>
    public void StopRevealAnimation()
    {
        revealTween?.Kill();
        revealTween = null;
    }

    public override void Change(DrawList list, in Matrix3x2 place, float alpha)
    {
        list.Clear();
        Area frame = Rect.LocalRect;
        float reveal = Math.Clamp(revealProgress, 0, 1);
        Vector2 damage = Corner(DamageEndNormalized, damageNormalized, place), health = Corner(HealthEndNormalized, healthNormalized, place), speed = Corner(AttackSpeedEndNormalized, attackSpeedNormalized, place);
        Ink ink = Ink.Tint(fillColor.WithAlpha(fillColor.A * 0.78f * alpha)), edge = Ink.Tint(EdgeColor.WithAlpha(alpha));
        // The face is a quad with its last corner given twice, which makes it a triangle.
        ref Quad face = ref list.Add(0, ink);
        (face.A, face.B, face.C, face.D) = (damage, health, speed, speed);
        Line(damage, health);
        Line(health, speed);
        Line(speed, damage);

        Vector2 Corner(Vector2 end, float length, in Matrix3x2 at)
        {
            // At a length of 0.5 and full reveal, the damage corner is half way up its axis: 0.380
            // + (0.891 - 0.380) * 0.5 = 0.635 of the frame's height.
            Vector2 share = RadarCenterNormalized + (end - RadarCenterNormalized) * length * reveal;
            return Vector2.Transform(new Vector2(frame.X + frame.Width * share.X, frame.Y + frame.Height * share.Y), at);
        }

        void Line(Vector2 from, Vector2 to)
        {
            Vector2 way = to - from;
            // Corners less than 0.1 apart get no line; normalizing a way of zero length would give
            // NaN.
            if (way.LengthSquared() < 0.01f) return;
            // Both vectors are 3.5 long. The first lengthens the line at its two ends, so that
            // outlines overlap at the corners; the second, turned by a right angle, gives it its
            // thickness.
            Vector2 along = Vector2.Normalize(way) * (EdgeWidth / 2), aside = new(-along.Y, along.X);
            ref Quad line = ref list.Add(0, edge);
            (line.A, line.B, line.C, line.D) = (from - along + aside, to + along + aside, to + along - aside, from - along - aside);
        }
    }

    protected override void OnDisable()
    {
        StopRevealAnimation();
        base.OnDisable();
    }

    private void Grow(float progress)
    {
        revealProgress = progress;
        Refresh();
    }
}
