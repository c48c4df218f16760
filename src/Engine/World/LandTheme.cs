using System.Text.Json;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>Hour of the day: each layer of a land has its own colour for it, and some have lights.</summary>
public enum LandHour : byte { Day, Evening, Night }

/// <summary>Layers of a land from far to near.</summary>
public enum LandLayer : byte { Sky, Far, Mid, Ground, Props }

/// <summary>The drawings of one landscape, and its colours by hour.</summary>
public sealed class LandTheme
{
    /// <summary>Height in a ground drawing that stands at height 0 of the world: the middle of the fighters' floor.</summary>
    public const float GroundPivot = 275;

    private static readonly string[] LayerNames = ["sky", "far", "mid", "ground", "props"], HourNames = ["day", "evening", "night"];
    private readonly Rgba[] tints = new Rgba[HourNames.Length * LayerNames.Length];
    private readonly Picture?[] lights = new Picture?[LayerNames.Length];

    /// <param name="art">Where the drawings are.</param>
    /// <param name="name">Name of the land's folder: "hay_hills".</param>
    public LandTheme(ArtLibrary art, string name)
    {
        Name = name;
        Picture Layer(string layer) =>
            (art.Find($"land/{name}/{layer}") ?? throw new ArgumentException($"The land '{name}' has no drawing '{layer}'.")).Picture();
        Sky = Layer("sky");
        Far = Layer("far");
        Mid = Layer("mid");
        Ground = [Layer("ground_1"), Layer("ground_2"), Layer("ground_3")];
        for (int i = 0; i < LayerNames.Length; i++) lights[i] = art.Find($"land/{name}/{LayerNames[i]}_glow")?.Picture();

        Array.Fill(tints, Rgba.White);
        if (art.ReadText($"land/{name}/tint.json") is not { } json) return;
        using JsonDocument colors = JsonDocument.Parse(json);
        for (int hour = 0; hour < HourNames.Length; hour++)
            for (int layer = 0; layer < LayerNames.Length; layer++)
                tints[hour * LayerNames.Length + layer] = Rgba.Hex(colors.RootElement.GetProperty(HourNames[hour]).GetProperty(LayerNames[layer]).GetString()!);
    }

    public string Name { get; }

    public Picture Sky { get; }

    public Picture Far { get; }

    public Picture Mid { get; }

    /// <summary>Chunks of the ground, which join in any order.</summary>
    public IReadOnlyList<Picture> Ground { get; }

    /// <summary>The colour that a layer is multiplied with.</summary>
    public Rgba Tint(LandHour hour, LandLayer layer) => tints[(int)hour * LayerNames.Length + (int)layer];

    /// <summary>Lights that are added over a layer, or null.</summary>
    public Picture? Lights(LandHour hour, LandLayer layer) =>
        hour == LandHour.Day || hour == LandHour.Evening && layer == LandLayer.Sky ? null : lights[(int)layer];
}
