using HammerHatch.Engine.Assets;

namespace HammerHatch.Platform;

/// <summary>What the attribution service calls the game's events. Tokens only name events; they open nothing.</summary>
public sealed class AttributionTokens : DataAsset
{
    public const string AssetName = "config_attribution_tokens";

    /// <summary>The tokens of this build; blank ones where it has none.</summary>
    public static AttributionTokens Current { get; set; } = new();

    // One for each threshold, in the order of the thresholds.
    public string[] login { get; set; } = [];

    public string[] adRewardedDaily { get; set; } = [];

    public string[] adInterstitialDaily { get; set; } = [];

    public string[] playTimeNewUser { get; set; } = [];

    public string[] playTimeTotal { get; set; } = [];

    public string[] levelComplete { get; set; } = [];

    /// <summary>By the names of events without a threshold.</summary>
    public Dictionary<string, string> lines { get; set; } = [];

    public string Of(string line) => lines.GetValueOrDefault(line, "");
}
