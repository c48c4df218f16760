/*
 * Tests the managers for the weixin, douyin and tiktok containers, with and without a container
 * behind them. Run puts a Recorder in the place of a bridge; it notes the calls and answers
 * callbacks at once, so the tests need no waiting. Events that the SDK raises are collected in one
 * list as text. The bridges are static, so Dispose clears them before the stand goes.
 */
using System.Reflection;

namespace HammerHatch.Sdk.Tests.Containers;

/// <summary>Builds that run in a mini-game container, and all others, which have none.</summary>
public sealed class ContainerTests : IDisposable
{
    /// <summary>
    /// Created before the constructor's body runs, so the SDK stands when the constructor
    /// subscribes to it.
    /// </summary>
    private readonly SdkStand stand = new();
    private readonly List<string> raised = [];

    public ContainerTests()
    {
        // Codes are noted in hexadecimal, as the tests write them: 0x500 with the payload cancel
        // becomes "500 cancel".
        Korvo.KorvoSDK.CallBack += (code, payload) => raised.Add($"{code:x} {payload}");
        KVHost.ReadText = static _ => """{"GameAppId":"app","BannerAdId":"b","RewardAdId":"r","InterstitialAdId":"i"}""";
    }

    /// <summary>
    /// Bridges left in place would give a container to the next test, which may expect none.
    /// </summary>
    public void Dispose()
    {
        (KVOWxBridge.Instance, KVODyBridge.Instance, KVOTTBridge.Instance) = (null, null, null);
        stand.Dispose();
    }

    [Theory]
    [InlineData("weixin", 0x319, "weixin", "")]
    [InlineData("weixin", 0x318, "true", "")]
    [InlineData("weixin", 0x501, "false", "")]
    [InlineData("weixin", 0x512, "0", "")]
    [InlineData("weixin", 0x500, "", "500 cancel")]
    [InlineData("weixin", 0x502, "", "502 cancel")]
    [InlineData("weixin", 0x601, "", "601 failed")]
    [InlineData("douyin", 0x319, "douyin", "")]
    [InlineData("douyin", 0x504, "", "504 cancel")]
    [InlineData("tiktok", 0x319, "tiktok", "")]
    [InlineData("tiktok", 0x501, "true", "")]
    [InlineData("tiktok", 0x502, "", "")]
    [InlineData("tiktok", 0x601, "", "")]
    [InlineData("tiktok", 0x9999, "", "")]
    public void WithoutAContainerEverythingHasAnAnswer(string bridge, int code, string answer, string heard)
    {
        // The manager is asked directly and no bridge is set. The same code can differ by manager:
        // 0x501 gives "false" for weixin but "true" for tiktok, and 0x601 is heard as failed from
        // weixin only.
        Assert.Equal(answer, Ask(bridge, code, ""));
        Assert.Equal(heard, string.Join(", ", raised));
    }

    /// <summary>
    /// The code that means success depends on the container: weixin takes 200 and 0, while tiktok
    /// takes 0 and counts 200 as a failure.
    /// </summary>
    [Theory]
    [InlineData("weixin", 200, true)]
    [InlineData("weixin", 0, true)]
    [InlineData("weixin", 3, false)]
    [InlineData("douyin", 200, true)]
    [InlineData("tiktok", 200, false)]
    [InlineData("tiktok", 0, true)]
    public void AContainerStartsOrTellsThatItDoesNot(string bridge, int code, bool isStarted)
    {
        // The bridge has to be in place before the manager is initialised.
        Run(bridge, code);
        List<bool> heard = [];
        switch (bridge)
        {
            // The listener is added first, since the container answers inside Init.
            case "weixin": KVOWxMgr.Instance.AddListenerInitSDK(heard.Add); KVOWxMgr.Instance.Init(); break;
            case "douyin": KVODyGameMgr.Instance.AddListenerInitSDK(heard.Add); KVODyGameMgr.Instance.Init(); break;
            default: KVOTikTokMgr.Instance.AddListenerInitSDK(heard.Add); KVOTikTokMgr.Instance.Init(); break;
        }
        // One element means that the listener heard exactly one answer, a failure included.
        Assert.Equal([isStarted], heard);
    }

