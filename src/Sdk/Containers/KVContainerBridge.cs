using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>
/// Stands between the SDK and a mini-game container: answers its requests there, and raises what comes of them as the native part
/// would. Without an implementation everything still has an answer.
/// </summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
/// <typeparam name="TContainer">What the container can do.</typeparam>
public abstract class KVContainerBridge<T, TContainer> : KVSingleton<T> where T : KVContainerBridge<T, TContainer>, new() where TContainer : class, IKVContainer
{
    private bool m_IsInContainer;

    protected Action<bool>? InitAction { get; private set; }

    public bool m_IsInitSDK { get; protected set; }

    /// <summary>What the web build brought; null in all others.</summary>
    protected abstract TContainer? Container { get; }

    public bool HasImplementation => Container != null;

    /// <summary>Starts the container's own SDK.</summary>
    public abstract void Init();

    /// <summary>Whether the game runs there. Once it does, nobody is asked again.</summary>
    public bool InContainerEnv() => Container != null && (m_IsInContainer = m_IsInContainer || Container.InContainerEnv());

    public virtual void AddListenerInitSDK(Action<bool> action) => InitAction = action;

    public string GameVersion() => Container?.GameVersion() ?? KVDText.Default;

    public void VibrateLong() => Container?.VibrateLong();

    public void VibrateShort() => Container?.VibrateShort();

    public void AdDestroy() => Container?.AdDestroy();

    public virtual void ShowInterstitialAd() => Container?.ShowInterstitialAd(static isSeen => KVContainers.RaiseAd(0x502, isSeen));

    public virtual void ShowRewardAd() => Container?.ShowRewardAd(static isSeen => KVContainers.RaiseAd(0x504, isSeen));

    public virtual void Pay(string order) => Container?.Pay(order, static isPaid => KorvoSDK.Raise(0x601, isPaid ? KVDText.Yes : KVDText.BridgeFailed));

    public virtual void Login(Action<string>? success, Action<string>? fail) => Container?.Login(code => success?.Invoke(code), reason => fail?.Invoke(reason));

    /// <summary>Answers a request of the SDK. A request with a later answer gets it through the SDK's callback.</summary>
    public string Invoke(int code, string message, string second)
    {
        switch (code)
        {
            case 0x310:
                if (message == KVDText.LongVibration) VibrateLong();
                else VibrateShort();
                return KVDText.Default;
            case 0x318: return KVDText.Yes;
            case 0x323: return GameVersion();
            case 0x502:
                ShowInterstitialAd();
                return KVDText.Default;
            case 0x504:
                ShowRewardAd();
                return KVDText.Default;
            case 0x601:
                Pay(message);
                return KVDText.Default;
            default: return Answer(code, message);
        }
    }

    /// <summary>What the containers answer differently.</summary>
    protected abstract string Answer(int code, string message);

    /// <summary>The container tells when the game is seen, as the native part does with the program.</summary>
    protected void FollowLifeCycle(string log)
    {
        Container?.InitAppLifeCycle(() => Tell(0x101, "seen again"), () => Tell(0x100, "hidden"));
        void Tell(int code, string what)
        {
            if (log.Length > 0) KVLog.Write(KVLog.LogChannel.Game, log, " ", what);
            KorvoSDK.Raise(code, KVDText.Default);
        }
    }
}
