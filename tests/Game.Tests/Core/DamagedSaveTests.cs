/*
 * Replaces the save file with broken, foreign or unreadable content and runs GameData.Init as a
 * start of the game would. A good save has to be synced, written and backed up before it is
 * damaged, because the backup is what a start falls back on. The long test puts the same good
 * bytes through ten kinds of damage and plays on after each start, while the others cover single
 * cases, among them items the table does not know. State lives in the static GameData and
 * ItemSystem and on disk.
 */
using System.Text;

namespace HammerHatch.Game.Tests.Core;

/// <summary>Whatever happened to the file: the game starts, and takes the backup where the save itself is of no use.</summary>
public sealed class DamagedSaveTests : TestGame
{
    private const int Files = 1000;
    /// <summary>
    /// Put where a value stood: too large, of the wrong type, or, like 0x10 and NaN, no JSON at
    /// all.
    /// </summary>
    private static readonly string[] Numbers = ["1e999", "99999999999999999999999", "-1.5", "\"7\"", "true", "null", "[]", "{}", "0x10", "NaN"];

    /// <summary>One kind of damage after the other; the random numbers say where.</summary>
    private static byte[] Damage(int kind, byte[] good, Random random)
    {
        // Leaves out the first three bytes of the file, so the kinds of damage built from the text
        // write a file without them.
        string text = Encoding.UTF8.GetString(good.AsSpan(3));
        int At() => random.Next(good.Length);
        switch (kind)
        {
            case 0: return good[..At()];
            case 1:
            case 2:
                byte[] flipped = [.. good];
                // Flips one to seven bits. Two flips may hit the same bit and cancel out, so a
                // file can come through unharmed.
                for (int i = random.Next(1, 8); i > 0; i--) flipped[At()] ^= (byte)(1 << random.Next(8));
                return flipped;
            case 3:
                byte[] zeroed = [.. good];
                int from = At();
                // The minimum keeps the range inside the file: of 5000 bytes, starting at 3000,
                // only 2000 are cleared.
                zeroed.AsSpan(from, Math.Min(4096, zeroed.Length - from)).Clear();
                return zeroed;
            case 4:
                // Another value in the place of a number.
                int colon = text.IndexOf(": ", random.Next(text.Length - 200), StringComparison.Ordinal);
                // Only the value up to the next comma or line end goes: \"a\": 5, may become
                // \"a\": null, with the rest of the document intact.
                int end = text.IndexOfAny([',', '\n'], colon);
                return Encoding.UTF8.GetBytes(text[..(colon + 2)] + Numbers[random.Next(Numbers.Length)] + text[end..]);
            case 5: return Encoding.Unicode.GetPreamble().Concat(Encoding.Unicode.GetBytes(text)).ToArray();
            // Characters such as ö become single bytes that are not valid UTF-8, and those Latin-1
            // lacks become question marks. The login version set in the long test contains both
            // sorts.
            case 6: return Encoding.Latin1.GetBytes(text);
            case 7: return [.. good.AsSpan(At()), .. good];
            // Nothing but opening brackets, up to as many as the file has bytes, which tries the
            // reader with extreme nesting.
            case 8: return Encoding.UTF8.GetBytes(new string('[', 1 + At()));
            default:
                byte[] noise = new byte[At()];
                random.NextBytes(noise);
                return noise;
        }
    }

    /// <summary>Another document reads as a player who has nothing, and would soon replace the backup too.</summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("{ \"loc\": \"en\" }")]
    [InlineData(null)]
    public void WhatIsNoSaveOrCannotBeReadGivesWayToTheBackup(string? content)
    {
        GameData.Init();
        string id = GameData.userData!.userAccount!.uuid!;
        ReadWrite.WriteUserData(GameData.userData);
        ReadWrite.BackupUserData();
        // The old file must go first, as a link cannot be created over it. The link points at
        // nothing: the name is there, but opening it fails.
        File.Delete(ReadWrite.UserDataPath);
        if (content != null) File.WriteAllText(ReadWrite.UserDataPath, content);
        else File.CreateSymbolicLink(ReadWrite.UserDataPath, "nowhere");
        GameData.Init();
        Assert.Equal((id, false), (GameData.userData!.userAccount!.uuid, GameData.IsNewUser));
        Assert.Single(Directory.GetFileSystemEntries(ReadWrite.UserDataDir, "damaged-*"));
    }

