using System.Numerics;
using System.Text.Json;

namespace HammerHatch.Engine.Animation;

/// <summary>How a figure takes part in the play.</summary>
/// <param name="Rig">The set of clips that it plays.</param>
/// <param name="Speed">World units a second for which its walk was made.</param>
/// <param name="Size">Hundredths of a world unit that one unit of its drawing takes in a battle.</param>
public readonly record struct CastRow(string Rig, float Speed, float Size);

/// <summary>
/// Reads all clips. A rig may build on another one and change single clips or single tracks; so may a figure of the cast.
/// </summary>
public sealed class ClipLibrary
{
    private readonly Dictionary<string, JsonElement> rigs = new(StringComparer.Ordinal);
    private readonly Dictionary<string, JsonElement> cast = new(StringComparer.Ordinal);
    private readonly Dictionary<string, float[]> loose = new(StringComparer.Ordinal);
    private readonly Dictionary<(string Rig, string Figure), AnimationController> controllers = [];

    /// <param name="folder">The folder with "cast.json" and a file for each rig.</param>
    public ClipLibrary(string folder)
    {
        foreach (string path in Directory.EnumerateFiles(folder, "*.json"))
        {
            using JsonDocument document = JsonDocument.Parse(File.ReadAllBytes(path));
            JsonElement root = document.RootElement.Clone();
            if (root.TryGetProperty("cast", out JsonElement rows))
                foreach (JsonProperty row in rows.EnumerateObject()) cast[row.Name] = row.Value;
            if (root.TryGetProperty("soft", out JsonElement soft))
                foreach (JsonProperty row in soft.EnumerateObject())
                    foreach (string part in row.Name.Split(' ')) loose[part] = [.. row.Value.EnumerateArray().Select(n => n.GetSingle())];
            if (root.TryGetProperty("clips", out _)) rigs[Path.GetFileNameWithoutExtension(path)] = root;
        }
    }

    public IReadOnlyCollection<string> Rigs => rigs.Keys;

    /// <summary>Names of all drawings that have a rig.</summary>
    public IReadOnlyCollection<string> Figures => cast.Keys;

    /// <summary>The row of a drawing, or null.</summary>
    public CastRow? Find(string figure)
    {
        if (!cast.TryGetValue(figure, out JsonElement row)) return null;
        float Number(string name, float otherwise) => row.TryGetProperty(name, out JsonElement value) ? value.GetSingle() : otherwise;
        return new CastRow(row.GetProperty("rig").GetString()!, Number("speed", 0), Number("k", 0.5f));
    }

    /// <summary>Drawings that a figure has beside it as parts, with the places of their pivots in its own drawing.</summary>
    internal IEnumerable<(string Part, string Drawing, Vector2 At)> Beside(string figure)
    {
        if (!cast.TryGetValue(figure, out JsonElement row) || !row.TryGetProperty("beside", out JsonElement beside)) yield break;
        foreach (JsonProperty part in beside.EnumerateObject())
            yield return (part.Name, part.Value[0].GetString()!, new Vector2(part.Value[1].GetSingle(), part.Value[2].GetSingle()));
    }

    /// <summary>How a loose part hangs: swings a second, damping, share, most degrees; null for a stiff one.</summary>
    internal float[]? LooseOf(string part) => loose.GetValueOrDefault(part);

    /// <summary>
    /// The states of a rig, with the changes of one figure. Clips are named like their states, after the rig's "prefix" if it has
    /// one. The same instance each time, from whichever thread.
    /// </summary>
    public AnimationController Controller(string rig, string figure = "")
    {
        lock (controllers) return controllers.TryGetValue((rig, figure), out AnimationController? known) ? known : controllers[(rig, figure)] = Build(rig, figure);
    }

    private AnimationController Build(string rig, string figure)
    {
        if (!rigs.ContainsKey(rig)) throw new ArgumentException($"There is no rig '{rig}'.");
        IEnumerable<JsonElement> layers = Chain(rig);
        if (cast.TryGetValue(figure, out JsonElement own)) layers = layers.Append(own);
        string prefix = "";
        foreach (JsonElement layer in Chain(rig))
            if (layer.TryGetProperty("prefix", out JsonElement text)) prefix = text.GetString()!;
        var states = Merge(layers).Select(clip => (clip.Key, clip.Value.Build(prefix + clip.Key, $"{rig}/{clip.Key}")));
        return new AnimationController(figure.Length == 0 ? rig : figure, states);
    }

