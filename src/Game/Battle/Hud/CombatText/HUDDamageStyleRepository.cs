/*
 * Gives each kind of combat text its color, scale and content mode. GetStyle looks a kind up in a
 * map built from the styles list on first use, and falls back to a built-in look for kinds that
 * the list lacks. Assigning a new list throws the map away, so that the next lookup builds it
 * again.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Battle;

public enum HUDCombatTextContentMode
{
    Number = 0,

    /// <summary>With a plus.</summary>
    PositiveNumber = 1,
    /// <summary>
    /// The words come from localizationKey; the presenter writes the kind's name in capitals if
    /// that yields nothing.
    /// </summary>
    LocalizedText = 2,
}

/// <summary>How one kind of combat text looks.</summary>
public readonly record struct HUDDamageTextStyle(
    HUDDamageNumberKind kind, HUDCombatTextContentMode contentMode, string localizationKey, Rgba textColor, float displayScale)
{
    public bool UsesLocalizedText => contentMode == HUDCombatTextContentMode.LocalizedText;
}

/// <summary>The looks of all combat texts. A new one holds the game's own.</summary>
public sealed class HUDDamageStyleRepository : DataAsset
{
    /// <summary>
    /// Null until the first lookup and after each assignment to styles.
    /// </summary>
    private Dictionary<HUDDamageNumberKind, HUDDamageTextStyle>? styleMap;
    /// <summary>
    /// Starts with one entry for each kind, so the fallback in GetStyle matters once the list has
    /// been changed.
    /// </summary>
    private List<HUDDamageTextStyle> ownStyles = [.. Enum.GetValues<HUDDamageNumberKind>().Select(CreateFallbackByKind)];

    /// <summary>Of two with one kind the later one counts.</summary>
    public List<HUDDamageTextStyle> styles
    {
        get => ownStyles;
        set
        {
            ownStyles = value;
            // Only an assignment gets here; a change made inside the list after a lookup does not
            // reach the map.
            styleMap = null;
        }
    }

    public HUDDamageTextStyle GetStyle(HUDDamageNumberKind kind)
    {
        if (styleMap == null)
        {
            styleMap = [];
            // Writing by key lets a later entry replace an earlier one, where adding would throw
            // on a duplicate.
            foreach (HUDDamageTextStyle style in styles) styleMap[style.kind] = style;
        }
        return styleMap.TryGetValue(kind, out HUDDamageTextStyle found) ? found : CreateFallbackByKind(kind);
    }

    /// <summary>A plain white number.</summary>
    public static HUDDamageTextStyle CreateDefault(HUDDamageNumberKind kind) => new(kind, HUDCombatTextContentMode.Number, "", Rgba.White, 1);

    /// <summary>
    /// Damage, Shield and Dot keep the plain white look at scale 1. The others change only what
    /// sets them apart: CriticalDamage gets a color and scale 1.2 but remains a number.
    /// </summary>
    public static HUDDamageTextStyle CreateFallbackByKind(HUDDamageNumberKind kind)
    {
        HUDDamageTextStyle plain = CreateDefault(kind);
        return kind switch
        {
            HUDDamageNumberKind.CriticalDamage => plain with { textColor = new Rgba(1, 0.85f, 0.25f), displayScale = 1.2f },
            HUDDamageNumberKind.Heal => plain with { contentMode = HUDCombatTextContentMode.PositiveNumber, textColor = new Rgba(0.4f, 1, 0.45f) },
            HUDDamageNumberKind.LethalDamage => plain with { textColor = new Rgba(1, 0.28f, 0.28f), displayScale = 1.35f },
            HUDDamageNumberKind.Miss => Word("hud:combat.miss", new Rgba(0.75f, 0.82f, 0.9f)),
            HUDDamageNumberKind.Block => Word("hud:combat.block", new Rgba(0.35f, 0.75f, 1)),
            HUDDamageNumberKind.AdvantageDamage => plain with { textColor = new Rgba(1, 0.78f, 0.2f) },
            HUDDamageNumberKind.DisadvantageDamage => plain with { textColor = new Rgba(0.45f, 0.68f, 0.9f) },
            _ => plain,
        };

        // Miss and Block share the text mode and scale 1.1, and differ in key and color.
        HUDDamageTextStyle Word(string key, Rgba color) => new(kind, HUDCombatTextContentMode.LocalizedText, key, color, 1.1f);
    }
}
