using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>The unit table.</summary>
public sealed class UnitDataCollection : GameDataCollectionBase
{
    /// <summary>How units grow with their level.</summary>
    public UnitGrowthSettings? growthSettings { get; set; } = new();

    /// <summary>All kinds of units.</summary>
    [AllRows]
    public List<UnitData?>? listUnitData { get; set; }

    public override void InitializeRuntime() => AllUnit.Initialize(this);
}

/// <summary>The kinds of units by name, and how they grow. Rows with a fault are left out.</summary>
public static class AllUnit
{
    public static Dictionary<string, UnitData>? dictData { get; private set; }

    public static UnitGrowthSettings? GrowthSettings { get; private set; }

    /// <summary>Faulty settings are used all the same; the formulas hold them in their limits.</summary>
    public static bool HasValidGrowthSettings { get; private set; }

    public static void Initialize(UnitDataCollection? collection)
    {
        dictData = new Dictionary<string, UnitData>(StringComparer.Ordinal);
        GrowthSettings = collection?.growthSettings;
        HasValidGrowthSettings = false;
        if (collection?.listUnitData == null) return;

        string error = "";
        if (GrowthSettings == null) Report(collection, "=== AllUnit: growth settings is null ===");
        else if (!(HasValidGrowthSettings = GrowthSettings.TryValidate(out error))) Report(collection, "=== AllUnit: invalid growth settings - " + error + " ===");

        foreach (UnitData? data in collection.listUnitData)
        {
            if (data == null) continue;
            if (!data.TryValidateBaseAttributes(out error))
            {
                Report(data, "=== AllUnit: invalid base attributes - " + data.Name + " / " + error + " ===");
                continue;
            }
            string name = string.IsNullOrEmpty(data.unitName) ? data.Name : data.unitName;
            if (name.Length > 0 && !dictData.TryAdd(name, data)) Report(data, "=== AllUnit: duplicate unitName - " + name + " ===");
        }
    }
}
