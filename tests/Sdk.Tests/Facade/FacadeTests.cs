/*
 * Checks three separate things that the game meets at the surface of the SDK: hints on the screen,
 * the result of the initializer, and the plan of the auto test. Each test builds its own SdkStand.
 * Where configuration matters, KVHost.ReadText is replaced before Initialize or Init, because
 * these calls read it.
 */
using HammerHatch.Platform;
using HammerHatch.Sdk.Game;

namespace HammerHatch.Sdk.Tests.Facade;

public sealed class FacadeTests
{
    [Fact]
    public void HintsShareTheirRowsAlsoWhileTheGameStandsStill()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        // With the game's time stopped, hints must still age and vanish.
        Time.Scale = 0;
        Korvo.KorvoSDK.UIHint("one");
        stand.Run(0.5f);
        Korvo.KorvoSDK.UIHint("two");
        SceneObject toasts = Korvo.KorvoSDK.Instance!.Overlays.Toast.Object;
        Assert.Equal(["one", "two"], Shown());
        Assert.NotEqual(toasts.Children[0].Rect.AnchoredPosition, toasts.Children[1].Rect.AnchoredPosition);
        // "one" is now 2.3 s old and gone, while "two", at 1.8 s, is still shown.
        stand.Run(1.8f);
        Assert.Equal(["two"], Shown());
        Korvo.KorvoSDK.UIHint("three");
        // "three" takes the row that "one" left free, so it stands before the older "two".
        Assert.Equal(["three", "two"], Shown());
        stand.Run(2.5f);
        Assert.Empty(Shown());

        string[] Shown() => [.. toasts.Children.Where(row => row.Active).Select(row => row.At(KVDText.ToastText)!.Get<Label>()!.Text)];
    }

    [Theory]
    [InlineData(false, true, "SDK_INSTANCE_MISSING")]
    [InlineData(true, false, "OPS_STRATEGY_MISSING")]
    [InlineData(true, true, "")]
    public void TheStartSaysWhatItLacks(bool hasObject, bool hasStrategy, string code)
    {
        using var stand = new SdkStand();
        KVHost.ReadText = _ => hasStrategy ? "x" : null;
        SceneObject? place = hasObject ? Scenes.Create("publisher") : null;
        // An inactive object must do for a start as well.
        if (place != null) place.Active = false;
        OperationsSdkInitResult result = new KorvoSdkInitializer().Initialize(place);
        Assert.Equal((code, "260"), (result.ErrorCode, result.SdkVersion));
        // A start that failed must leave no instance behind.
        Assert.Equal(code.Length == 0, Korvo.KorvoSDK.Instance.Exists());

        // A restart of the program asks again, with a new object.
        if (code.Length == 0) Assert.Equal("", new KorvoSdkInitializer().Initialize(Scenes.Create("publisher")).ErrorCode);
    }

    [Fact]
    public void TheAutoTestKnowsItsPlan()
    {
        using var stand = new SdkStand();
        KVUIAutoTest runner = KVUIAutoTest.Instance;
        runner.Init();
        // An Init that finds no plan gives an empty list and does not throw.
        Assert.Empty(runner.GetTargetList());
        KVHost.ReadText = static _ => """{"AUTOTEST":[{"TARGET":"home","REALIZE":"open>>close"},{"TARGET":"shop"}]}""";
        runner.Init();
        Assert.Equal(["home", "shop"], runner.GetTargetList());
        // The text is split at each single '>', so "open>>close" keeps an empty step in the
        // middle.
        Assert.Equal(["open", "", "close"], runner.GetRealizeList("home"));
        Assert.Null(runner.GetRealizeList("nobody"));
        KVHost.ReadText = static _ => """{"AUTOTEST":[{"TARGET":"home"},{"TARGET":"home"}]}""";
        // A target listed twice is refused, not silently replaced by the later one.
        Assert.Throws<ArgumentException>(runner.Init);
    }
}
