/*
 * Checks how the player's save is written, read back, set aside when damaged and deleted. Two
 * shelves registered with UserDataManager play the part of features: the getter hands over the
 * present record when GameData.SyncModuleData runs, and the setter takes the loaded one during
 * GameData.Init. A test therefore changes a shelf, calls Save, and calls Init again to play a
 * restart.
 */
using System.Text;

namespace HammerHatch.Game.Tests.Core;

public sealed class SaveDocumentTests : TestGame
{
    private sealed class Shelf
    {
        public int books { get; set; } = 1;
        public string? owner;
        public List<string> titles = [];
    }

    private Shelf shelf = new(), box = new();

    public SaveDocumentTests()
    {
        // The setter replaces the field, so a reference to a shelf taken before Init is stale
        // after it. The last argument is an earlier key under which the record may still lie.
        UserDataManager.Register("TestShelf", () => shelf, record => shelf = record, "OldShelf");
        UserDataManager.Register("TestBox", () => box, record => box = record);
    }

    public override void Dispose()
    {
        // The table of entries is static and outlasts the test; entries left in it would still
        // point at this instance's shelves.
        UserDataManager.entries.Remove("TestShelf");
        UserDataManager.entries.Remove("TestBox");
        base.Dispose();
    }

    private static void Save()
    {
        // Brings the records of the features into moduleData; without this step the file would
        // miss what a test changed in a shelf.
        GameData.SyncModuleData();
        ReadWrite.WriteUserData(GameData.userData!);
    }

    private static void Store(string json) => Store(ReadWrite.UserDataPath, json);

    private static void Store(string path, string json)
    {
        Directory.CreateDirectory(ReadWrite.UserDataDir);
        File.WriteAllText(path, json);
    }

    /// <summary>
    /// GetFiles throws for a missing folder, and before the first write there may be none.
    /// </summary>
    private static string[] SetAside() => Directory.Exists(ReadWrite.UserDataDir) ? Directory.GetFiles(ReadWrite.UserDataDir, "damaged-*") : [];

    [Fact]
    public void ANewPlayerStartsWithDefaults()
    {
        GameData.Init();
        Assert.True(GameData.IsNewUser);
        Assert.True(GameData.userData!.userProgress!.isFirstGame);
        Assert.Null(GameData.userData.userTag);
        Assert.Matches("^[0-9a-f]{32}$", GameData.userData.userAccount!.uuid);
        Assert.Equal(1, shelf.books);
    }

    [Fact]
    public void TheFileHasItsForm()
    {
        GameData.Init();
        GameData.userData!.userAccount!.uuid = "u1";
        shelf = new Shelf { books = 3, owner = "老铁匠 \"Marl\"", titles = ["a"] };
        // No feature is registered under this key, yet its record has to survive the sync, the
        // file and the next load.
        GameData.userData.moduleData!["Stranger"] = SavedRecord.Of(new[] { 1, 2 });
        Save();
        byte[] file = File.ReadAllBytes(ReadWrite.UserDataPath);
        // The file begins with the UTF-8 byte order mark, which GetString would keep as a
        // character; hence the slice from the fourth byte on.
        Assert.Equal([0xEF, 0xBB, 0xBF], file[..3]);
        string text = Encoding.UTF8.GetString(file[3..]);
        Assert.StartsWith("""
            {
              "userAccount": {
                "uuid": "u1",
                "userID": 0,
                "registerTimestamp": 0,
                "saveTimestamp": 0,
                "loginTimestamp": 0,
                "PlayerId": "u1"
              },
              "userServer": {
                "createdTimestamp": 0,
                "serverID": 0,
                "seed": null
              },
              "userProgress": {
                "isRegister": false,
                "isFirstGame": true,
                "listUnlockedFeatureName": []
              },
              "userTag": null,
              "userMisc": {
                "isNewDayLogin": false,
                "loginVersion": null
              },
              "moduleData": {
            """, text, StringComparison.Ordinal);
        Assert.Contains("老铁匠 \\\"Marl\\\"", text, StringComparison.Ordinal);

        GameData.Init();
        Assert.False(GameData.IsNewUser);
        Assert.Equal((3, "老铁匠 \"Marl\"", 1), (shelf.books, shelf.owner, shelf.titles.Count));
        Assert.Equal("[1,2]", GameData.userData!.moduleData!["Stranger"].ToString().Replace(" ", "").Replace("\n", ""));
    }

    [Fact]
    public void RecordsAreFoundUnderEarlierKeysAndAsText()
    {
        // Four oddities in one file: a blank uuid, which is replaced by a new one of 32
        // characters, a record under its earlier key, a record stored as JSON text, and an unknown
        // member, which is passed over.
        Store("""{ "userAccount": { "uuid": " " }, "moduleData": { "OldShelf": { "books": 5 }, "TestBox": "{\"books\":6}" }, "unknown": 1 }""");
        GameData.Init();
        Assert.Equal((5, 6), (shelf.books, box.books));
        Assert.Equal(32, GameData.userData!.userAccount!.uuid!.Length);
        Assert.True(GameData.userData.userProgress!.isFirstGame);
        GameData.SyncModuleData();
        // The sync stores the record under its present key and drops the earlier one, so it does
        // not lie there twice.
        Assert.False(GameData.userData.moduleData!.ContainsKey("OldShelf"));
        Assert.Empty(SetAside());
    }

    [Fact]
    public void OneUnreadableRecordResetsItsFeatureAndTheFileIsKept()
    {
        // An array cannot become a Shelf, so TestShelf falls back to its default of 1 while
        // TestBox still gets its 6.
        Store("""{ "moduleData": { "TestShelf": [ 1 ], "TestBox": { "books": 6 } } }""");
        GameData.Init();
        Assert.Equal((1, 6), (shelf.books, box.books));
        Assert.Contains(TakeLog(), line => line.Contains("[TestShelf]", StringComparison.Ordinal));
        Save();
        Assert.Contains("[ 1 ]", File.ReadAllText(Assert.Single(SetAside())), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("[]")]
    [InlineData("""{ "userAccount": { "userID": "seven" } }""")]
    [InlineData("""{ "moduleData": [] }""")]
    public void ADamagedSaveGivesWayToTheBackupAndIsNotLost(string damaged)
    {
        GameData.Init();
        shelf.books = 7;
        Save();
        ReadWrite.BackupUserData();
        Store(damaged);
        // The first backup holds the 7 books. This one meets a damaged save and must leave that
        // backup alone, or the next Init would have nothing to return to.
        ReadWrite.BackupUserData();

        GameData.Init();
        Assert.Equal((7, false), (shelf.books, GameData.IsNewUser));
        Save();
        Assert.Equal(damaged, File.ReadAllText(Assert.Single(SetAside())));
        GameData.Init();
        Assert.Equal(7, shelf.books);
    }

    [Fact]
    public void ADeletedSaveStaysDeleted()
    {
        GameData.Init();
        Save();
        // The write is begun but not awaited, so the deletion may overtake it; when it ends, it
        // must not bring the file back.
        Task late = ReadWrite.WriteUserDataAsync(GameData.userData!);
        ReadWrite.DeleteUserData();
        Complete(late);
        GameData.Init();
        Assert.True(GameData.IsNewUser);
    }
}
