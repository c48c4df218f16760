namespace HammerHatch.Sdk;

/// <summary>What the SDK stands on: clock, native part, settings, files. The program sets it before the first scene, tests set their own.</summary>
public static class KVHost
{
    private static IKVNativePart native = new KVNativeNone();

    public static ISdkClock Clock { get; set; } = new DeviceSdkClock();

    public static IKVNativePart Native
    {
        get => native;
        set
        {
            native = value;
            Korvo.KorvoSDK.ForgetAnswers();
        }
    }

    public static KVSettings Settings { get; set; } = new();

    /// <summary>The text resource of a name such as "KVConfig/tiktok"; null where there is none.</summary>
    public static Func<string, string?> ReadText { get; set; } = static _ => null;

    /// <summary>The SDK's own draws: what an advertisement draws must not change a battle.</summary>
    public static Random Random { get; private set; } = new();

    /// <summary>Begins a new life of the SDK on fresh surroundings.</summary>
    /// <param name="seed">Begins draws that repeat.</param>
    public static void Begin(int seed)
    {
        KVSession.Begin();
        (Clock, Native, Settings, ReadText) = (new DeviceSdkClock(), new KVNativeNone(), new KVSettings(), static _ => null);
        Random = new Random(seed);
        Korvo.KorvoSDK.ResetRuntimeState();
        KVLog.ResetRuntimeState();
        KVUText.RemoveText(KVDText.AllLogs);
    }
}

/// <summary>The publisher's native part. Answers that take time come back through <see cref="Korvo.KorvoSDK.OnNativeReply"/>.</summary>
public interface IKVNativePart
{
    /// <returns>The answer, if it is there at once; else the default text.</returns>
    string Invoke(int code, string message);

    string Invoke(int code, string message, string second) => Invoke(code, message);

    /// <summary>The window was minimised or shown again. A phone tells that by itself.</summary>
    void ProgramPaused(bool paused) { }
}

/// <summary>There is no native part: nothing is sent, nothing ever answers.</summary>
public sealed class KVNativeNone : IKVNativePart
{
    public string Invoke(int code, string message) => KVDText.Default;
}
