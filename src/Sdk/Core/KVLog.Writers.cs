/*
 * Gives many subjects of the log a short method that hands its parts to Write with the fitting
 * channel. Write asks IsLog whether the line is wanted and only then joins the parts, so nothing
 * is joined or tested here. Two methods put a prefix in front that is kept as shared state in
 * KVLog.
 */
namespace HammerHatch.Sdk;

// One writer a subject. Levels gave colours to a console that is not there any more; callers still tell how much a line matters.
public static partial class KVLog
{
    /// <summary>
    /// The parts arrive as a span, so a call needs no array on the heap, and a null part joins as
    /// nothing. Work that a caller does to make an argument still runs before the channel is
    /// tested.
    /// </summary>
    public static void Log_Strategy(params ReadOnlySpan<string?> parts) => Write(LogChannel.Strategy, parts);

    public static void Log_Strategy_1(params ReadOnlySpan<string?> parts) => Write(LogChannel.Strategy_1, parts);

    public static void Log_Strategy_2(params ReadOnlySpan<string?> parts) => Write(LogChannel.Strategy_2, parts);

    public static void Log_ABTest(params ReadOnlySpan<string?> parts) => Write(LogChannel.ABTest, parts);

    public static void Log_Event(params ReadOnlySpan<string?> parts) => Write(LogChannel.Event, parts);

    public static void Log_Push(params ReadOnlySpan<string?> parts) => Write(LogChannel.Push, parts);

    public static void Log_Ads(params ReadOnlySpan<string?> parts) => Write(LogChannel.Ads, parts);

    public static void Log_Adjust(params ReadOnlySpan<string?> parts) => Write(LogChannel.Adjust, parts);

    public static void Log_Firebase(params ReadOnlySpan<string?> parts) => Write(LogChannel.Firebase, parts);

    public static void Log_PGS(params ReadOnlySpan<string?> parts) => Write(LogChannel.PGS, parts);

    public static void Log_FBLogin(params ReadOnlySpan<string?> parts) => Write(LogChannel.FBLogin, parts);

    public static void Log_GoogleLogin(params ReadOnlySpan<string?> parts) => Write(LogChannel.GoogleLogin, parts);

    public static void Log_AppleLogin(params ReadOnlySpan<string?> parts) => Write(LogChannel.AppleLogin, parts);

    public static void Log_Antiaddiction(params ReadOnlySpan<string?> parts) => Write(LogChannel.Antiaddiction, parts);

    public static void Log_DeepLink(params ReadOnlySpan<string?> parts) => Write(LogChannel.DeepLink, parts);

    public static void Log_TikTok(params ReadOnlySpan<string?> parts) => Write(LogChannel.TikTok, parts);

    public static void Log_WeiXin(params ReadOnlySpan<string?> parts) => Write(LogChannel.WeiXin, parts);

    /// <summary>
    /// Write prints this channel as a warning, but IsLog lets it through only while the game is
    /// being debugged.
    /// </summary>
    public static void Log_Douyin(params ReadOnlySpan<string?> parts) => Write(LogChannel.Douyin, parts);

    /// <summary>
    /// Warnings and errors print even when the game is not being debugged, because IsLog accepts
    /// both before it asks.
    /// </summary>
    public static void Log_Warning(params ReadOnlySpan<string?> parts) => Write(LogChannel.Warning, parts);

    public static void Log_Error(params ReadOnlySpan<string?> parts) => Write(LogChannel.Error, parts);

    /// <summary>
    /// The separator travels as a part of its own, so nothing is joined for a line that is dropped.
    /// </summary>
    public static void Log_Strategy_Separate(string? first, string? second) => Write(LogChannel.Strategy, first, ": ", second);

    public static void Log_Strategy_Color(string? text, int level) => Write(LogChannel.Strategy, text);

    /// <summary>
    /// The prefix is read at the moment of the call, so it has to be set before.
    /// </summary>
    public static void Log_AutoEvent(string? text, int level = 0) => Write(LogChannel.AutoEvent, m_AutoEventPrefix, text);

    public static void Log_Push_Color(int level, params ReadOnlySpan<string?> parts) => Write(LogChannel.Push, parts);

    /// <summary>
    /// With the prefix "A ", the text "found" and level 2, the line reads "A found (level 2)".
    /// SetStartDynamicLevel clears the prefix, so it must be set after that call.
    /// </summary>
    public static void Log_DynamicLevel(string? text, int level) => Write(LogChannel.DynamicLevel, m_DynamicLevelPrefix, text, " (level ", KVUtil.Text(level), ")");

    public static void Log_AutoCheckout(int level, params ReadOnlySpan<string?> parts) => Write(LogChannel.AutoCheckout, parts);

    public static void Log_Quelbo(string[] parts) => Write(LogChannel.Quelbo, parts);
}
