using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>A land: how it looks and how its battlefields are shaped.</summary>
public sealed class ThemeData : DataAsset
{
    private const string Prefix = "theme_";

    /// <summary>Its key.</summary>
    public string themeName { get; set; } = "";

    /// <summary>Text key of the name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    /// <summary>Text key of the description.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string descriptionKey { get; set; } = "";

    /// <summary>The ground on which battles are fought.</summary>
    public ThemeBattleTerrainData? battleTerrain { get; set; } = new();

    /// <summary>The shape of its battlefields.</summary>
    public BattlefieldData? battlefield { get; set; }

    /// <summary>What drifts through it, behind whoever fights; null for clear air.</summary>
    public VFXData? weather { get; set; }

    /// <summary>Its music. Read by nothing: each fight has the same.</summary>
    public string audioBGMName { get; set; } = "";

    public bool HasBattleTerrain => battleTerrain?.HasValidPrefabs == true;

    /// <summary>The folder of its drawings: "hay_hills".</summary>
    public string LandName => themeName.StartsWith(Prefix, StringComparison.Ordinal) ? themeName[Prefix.Length..] : themeName;

    /// <summary>Derives key and texts from the row's name, for tools that write rows.</summary>
    public void InitData()
    {
        themeName = Name;
        if (!Name.StartsWith(Prefix, StringComparison.Ordinal)) return;
        displayKey = "theme:theme." + LandName + ".name";
        descriptionKey = "theme:theme." + LandName + ".description";
    }

    public string GetLocalizedDisplayName() => string.IsNullOrEmpty(displayKey) ? themeName : LocalizationResolver.GetLocalization(displayKey);

    public string GetLocalizedDescription() => string.IsNullOrEmpty(descriptionKey) ? "" : LocalizationResolver.GetLocalization(descriptionKey);
}

/// <summary>The ground of a land: chunks that stand side by side and repeat.</summary>
public sealed class ThemeBattleTerrainData
{
    /// <summary>World units from one chunk to the next.</summary>
    public float chunkWidth { get; set; } = 6.4f;

    /// <summary>Addresses of the chunks' templates in their order.</summary>
    public List<AssetReference>? chunkPrefabs { get; set; } = [];

    /// <summary>What stands along the road, behind the fighters.</summary>
    public List<WaysideThing> wayside { get; set; } = [];

    public bool HasValidPrefabs => chunkPrefabs is { Count: > 0 } chunks && chunks.TrueForAll(chunk => chunk.IsValid);

    /// <summary>The address of a chunk; empty where there is none.</summary>
    public string GetPrefabKey(int index) => chunkPrefabs != null && index >= 0 && index < chunkPrefabs.Count ? chunkPrefabs[index].ToString() : "";
}

/// <summary>A thing that belongs to a chunk of ground.</summary>
public sealed class WaysideThing
{
    /// <summary>Name of its drawing.</summary>
    [Address]
    public string drawing { get; set; } = "";

    /// <summary>Index of the chunk.</summary>
    public int chunk { get; set; }

    /// <summary>Its middle from the chunk's left edge, in world units.</summary>
    public float x { get; set; }

    /// <summary>World units that a unit of the drawing takes.</summary>
    public float unit { get; set; } = 0.0075f;
}

/// <summary>The theme table.</summary>
public sealed class ThemeDataCollection : GameDataCollectionBase
{
    /// <summary>The lands.</summary>
    [AllRows]
    public List<ThemeData?>? listThemeData { get; set; }

    public override void InitializeRuntime() => AllTheme.Initialize(this);
}

/// <summary>The lands by name.</summary>
public static class AllTheme
{
    public static Dictionary<string, ThemeData>? dictData { get; private set; }

    /// <exception cref="Exception">A row is missing, has no name or one that is taken; the game cannot start so.</exception>
    public static void Initialize(ThemeDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (ThemeData? theme in collection!.listThemeData!)
        {
            if (theme!.themeName.Length == 0) throw new ArgumentException($"'{theme.Name}' has no themeName.");
            dictData.Add(theme.themeName, theme);
        }
    }
}