    [Theory]
    [InlineData("weixin", "HideBanner")]
    [InlineData("douyin", "ShowBanner")]
    public void AWebBuildTalksToItsContainer(string bridge, string unclearBanner)
    {
        Recorder container = Run(bridge, 200);
        // The first question is answered with false and later ones with true.
        container.Inside = [false, true]; // it may need a moment to know
        Assert.Null(KVContainers.Store);
        Assert.Equal(bridge, Korvo.KorvoSDK.Invoke(0x319));
        Korvo.KorvoSDK.Invoke(0);
        Assert.Equal("true", Korvo.KorvoSDK.Invoke(0x503));
        raised.Clear();
        Korvo.KorvoSDK.Invoke(0x504, "anywhere");
        // From here on the callbacks report failure, so 502 ends in cancel where 504 ended in
        // success.
        container.IsGood = false;
        Korvo.KorvoSDK.Invoke(0x502, "anywhere");
        Assert.Equal(["504 show", "504 success", "502 cancel"], raised);

        container.Calls.Clear();
        // The position is the text "true", no JSON boolean, and the next request is no JSON at
        // all. Both still lead to a call: the first hides the banner for weixin and shows it for
        // douyin, the second shows it for both.
        Korvo.KorvoSDK.Invoke(0x500, """{"bottom":"true"}""");
        Korvo.KorvoSDK.Invoke(0x500, "no request");
        Assert.Equal([unclearBanner, "ShowBanner"], container.Calls);
        KVStorage.SetInt("key", 5);
        // With a container running, values go to its own store.
        Assert.Equal("SetInt", container.Calls[^1]);
    }

    [Fact]
    public void ValuesLieInThePreferencesElsewhere()
    {
        KVStorage.SetInt("key", 5);
        // An empty key stores nothing under "key": both readings below still give 5.
        KVStorage.SetInt("", 6);
        Assert.Equal((5, 5), (KVStorage.GetInt("key"), Preferences.GetInt("key", 0)));
    }

    /// <summary>
    /// Goes to the manager itself, past KorvoSDK, so no container has to be chosen first.
    /// </summary>
    private static string Ask(string bridge, int code, string message) => bridge switch
    {
        "weixin" => KVOWxMgr.Instance.Invoke(code, message, ""),
        "douyin" => KVODyGameMgr.Instance.Invoke(code, message, ""),
        _ => KVOTikTokMgr.Instance.Invoke(code, message, ""),
    };

    /// <summary>
    /// Makes the device a web build, sets the bridge of that name and returns the recorder behind
    /// it. The proxy implements the bridge's interface and derives from Recorder, which is why the
    /// cast holds.
    /// </summary>
    private static Recorder Run(string bridge, int code)
    {
        Device.Platform = DevicePlatform.Web;
        object container = bridge switch
        {
            "weixin" => KVOWxBridge.Instance = DispatchProxy.Create<KVOIWx, Recorder>(),
            "douyin" => KVODyBridge.Instance = DispatchProxy.Create<KVOIDy, Recorder>(),
            _ => KVOTTBridge.Instance = DispatchProxy.Create<KVOITT, Recorder>(),
        };
        var recorder = (Recorder)container;
        recorder.Code = code;
        return recorder;
    }

    /// <summary>A container that notes what it is asked and answers at once.</summary>
    public class Recorder : DispatchProxy
    {
        public List<string> Calls { get; } = [];

        /// <summary>
        /// Handed to callbacks that take a number; Run sets it before the manager starts.
        /// </summary>
        public int Code { get; set; }

        public bool IsGood { get; set; } = true;

        /// <summary>Answers to whether the game runs inside; the last one stays.</summary>
        public List<bool> Inside { get; set; } = [true];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            // This question is answered from the list and not noted, so Calls holds only real
            // requests.
            if (method!.Name == "InContainerEnv")
            {
                bool isInside = Inside[0];
                // With false and true in the list, the first call removes false, and true then
                // stays for good. The list must not be empty.
                if (Inside.Count > 1) Inside.RemoveAt(0);
                return isInside;
            }
            Calls.Add(method.Name);
            foreach (object? argument in arguments ?? [])
            {
                // Callbacks run before the method returns, so their effects are there as soon as
                // the caller goes on.
                if (argument is Action<bool> result) result(IsGood);
                else if (argument is Action<int> start) start(Code);
                else if (argument is Action<int, string> begin) begin(Code, "");
            }
            // A text is answered with an empty one and a number or flag with its default, as a
            // proxy must not return null for a value type.
            return method.ReturnType == typeof(string) ? "" : method.ReturnType == typeof(void) ? null : Activator.CreateInstance(method.ReturnType);
        }
    }
}
