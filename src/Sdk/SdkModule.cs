using HammerHatch.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Platform;
using HammerHatch.Sdk.Game;

namespace HammerHatch.Sdk;

/// <summary>The publisher's services. The program adds them in the modes that a store gets.</summary>
/// <param name="mode">In Dev a stand-in may answer for the native part.</param>
/// <param name="files">Where the strategy and the settings lie.</param>
public sealed class SdkModule(ProductMode mode, ContentFolder files) : GameModule
{
    private const string SettingsFile = "sdk/settings.json", OnlineFile = "sdk/online.json";

    public override void Begin()
    {
        KVHost.Begin(GameRandom.Source.Next());
        KVHost.ReadText = name => ReadFile("config/" + name + ".txt");
        KVHost.Settings = KVJson.Read<KVSettings>(ReadFile(SettingsFile)) ?? new KVSettings();
        if (KVHost.Settings.simulator && mode == ProductMode.Dev) Simulate(new KVNativeSimulator(KVJson.Read<SimulatedOnline>(ReadFile(OnlineFile))));
        else if (KVHost.Settings.simulator) KVLog.Log_Error("players get no stand-in for the publisher: 'simulator' in content/", SettingsFile, " is ignored");
        Quelbo.AutoRegister();
        OperationsSdkRuntime.Sdk = new KorvoOperationsSdk();
    }

    /// <summary>Lets the program believe that it runs on a phone with the publisher's native part.</summary>
    public static void Simulate(IKVNativePart part)
    {
        Device.Platform = DevicePlatform.Android;
        KVHost.Native = part;
        // Who builds the game, and its tests, may have no network.
        KVUTime.Instance.m_IsDebug = KVHost.Settings.timeServers is { https.Count: 0, sntp.Count: 0 };
    }

    private string? ReadFile(string name) => File.Exists(files.PathOf(name)) ? File.ReadAllText(files.PathOf(name)) : null;
}
