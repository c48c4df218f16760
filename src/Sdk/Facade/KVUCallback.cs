using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>
/// Who waits for which code. Answers carry no sign of their request, so an answer reaches everybody who then waits for its code, in
/// order; whoever wanted only one removes all of the code.
/// </summary>
public sealed class KVUCallback : KVSingleton<KVUCallback>
{
    private readonly Dictionary<int, List<KVCallbackHandle>> handlers = [];

    public KVUCallback() => KorvoSDK.CallBack += Dispatch;

    public void AddListener(int code, KVCallbackHandle handler)
    {
        if (!handlers.TryGetValue(code, out List<KVCallbackHandle>? list)) handlers[code] = list = [];
        list.Add(handler);
    }

    /// <summary>Makes a handler the only one of its code.</summary>
    public void AddOneListener(int code, KVCallbackHandle handler)
    {
        RemoveListener(code);
        AddListener(code, handler);
    }

    public void RemoveListener(int code) => handlers.Remove(code);

    /// <summary>Hears the next answer to a code, and no more.</summary>
    public void Once(int code, KVCallbackHandle handler) => AddListener(code, payload =>
    {
        RemoveListener(code);
        handler(payload);
    });

    /// <summary>The same in place of everybody who waits for it.</summary>
    public void OnlyOnce(int code, KVCallbackHandle handler)
    {
        RemoveListener(code);
        Once(code, handler);
    }

    /// <summary>Takes one handler away and leaves the others of its code.</summary>
    public void Remove(int code, KVCallbackHandle handler)
    {
        if (handlers.TryGetValue(code, out List<KVCallbackHandle>? list)) list.Remove(handler);
    }

    private void Dispatch(int code, string payload)
    {
        if (!handlers.TryGetValue(code, out List<KVCallbackHandle>? list)) return;
        foreach (KVCallbackHandle handler in list.ToArray())
        {
            try { handler(payload); }
            catch (Exception exception) { KVLog.Log_Error("a handler of 0x", code.ToString("x", System.Globalization.CultureInfo.InvariantCulture), " broke off: ", exception.ToString()); }
        }
    }
}
