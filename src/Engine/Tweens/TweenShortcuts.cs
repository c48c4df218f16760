using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Tweens;

/// <summary>
/// Tweens of what an object has. They start from the value that is there when they begin; the object that is written before the
/// dot is their target.
/// </summary>
public static class TweenShortcuts
{
    /// <summary>Moves to a place in the world.</summary>
    public static Tween TweenPosition(this Transform transform, Vector3 to, float seconds) =>
        Make(transform, new Vector4(to, 0), seconds, static t => new Vector4(t.Position, 0), static (t, v) => t.Position = v.AsVector3());

    /// <summary>Moves to a place relative to the parent.</summary>
    public static Tween TweenLocalPosition(this Transform transform, Vector3 to, float seconds) =>
        Make(transform, new Vector4(to, 0), seconds, static t => new Vector4(t.LocalPosition, 0), static (t, v) => t.LocalPosition = v.AsVector3());

    public static Tween TweenLocalX(this Transform transform, float to, float seconds) =>
        Make(transform, new Vector4(to), seconds, static t => new Vector4(t.LocalPosition.X), static (t, v) => t.LocalPosition = t.LocalPosition with { X = v.X });

    public static Tween TweenLocalY(this Transform transform, float to, float seconds) =>
        Make(transform, new Vector4(to), seconds, static t => new Vector4(t.LocalPosition.Y), static (t, v) => t.LocalPosition = t.LocalPosition with { Y = v.X });

    /// <summary>Moves the pivot relative to the anchors.</summary>
    public static Tween TweenAnchored(this RectTransform rect, Vector2 to, float seconds) =>
        Make(rect, new Vector4(to, 0, 0), seconds, static r => new Vector4(r.AnchoredPosition, 0, 0), static (r, v) => r.AnchoredPosition = new Vector2(v.X, v.Y));

    public static Tween TweenAnchoredX(this RectTransform rect, float to, float seconds) =>
        Make(rect, new Vector4(to), seconds, static r => new Vector4(r.AnchoredPosition.X), static (r, v) => r.AnchoredPosition = r.AnchoredPosition with { X = v.X });

    public static Tween TweenAnchoredY(this RectTransform rect, float to, float seconds) =>
        Make(rect, new Vector4(to), seconds, static r => new Vector4(r.AnchoredPosition.Y), static (r, v) => r.AnchoredPosition = r.AnchoredPosition with { Y = v.X });

    public static Tween TweenScale(this Transform transform, Vector2 to, float seconds) =>
        Make(transform, new Vector4(to, 0, 0), seconds, static t => new Vector4(t.LocalScale, 0, 0), static (t, v) => t.LocalScale = new Vector2(v.X, v.Y));

    public static Tween TweenScale(this Transform transform, float to, float seconds) => transform.TweenScale(new Vector2(to), seconds);

    /// <summary>Turns to an angle in degrees, relative to the parent.</summary>
    /// <param name="fullTurns">Turns all the way from the present value, also beyond 360 degrees; else the shorter way round.</param>
    public static Tween TweenRotation(this Transform transform, float to, float seconds, bool fullTurns = false)
    {
        Func<Vector4, Vector4, Vector4>? shorter = fullTurns ? null : static (from, to) => new Vector4(from.X + MathF.IEEERemainder(to.X - from.X, 360));
        return Make(transform, new Vector4(to), seconds, static t => new Vector4(t.LocalRotation), static (t, v) => t.LocalRotation = v.X, shorter);
    }

    /// <summary>Turns by an angle in degrees.</summary>
    public static Tween TweenRotationBy(this Transform transform, float degrees, float seconds) =>
        Make(transform, new Vector4(degrees), seconds, static t => new Vector4(t.LocalRotation), static (t, v) => t.LocalRotation = v.X, static (from, by) => from + by);

    public static Tween TweenColor(this ITinted tinted, Rgba to, float seconds) =>
        Make(tinted, new Vector4(to.R, to.G, to.B, to.A), seconds,
            static t => new Vector4(t.Color.R, t.Color.G, t.Color.B, t.Color.A), static (t, v) => t.Color = new Rgba(v.X, v.Y, v.Z, v.W));

    /// <summary>Changes the alpha of a colour.</summary>
    public static Tween TweenAlpha(this ITinted tinted, float to, float seconds) =>
        Make(tinted, new Vector4(to), seconds, static t => new Vector4(t.Color.A), static (t, v) => t.Color = t.Color.WithAlpha(v.X));

    /// <summary>Changes the alpha of a group.</summary>
    public static Tween TweenAlpha(this IFaded faded, float to, float seconds) =>
        Make(faded, new Vector4(to), seconds, static f => new Vector4(f.Alpha), static (f, v) => f.Alpha = v.X);

    /// <summary>Moves with even speed (before the ease) along a smooth path from the present place through all points.</summary>
    /// <param name="points">Places to pass; the last one is the end.</param>
    /// <param name="perSegment">Straight pieces between two points.</param>
    /// <param name="local">Places are relative to the parent, not to the world.</param>
    public static Tween TweenPath(this Transform transform, ReadOnlySpan<Vector3> points, float seconds, int perSegment = 10, bool local = false)
    {
        Vector3[] through = [default, .. points];
        PathLine? line = null;
        return new ProgressTween(transform, seconds, p =>
        {
            if (line == null)
            {
                through[0] = local ? transform.LocalPosition : transform.Position;
                line = new PathLine(through, perSegment);
            }
            if (local) transform.LocalPosition = line.At(p);
            else transform.Position = line.At(p);
        });
    }

    private static ValueTween Make<T>(T target, Vector4 to, float seconds, Func<T, Vector4> read, Action<T, Vector4> write,
        Func<Vector4, Vector4, Vector4>? aim = null) where T : class =>
        new(target, new Access<T>(target, read, write), Access<T>.Read, Access<T>.Write, default, to, seconds) { Aim = aim };

    private sealed record Access<T>(T Target, Func<T, Vector4> Get, Action<T, Vector4> Set) where T : class
    {
        public static readonly Func<object, Vector4> Read = static state => ((Access<T>)state).Get(((Access<T>)state).Target);
        public static readonly Action<object, Vector4> Write = static (state, v) => ((Access<T>)state).Set(((Access<T>)state).Target, v);
    }
}
