using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>What the header shows for a page.</summary>
public sealed class HeaderData : DataAsset
{
    /// <summary>The row's name, by which pages ask for it.</summary>
    public string headerName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Items with a counter, from left to right.</summary>
    public List<ItemData?> listItemDataSlot { get; set; } = [];

    /// <summary>Whether the player's power shows.</summary>
    public bool isShowProfile { get; set; }

    public IEnumerable<string> GetItemNames() => listItemDataSlot.OfType<ItemData>().Select(item => item.itemName);
}

/// <summary>The header table.</summary>
public sealed class HeaderDataCollection : GameDataCollectionBase
{
    /// <summary>The headers; counters of the first one come first everywhere.</summary>
    [AllRows]
    public List<HeaderData?>? listHeaderData { get; set; }

    public override void InitializeRuntime() => AllHeader.Initialize(this);
}

/// <summary>The headers by name.</summary>
public static class AllHeader
{
    private static OrderedDictionary<string, HeaderData> dictData = new(StringComparer.Ordinal);

    /// <summary>All headers in the order of the table.</summary>
    public static IReadOnlyList<HeaderData> All => dictData.Values;

    public static void Initialize(HeaderDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (HeaderData? header in collection?.listHeaderData ?? [])
            if (!string.IsNullOrEmpty(header?.headerName)) dictData.TryAdd(header.headerName, header);
    }

    public static bool TryGet(string? headerName, [NotNullWhen(true)] out HeaderData? header)
    {
        header = null;
        return !string.IsNullOrEmpty(headerName) && dictData.TryGetValue(headerName, out header);
    }
}
