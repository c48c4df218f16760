namespace HammerHatch.Engine.Tweens;

/// <summary>
/// Several tweens, pauses and calls on one line of time. Delay, loops, clock and target of the sequence count for all; a tween
/// that was added belongs to it and is no longer moved by the frame loop. Fill it in the call that makes it.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Step> steps = [];
    private double lastStart, lastPosition;

    private readonly record struct Step(double Start, Tween? Tween, Action? Call);

    internal Sequence() : base(null) => Ease = Ease.Linear;

    /// <summary>Runs a tween after all that was added before.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Runs a tween together with the one that was appended last.</summary>
    public Sequence Join(Tween tween) => Insert((float)lastStart, tween);

    /// <summary>Runs a tween from a moment of the sequence on.</summary>
    public Sequence Insert(float start, Tween tween)
    {
        if (double.IsInfinity(tween.TotalLength)) throw new ArgumentException("An endless tween cannot be part of a sequence.");
        tween.IsNested = true;
        Add(new Step(start, tween, null), start + tween.TotalLength);
        return this;
    }

    /// <summary>Adds a pause.</summary>
    public Sequence Wait(float seconds)
    {
        lastStart = Duration;
        Duration += MathF.Max(0, seconds);
        return this;
    }

    /// <summary>Calls something after all that was added before.</summary>
    public Sequence Call(Action action)
    {
        Add(new Step(Duration, null, action), Duration);
        return this;
    }

    private void Add(Step step, double end)
    {
        lastStart = step.Start;
        // Sorted by start; what starts together runs in the order in which it was added.
        int at = steps.Count;
        while (at > 0 && steps[at - 1].Start > step.Start) at--;
        steps.Insert(at, step);
        Duration = MathF.Max(Duration, (float)end);
    }

    private protected override void Begin() => lastPosition = -1;

    private protected override void Apply(float progress, int roundsBefore)
    {
        // At the end every step must be over, whatever the rounding.
        double position = progress >= 1 ? Duration + 1 : Math.Clamp(Eased(progress), 0, 1) * (double)Duration;
        if (position >= lastPosition)
        {
            for (int i = 0; i < steps.Count && IsAlive; i++)
            {
                Step step = steps[i];
                if (step.Start > position) break;
                if (step.Tween is { } tween) tween.Place(Math.Min(position - step.Start, tween.TotalLength));
                else if (step.Start > lastPosition) step.Call!();
            }
        }
        else
        {
            for (int i = steps.Count - 1; i >= 0; i--)
                if (steps[i].Tween is { } tween && steps[i].Start <= lastPosition) tween.Place(Math.Min(position - steps[i].Start, tween.TotalLength));
            // Back at the start, calls at its very beginning are due again.
            if (progress <= 0) position = -1;
        }
        lastPosition = position;
    }

    private protected override void Rewind()
    {
        for (int i = steps.Count - 1; i >= 0; i--) steps[i].Tween?.Reset();
        lastPosition = -1;
    }

    private protected override void Over()
    {
        foreach (Step step in steps) step.Tween?.End();
    }
}
