using System.Numerics;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Tweens;

public abstract partial class Tween
{
    /// <summary>A number on its way; the function shows it.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> apply) =>
        new ValueTween(null, apply, null, static (apply, v) => ((Action<float>)apply)(v.X), new Vector4(from), new Vector4(to), seconds);

    /// <summary>The same for a field of an object that may be destroyed meanwhile; a function without closure costs nothing.</summary>
    public static Tween Value<T>(T target, float from, float to, float seconds, Action<T, float> apply) where T : class =>
        new ValueTween(target, (target, apply), null, static (state, v) =>
        {
            var (target, apply) = ((T, Action<T, float>))state;
            apply(target, v.X);
        }, new Vector4(from), new Vector4(to), seconds);

    /// <summary>A whole number on its way, rounded to the nearest; exact at its end however large.</summary>
    public static Tween Count(long from, long to, float seconds, Action<long> apply) =>
        new ProgressTween(null, seconds, p => apply(p >= 1 ? to : from + (long)Math.Round(((double)to - from) * p)));

    /// <summary>A text that takes the place of another, letter by letter from the left.</summary>
    public static Tween Text(string from, string to, float seconds, Action<string> apply) =>
        new ProgressTween(null, seconds, p =>
        {
            int written = (int)(Math.Clamp(p, 0, 1) * Math.Max(from.Length, to.Length) + 0.001f);
            apply(string.Concat(to.AsSpan(0, Math.Min(written, to.Length)), from.AsSpan(Math.Min(written, from.Length))));
        });

    /// <summary>Calls something after some time.</summary>
    public static Tween Call(float seconds, Action action) => new DelayTween(seconds).OnComplete(action);

    /// <summary>An empty line of time, to be filled with tweens, pauses and calls.</summary>
    public static Sequence Sequence() => new();

    /// <summary>Ends all tweens of a target, where they are or at their ends; answers how many there were.</summary>
    public static int KillAll(object target, bool complete = false) => EngineRuntime.Current.Tweens.Kill(target, complete);
}
