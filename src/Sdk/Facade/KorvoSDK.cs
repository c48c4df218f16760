using System.Collections.Concurrent;
using System.Globalization;

namespace HammerHatch.Sdk.Korvo;

/// <summary>
/// The door of the SDK. The game asks here, the native part answers here, and everything in the SDK that waits does so on this
/// component. Most operations are static and work without it.
/// </summary>
public partial class KorvoSDK : Component, IFrameUpdate, IProgramEvents
{
    private static readonly ConcurrentQueue<string> replies = new();

    /// <summary>The component while it lives; none before the SDK was started.</summary>
    public static KorvoSDK? Instance { get; private set; }

    /// <summary>Every answer and notice: its code and payload.</summary>
    public static event Action<int, string>? CallBack;

    /// <summary>Sends a request to the native part, or to the container that the game runs in.</summary>
    /// <returns>The answer, where it comes at once; else the default text.</returns>
    public static string Invoke(int code, string? message = null, string? second = null)
    {
        message ??= KVDText.Default;
        return Device.Platform switch
        {
            DevicePlatform.Web => KVContainers.Invoke(code, message, second ?? KVDText.Default),
            DevicePlatform.Android when string.IsNullOrEmpty(second) => KVHost.Native.Invoke(code, message),
            DevicePlatform.Android => KVHost.Native.Invoke(code, message, second),
            _ => KVDText.Default,
        };
    }

    /// <summary>Takes "code,payload" from the native part, on any thread. It is handed on in the next frame.</summary>
    public static void OnNativeReply(string reply) => replies.Enqueue(reply);

    /// <summary>Tells everybody of a code, as if the native part had spoken.</summary>
    public static void Raise(int code, string payload) => CallBack?.Invoke(code, payload);

    /// <summary>Starts a routine on the component, if there is one.</summary>
    public static Routine? Run(IEnumerator<RoutineWait> steps) => Instance.Exists() ? Instance.StartRoutine(steps) : null;

    public void FrameUpdate()
    {
        for (int waiting = replies.Count; waiting > 0 && replies.TryDequeue(out string? reply); waiting--) HandOn(reply);
        KVUTime.Instance.Tick();
        ActivateNodes();
        KVDEvent.Instance.UpdateFrame();
        MistplayTimeTrackingAdjust.Instance.Tick();
    }

    public virtual void ProgramPaused(bool paused)
    {
        MistplayTimeTrackingAdjust.Instance.Pause();
        KVHost.Native.ProgramPaused(paused);
    }

    public virtual void ProgramFocused(bool focused)
    {
        if (focused) KVUAudio.Restore();
        else
        {
            KVUTime.Instance.Remember();
            KVDUserData.GetInstance().Save();
        }
    }

    public virtual void ProgramQuitting() => OnAppPause();

    protected override void OnDestroy()
    {
        if (Instance == this) Instance = null;
    }

    internal static void ResetRuntimeState()
    {
        replies.Clear();
        CallBack = null;
        Instance = null;
        isStarted = false;
        PushClicked = null;
        attribution.Clear();
        KVUAudio.Restore();
    }

    private static void HandOn(string reply)
    {
        int comma = reply.IndexOf(',');
        if (comma > 0 && int.TryParse(reply.AsSpan(0, comma), NumberStyles.Integer, CultureInfo.InvariantCulture, out int code)) Raise(code, reply[(comma + 1)..]);
        else KVLog.Log_Error("the native part said something without a code");
    }
}
