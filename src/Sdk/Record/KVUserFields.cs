using System.Globalization;
using System.Reflection;

namespace HammerHatch.Sdk;

/// <summary>A field that no condition, event, write or panel may reach by its name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KVSecretAttribute : Attribute;

/// <summary>The fields of the user record by name. Documents that come from outside name them, so secrets are left out.</summary>
internal static class KVUserFields
{
    private static readonly Dictionary<string, FieldInfo> all = typeof(KVDUserData).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .Where(field => field.GetCustomAttribute<KVSecretAttribute>() == null).ToDictionary(field => field.Name, StringComparer.Ordinal);

    /// <param name="isPublic">Reading sees the public fields only.</param>
    public static FieldInfo? Find(string? name, bool isPublic = false) => name != null && all.TryGetValue(name, out FieldInfo? field) && (!isPublic || field.IsPublic) ? field : null;

    /// <returns>What the field holds now; null where it does not exist or the text does not fit.</returns>
    public static string? Amend(KVDUserData data, string name, string text)
    {
        if (Find(name) is not { } field) return null;
        object? value = field.FieldType switch
        {
            var type when type == typeof(string) => text,
            var type when type == typeof(int) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : null,
            var type when type == typeof(long) => long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : null,
            var type when type == typeof(float) => KVUtil.IsFloat(text, out float number) ? number : null,
            var type when type == typeof(double) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number) ? number : null,
            _ => null,
        };
        if (value == null) return null;
        field.SetValue(data, value);
        return Convert.ToString(value, CultureInfo.InvariantCulture);
    }
}
