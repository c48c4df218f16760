using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Guide;

/// <summary>The first hour as a story: what opens where, one thing after the other.</summary>
public sealed class FirstHourTests
{
    /// <summary>The stage that is fought, and what opens after it. The first defeat opens the anvil.</summary>
    private static readonly (int Stage, string Feature)[] Story =
    [
        (2, "grow"), (4, "gear"), (4, "pet"), (5, "shop"), (7, "fund"), (9, "afk"), (10, "rush"), (15, "plunder"), (19, "spell"), (29, "mount"), (34, "feature_arena"),
    ];

    private static List<string> Known => GameData.userData!.userProgress!.listUnlockedFeatureName!;

    /// <param name="leavesEarly">He closes the window right after the last blow, and sees at his next start what it has opened.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Everything_opens_at_its_place_and_never_two_at_once(bool leavesEarly)
    {
        using var home = new HomeGame(completedLevels: 0);
        Assert.Equal(Story.Select(static step => step.Feature).Order(), AllFeature.dictData!.Values.Where(static feature => feature.showUnlockPresentation).Select(static feature => feature.featureName).Order());
        foreach ((int stage, string feature) in Story)
        {
            string[] known = [.. Known];
            CampaignSystem.userdata.completedLevelCount = stage - 1;
            bool isWon = feature != "gear";
            Fight(home, isWon, leavesEarly);
            Finger.Follow(home, HasListened);
            Assert.Equal([feature], Known.Except(known));
            // The anvil keeps him until all five pieces are worn; then the finger leads him into the next fight.
            while (!isWon && home.Shows("btn_forge")) Forge(home);
        }
        Assert.Empty(home.Game.TakeComplaints());
    }

    private static void Forge(HomeGame home)
    {
        home.Tap("btn_forge", 1);
        home.Game.Run(() => home.Shows("btn_wear"));
        home.Hand.Wait(40);
        home.Tap("btn_wear", 60);
        Finger.Follow(home, HasListened);
    }

    private static void Fight(HomeGame home, bool isWon, bool leavesEarly)
    {
        int fought = CampaignSystem.GetCompletedLevelCount();
        Enter(home);
        home.Game.Run(static () => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        BattleSystem.Instance.OnBattleEnd(isWon ? BattleEndResultType.CloseCallVictory : BattleEndResultType.Defeat);
        if (leavesEarly)
        {
            home.Game.Run(() => isWon ? CampaignSystem.GetCompletedLevelCount() > fought : CampaignSystem.HasCompletedFirstDefeat());
            home.Game.CloseAndStart();
            return;
        }
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
    }

    /// <summary>Leaves whatever page or popup the finger has led to, and goes on.</summary>
    private static void Enter(HomeGame home)
    {
        for (int i = 0; i < 12 && home.Game.Program.IsHome; i++)
        {
            if (SequenceTaskSystem.Instance.PendingTaskCount > 0) Finger.Follow(home, HasListened);
            else if (PopupControl.HasActivePopup) home.Hand.Type("", InputKeys.Escape);
            else if (home.Shows("btn_fight")) home.Hand.Click("btn_fight");
            else if (home.Shows("tab_lobby")) home.Hand.Click("tab_lobby");
            else home.Hand.Type("", InputKeys.Escape);
            home.Hand.Wait(60);
        }
    }

    private static bool HasListened() => SequenceTaskSystem.Instance.PendingTaskCount == 0;
}
