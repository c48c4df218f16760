namespace HammerHatch.Engine.Audio;

/// <summary>A gain that glides to where it is set within some 10 ms, since a jump would click.</summary>
internal struct SmoothGain(float start)
{
    private const float Share = .25f, Silent = .001f;

    private float now = start;

    public readonly bool IsSilent => now == 0;

    /// <summary>The gain at the start of the next block and its change with each frame.</summary>
    public (float Start, float Step) Towards(float target, int frames)
    {
        float start = now;
        now += (target - now) * Share;
        if (Math.Abs(target - now) < Silent) now = target;
        return (start, (now - start) / frames);
    }
}
