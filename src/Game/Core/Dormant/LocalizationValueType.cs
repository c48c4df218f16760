namespace HammerHatch.Core;

/// <summary>Whether a text is shown as it stands or takes parameters.</summary>
public enum LocalizationValueType { Text = 0, Format = 1 }

/// <summary>How the kind of a text is written in files.</summary>
public static class LocalizationValueTypeUtility
{
    public static string ToSerializedValue(LocalizationValueType type) => type == LocalizationValueType.Format ? "format" : "text";

    /// <summary>A blank value is a plain text; so is an unknown one, which gives false.</summary>
    public static bool TryParse(string? value, out LocalizationValueType type)
    {
        type = string.Equals(value, "format", StringComparison.OrdinalIgnoreCase) ? LocalizationValueType.Format : LocalizationValueType.Text;
        return type == LocalizationValueType.Format || string.IsNullOrWhiteSpace(value) || string.Equals(value, "text", StringComparison.OrdinalIgnoreCase);
    }
}
