namespace HammerHatch.Core;

/// <summary>Routines that call back later; the caller starts them on a component, with whose object they end.</summary>
public static class TimerTick
{
    /// <param name="duration">Seconds of scaled time.</param>
    public static IEnumerator<RoutineWait> Start(float duration, Action callback) => Start(duration, false, callback);

    /// <param name="duration">Seconds of scaled time.</param>
    /// <param name="repeat">Calls back again after each further duration.</param>
    public static IEnumerator<RoutineWait> Start(float duration, bool repeat, Action callback)
    {
        do
        {
            yield return RoutineWait.ForSeconds(duration);
            callback();
        }
        while (repeat);
    }

    /// <param name="time">Seconds of real time.</param>
    public static IEnumerator<RoutineWait> StartRealtime(float time, Action callback)
    {
        double due = Engine.Runtime.Time.RealNow + time;
        yield return RoutineWait.Until(() => Engine.Runtime.Time.RealNow >= due);
        callback();
    }

    /// <summary>Calls back at the end of this frame.</summary>
    public static IEnumerator<RoutineWait> NextFrame(Action callback)
    {
        yield return RoutineWait.EndOfFrame;
        callback();
    }
}
