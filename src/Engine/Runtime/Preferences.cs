using System.Globalization;
using System.Text.Json;

namespace HammerHatch.Engine.Runtime;

/// <summary>
/// Small settings of this device that are not part of a save: texts and numbers by key. Changes reach the disk with
/// <see cref="Save"/> only. Main thread only.
/// </summary>
public static class Preferences
{
    public const string FileName = "preferences.json";

    private static SortedDictionary<string, string>? values;
    private static string? readFrom;

    private static SortedDictionary<string, string> Values
    {
        get
        {
            if (values == null || readFrom != DataFolder.Path)
            {
                readFrom = DataFolder.Path;
                values = Read(DataFolder.File(FileName));
            }
            return values;
        }
    }

    public static bool HasKey(string key) => Values.ContainsKey(key);

    public static string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    /// <summary>The fallback also where the key holds something else than a whole number.</summary>
    public static int GetInt(string key, int fallback = 0) =>
        Values.TryGetValue(key, out string? text) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    /// <summary>The fallback also where the key holds something else than a number.</summary>
    public static float GetFloat(string key, float fallback = 0) =>
        Values.TryGetValue(key, out string? text) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : fallback;

    public static void SetString(string key, string value) => Values[key] = value;

    public static void SetInt(string key, int value) => Values[key] = value.ToString(CultureInfo.InvariantCulture);

    public static void SetFloat(string key, float value) => Values[key] = value.ToString("R", CultureInfo.InvariantCulture);

    public static void DeleteKey(string key) => Values.Remove(key);

    /// <summary>Writes all keys. A failure is logged: settings are not worth a stop.</summary>
    public static void Save()
    {
        try { AtomicFile.Write(DataFolder.File(FileName), JsonSerializer.SerializeToUtf8Bytes(Values, Layout)); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences could not be written: {exception.Message}");
        }
    }

    private static readonly JsonSerializerOptions Layout = new() { WriteIndented = true };

    private static SortedDictionary<string, string> Read(string path)
    {
        try
        {
            if (File.Exists(path) && JsonSerializer.Deserialize<Dictionary<string, string?>>(File.ReadAllBytes(path)) is { } read)
                return new(read.Where(pair => pair.Value != null).ToDictionary(pair => pair.Key, pair => pair.Value!), StringComparer.Ordinal);
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The preferences could not be read and start anew: {exception.Message}");
        }
        return new(StringComparer.Ordinal);
    }
}
