using System.Text;

namespace HammerHatch.Sdk;

/// <summary>Keeps the newest lines of the SDK's log for its panel, by subject, by node of the strategy, and by tag of the native part.</summary>
public static class KVUText
{
    private const int FirstNumber = 100001, Kept = 5000, BlockLines = 25;

    private static readonly Queue<Line> lines = new();
    private static readonly StringBuilder captured = new();
    private static int next = FirstNumber;

    /// <summary>While on, every new line is also added to <see cref="m_SubsecLog"/>.</summary>
    public static bool m_IsSubsecLog { get; set; }

    public static string m_SubsecLog
    {
        get => captured.ToString();
        set => captured.Clear().Append(value);
    }

    /// <summary>All lines of a subject.</summary>
    public static string GetText(string tag) => string.Join(KVDText.LineEnd, lines.Where(line => line.Channel == tag).Select(line => line.Text));

    /// <summary>The lines of several tags in their order, each tag a node, else a tag of the native part, else a subject.</summary>
    /// <returns>Blocks of 25 lines.</returns>
    public static List<string> GetText(IEnumerable<string> tags)
    {
        var wanted = new HashSet<Line>();
        foreach (string tag in tags) wanted.UnionWith(Of(tag));
        return Blocks(wanted.OrderBy(line => line.Number));
    }

    public static List<string> GetAllText() => Blocks(lines);

    /// <summary>The subject of a line by its number; "" where it is gone.</summary>
    public static string ChannelOf(int number) => lines.FirstOrDefault(line => line.Number == number)?.Channel ?? "";

    /// <summary>Nodes of the strategy that have lines.</summary>
    public static List<string> GetNodeNames() => [.. lines.SelectMany(line => new[] { line.Node, line.List }).Where(name => name.Length > 0).Distinct()];

    public static void RemoveText(string tag) => RemoveText([tag]);

    public static void RemoveText(IEnumerable<string> tags)
    {
        var gone = new HashSet<Line>();
        foreach (string tag in tags) gone.UnionWith(tag == KVDText.AllLogs ? lines : Of(tag));
        Line[] left = [.. lines.Where(line => !gone.Contains(line))];
        lines.Clear();
        foreach (Line line in left) lines.Enqueue(line);
    }

    internal static void Add(KVLog.LogChannel channel, string text)
    {
        bool isStrategy = channel is KVLog.LogChannel.Strategy or KVLog.LogChannel.Strategy_1 or KVLog.LogChannel.Strategy_2;
        Add(channel.ToString(), isStrategy ? KVLog.m_NodeName : "", isStrategy ? KVLog.m_NodeListName : "", "", text);
    }

    /// <summary>A line that the native part wrote.</summary>
    internal static void AddNative(string tag, string text) => Add(nameof(KVLog.LogChannel.Native), "", "", tag, text);

    private static void Add(string channel, string node, string list, string native, string text)
    {
        var line = new Line(next, channel, node, list, native, KVUtil.Text(next) + " " + text);
        next++;
        lines.Enqueue(line);
        if (lines.Count > Kept) lines.Dequeue();
        if (m_IsSubsecLog) captured.Append(line.Text).Append(KVDText.LineEnd);
    }

    private static Line[] Of(string tag)
    {
        Line[] found = [.. lines.Where(line => tag.Length > 0 && (line.Node == tag || line.List == tag))];
        if (found.Length == 0) found = [.. lines.Where(line => tag.Length > 0 && line.Native == tag)];
        return found.Length > 0 ? found : [.. lines.Where(line => line.Channel == tag)];
    }

    private static List<string> Blocks(IEnumerable<Line> lines) =>
        [.. lines.Chunk(BlockLines).Select(block => string.Concat(block.Select(line => line.Text + KVDText.LineEnd)))];

    private sealed record Line(int Number, string Channel, string Node, string List, string Native, string Text);
}
