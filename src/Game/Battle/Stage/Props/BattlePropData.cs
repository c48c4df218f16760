using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>A thing that can stand in the battle world: a smithy, a fence.</summary>
public sealed class BattlePropData : DataAsset, IValidatedRow
{
    /// <summary>Its key.</summary>
    public string propName { get; set; } = "";

    /// <summary>Template of the object; it carries a <see cref="BattlePropBase"/>.</summary>
    public AssetReference prefab { get; set; }

    /// <summary>What the object is called; its key where this is empty.</summary>
    public string objectName { get; set; } = "";

    /// <summary>Effect with which it appears.</summary>
    public VFXData? spawnVFX { get; set; }

    /// <summary>Place of that effect, from the thing's own.</summary>
    public Vector2 spawnVFXOffset { get; set; }

    public string RuntimeKey => prefab.IsValid ? prefab.ToString() : "";

    public bool TryValidate(out string error)
    {
        error = string.IsNullOrEmpty(propName) ? Fault("propName 不能为空。", "has no propName")
            : !prefab.IsValid ? Fault(propName + " 未配置有效的 Prop 模板。", $"{propName} has no valid prefab") : "";
        return error.Length == 0;
    }
}

/// <summary>The table of things.</summary>
public sealed class BattlePropDataCollection : GameDataCollectionBase
{
    [AllRows]
    public List<BattlePropData?>? listBattlePropData { get; set; }

    /// <summary>Things that are shown together.</summary>
    [AllRows]
    public List<BattlePropLayoutData>? listBattlePropLayoutData { get; set; }

    public override void InitializeRuntime() => AllBattleProp.Initialize(this);
}

/// <summary>The things by name. Rows with a fault are left out.</summary>
public static class AllBattleProp
{
    public static Dictionary<string, BattlePropData>? dictData { get; private set; }

    /// <summary>Layouts by name.</summary>
    public static Dictionary<string, BattlePropLayoutData> dictLayouts { get; private set; } = [];

    public static void Initialize(BattlePropDataCollection? collection)
    {
        dictData = new Dictionary<string, BattlePropData>(StringComparer.Ordinal);
        dictLayouts = (collection?.listBattlePropLayoutData ?? []).ToDictionary(layout => layout.Name, StringComparer.Ordinal);
        foreach (BattlePropData? data in collection?.listBattlePropData ?? [])
        {
            if (data == null) continue;
            string key = string.IsNullOrEmpty(data.propName) ? data.Name : data.propName;
            if (!data.TryValidate(out string error)) Report(data, "=== AllBattleProp: invalid prop - " + key + ": " + error + " ===");
            else if (!dictData.TryAdd(key, data)) Report(data, "=== AllBattleProp: duplicate propName - " + key + " ===");
        }
    }

    public static bool TryGet(string? propName, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out BattlePropData? data)
    {
        data = null;
        return !string.IsNullOrEmpty(propName) && dictData?.TryGetValue(propName, out data) == true;
    }
}
