namespace HammerHatch.Stats;

/// <summary>The attributes by number and by saved name.</summary>
public static class AllAttribute
{
    public static Dictionary<AttributeType, AttributeData>? dictByType { get; private set; }

    public static Dictionary<string, AttributeData>? dictByName { get; private set; }

    /// <summary>Fills both maps anew; of two rows with the same number or name the first stays.</summary>
    public static void Initialize(AttributeDataCollection? collection)
    {
        dictByType = [];
        dictByName = new Dictionary<string, AttributeData>(StringComparer.Ordinal);
        foreach (AttributeData? data in collection?.listAttributeData ?? [])
        {
            if (data == null) continue;
            if (!dictByType.TryAdd(data.attributeType, data))
            {
                Report(data, $"=== AllAttribute: duplicate attributeType - {data.attributeType} ===");
                continue;
            }
            string name = string.IsNullOrEmpty(data.attributeName) ? data.Name : data.attributeName;
            if (name.Length > 0 && !dictByName.TryAdd(name, data)) Report(data, "=== AllAttribute: duplicate attributeName - " + name + " ===");
        }
    }
}