    [Fact]
    public void WhatALaterVersionSavedIsKeptBesideTheSave()
    {
        AllItem.Initialize(new ItemDataCollection { listItemData = [new ItemData { itemName = ItemConstant.CURRENCY_COIN }] });
        GameData.Init();
        ItemSystem.userdata.userItemDict[ItemConstant.CURRENCY_COIN] = 5;
        Start();
        // Nothing was dropped in the first start, so nothing may be put aside.
        Assert.Empty(Directory.GetFiles(ReadWrite.UserDataDir, "damaged-*"));

        ItemSystem.userdata.userItemDict["item_of_tomorrow"] = 777;
        Start();
        Assert.Contains("\"item_of_tomorrow\": 777", File.ReadAllText(Assert.Single(Directory.GetFiles(ReadWrite.UserDataDir, "damaged-*"))), StringComparison.Ordinal);
        Assert.Contains(TakeLog(), line => line.Contains("item_of_tomorrow", StringComparison.Ordinal));

        // Writes the record as it is, reads it back and lets validation drop items without a row.
        // The smaller record is then saved before KeepWhatWasLost runs, so the copy put aside must
        // still hold the 777 that the save no longer has.
        void Start()
        {
            GameData.SyncModuleData();
            ReadWrite.WriteUserData(GameData.userData!);
            GameData.Init();
            ItemSystem.userdata.ValidateOwnedItems(AllItem.dictData);
            ReadWrite.WriteUserData(GameData.userData!);
            GameData.KeepWhatWasLost();
        }
    }

    [Fact]
    [Trait("Category", "Slow")]
    public void EveryStartEndsInAUsableState()
    {
        AllItem.Initialize(new ItemDataCollection { listItemData = [new ItemData { itemName = ItemConstant.CURRENCY_COIN }, new ItemData { itemName = ItemConstant.CURRENCY_GEM }] });
        GameData.Init();
        GameData.userData!.userMisc!.loginVersion = "Größe 老铁匠";
        ItemSystem.Inventory.TryGain(ItemConstant.CURRENCY_COIN, 500, out _);
        for (int i = 0; i < 100; i++) GameData.userData.userProgress!.listUnlockedFeatureName!.Add("feature_" + i);
        GameData.SyncModuleData();
        ReadWrite.WriteUserData(GameData.userData);
        ReadWrite.BackupUserData();
        string id = GameData.userData.userAccount!.uuid!;
        byte[] good = File.ReadAllBytes(ReadWrite.UserDataPath);

        // The fixed seed repeats the same files in each run. One more or one fewer draw in Damage
        // changes the files that follow.
        var random = new Random(7);
        int backups = 0;
        for (int i = 0; i < Files; i++)
        {
            byte[] damaged = Damage(i % 10, good, random);
            File.WriteAllBytes(ReadWrite.UserDataPath, damaged);
            TakeLog();
            GameData.Init();
            string[] log = TakeLog();
            // The log was emptied just before the start, so this line can only come from it. The
            // test depends on the wording of that message.
            bool usedBackup = log.Any(line => line.Contains("尝试读取备份", StringComparison.Ordinal));
            if (usedBackup)
            {
                backups++;
                // From the backup the exact values must return. Without it the damaged file was
                // read or a new player begun, so values may differ and only the steps below are
                // checked.
                Assert.Equal((id, 500, false), (GameData.userData!.userAccount!.uuid, ItemSystem.userdata.userItemDict[ItemConstant.CURRENCY_COIN], GameData.IsNewUser));
            }

            // Usable: play goes on, saves, and finds itself again.
            ItemSystem.userdata.ValidateOwnedItems(AllItem.dictData);
            ItemSystem.Inventory.TryGain(ItemConstant.CURRENCY_GEM, 1, out _);
            GameData.SyncModuleData();
            ReadWrite.WriteUserData(GameData.userData!);
            Assert.NotNull(SaveJson.Read(File.ReadAllBytes(ReadWrite.UserDataPath), out _));
            // Play after a bad start must leave the backup byte for byte as it was, or later
            // rounds would fall back on something else.
            Assert.Equal(good, File.ReadAllBytes(ReadWrite.UserDataBakPath));
        }
        Assert.InRange(backups, Files * 6 / 10, Files);
        // At least 600 starts needed the backup, yet no more than ten damaged files may be left
        // lying.
        Assert.InRange(Directory.GetFiles(ReadWrite.UserDataDir, "damaged-*").Length, 1, 10);
    }
}
