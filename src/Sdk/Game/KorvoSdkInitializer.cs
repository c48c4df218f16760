using HammerHatch.Platform;

namespace HammerHatch.Sdk.Game;

/// <summary>Starts the publisher's SDK on the object that the first scene keeps for it.</summary>
public sealed class KorvoSdkInitializer : IOperationsSdkInitializer
{
    /// <summary>The version that this game was made for.</summary>
    public const string ExpectedSdkVersion = "260";

    private const string Strategy = KVDText.StrategyFile + KVDText.AndroidMax;

    public OperationsSdkInitResult Initialize(SceneObject? sdkObject)
    {
        if (!sdkObject.Exists()) return OperationsSdkInitResult.Failed("SDK_INSTANCE_MISSING", "preload/[SDK] 的 Obj Korvo SDK 尚未通过 Inspector 绑定", ExpectedSdkVersion);
        if (KVHost.ReadText(Strategy) == null) return OperationsSdkInitResult.Failed("OPS_STRATEGY_MISSING", "缺少 Resources/KVConfig/OP_STRATEGY_android_max.txt", ExpectedSdkVersion);
        try
        {
            // The lasting one of an earlier start goes on; the scene's new object then stays asleep.
            if (!Korvo.KorvoSDK.Instance.Exists())
            {
                // It outlives the scene, so it must not hang below something that does not.
                sdkObject.SetParent(null);
                sdkObject.Add<KorvoSDK>();
                sdkObject.Active = true;
            }
            Korvo.KorvoSDK.Init(KVHost.Settings.cloudKeys);
            return OperationsSdkInitResult.Initialized(ExpectedSdkVersion);
        }
        catch (Exception exception) { return OperationsSdkInitResult.Failed("KORVO_INIT_EXCEPTION", exception.ToString(), ExpectedSdkVersion); }
    }
}
