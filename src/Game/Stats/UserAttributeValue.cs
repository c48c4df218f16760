namespace HammerHatch.Stats;

/// <summary>An attribute and its value as saved gear, mounts, pets and rewards carry it; the member names are the names in the save file.</summary>
public sealed class UserAttributeValue
{
    /// <summary>How many values a piece of gear, a mount or a pet keeps.</summary>
    public const int MaxConfiguredCount = 2;

    public UserAttributeValue()
    {
    }

    public UserAttributeValue(AttributeData? data, float value)
    {
        attributeName = data?.attributeName ?? "";
        this.value = value;
    }

    /// <summary><see cref="AttributeData.attributeName"/> of the attribute.</summary>
    public string? attributeName { get; set; } = "";

    /// <summary>The value; for affixes a fraction such as 0.07.</summary>
    public float value { get; set; }

    /// <summary>Finds the attribute; false for a value that is not positive and finite, or a name that the table does not know.</summary>
    public bool TryResolve(out AttributeData? data, out float resolvedValue)
    {
        data = null;
        resolvedValue = value;
        return IsUsable(this) && AllAttribute.dictByName?.TryGetValue(attributeName!, out data) == true;
    }

    /// <summary>
    /// Drops what is missing, unnamed, not positive and finite, or named before (by case), then what exceeds the count where that
    /// is not negative. True when anything went.
    /// </summary>
    public static bool Normalize(List<UserAttributeValue?>? values, int maxCount)
    {
        if (values == null) return false;
        int before = values.Count, kept = 0;
        for (int i = 0; i < values.Count; i++)
        {
            if (IsUsable(values[i]) && !IsNamedBefore(values, kept, values[i]!.attributeName!)) values[kept++] = values[i];
        }
        if (maxCount >= 0) kept = Math.Min(kept, maxCount);
        values.RemoveRange(kept, before - kept);
        return kept < before;
    }

    /// <summary>Copies the first values and cleans the copy; an unusable one among them is not replaced by a later one.</summary>
    public static List<UserAttributeValue> CopyList(IReadOnlyList<UserAttributeValue?>? source, int maxCount)
    {
        List<UserAttributeValue?> copy = [];
        for (int i = 0; i < Math.Min(source?.Count ?? 0, maxCount); i++)
        {
            if (source![i] is { } entry) copy.Add(new UserAttributeValue { attributeName = entry.attributeName?.Trim() ?? "", value = entry.value });
        }
        Normalize(copy, maxCount);
        return copy!;
    }

    private static bool IsUsable(UserAttributeValue? entry) =>
        entry != null && !string.IsNullOrWhiteSpace(entry.attributeName) && entry.value > 0 && float.IsFinite(entry.value);

    private static bool IsNamedBefore(List<UserAttributeValue?> values, int count, string name)
    {
        for (int i = 0; i < count; i++)
        {
            if (string.Equals(values[i]!.attributeName, name, StringComparison.Ordinal)) return true;
        }
        return false;
    }
}
