/*
 * Checks which events AnalyticsControl reports, judged by the log lines it writes. The constructor
 * sets up game data, an empty action table and the tokens before it creates the hub and calls
 * InitSDK. Reading the log empties it, so each assertion sees what was written since the last
 * read, and lines of another kind are lost with it.
 */
using HammerHatch.Game.Tests.Core;
using HammerHatch.Platform;

namespace HammerHatch.Game.Tests.Platform;

public sealed class AnalyticsControlTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly AnalyticsControl hub;

    public AnalyticsControlTests()
    {
        GameData.Init();
        AllAction.Initialize(new ActionDataCollection()); // tests call the hub themselves, whatever tables others have left
        // Login tokens are matched by position to logins 1 to 7, 15 and 30.
        AttributionTokens.Current = new AttributionTokens { login = ["l1", "l2", "l3", "l4", "l5", "l6", "l7", "l15", "l30"], levelComplete = ["c1"], lines = new() { ["Adjust_Launch_Count"] = "launch" } };
        hub = Scenes.Create("hub").Add<AnalyticsControl>();
        hub.InitSDK();
    }

    public void Dispose()
    {
        // The tokens are static and would otherwise leak into other tests.
        AttributionTokens.Current = new AttributionTokens();
        game.Dispose();
    }

    [Fact]
    public void ThresholdsAreToldOnTheFirstLoginOfADay()
    {
        Assert.Contains("尚未建立", string.Concat(Login(isLoggedIn: false)), StringComparison.Ordinal);
        // Both Login calls empty the log, so the lines asserted below were written by Init.
        Login(isLoggedIn: true);
        hub.Init(); // what came before it waits for it
        Assert.Equal(["Adjust_Launch_Count=launch", "Adjust_User_Login_Loading=", "Adjust_User_Login_X=l1"], Adjust());
        hub.OnTrackLogin(); // again on the same day
        Assert.Empty(Adjust());
        // The repeat on the first day was login 2, so its token l2 is passed over for good.
        // Thirteen new days follow: 1 + 1 + 13 gives 15 logins, and loginDay is 13.
        for (int login = 3; login <= 15; login++)
        {
            AnalyticsControl.userdata.ResetDaily();
            hub.OnTrackLogin();
        }
        Assert.Equal(["l3", "l4", "l5", "l6", "l7", "l15"], Adjust().Select(line => line.Split('=')[1]));
        Assert.Equal((15, 1, 13), (AnalyticsControl.userdata.loginCount, AnalyticsControl.userdata.loginCountDaily, AnalyticsControl.userdata.loginDay));
    }

    /// <summary>
    /// A sum on a border belongs to the higher band, so 10 gives IAP_10_20. Below the first band
    /// nothing is told, and the last has no upper end.
    /// </summary>
    [Theory]
    [InlineData(0.99f, "")]
    [InlineData(4.99f, "IAP_0_10")]
    [InlineData(10, "IAP_10_20")]
    [InlineData(49.99f, "IAP_20_50")]
    [InlineData(500, "IAP_50")]
    public void EachSumOfPurchasesIsToldOnce(float total, string line)
    {
        AnalyticsControl.userdata.iapTotalRevenue = total;
        hub.OnTrackIAPSucceed("sku", "product");
        // The second purchase falls in the same band and must add no line.
        hub.OnTrackIAPSucceed("sku", "product");
        Assert.Equal(line.Length > 0 ? [line] : [], Lines("log firebase event: "));
    }

    [Fact]
    public void AnActionThatCannotBeReportedStaysAnAction()
    {
        // A level end without a result cannot be reported, but the action is still logged under
        // its name.
        hub.OnActionTriggered(new ActionArgs { actionName = "end", actionData = new ActionData { analyticsEvent = ActionAnalyticsEvent.CampaignLevelEnd }, context = Level(CampaignLevelResult.None) });
        Assert.Contains("action=end", string.Concat(game.TakeLog()), StringComparison.Ordinal);
        // Level builds an End event whatever the result, so as a start it yields a single log
        // line.
        hub.OnTrackCampaignLevelStart(Level(CampaignLevelResult.Complete));
        Assert.Single(game.TakeLog());
        hub.OnTrackCampaignLevelEnd(Level(CampaignLevelResult.Complete));
        Assert.Equal(["Adjust_Level_Complete_X=c1"], Adjust());
    }

    private static CampaignLevelEvent Level(CampaignLevelResult result) => new(CampaignLevelEventType.End, result, "lv", 1, 1, 1, 1, 1, 1, 1, "", "");

    private string[] Login(bool isLoggedIn)
    {
        if (isLoggedIn) GameLoginSession.CompleteGuestLogin();
        hub.OnTrackLogin();
        return game.TakeLog();
    }

    private string[] Adjust() => Lines("log adjust event: ");

    /// <summary>
    /// Keeps the lines that contain the prefix and cuts away everything up to its end.
    /// </summary>
    private string[] Lines(string prefix) => [.. game.TakeLog().Where(line => line.Contains(prefix, StringComparison.Ordinal)).Select(line => line[(line.IndexOf(prefix, StringComparison.Ordinal) + prefix.Length)..])];
}
