using HammerHatch.Platform;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Platform;

/// <summary>The store's build on a phone, with a stand-in for the publisher's SDK.</summary>
public sealed class OperationsSdkTests : IDisposable, IOperationsSdk, IOperationsSdkInitializer, IRuntimeTimeProvider, IOperationsAdService
{
    private readonly List<string> calls = [];
    private OperationsSdkInitResult? result;
    private Action<bool>? film;

    public OperationsSdkTests()
    {
        Device.Platform = DevicePlatform.Android;
        OperationsSdkRuntime.Sdk = this;
    }

    public void Dispose()
    {
        Device.Platform = DevicePlatform.Desktop;
        OperationsSdkRuntime.Sdk = null;
    }

    [Fact]
    public void AdvertisementsAndTimeComeFromThePublisher()
    {
        result = OperationsSdkInitResult.Initialized("260");
        using PlayedGame game = new PlayedGame(config => config.productMode = ProductMode.Release).ToHome();
        Assert.Equal(2000000000, TimeManager.Instance.loginTimestamp);
        string answer = "";
        AdControl.Instance.PlayRewardedDirect("ad_rewarded_grow", () => answer += "done", () => answer += "interrupted", null);
        film!(true);
        AdControl.Instance.PlayRewardedDirect("ad_rewarded_grow", () => answer += "done", () => answer += "interrupted", null);
        film!(false);
        Assert.Equal("doneinterrupted", answer);
        game.Frames(400);
        Assert.Equal(2, calls.Count(call => call == "v_rewardedGrow"));
        Assert.Equal(2, calls.Count(call => call == "load")); // the first load of a run is asked for twice
    }

    [Fact]
    public void WithoutThePublisherTheStartEndsWithAMessage()
    {
        result = OperationsSdkInitResult.Failed("NO_SDK", "broken", "260");
        using var game = new PlayedGame(config => config.productMode = ProductMode.Release);
        game.Run(() => UIMessage.IsShowing);
        Assert.Equal("NO_SDK", RuntimeTimeStartupState.ErrorCode);
        Assert.False(AdControl.TryGetInstance(out _));
    }

    OperationsSdkInitResult? IOperationsSdkInitializer.Initialize(SceneObject? sdkObject) => result;

    Task<long> IRuntimeTimeProvider.GetUtcTimestampAsync() => Task.FromResult(2000000000L);

    IOperationsSdkInitializer IOperationsSdk.CreateInitializer() => this;

    IRuntimeTimeProvider IOperationsSdk.CreateTimeProvider() => this;

    IOperationsAdService IOperationsSdk.CreateAdService() => this;

    IOperationsIapService IOperationsSdk.CreateIapService() => new DisabledOperationsIapService("test");

    IOperationsAnalyticsService IOperationsSdk.CreateAnalyticsService() => new DisabledOperationsAnalyticsService();

    IOperationsAchievementService IOperationsSdk.CreateAchievementService() => new DisabledOperationsAchievementService();

    bool IOperationsSdk.OpenManagementPage() => false;

    bool IOperationsSdk.OpenRatingPage() => false;

    void IOperationsSdk.OpenPrivacyPolicy()
    {
    }

    void IOperationsSdk.OpenSupport(string playerId, string language) => calls.Add($"support {playerId} {language}");

    string IOperationsSdk.GetStrategyVersion() => "1";

    void IOperationsAdService.LoadAds() => calls.Add("load");

    bool IOperationsAdService.IsRewardedReady(string node) => true;

    void IOperationsAdService.ShowRewarded(string node, Action<bool>? callback)
    {
        calls.Add(node);
        film = callback;
    }

    void IOperationsAdService.ShowInterstitial(string node, Action<bool>? callback) => callback?.Invoke(false);

    void IOperationsAdService.ShowBanner(string node, bool isBottom)
    {
    }

    void IOperationsAdService.HideBanner()
    {
    }
}
