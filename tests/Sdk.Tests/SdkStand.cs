using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Sdk.Tests;

/// <summary>The SDK without the game: a clock that the test moves, a native part that notes what it is asked, and frames on demand.</summary>
public sealed class SdkStand : IDisposable, ISdkClock, IKVNativePart
{
    /// <summary>2030-01-05, a Saturday, at noon.</summary>
    public static readonly DateTime Start = new(2030, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    private static readonly Lazy<ArtLibrary> art = new(() => new ArtLibrary(ContentFolder.Find().PathOf("art")));

    private readonly bool toConsole = Log.ToConsole;
    private readonly List<string> complaints = [];
    private readonly KVOPStrategyModel rows;

    /// <param name="strategy">Rows of the strategy; null for an empty one.</param>
    /// <param name="isTimeKnown">Whether the device's time counts as the true one.</param>
    public SdkStand(KVOPStrategyModel? strategy = null, bool isTimeKnown = true)
    {
        Log.ToConsole = false;
        Log.Written += Keep;
        DataFolder.Path = Folder;
        Runtime = new EngineRuntime();
        Device.Platform = DevicePlatform.Android;
        KVHost.Begin(7);
        (KVHost.Clock, KVHost.Native) = (this, this);
        KVDUserData.GetInstance().m_Bool_TimeDebug = isTimeKnown;
        KVOPStrategy.Instance.Use(rows = strategy ?? new KVOPStrategyModel());
    }

    public EngineRuntime Runtime { get; }

    public string Folder { get; } = Directory.CreateTempSubdirectory("hammer-hatch-sdk-").FullName;

    public DateTime UtcNow { get; set; } = Start;

    public long Ticks { get; set; } = 1_000_000;

    /// <summary>What the device's zone is ahead.</summary>
    public TimeSpan Offset { get; set; }

    /// <summary>Answers that come at once, by code.</summary>
    public Dictionary<int, string> Answers { get; } = new() { [0x318] = "true", [0x319] = "android_max", [0x501] = "true", [0x503] = "true", [0x511] = "true", [0x303] = "de-DE" };

    /// <summary>Everything that was asked.</summary>
    public List<(int Code, string Message)> Asked { get; } = [];

    public KVDUserData Data => KVDUserData.GetInstance();

    /// <summary>Makes the SDK's component, which starts everything.</summary>
    /// <param name="keepsRequests">Also those of the start.</param>
    public SdkStand WithFacade(bool keepsRequests = false)
    {
        KitArt.Library = art.Value;
        Scenes.Create("publisher").Add<HammerHatch.Sdk.Game.KorvoSDK>();
        Korvo.KorvoSDK.Init("");
        Run(0.1f);
        if (!keepsRequests) Asked.Clear();
        return this;
    }

    /// <summary>The program was killed and is started again: what is not on the disk is forgotten.</summary>
    public void StartAgain(bool keepsRequests = false)
    {
        Korvo.KorvoSDK.Instance!.Object.Destroy();
        Run(0.1f);
        DataFolder.Path = Path.GetTempPath();
        Preferences.GetInt("");
        DataFolder.Path = Folder;
        KVHost.Begin(8);
        (KVHost.Clock, KVHost.Native) = (this, this);
        KVOPStrategy.Instance.Use(rows);
        WithFacade(keepsRequests);
    }

    /// <summary>Lets time pass, in frames.</summary>
    public void Run(float seconds, float frame = 1 / 60f)
    {
        for (float time = 0; time < seconds; time += frame)
        {
            Pass(frame);
            Runtime.Step(frame, draw: false);
        }
    }

    /// <summary>Lets time pass without a frame.</summary>
    public void Pass(double seconds)
    {
        UtcNow += TimeSpan.FromSeconds(seconds);
        Ticks += (long)Math.Round(seconds * 1000);
    }

    /// <summary>An answer or notice of the native part.</summary>
    public void Reply(int code, string payload)
    {
        Korvo.KorvoSDK.OnNativeReply($"{code},{payload}");
        Run(1 / 60f);
    }

    public string[] Messages(int code) => [.. Asked.Where(asked => asked.Code == code).Select(asked => asked.Message)];

    /// <summary>Warnings and errors since the last call.</summary>
    public string[] TakeComplaints()
    {
        string[] taken = [.. complaints];
        complaints.Clear();
        return taken;
    }

    public void Dispose()
    {
        if (EngineRuntime.IsRunning && EngineRuntime.Current == Runtime) Runtime.Quit();
        KVHost.Begin(7);
        Device.Platform = DevicePlatform.Desktop;
        Log.Written -= Keep;
        Log.ToConsole = toConsole;
        Directory.Delete(Folder, recursive: true);
    }

    TimeSpan ISdkClock.OffsetAt(DateTime utc) => Offset;

    string IKVNativePart.Invoke(int code, string message)
    {
        Asked.Add((code, message));
        return Answers.GetValueOrDefault(code, "");
    }

    private void Keep(string message, string trace, LogKind kind)
    {
        if (kind != LogKind.Info) complaints.Add(message);
    }
}
