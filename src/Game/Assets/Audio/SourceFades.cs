using HammerHatch.Engine.Audio;

namespace HammerHatch.Assets;

/// <summary>
/// Volumes that change over scaled time. One runs for each source: a new fade takes the place of the one before, which could else
/// silence what was begun since.
/// </summary>
internal sealed class SourceFades(Component owner)
{
    private readonly Dictionary<AudioSource, Routine> running = [];

    /// <param name="stop">Stop the source once it has gone silent.</param>
    public void Start(AudioSource source, float target, float duration, bool stop = false)
    {
        End(source);
        Routine routine = owner.StartRoutine(Fade(source, target, duration, stop));
        if (routine.IsRunning) running[source] = routine;
    }

    /// <summary>Leaves the volume where it is.</summary>
    public void End(AudioSource source)
    {
        if (running.Remove(source, out Routine? routine)) routine.Stop();
    }

    private IEnumerator<RoutineWait> Fade(AudioSource source, float target, float duration, bool stop)
    {
        float start = source.Volume;
        for (float elapsed = 0; elapsed < duration;)
        {
            yield return RoutineWait.NextFrame;
            elapsed += Time.Delta;
            source.Volume = start + (target - start) * Math.Clamp(elapsed / duration, 0, 1);
        }
        source.Volume = target;
        if (stop && target <= 0) source.Stop();
        running.Remove(source);
    }
}
