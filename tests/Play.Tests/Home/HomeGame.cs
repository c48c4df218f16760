using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Start;

namespace HammerHatch.Play.Tests.Home;

/// <summary>The whole game in the lobby of a player who has come some way, and a hand that taps.</summary>
internal sealed class HomeGame : IDisposable
{
    /// <param name="completedLevels">Campaign levels won; the story's beginning has been seen.</param>
    /// <param name="prepare">Changes tables or save before the systems come up.</param>
    /// <param name="loadFrames">Frames that each template and picture takes to load.</param>
    /// <param name="knowsFeatures">He has seen everything open that he has earned.</param>
    /// <param name="tables">Tables that the test has changed; null for the game's own.</param>
    public HomeGame(int completedLevels, Action? prepare = null, int loadFrames = 0, bool knowsFeatures = true, OwnTables? tables = null)
        : this(new PlayedGame(content: tables?.Content))
    {
        if (loadFrames > 0) Game.Runtime.Assets.BeforeLoad = async _ =>
        {
            for (int i = 0; i < loadFrames; i++) await Wait.NextFrame();
        };
        Game.ToHome(() =>
        {
            CampaignSystem.userdata.completedLevelCount = completedLevels;
            prepare?.Invoke();
        }, knowsFeatures);
        Hand.Wait(30);
        Game.TakeComplaints();
    }

    /// <summary>A game whose player comes home by himself.</summary>
    public HomeGame(PlayedGame game) => Game = game;

    public PlayedGame Game { get; }

    public UiPointer Hand => Game.Hand;

    /// <summary>Lets a feature open at a level, as the table will say once it can be played.</summary>
    public static void OpensAt(string feature, int chapter, int level)
    {
        FeatureData row = AllFeature.Find(feature)!;
        (row.unlockConditionType, row.unlockChapterID, row.unlockLevelID) = (FeatureUnlockConditionType.Level, chapter, level);
    }

    /// <summary>Taps something and lets what follows happen.</summary>
    public void Tap(string name, int frames = 40)
    {
        Hand.Click(name);
        Hand.Wait(frames);
    }

    /// <summary>Waits for the end of a battle, and takes what it brought.</summary>
    public void TakeResult()
    {
        Game.Run(() => Shows("btn_claim") || Shows("btn_confirm"));
        Hand.Wait(30);
        Hand.Click(Shows("btn_claim") ? "btn_claim" : "btn_confirm");
    }

    public bool Shows(string name) => Hand.Shows(name);

    public string TextOf(string path) => Hand.Find(path).Get<Label>()!.Text;

    public void Dispose() => Game.Dispose();
}
