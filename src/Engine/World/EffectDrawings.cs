using System.Numerics;
using System.Text.Json;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>A drawing of an effect and how it is to be shown.</summary>
/// <param name="Sprite">The picture with its own pivot.</param>
/// <param name="Light">It is added as light.</param>
public sealed record EffectDrawing(Sprite Sprite, bool Light);

/// <summary>The effects among the drawings; "fx/fx.json" says how each is shown.</summary>
public sealed class EffectDrawings
{
    private readonly ArtLibrary art;
    private readonly Dictionary<string, (Vector2 Pivot, bool Light)> rows = new(StringComparer.Ordinal);
    private readonly Dictionary<(string Name, string ColorSet), EffectDrawing> made = [];

    public EffectDrawings(ArtLibrary art)
    {
        this.art = art;
        using JsonDocument json = JsonDocument.Parse(art.ReadText("fx/fx.json") ?? "{}");
        foreach (JsonProperty row in json.RootElement.EnumerateObject())
        {
            JsonElement pivot = row.Value.GetProperty("pivot");
            // Shares count from the top there, from the bottom in sprites.
            rows[row.Name] = (new Vector2(pivot[0].GetSingle(), 1 - pivot[1].GetSingle()), row.Value.GetProperty("blend").GetString() == "add");
        }
    }

    /// <summary>An effect by the name of its drawing, or null; the same instance each time.</summary>
    public EffectDrawing? Find(string name, string colorSet = "")
    {
        if (made.TryGetValue((name, colorSet), out EffectDrawing? known)) return known;
        if (!rows.TryGetValue(name, out var row) || art.Find(name, colorSet) is not { } drawing) return null;
        var sprite = new Sprite(name, drawing.Picture(), row.Pivot);
        return made[(name, colorSet)] = new EffectDrawing(sprite, row.Light);
    }
}
