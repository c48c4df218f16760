using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Spells;

/// <summary>The table of tunes that can be learned.</summary>
public sealed class GrowSpellDataCollection : GameDataCollectionBase
{
    /// <summary>The tunes, in the order in which they are drawn from.</summary>
    [AllRows]
    public List<GrowSpellData?>? listGrowSpellData { get; set; }

    public override void InitializeRuntime() => AllGrowSpell.Initialize(this);
}

/// <summary>Tunes that can be learned, by the name of what they are in battle. Faulty ones are told and left out.</summary>
public static class AllGrowSpell
{
    /// <summary>None before the tables are up; in the order of the table.</summary>
    public static OrderedDictionary<string, GrowSpellData>? dictData { get; private set; }

    public static void Initialize(GrowSpellDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (GrowSpellData? row in collection?.listGrowSpellData ?? [])
        {
            if (row == null) continue;
            if (!row.TryValidate(out string error)) Report(row, $"=== AllGrowSpell: invalid GrowSpellData - {row.Name} / {error} ===");
            else if (!dictData.TryAdd(row.SpellName, row)) Report(row, $"=== AllGrowSpell: duplicate spellName - {row.SpellName} ===");
        }
    }

    public static bool TryGet(string? spellName, [NotNullWhen(true)] out GrowSpellData? data)
    {
        data = null;
        return !string.IsNullOrEmpty(spellName) && dictData != null && dictData.TryGetValue(spellName, out data);
    }

    public static void ResetRuntime() => dictData = null;
}
