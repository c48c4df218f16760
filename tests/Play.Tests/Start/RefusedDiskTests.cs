/*
 * Takes the disk away from the game in three ways: the next save cannot be written, the data
 * folder is locked by another holder, or the folder cannot be made. Each test sets the obstacle up
 * with plain file calls, runs the game until it reacts and checks the screen. The obstacle is then
 * removed, either to see the game recover or to let PlayedGame clean up.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.Start;

/// <summary>The disk refuses, or belongs to another program: the game stays usable and the player knows.</summary>
public sealed class RefusedDiskTests
{
    [Fact]
    public void A_full_disk_stops_nobody_and_is_told_and_tried_again()
    {
        using var home = new HomeGame(completedLevels: 2, knowsFeatures: false);
        home.Game.Run(() => home.Hand.Reaches("ui_feature_unlock/tap"));
        // A save that is still being written has the same file open. No time passes meanwhile: the page waits only for some seconds.
        Task<bool> saved = GameSaver.Instance.SaveNowAsync("test");
        // With frame: 0 the game's time stands still while the other thread writes.
        Assert.True(home.Game.Program.RunUntil(() => saved.IsCompleted, frame: 0));

        // A folder where the next save wants to put its file.
        string blocker = ReadWrite.UserDataPath + ".tmp";
        // A file cannot be created under the name of an existing folder, so the save fails.
        Directory.CreateDirectory(blocker);
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 5);
        // Read after the gain, so that the later search in the file finds only a save that holds
        // it.
        int coins = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);
        home.Tap("ui_feature_unlock/tap");
        home.Game.Run(() => !home.Shows("ui_feature_unlock"));
        Assert.True(home.Shows("toast_text"));

        Directory.Delete(blocker);
        // No further tap is made: the game must try again by itself.
        home.Game.Run(() => File.ReadAllText(ReadWrite.UserDataPath).Contains($"\"{ItemConstant.CURRENCY_COIN}\": {coins}", StringComparison.Ordinal));
    }

    [Fact]
    public void A_second_program_says_that_the_game_is_open_and_ends_without_a_trace()
    {
        using var game = new PlayedGame();
        game.Program.Dispose();
        // FileMode.Open needs the file to exist, so it also shows that the first program leaves it
        // behind. FileShare.None keeps others from opening it.
        using (new FileStream(Path.Combine(game.Folder, "lock"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            using GameProgram second = game.StartAgain();
            game.Run(() => game.Hand.Reaches("btn_confirm"));
            // The program waits for the player's answer before it asks to end.
            Assert.False(second.IsHome || second.Runtime.IsEndRequested);
            game.Hand.Click("btn_confirm");
            Assert.True(second.Runtime.IsEndRequested);
        }
        // The refused program must not have made the folder for the saves.
        Assert.False(Directory.Exists(ReadWrite.UserDataDir));
        // With the lock free again, the same folder serves a normal start.
        game.CloseAndStart();
    }

    [Fact]
    public void Without_a_data_folder_the_screen_still_says_what_is_wrong()
    {
        using var game = new PlayedGame();
        game.Program.Dispose();
        Directory.Delete(game.Folder, recursive: true);
        // A file at the folder's own path makes it impossible to create the folder there.
        File.WriteAllText(game.Folder, "no folder can be made here");
        using GameProgram program = game.StartAgain();
        game.Run(() => program.Runtime.Scenes.FindFirst<StartupFailureOverlay>() is not null);
        program.Runtime.Step(0.1f);
        Assert.Contains(program.Runtime.Picture.Quads.ToArray().Select(quad => Picture.ById(quad.Picture)).OfType<PlainText>().SelectMany(text => text.Lines),
            line => line.Text == "Startup failed");
        // The program ends before its path is changed again.
        program.Dispose();
        File.Delete(game.Folder);
        // PlayedGame.Dispose deletes this folder and would fail after its many tries if it were
        // missing.
        Directory.CreateDirectory(game.Folder);
    }
}
