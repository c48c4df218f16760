namespace HammerHatch.Workbench.Sim.Taps;

/// <summary>Remembers what a hand did last, and prints it with every new fault, so that one can do the same again.</summary>
internal sealed class TapDiary : IDisposable
{
    private const int Remembered = 16;

    private readonly Queue<string> last = new();
    private readonly List<string> heard = [];
    private readonly HashSet<string> known = new(StringComparer.Ordinal);
    private int code = 17;

    public TapDiary()
    {
        Log.ToConsole = false;
        Log.Written += Hear;
    }

    /// <summary>Seconds that were played so far.</summary>
    public double Time { get; set; }

    public int Deeds { get; private set; }

    /// <summary>Different faults; the same again is not counted.</summary>
    public int Faults => known.Count;

    /// <summary>Stands for everything that was done: two runs of one seed have the same.</summary>
    public string Code => code.ToString("x8", System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Called for a new fault, with its number.</summary>
    public Action<int>? Found { get; set; }

    public void Note(string deed)
    {
        Deeds++;
        foreach (char letter in deed) code = unchecked(code * 31 + letter);
        last.Enqueue(FormattableString.Invariant($"{Time,8:0.0} s  {deed}"));
        if (last.Count > Remembered) last.Dequeue();
    }

    public void Fault(string text)
    {
        // Numbers and names of objects differ from one time to the next.
        string kind = string.Concat(text.Split('\n').Take(3)).Where(letter => !char.IsAsciiDigit(letter)).Aggregate("", static (all, letter) => all + letter);
        if (!known.Add(kind)) return;
        Console.WriteLine($"\nFault {known.Count}: {text}\nafter");
        foreach (string deed in last) Console.WriteLine(deed);
        Found?.Invoke(known.Count);
    }

    /// <summary>What the log has complained about until now was to be expected.</summary>
    public void Forget()
    {
        lock (heard) heard.Clear();
    }

    /// <summary>Tells what the log has complained about since the last call.</summary>
    public void TellLog()
    {
        string[] complaints;
        lock (heard)
        {
            if (heard.Count == 0) return;
            complaints = [.. heard];
            heard.Clear();
        }
        foreach (string complaint in complaints) Fault(complaint);
    }

    public void Dispose() => Log.Written -= Hear;

    private void Hear(string message, string trace, LogKind kind)
    {
        if (kind == LogKind.Info) return;
        lock (heard) heard.Add($"{kind}: {(trace.Length > 0 ? trace : message)}");
    }
}
