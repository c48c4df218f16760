namespace HammerHatch.Sdk;

// How long a level took, and how smoothly it ran.
public sealed partial class KVDEvent
{
    private const int LowRate = 30, WorstKept = 10;

    private readonly List<int> worstRates = [];
    private long levelStart, firstPause, secondPause, paused;
    private bool isSampling;
    private int frames, windows, lowWindows, windowFrames;
    private float seconds, windowSeconds;

    public void UpdateFrame()
    {
        if (!isSampling) return;
        frames++;
        windowFrames++;
        seconds += Time.Delta;
        windowSeconds += Time.Delta;
        if (windowSeconds < 1) return;
        windows++;
        int rate = (int)(windowFrames / windowSeconds);
        if (rate < LowRate) lowWindows++;
        AddFpsSample(rate);
        (windowFrames, windowSeconds) = (0, 0);
    }

    /// <summary>Seconds since the level began, without those in which the program was paused.</summary>
    public int GetLevelDurationSeconds() => (int)((KVUTime.GetSystemTime() - levelStart - paused) / 1000);

    /// <summary>Ends sampling.</summary>
    /// <returns>Average, share of slow seconds, and mean of the slowest; the default text where nothing was sampled.</returns>
    public string GetLevelFpsSummary()
    {
        if (!isSampling) return KVDText.Default;
        isSampling = false;
        return KVUtil.GetJsonByHashtable(new KVTable
        {
            { KVDText.FpsAverage, seconds > 0 ? (int)(frames / seconds) : 0 },
            { KVDText.FpsLow, windows > 0 ? (float)lowWindows / windows : 0f },
            { KVDText.FpsWorst, worstRates.Count > 0 ? worstRates.Sum() / worstRates.Count : 0 },
        });
    }

    public void ResetFpsSampler()
    {
        isSampling = true;
        frames = windows = lowWindows = windowFrames = 0;
        seconds = windowSeconds = 0;
        worstRates.Clear();
    }

    /// <summary>Two kinds of pauses come from the native part: the program's, and those of what lies over it.</summary>
    public void OnNativePauseResume(int code, string payload)
    {
        switch (code)
        {
            case 0x100: firstPause = KVUTime.GetSystemTime(); break;
            case 0x101: EndPause(ref firstPause, "the program was paused for "); break;
            case 0x111: secondPause = KVUTime.GetSystemTime(); break;
            case 0x112: EndPause(ref secondPause, "something lay over it for "); break;
        }
    }

    /// <summary>Keeps the ten lowest rates in order.</summary>
    private void AddFpsSample(int rate)
    {
        if (worstRates.Count == WorstKept)
        {
            if (rate >= worstRates[^1]) return;
            worstRates.RemoveAt(WorstKept - 1);
        }
        worstRates.Add(rate);
        worstRates.Sort();
    }

    private void BeginLevel()
    {
        levelStart = KVUTime.GetSystemTime();
        firstPause = secondPause = paused = 0;
        ResetFpsSampler();
    }

    private void EndPause(ref long start, string label)
    {
        if (start == 0) return;
        long length = KVUTime.GetSystemTime() - start;
        (paused, start) = (paused + length, 0);
        KVLog.Log_Event(label, KVUtil.Text(length), " ms");
    }
}
