/*
 * Takes the place of the mini-game analytics on KVOQuelboBridge and checks calls without sending
 * them. AutoRegister puts an instance there, Init must then accept a complete config, and
 * TrackEvent and SetUserProperties refuse to go on before that. Callers get no result and no
 * exception from a failed check; it shows in the log lines that Say writes.
 */
namespace HammerHatch.Sdk.Game;

/// <summary>The mini-game analytics in builds that are none: it checks what it is given, and sends nothing.</summary>
public sealed class Quelbo : KVOIQuelbo
{
    private const string EmptyJson = "{}";

    /// <summary>
    /// Set by the first Init whose config passes and not cleared again. A failed Init leaves it
    /// false and may be repeated.
    /// </summary>
    private bool s_initialized;

    /// <summary>Before the first scene: takes the place, if nobody else has.</summary>
    public static void AutoRegister()
    {
        Say(" AutoRegister ");
        // An implementation that registered earlier stays in place.
        KVOQuelboBridge.Instance ??= new Quelbo();
    }

    public void Init(KVOQuelboMgr.Config? config)
    {
        if (s_initialized) Say(" Init skipped: already initialized ");
        else if (IsValid(config))
        {
            Say(" Init skipped outside WebGL runtime.");
            s_initialized = true;
        }
    }

    public void TrackEvent(string? eventName, string? propertiesJson)
    {
        if (!EnsureInitialized(nameof(TrackEvent)) || !RequireString(eventName, nameof(eventName), nameof(TrackEvent))) return;
        // Called for its log line about a malformed text; the result is not used, and the event
        // goes on either way.
        NormalizeJsonObject(propertiesJson, nameof(TrackEvent));
        Say(" TrackEvent skipped outside WebGL runtime.");
    }

    public void SetUserProperties(string? propertiesJson)
    {
        if (!EnsureInitialized(nameof(SetUserProperties))) return;
        NormalizeJsonObject(propertiesJson, nameof(SetUserProperties));
        Say(" SetUserProperties skipped outside WebGL runtime.");
    }

    private static bool IsValid(KVOQuelboMgr.Config? config)
    {
        if (config == null)
        {
            Say(" Init failed: config is null.");
            return false;
        }
        bool isValid = true;
        // The &= evaluates its right side even when isValid is already false, so one Init names
        // all blank fields instead of stopping at the first.
        foreach ((string value, string name) in new[]
        {
            (config.AppId, nameof(config.AppId)), (config.PkgName, nameof(config.PkgName)), (config.CurrentVersion, nameof(config.CurrentVersion)), (config.Store, nameof(config.Store)),
            (config.RequestUrl, nameof(config.RequestUrl)), (config.RegUrl, nameof(config.RegUrl)), (config.FidUrl, nameof(config.FidUrl)),
        }) isValid &= RequireString(value, name, nameof(Init));
        return isValid;
    }

    private static bool RequireString(string? value, string fieldName, string caller)
    {
        if (!string.IsNullOrWhiteSpace(value)) return true;
        Say(caller + " failed: " + fieldName + " is empty.");
        return false;
    }

    private bool EnsureInitialized(string caller)
    {
        if (!s_initialized) Say(caller + " failed: call Init first.");
        return s_initialized;
    }

    private static string NormalizeJsonObject(string? json, string caller)
    {
        string text = json?.Trim() ?? "";
        // Missing or blank properties are allowed and pass without a log line.
        if (text.Length == 0) return EmptyJson;
        // Looks at the outer braces, not at the content: "{a}" passes, while "[1]" is logged and
        // replaced by an empty object.
        if (text.Length > 1 && text[0] == '{' && text[^1] == '}') return text;
        Say(caller + " propertiesJson must be a JSON object string.");
        return EmptyJson;
    }

    private static void Say(string text) => KVLog.Log_Quelbo([text]);
}
