using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>
/// The SDK's log, by subject. It prints while the native part says that the game is being debugged; what it prints is also kept in
/// <see cref="KVUText"/>. Parts are joined only when the line is wanted, so that frames stay free of garbage.
/// </summary>
public static partial class KVLog
{
    public enum LogChannel
    {
        Strategy, Strategy_1, Strategy_2, ABTest, AutoEvent, DynamicLevel, Event, DeepLink, Ads, Push, Adjust, Firebase, CloudStorage, Game, TikTok, AutoCheckout,
        PGS, FBLogin, GoogleLogin, AppleLogin, Antiaddiction, WeiXin, Douyin, Quelbo, Warning, Error, Iap, Time, Storage, Native, UserData, Init,
    }

    /// <summary>The node that is being resolved, and the list of nodes that it belongs to: lines of the strategy are also kept under them.</summary>
    public static string m_NodeName { get; set; } = "";

    /// <inheritdoc cref="m_NodeName"/>
    public static string m_NodeListName { get; set; } = "";

    /// <summary>While set, the list keeps its name whatever is resolved.</summary>
    public static bool m_IsLockNode { get; set; }

    /// <summary>The row of the level list that lines are about.</summary>
    public static string m_DynamicLevelPrefix { get; set; } = "";

    /// <summary>The event rule that lines are about.</summary>
    public static string m_AutoEventPrefix { get; set; } = "";

    /// <summary>Whether a test is being drawn, a push scheduled, an event rule run, a level looked up.</summary>
    public static bool m_IsStartABTest { get; set; }

    /// <inheritdoc cref="m_IsStartABTest"/>
    public static bool m_IsPush { get; set; }

    /// <inheritdoc cref="m_IsStartABTest"/>
    public static bool IsAutoEvent { get; private set; }

    /// <inheritdoc cref="m_IsStartABTest"/>
    public static bool IsDynamicLevel { get; private set; }

    public static void SetStartAutoEvent(bool isOn) => IsAutoEvent = isOn;

    public static void SetStartDynamicLevel(bool isOn) => (IsDynamicLevel, m_DynamicLevelPrefix) = (isOn, "");

    /// <summary>Whether a subject prints; to be asked before a line costs something.</summary>
    public static bool IsLog(LogChannel channel) => channel is LogChannel.Warning or LogChannel.Error || KorvoSDK.UTGetGameDebug();

    public static void Write(LogChannel channel, params ReadOnlySpan<string?> parts)
    {
        if (!IsLog(channel)) return;
        string text = string.Concat(parts), line = $"=== Korvo {channel}: {text} ===";
        KVUText.Add(channel, text);
        switch (channel)
        {
            case LogChannel.Error: GLog.LogError(line); break;
            case LogChannel.Warning or LogChannel.Douyin: GLog.LogWarning(line); break;
            default: GLog.Log(line); break;
        }
    }

    /// <summary>What may be said of a secret: its first letters.</summary>
    public static string Masked(string? secret) => string.IsNullOrEmpty(secret) ? "none" : secret.Length > 8 ? secret[..4] + "..." : "...";

    internal static void ResetRuntimeState()
    {
        m_NodeName = m_NodeListName = m_DynamicLevelPrefix = m_AutoEventPrefix = "";
        m_IsLockNode = m_IsStartABTest = m_IsPush = IsAutoEvent = IsDynamicLevel = false;
    }
}
