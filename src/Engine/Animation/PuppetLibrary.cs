using System.Numerics;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Animation;

/// <summary>
/// Figures by name, and their clips. A figure's name is that of its drawing, or of a row that adds a number and a colour set:
/// "unit_001_common_01_water" is the drawing "unit_001_common" in the colours of "water". Also hands out figures, controllers
/// ("walker") and single clips ("hero_bow/Attack") as assets.
/// </summary>
public sealed class PuppetLibrary(ArtLibrary art, ClipLibrary clips) : IAssetSource
{
    /// <summary>Figures in one generation of the memory: people wear what they like, so there are more looks than anybody could keep.</summary>
    private const int RememberedLooks = 256;

    private readonly RecentMemory<string, PuppetFigure> figures = new(RememberedLooks, StringComparer.Ordinal);
    private readonly Dictionary<string, Vector2> seats = new(StringComparer.Ordinal);
    private readonly Dictionary<string, AnimationClip> named = new(StringComparer.Ordinal);

    public ArtLibrary Art { get; } = art;

    public ClipLibrary Clips { get; } = clips;

    /// <summary>The drawing and the colour set behind a figure's name; null without such a drawing.</summary>
    public (string Drawing, string ColorSet)? Resolve(string name)
    {
        if (Art.Has(name)) return (name, "");
        int set = name.LastIndexOf('_');
        int number = set <= 0 ? -1 : name.LastIndexOf('_', set - 1);
        return number > 0 && Art.ColorSets.Contains(name[(set + 1)..]) && Art.Has(name[..number]) ? (name[..number], name[(set + 1)..]) : null;
    }

    /// <summary>A figure with what it wears; mostly the same instance for the same look. Null without such a drawing.</summary>
    /// <param name="name">The figure.</param>
    /// <param name="wear">Drawings of helmet and armour; unknown ones are left out.</param>
    /// <param name="weapon">Drawing of what lies in the hand, or null.</param>
    /// <param name="colorSet">Colours where the name does not tell them: of an egg, or of a person with all that he wears.</param>
    public PuppetFigure? Find(string name, IReadOnlyCollection<string>? wear = null, string? weapon = null, string colorSet = "")
    {
        string look = wear is null or { Count: 0 } && weapon == null && colorSet.Length == 0 ? name : $"{name}|{string.Join(',', wear ?? [])}|{weapon}|{colorSet}";
        lock (figures)
            if (figures.TryGet(look, out PuppetFigure? known)) return known;
        if (Resolve(name) is not { } found || Art.Find(found.Drawing, colorSet.Length > 0 ? colorSet : found.ColorSet) is not { } drawing) return null;
        var pieces = new List<PuppetPiece>();
        foreach ((string part, string beside, Vector2 at) in Clips.Beside(found.Drawing))
            if (Art.Find(beside) is { } piece) pieces.Add(new PuppetPiece(piece, As: part, At: at));
        foreach (string worn in wear ?? [])
            if (Art.Find(worn, colorSet) is { } piece) pieces.Add(new PuppetPiece(piece, At: SeatOf(worn)));
        if (weapon != null && Art.Find(weapon) is { } held) pieces.Add(new PuppetPiece(held, Socket: "weapon_socket", At: SeatOf(weapon)));
        // Friends are drawn looking to the right, enemies to the left.
        var figure = new PuppetFigure(drawing, Clips, drawing.File.StartsWith("unit/", StringComparison.Ordinal), pieces);
        lock (figures)
        {
            if (figures.TryGet(look, out PuppetFigure? other)) return other;
            figures.Add(look, figure);
        }
        return figure;
    }

    /// <summary>
    /// Lets everybody wear or hold something a little off the place where it is drawn. Figures are made anew when they are next asked
    /// for.
    /// </summary>
    /// <param name="drawing">What is worn or held.</param>
    /// <param name="by">Drawing units, y down; of what is held in the frame of the hand.</param>
    public void Move(string drawing, Vector2 by)
    {
        lock (figures)
        {
            if (seats.GetValueOrDefault(drawing) == by) return;
            seats[drawing] = by;
            figures.Clear();
        }
    }

    /// <summary>The cast's row for a figure, or null.</summary>
    public CastRow? RowOf(string name) => Clips.Find(name) ?? (Resolve(name) is { } found ? Clips.Find(found.Drawing) : null);

    /// <summary>The states that a figure plays; null where it has no rig.</summary>
    public AnimationController? ControllerOf(string name)
    {
        string figure = Clips.Find(name) != null ? name : Resolve(name)?.Drawing ?? name;
        return Clips.Find(figure) is { } row ? Clips.Controller(row.Rig, figure) : null;
    }

    /// <summary>A clip by rig and state, "hero_bow/Attack", named like this; null where there is none.</summary>
    public AnimationClip? FindClip(string address)
    {
        lock (named)
            if (named.TryGetValue(address, out AnimationClip? known)) return known;
        int slash = address.IndexOf('/');
        if (slash < 0 || !Clips.Rigs.Contains(address[..slash]) || Clips.Controller(address[..slash]).ClipOf(address[(slash + 1)..]) is not { } clip) return null;
        lock (named) return named[address] = clip.Named(address);
    }

    private Vector2 SeatOf(string drawing)
    {
        lock (figures) return seats.GetValueOrDefault(drawing);
    }

    bool IAssetSource.Has(string address, Type kind) =>
        kind == typeof(PuppetFigure) ? Resolve(address) != null
        : kind == typeof(AnimationController) ? Clips.Rigs.Contains(address)
        : kind == typeof(AnimationClip) && FindClip(address) != null;

    Task<object?> IAssetSource.LoadAsync(string address, Type kind) => kind == typeof(PuppetFigure)
        ? Worker.Run<object?>(() => Find(address))
        : Task.FromResult<object?>(kind == typeof(AnimationController) ? Clips.Controller(address) : FindClip(address));
}
