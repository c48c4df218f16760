/*
 * Uses the gear editor by hand to move a helmet, and follows the new place from the screen to the
 * table file and on into battle. Open starts a game on its own set of tables, so saving never
 * touches those of the repository, which serve as the measure of what was there before. Enter
 * leads from the lobby to the editor and returns its controller, and MiddleOf tells where the
 * chosen piece is on the screen. The last test goes straight to the function that rewrites the
 * file, with no game at all.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using HammerHatch.Battle;
using HammerHatch.DevTools;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.World;
using HammerHatch.Game.Tests;
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Start;

namespace HammerHatch.Play.Tests.DevTools;

/// <summary>The gear editor, used by hand.</summary>
public sealed class GearEditorTests : IDisposable
{
    private const string Helmet = GearSystem.StarterForgeHelmetName;

    /// <summary>
    /// Belongs to one test, as xUnit builds a new instance for each, and is released in Dispose.
    /// </summary>
    private readonly OwnTables tables = new();

    private string Table => tables.PathOf("gear/worn.json");

    public void Dispose() => tables.Dispose();

    [Fact]
    public void AHelmetIsFoundInBattleWhereItWasDraggedTo()
    {
        string before = File.ReadAllText(Path.Combine(Repository.Content, "tables/gear/worn.json"));
        using PlayedGame game = Open();
        // Taken before anything is moved, to compare the fighter with later.
        PuppetFigure usual = Dressed();
        GearEditorController editor = Enter(game);

        Vector2 from = MiddleOf(editor), way = new(46, -31);
        game.Hand.Drag(from, from + way);
        Assert.Equal(from + way, MiddleOf(editor), Nearly);
        // Dragging changes only what is shown; the file stays as it was until the save button is
        // pressed.
        Assert.Equal(before, File.ReadAllText(Table));
        game.Hand.Click("btn_save");
        Match place = Regex.Match(File.ReadAllText(Table), """, "playerVisualOffset": \[([-.\d]+), ([-.\d]+)\]""");
        // Cutting out the new entry must give back the old text exactly, so nothing else in the
        // file may be reformatted. Were no entry found, nothing would be cut and reading its
        // numbers would fail.
        Assert.Equal(before, File.ReadAllText(Table).Remove(place.Index, place.Length));
        // The file holds world units while the hand moved in pixels, hence the factor.
        Vector2 offset = new Vector2(Number(place.Groups[1]), Number(place.Groups[2])) * Camera.Main!.PixelsPerUnit;
        Assert.Equal(way, offset, Nearly);

        game.Through(() => game.Hand.Click("btn_close"));
        // The hero has to wear the helmet, or there would be nothing to measure in the fight.
        GearSystem.Instance.TryEquipGear(GearTab.Unit, GearSystem.userdata.storage.AddGear(Helmet, Rarity.Common, 100, null)!.instanceId);
        game.Hand.Click("btn_fight");
        game.Run(static () => BattleData.isBattleRunning);
        PuppetFigure fighter = BattleUnitControl.PlayerUnit!.Object.Find<PuppetRenderer>()!.Figure!;
        Vector2 moved = fighter.FromGround("helmet") - usual.FromGround("helmet");
        // The figure is measured in other units than the screen, so only the direction is
        // compared: -31 / 46 is about -0.67. The head must stay in place, which shows that the
        // helmet alone moved.
        Assert.Equal(way.Y / way.X, moved.Y / moved.X, 0.02f);
        Assert.Equal(usual.FromGround("head"), fighter.FromGround("head"));
        // A start from the file finds it there too.
        game.CloseAndStart();
        Assert.Equal(fighter.FromGround("helmet"), Dressed().FromGround("helmet"), static (a, b) => Vector2.Distance(a, b) < 0.2f);

        static PuppetFigure Dressed() => Assets.GamePuppets.Library.Find("hero", [Helmet])!;
        static float Number(Group text) => float.Parse(text.ValueSpan, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void WhatIsNotSavedIsForgottenAndAClipLocksEverything()
    {
        using PlayedGame game = Open();
        GearEditorController editor = Enter(game);
        Vector2 from = MiddleOf(editor);

        // While the clip plays, the slots are out of reach and a drag changes nothing. It ends by
        // itself, and the helmet is then where it was.
        game.Hand.Click("btn_play");
        Assert.False(game.Hand.Reaches("btn_slot_mount"));
        game.Hand.Drag(from, from + new Vector2(80, 0));
        Assert.False(editor.HasUnsavedChanges);
        game.Run(() => game.Hand.Reaches("btn_slot_mount"));
        Assert.Equal(from, MiddleOf(editor), Nearly);

        game.Hand.Click("btn_slot_mount");
        game.Hand.Click("ui_gear_editor/gear/view/content/cell/piece");
        Assert.True(editor.IsMounted);
        float seat = editor.Transform.Position.Y;
        Assert.True(seat > 0.3f, $"he sits {seat} high");
        game.Hand.Click("btn_empty");
        // Taking the mount away sets him back on the ground. Only then does the old place of the
        // helmet hold again for the drag that follows.
        Assert.Equal(Vector3.Zero, editor.Transform.Position);

        game.Hand.Click("btn_slot_helmet");
        game.Hand.Drag(from, from + new Vector2(80, 0));
        Assert.True(editor.HasUnsavedChanges);
        game.Through(() => game.Hand.Click("btn_close"));
        // Closing without saving must leave the file the same byte for byte.
        Assert.Equal(File.ReadAllBytes(Path.Combine(Repository.Content, "tables/gear/worn.json")), File.ReadAllBytes(Table));
        game.Hand.Wait();
        // The editor is opened anew, so its controller has to be fetched again.
        editor = Enter(game);
        Assert.Equal(from, MiddleOf(editor), Nearly);
        // Asked before the folder is deleted, because the failing save below may well complain.
        Assert.DoesNotContain(game.TakeComplaints(), static line => line.Contains("Exception", StringComparison.Ordinal));

        game.Hand.Drag(from, from + new Vector2(80, 0));
        // With the folder gone the save cannot write. The change must stay marked as unsaved and a
        // note must tell the player.
        Directory.Delete(Path.GetDirectoryName(Table)!, recursive: true);
        game.Hand.Click("btn_save");
        Assert.True(editor.HasUnsavedChanges && game.Hand.Shows("note"), "It seems saved, but there is no file.");
    }

    /// <summary>
    /// Numbers are kept to three places: 0.00049 becomes 0, and 2.0001 equals the old 2, so that
    /// row keeps even its spacing. An offset of zero takes the entry out together with one comma,
    /// unless a comment stands before it; then [0, 0] is written. A row with another name is left
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("""{ "Name": "a", "icon": "x" }""", 0.12f, -0.05f, """{ "Name": "a", "icon": "x", "playerVisualOffset": [0.12, -0.05] }""")]
    [InlineData("{\r\n  \"Name\": \"a\", // first\r\n  \"icon\": \"x\", // last\r\n}", 1, 0.00049f, "{\r\n  \"Name\": \"a\", // first\r\n  \"icon\": \"x\",\r\n  \"playerVisualOffset\": [1, 0], // last\r\n}")]
    [InlineData("""{ "playerVisualOffset": [ 1, 2 ], "Name": "a" }""", 1, 2.0001f, """{ "playerVisualOffset": [ 1, 2 ], "Name": "a" }""")]
    [InlineData("""{ "playerVisualOffset": [1, 2], "Name": "a" }""", 1, 3, """{ "playerVisualOffset": [1, 3], "Name": "a" }""")]
    [InlineData("""{ "playerVisualOffset": [1, 2], "Name": "a" }""", 0, -0.0001f, """{ "Name": "a" }""")]
    [InlineData("""{ "Name": "a", "playerVisualOffset": [1, 2] }""", 0, 0, """{ "Name": "a" }""")]
    [InlineData("""{ "Name": "a", "playerVisualOffset": [1, 2], }""", 0, 0, """{ "Name": "a", }""")]
    [InlineData("""{ "Name": "a", /* why */ "playerVisualOffset": [1, 2] }""", 0, 0, """{ "Name": "a", /* why */ "playerVisualOffset": [0, 0] }""")]
    [InlineData("""{ "Name": "b" }""", 1, 1, """{ "Name": "b" }""")]
    public void OnlyThePlaceOfAPieceIsWritten(string row, float x, float y, string expected)
    {
        // The head holds a row named "a" in another list, which must not be changed. Its ö and ß
        // take two bytes each, so a place counted in letters would be wrong in the bytes. The row
        // "c" in the tail gets a zero offset and must not gain an entry.
        const string Head = "{ // Größe\n \"Other\": [{ \"Name\": \"a\" }],\n \"BattleGearData\": [\n", Tail = ", { \"Name\": \"c\" }\n] }\n";
        byte[] written = GearOffsetFile.Change(Encoding.UTF8.GetBytes(Head + row + Tail), new Dictionary<string, Vector2> { ["a"] = new(x, y), ["c"] = default });
        Assert.Equal(Head + expected + Tail, Encoding.UTF8.GetString(written));
    }

    /// <summary>
    /// Half a pixel of tolerance, for places that went through world units and back.
    /// </summary>
    private static bool Nearly(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.5f;

    /// <summary>Where the chosen piece is on the screen.</summary>
    private static Vector2 MiddleOf(GearEditorController editor)
    {
        // Turns the middle of the piece's area from world to screen; the depth is dropped, as the
        // hand needs only a point.
        Vector3 point = Camera.Main!.WorldToScreen(new Vector3(editor.AreaOf(editor.SelectedGear!).Center, 0));
        return new Vector2(point.X, point.Y);
    }

    private static GearEditorController Enter(PlayedGame game)
    {
        game.Hand.Click("btn_open_panel");
        game.Hand.Click("btn_open_panel");
        game.Run(() => game.Hand.Shows("btn_coins"));
        game.Hand.Click("btn_gear_editor");
        game.Run(() => game.Hand.Shows("ui_gear_editor"));
        game.Hand.Wait(2);
        return Scenes.Director.FindFirst<GearEditorController>()!;
    }

    /// <summary>A game whose tables may be written.</summary>
    private PlayedGame Open() => new PlayedGame(static config => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On),
        HammerHatch.Program.Additions.For, tables.Content).ToHome();
}
