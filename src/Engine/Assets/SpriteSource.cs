using System.Collections.Concurrent;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Assets;

/// <summary>
/// Says how a sprite is made whose address is no drawing's name, or null where the address is none of its business. Asked often:
/// it looks at names only, and the function that it answers does the work, on a worker.
/// </summary>
public delegate Func<Sprite>? SpriteRule(string address);

/// <summary>
/// Sprites by address: the name of a drawing; the same with the name of a colour set behind it ("frame_rarity_epic"); and
/// whatever the rules make.
/// </summary>
public sealed class SpriteSource(ArtLibrary art) : IAssetSource
{
    private readonly List<SpriteRule> rules = [];

    // Pictures are numbered for good, so each is made once and kept; they hold no pixels.
    private readonly ConcurrentDictionary<string, Sprite> made = new(StringComparer.Ordinal);

    /// <summary>Asked in this order after the drawings' own names.</summary>
    public void Add(SpriteRule rule) => rules.Add(rule);

    public bool Has(string address, Type kind) => kind.IsAssignableFrom(typeof(Sprite)) && (made.ContainsKey(address) || MakerOf(address) != null);

    public async Task<object?> LoadAsync(string address, Type kind)
    {
        if (made.TryGetValue(address, out Sprite? known)) return known;
        if (MakerOf(address) is not { } make) return null;
        Sprite sprite = await Worker.Run(make);
        return made.GetOrAdd(address, sprite);
    }

    private Func<Sprite>? MakerOf(string address)
    {
        if (art.Has(address)) return () => new Sprite(address, art.Find(address)!);
        int end = address.LastIndexOf('_');
        if (end > 0 && art.Has(address[..end]) && art.ColorSets.Contains(address[(end + 1)..]))
            return () => new Sprite(address, art.Find(address[..end], address[(end + 1)..])!);
        foreach (SpriteRule rule in rules)
            if (rule(address) is { } make) return make;
        return null;
    }
}
