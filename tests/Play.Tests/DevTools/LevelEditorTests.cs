/*
 * Uses the level editor by hand: walking along levels, choosing others, and coming home to a lobby
 * that still works. Start brings a game to the lobby, and Open goes on into the editor by one of
 * two buttons and waits until touches reach the scene. Shown and Eye read the current level and
 * camera from the editor's global state each time, so they hold only while it is open. The
 * remaining tests cover quick picks, lessons that must wait, and an editor that fails to open.
 */
using HammerHatch.Battle;
using HammerHatch.DevTools;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Stats;

namespace HammerHatch.Play.Tests.DevTools;

/// <summary>The level editor, used by hand.</summary>
public sealed class LevelEditorTests
{
    [Fact]
    public void OneWalksAlongAnyLevelAndComesHomeAgain()
    {
        using PlayedGame game = Open();
        Assert.Equal((1, 1), (Shown.chapterID, Shown.levelID));
        Assert.False(game.Hand.Shows("btn_fight") || game.Hand.Shows("btn_open_panel"));

        float start = Eye.X;
        game.Hand.Drag(new Vector2(800, 900), new Vector2(260, 1100));
        // The hand goes 540 pixels to the left, and the view follows at 17 units to 1920 pixels,
        // so the camera moves 4.78 units to the right. The 200 pixels upward are ignored.
        Assert.Equal(start + 540 * 17 / 1920f, Eye.X, 3);
        Assert.Equal(1.5f, Eye.Y);
        game.Hand.Drag(new Vector2(700, 1880), new Vector2(100, 1000)); // from the bar
        // A drag that begins on the bar does not move the view, even though it ends over the
        // scene.
        Assert.Equal(start + 540 * 17 / 1920f, Eye.X, 3);

        game.Hand.Click("btn_levels");
        game.Hand.Wait();
        game.Hand.Click(Row("12"));
        // The index counts from zero, so row 12 is index 11. Its label says 2-2 because chapter 1
        // takes the first ten.
        game.Run(static () => LevelEditorSystem.Instance.CurrentLevelData!.levelIndex == 11);
        Assert.False(game.Hand.Shows("levels"));
        Assert.Equal("关卡：12  (2-2)", game.Hand.Find("level").Get<Label>()!.Text);
        game.Hand.Click("btn_levels");
        game.Hand.Click("tab_dungeons");
        game.Hand.Wait();
        game.Hand.Click(Row("1"));
        game.Run(static () => Shown.levelType == LevelType.Dungeon);
        game.Hand.Wait(30);

        game.Hand.Click(game.Hand.Find(LevelEditorSystem.PageName).At("bar/btn_close")!);
        game.Run(() => game.Hand.Reaches("btn_fight") && BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        // The editor's scene must be gone and the main scene active again, or the fight started
        // below would run in the wrong one.
        Assert.Null(Scenes.Director.Find(LevelEditorSceneContext.SceneName));
        Assert.Equal("main", Scenes.Active.Name);
        Assert.Empty(game.TakeComplaints());
        game.Hand.Click("btn_fight");
        game.Run(static () => BattleData.isBattleRunning);
    }

    [Fact]
    public void OfSeveralPicksTheLastCounts()
    {
        using PlayedGame game = Open(fromPanel: true);
        Assert.Empty(game.TakeComplaints());
        LevelEditorSystem editor = LevelEditorSystem.Instance;
        HashSet<int> seen = [];
        // A level that does not exist is picked first; it must neither hold up the picks after it
        // nor leave a complaint.
        editor.SelectLevel(new LevelData { levelName = "level_campaign_999_01" });
        // The four picks come with no frame between them. The first may still be shown on the way,
        // but 20 and 30 must be skipped and 40 must remain.
        foreach (int index in new[] { 10, 20, 30, 40 }) editor.SelectLevel(editor.Levels!.Campaign[index]);
        for (int i = 0; i < 120; i++)
        {
            game.Hand.Wait();
            seen.Add(Shown.levelIndex);
        }
        Assert.Equal(40, Shown.levelIndex);
        Assert.DoesNotContain(20, seen);
        Assert.DoesNotContain(30, seen);

        // The second Escape comes while the editor may already be closing. The lobby must come
        // back once and still be there after a further wait.
        game.Hand.Type("", InputKeys.Escape);
        game.Hand.Type("", InputKeys.Escape);
        game.Run(() => game.Hand.Reaches("btn_fight"));
        game.Hand.Wait(90);
        Assert.True(game.Hand.Reaches("btn_fight"));
        Assert.Empty(game.TakeComplaints());
    }

    /// <summary>A lesson whose button never came would count as seen.</summary>
    [Fact]
    public void Lessons_wait_until_the_player_is_home_again()
    {
        using PlayedGame game = Open();
        Assert.True(SequenceTaskSystem.Instance.AddPlotSeq("plot_seq_guide_pet", SequenceTriggerPhase.HomeWorldReady, false));
        game.Frames(400, 0.1f);
        // The lesson must stay in the queue the whole time without being started; it begins only
        // after the editor is closed.
        Assert.True(SequenceTaskSystem.Instance is { isRunning: false } queue && queue.HasPendingPlotSequence("plot_seq_guide_pet"));
        LevelEditorSystem.Instance.Close();
        game.Run(static () => SequenceTaskSystem.Instance.isRunning);
    }

    /// <summary>A page that is missing must not leave the developer on a blank screen.</summary>
    [Fact]
    public void WhereItCannotOpenTheLobbyComesBack()
    {
        using PlayedGame game = Start();
        // Puts an empty scene under the editor's name, so the context it looks for is never found.
        Scenes.Director.Register(LevelEditorSceneContext.SceneName, static _ => { });
        game.Hand.Click("btn_level_editor");
        // The lobby has to vanish first. Otherwise the next line could be satisfied by the lobby
        // that has not yet been left.
        game.Run(() => !game.Hand.Shows("btn_fight"));
        game.Run(() => game.Hand.Reaches("btn_fight"));
        Assert.Contains(game.TakeComplaints(), static line => line.Contains("LevelEditorSceneContext", StringComparison.Ordinal));
        Assert.False(LevelEditorSystem.Instance.IsBusy);
    }

    private static LevelData Shown => LevelEditorSystem.Instance.CurrentLevelData!;

    private static Vector3 Eye => LevelEditorSceneContext.Camera!.Transform.Position;

    /// <summary>
    /// Finds a row by the number written on it, among active rows only, as the tabs may use the
    /// same numbers. It fails when no such row is there.
    /// </summary>
    private static SceneObject Row(string number) => Scenes.Director.FindAll<PopupLevelEditorSelectorSlot>(includeInactive: false)
        .First(row => row.Object.ActiveInHierarchy && row.textIndex.Text == number).Object;

    private static PlayedGame Start()
    {
        PlayedGame game = new PlayedGame(
            static config => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On), HammerHatch.Program.Additions.For).ToHome();
        // Drops what was complained about during the start, so that later checks speak of the
        // editor alone.
        game.TakeComplaints();
        return game;
    }

    private static PlayedGame Open(bool fromPanel = false)
    {
        PlayedGame game = Start();
        if (fromPanel)
        {
            game.Hand.Click("btn_open_panel");
            game.Hand.Click("btn_open_panel");
            game.Run(() => game.Hand.Shows("btn_coins"));
        }
        // With the panel open the button is named by its path, so that the one in the panel is
        // pressed and not the one in the lobby.
        game.Hand.Click(fromPanel ? "game/btn_level_editor" : "btn_level_editor");
        // The cover that goes keeps touches away for a frame.
        game.Run(static () => UiSystem.ObjectAt(new Vector2(540, 1000)) == null);
        return game;
    }
}
