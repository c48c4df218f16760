using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Spells;

/// <summary>The table of tunes as they sound in battle.</summary>
public sealed class BattleSpellDataCollection : GameDataCollectionBase
{
    /// <summary>The tunes.</summary>
    [AllRows]
    public List<BattleSpellData?>? listBattleSpellData { get; set; }

    public override void InitializeRuntime() => AllBattleSpell.Initialize(this);
}

/// <summary>Tunes by name. A faulty one is told and left out; the game goes on with the others.</summary>
public static class AllBattleSpell
{
    public static Dictionary<string, BattleSpellData>? dictData { get; private set; }

    public static void Initialize(BattleSpellDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (BattleSpellData? row in collection?.listBattleSpellData ?? [])
        {
            if (row == null) continue;
            if (!row.TryValidate(out string error)) Report(row, $"=== AllBattleSpell: invalid BattleSpellData - {row.Name} / {error} ===");
            else if (!dictData.TryAdd(row.spellName, row)) Report(row, $"=== AllBattleSpell: duplicate spellName - {row.spellName} ===");
        }
    }

    public static bool TryGet(string? spellName, [NotNullWhen(true)] out BattleSpellData? data)
    {
        data = null;
        return !string.IsNullOrEmpty(spellName) && dictData != null && dictData.TryGetValue(spellName, out data);
    }
}