    private IEnumerable<JsonElement> Chain(string rig)
    {
        JsonElement file = rigs[rig];
        return file.TryGetProperty("base", out JsonElement below) ? Chain(below.GetString()!).Append(file) : [file];
    }

    private Dictionary<string, WrittenClip> Merge(IEnumerable<JsonElement> layers)
    {
        var all = new Dictionary<string, WrittenClip>(StringComparer.Ordinal);
        foreach (JsonElement layer in layers)
        {
            if (!layer.TryGetProperty("clips", out JsonElement clips)) continue;
            foreach (JsonProperty clip in clips.EnumerateObject())
            {
                if (!all.TryGetValue(clip.Name, out WrittenClip? written) || clip.Value.TryGetProperty("new", out _)) all[clip.Name] = written = new WrittenClip();
                if (clip.Value.TryGetProperty("from", out JsonElement from)) all[clip.Name] = written = Merge(Chain(from.GetString()!))[clip.Name];
                written.Add(clip.Value);
            }
        }
        return all;
    }

    /// <summary>A clip as it stands in the files, layer over layer.</summary>
    private sealed class WrittenClip
    {
        private static readonly Dictionary<string, PoseChannel> Channels = new(StringComparer.Ordinal)
        {
            ["r"] = PoseChannel.Turn, ["x"] = PoseChannel.X, ["y"] = PoseChannel.Y, ["sq"] = PoseChannel.Stretch, ["s"] = PoseChannel.Scale,
            ["sx"] = PoseChannel.ScaleX, ["sy"] = PoseChannel.ScaleY, ["a"] = PoseChannel.Alpha, ["v"] = PoseChannel.Visible, ["z"] = PoseChannel.Depth,
            ["step"] = PoseChannel.Step, ["lift"] = PoseChannel.Lift, ["pull"] = PoseChannel.Pull, ["idle"] = PoseChannel.Idle, ["strike"] = PoseChannel.Strike,
        };

        private readonly Dictionary<string, JsonElement> settings = [];
        private readonly Dictionary<(string Part, string Channel), JsonElement> tracks = [];

        public void Add(JsonElement layer)
        {
            foreach (JsonProperty property in layer.EnumerateObject())
            {
                if (property.Name != "tracks")
                {
                    settings[property.Name] = property.Value;
                    continue;
                }
                foreach (JsonProperty track in property.Value.EnumerateObject())
                {
                    int dot = track.Name.LastIndexOf('.');
                    foreach (string part in track.Name[..dot].Split(' ')) tracks[(part, track.Name[(dot + 1)..])] = track.Value;
                }
            }
        }

        public AnimationClip Build(string name, string origin)
        {
            float length = Number("len", 1);
            bool loops = settings.TryGetValue("loop", out JsonElement loop) && loop.GetBoolean();
            var values = tracks.Where(track => track.Value.ValueKind != JsonValueKind.Null).Select(track =>
                (track.Key.Part, Channels.TryGetValue(track.Key.Channel, out PoseChannel channel)
                    ? channel : throw new JsonException($"{origin}: there is no channel '{track.Key.Channel}'."), new Track(track.Value, loops))).ToArray();
            return new AnimationClip
            {
                Name = name,
                Length = length,
                IsLooping = loops,
                Duty = Number("duty", 0.5f),
                Travels = values.Any(value => value.Item2 == PoseChannel.Step) || name.EndsWith("walk", StringComparison.OrdinalIgnoreCase) || name == "Rush",
                Events = settings.TryGetValue("events", out JsonElement events) ? [.. events.EnumerateArray().Select(e => Event(e, length))] : [],
                Moods = settings.TryGetValue("mood", out JsonElement mood) ? Moods(mood) : [],
                Tracks = values,
            };
        }

        private float Number(string name, float otherwise) => settings.TryGetValue(name, out JsonElement value) ? value.GetSingle() : otherwise;

        private static AnimationEvent Event(JsonElement written, float length)
        {
            object? argument = written.GetArrayLength() < 3 ? null
                : written[2].ValueKind == JsonValueKind.Number ? written[2].GetInt32() : written[2].GetString();
            return new AnimationEvent(written[0].GetSingle() / 100 * length, written[1].GetString()!, argument);
        }

        private static (float, string)[] Moods(JsonElement written) => written.ValueKind == JsonValueKind.String
            ? [(0, written.GetString()!)]
            : [.. written.EnumerateArray().Select(m => (m[0].GetSingle() / 100, m[1].GetString()!))];
    }
}
