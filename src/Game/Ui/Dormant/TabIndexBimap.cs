/*
 * Turns one list of pairs into two dictionaries that are exact inverses; the constructor throws on
 * a null or empty list.
 */
namespace HammerHatch.Ui;

/// <summary>Which index of a tab bar stands for which view of a page, both ways.</summary>
public sealed class TabIndexBimap<TTab> where TTab : struct, Enum
{
    public TabIndexBimap(params (TTab Tab, int BarIndex)[]? pairs)
    {
        if (pairs is not { Length: > 0 }) throw new ArgumentException("TabIndexBimap: at least one pair required");
        var byTab = new Dictionary<TTab, int>(pairs.Length);
        var byIndex = new Dictionary<int, TTab>(pairs.Length);
        foreach ((TTab tab, int barIndex) in pairs)
        {
            if (!byTab.TryAdd(tab, barIndex)) throw new ArgumentException($"TabIndexBimap: duplicate {typeof(TTab).Name} {tab}");
            // (A, 0) and (B, 0) pass the check above but fail here; otherwise index 0 could lead
            // back to just one of the two.
            if (!byIndex.TryAdd(barIndex, tab)) throw new ArgumentException($"TabIndexBimap: duplicate barIndex {barIndex}");
        }
        TabToBarIndex = byTab;
        BarIndexToTab = byIndex;
    }

    public IReadOnlyDictionary<TTab, int> TabToBarIndex { get; }

    public IReadOnlyDictionary<int, TTab> BarIndexToTab { get; }
}
