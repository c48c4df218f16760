using HammerHatch.Engine.Assets;

namespace HammerHatch.Platform;

/// <summary>The store through which a build comes to its players.</summary>
public enum VelomireDistribution { Unspecified = 0, AppStore = 1, GooglePlay = 2, AmazonAppstore = 3, Direct = 4 }

/// <summary>One of the maker's clients.</summary>
public sealed class VelomireClientConfig
{
    public bool enabled { get; set; } = true;
}

/// <summary>Where the game reports to its makers. Without an address or a key no client is installed.</summary>
public sealed class VelomireConfig : DataAsset, IValidatedRow
{
    public const string ResourceName = "VelomireConfig";

    /// <summary>Base address of the service.</summary>
    public string? serverUrl { get; set; }

    /// <summary>Goes along with every request; a secret.</summary>
    public string? writeKey { get; set; }

    public VelomireDistribution distribution { get; set; }

    public VelomireClientConfig? analytics { get; set; }

    public VelomireClientConfig? diagnostics { get; set; }

    public string WriteKey => writeKey?.Trim() ?? "";

    public string AnalyticsEventEndpoint => BuildEndpoint("/v1/events");

    public string AnalyticsSessionEndpoint => BuildEndpoint("/v1/session-pulses");

    public string DiagnosticsErrorEndpoint => BuildEndpoint("/v1/errors");

    /// <returns>Empty without an address, and for one that would send players' data in clear.</returns>
    public string BuildEndpoint(string path)
    {
        string address = serverUrl?.Trim().TrimEnd('/') ?? "";
        return SafeAddress.TryService(address, out _) ? address + path : "";
    }

    /// <summary>A wrong address would only show by reports that never come.</summary>
    public bool TryValidate(out string error)
    {
        bool isSound = string.IsNullOrWhiteSpace(serverUrl) || SafeAddress.TryService(serverUrl.Trim(), out _);
        error = isSound ? "" : Fault("Velomire: Server URL 必须是完整的 HTTPS 地址。", "needs a serverUrl that is a whole address and begins with https://");
        return isSound;
    }

    public string ResolveDistribution() => distribution switch
    {
        VelomireDistribution.AppStore => "app_store",
        VelomireDistribution.GooglePlay => "google_play",
        VelomireDistribution.AmazonAppstore => "amazon_appstore",
        VelomireDistribution.Direct => "direct",
        _ => "unknown",
    };
}
