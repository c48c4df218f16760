using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Tweens;

/// <summary>Moves all running tweens once a frame, in the order in which they were made.</summary>
internal sealed class TweenRunner
{
    private readonly FrameClock clock;
    private Tween?[] running = new Tween?[64];
    private int count;

    public TweenRunner(EngineRuntime runtime)
    {
        clock = runtime.Clock;
        runtime.OnPhase(FramePhase.Animate, Step);
    }

    public void Add(Tween tween)
    {
        if (count == running.Length) Array.Resize(ref running, count * 2);
        running[count++] = tween;
    }

    /// <summary>Ends all tweens of a target and answers how many.</summary>
    public int Kill(object target, bool complete)
    {
        int killed = 0;
        for (int i = 0; i < count; i++)
        {
            if (running[i] is not { IsAlive: true, IsNested: false } tween || !ReferenceEquals(tween.Target, target)) continue;
            tween.Kill(complete);
            killed++;
        }
        return killed;
    }

    private void Step()
    {
        // What is made by a callback of this round moves from the next frame on.
        int round = count;
        for (int i = 0; i < round; i++)
        {
            Tween tween = running[i]!;
            if (!tween.Advance(tween.IsUnscaled ? clock.UnscaledDelta : clock.Delta)) running[i] = null;
        }

        int kept = 0;
        for (int i = 0; i < count; i++)
            if (running[i] is { } tween) running[kept++] = tween;
        Array.Clear(running, kept, count - kept);
        count = kept;
    }
}
