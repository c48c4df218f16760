using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace HammerHatch.Platform;

public enum VelomireEnvironment
{
    Release = 0,
    Sandbox = 1,
}

/// <summary>What the maker's clients share: the environment that their reports name, the device, and the time.</summary>
public static class VelomireRuntime
{
    private const string InstallIdKey = "analytics_install_id";

    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private static VelomireEnvironment environment = VelomireEnvironment.Sandbox;
    private static bool isOnline;
    private static double onlineAsked = -1;

    public static VelomireEnvironment Environment => environment;

    public static bool IsSandbox => environment == VelomireEnvironment.Sandbox;

    /// <summary>The clients work on phones alone.</summary>
    public static bool IsSupportedDevice => Device.IsHandheld;

    /// <summary>The settings of this build; null where it has none.</summary>
    public static VelomireConfig? Config { get; internal set; }

    /// <summary>The device's universal time; tests set their own.</summary>
    public static Func<DateTime> UtcNow { get; set; } = static () => DateTime.UtcNow;

    internal static string AppVersion => typeof(VelomireRuntime).Assembly.GetName().Version?.ToString(3) ?? "0";

    internal static string BuildNumber => typeof(VelomireRuntime).Module.ModuleVersionId.ToString("N");

    internal static string DeviceModel => "PC";

    internal static string OperatingSystem => RuntimeInformation.OSDescription;

    public static void ConfigureEnvironment(VelomireEnvironment value) => environment = value;

    public static string ResolveEnvironment() => IsSandbox ? "sandbox" : "release";

    public static string ResolvePlatform() => Device.Platform switch
    {
        DevicePlatform.Android => "android",
        DevicePlatform.IPhone => "ios",
        _ => "unknown",
    };

    public static void ResetRuntimeState()
    {
        (environment, Config, onlineAsked) = (VelomireEnvironment.Sandbox, null, -1);
        UtcNow = static () => DateTime.UtcNow;
    }

    /// <summary>Whether a network is there. Asking costs, and three clients would ask in every frame.</summary>
    internal static bool IsOnline()
    {
        if (onlineAsked < 0 || Time.UnscaledNow - onlineAsked >= 1) (isOnline, onlineAsked) = (Device.IsOnline(), Time.UnscaledNow);
        return isOnline;
    }

    /// <summary>Names this installation, the same for all clients.</summary>
    internal static string InstallId()
    {
        string id = Preferences.GetString(InstallIdKey);
        if (!string.IsNullOrWhiteSpace(id)) return id;
        id = NewId();
        Preferences.SetString(InstallIdKey, id);
        Preferences.Save();
        return id;
    }

    internal static string NewId() => Guid.NewGuid().ToString("N");

    internal static string Stamp() => UtcNow().ToString("O", CultureInfo.InvariantCulture);

    internal static bool TryReadStamp(string? text, out DateTime time) =>
        DateTime.TryParseExact(text, "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out time);

    internal static string Cut(string? text, int length) => text == null ? "" : text.Length <= length ? text : text[..length];

    internal static string Write<T>(T record) => JsonSerializer.Serialize(record, Json);

    /// <returns>Null for what is no such record.</returns>
    internal static T? Read<T>(string text) where T : class
    {
        try { return JsonSerializer.Deserialize<T>(text, Json); }
        catch (JsonException) { return null; }
    }
}
