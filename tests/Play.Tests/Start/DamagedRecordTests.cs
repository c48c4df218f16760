/*
 * Damages a good save in many small ways and checks that loading it yields the same records as the
 * undamaged one, with the backup filling the gaps. Damage makes one broken copy, Read puts it on
 * the disk, loads it through GameData and turns the records into comparable text. The backup must
 * hold the good bytes before the first try and still hold them after the last. At the end the same
 * is tried with whole starts of the program.
 */
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using HammerHatch.Campaign;

namespace HammerHatch.Play.Tests.Start;

/// <summary>A save that is damaged, and yet reads like one.</summary>
public sealed partial class DamagedRecordTests
{
    /// <summary>
    /// The kinds of damage take turns by i % 5, so 400 tries make 80 of each.
    /// </summary>
    private const int Tries = 400;

    /// <summary>Numbers aside, since one is as good as the other, whatever breaks in a save costs nothing that the backup has.</summary>
    [Fact]
    public void What_is_damaged_comes_from_the_backup_and_leaves_it_alone()
    {
        using PlayedGame game = new PlayedGame().ToHome(static () => CampaignSystem.userdata.completedLevelCount = 60);
        // Gives the save many entries, so that there is much to damage and much to lose.
        foreach (ItemData item in AllItem.dictData!.Values) ItemControl.GainItem(item.itemName, 30);
        game.Frames(60, 60);
        game.CloseAndStart();
        game.Run(() => !GameSaver.Instance.HasUnwrittenSave && File.Exists(ReadWrite.UserDataBakPath));
        int coins = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);
        game.StartAgain();
        byte[] good = File.ReadAllBytes(ReadWrite.UserDataPath);
        File.WriteAllBytes(ReadWrite.UserDataBakPath, good);
        // What every damaged copy is measured against; it passes through the same Read.
        string[] owned = Read(good);

        // A fixed seed makes a failure come back at the same try.
        var random = new Random(7);
        List<string> lost = [];
        for (int i = 0; i < Tries; i++)
        {
            (string what, byte[] damaged) = Damage(i % 5, good, random);
            string[] found = Read(damaged);
            // The comparison also notices records that are missing or in another order, but only
            // those that were read differently are listed. If a record is just missing, the text
            // after the colon stays empty.
            if (!found.SequenceEqual(owned)) lost.Add(what + ": " + string.Join(" | ", found.Except(owned).Select(static text => text[..Math.Min(60, text.Length)])));
        }
        Assert.True(lost.Count == 0, string.Join('\n', lost));
        Assert.Equal(good, File.ReadAllBytes(ReadWrite.UserDataBakPath));

        // The same with a whole start, and one after it.
        File.WriteAllText(ReadWrite.UserDataPath, Encoding.UTF8.GetString(good).Replace("userItemDict", "userItemDicu", StringComparison.Ordinal));
        for (int start = 1; start <= 2; start++)
        {
            game.CloseAndStart();
            game.Run(static () => !GameSaver.Instance.HasUnwrittenSave);
            Assert.Equal(coins, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN));
            // The first start repairs from the backup and must leave it as it was. By the second
            // the backup has been written anew, so it no longer equals the good bytes.
            Assert.Equal(start == 1, File.ReadAllBytes(ReadWrite.UserDataBakPath).AsSpan().SequenceEqual(good));
        }
    }

    /// <summary>All records as a start finds them, with every number as 0.</summary>
    private static string[] Read(byte[] save)
    {
        // Overwrites the save and the loaded GameData, so each call replaces what the one before
        // has read.
        File.WriteAllBytes(ReadWrite.UserDataPath, save);
        GameData.Init();
        GameData.SyncModuleData();
        // Free text is as good with one letter as with another.
        return [.. GameData.userData!.moduleData!.Where(static record => UserDataManager.entries.ContainsKey(record.Key) && record.Key != "feature_profile").Select(static record => record.Key + Number().Replace(record.Value.ToString(), "0"))];
    }

    /// <summary>
    /// Takes "count": 5 as an example. Kind 1 may give "qount": 5, kind 2 "count": null, kind 3
    /// "count": ["x"] and kind 4 "other": 5. Kind 0 flips one bit anywhere in the file, also
    /// outside moduleData.
    /// </summary>
    private static (string What, byte[] Save) Damage(int kind, byte[] good, Random random)
    {
        string text = Encoding.UTF8.GetString(good);
        int start = text.IndexOf("\"moduleData\"", StringComparison.Ordinal);
        if (kind == 0)
        {
            byte[] flipped = [.. good];
            int at = random.Next(good.Length), bit = random.Next(8);
            flipped[at] ^= (byte)(1 << bit);
            return ($"bit {bit} at {at}, {Around(good, at)}", flipped);
        }
        // The search begins at moduleData, so members before it are left whole.
        MatchCollection members = Member().Matches(text, start);
        Match member;
        // Another name for a thing that is owned is a name like any other.
        do member = members[random.Next(members.Count)];
        while (kind == 4 && member.Groups[1].Value.Contains('_'));
        (int from, int length, string instead) = kind switch
        {
            1 => (member.Groups[1].Index + random.Next(member.Groups[1].Length), 1, "q"),
            2 => (member.Groups[2].Index, member.Groups[2].Length, "null"),
            3 => (member.Groups[2].Index, member.Groups[2].Length, "[\"x\"]"),
            _ => (member.Groups[1].Index, member.Groups[1].Length, "other"),
        };
        return ($"kind {kind} at {member.Value}", Encoding.UTF8.GetBytes(text[..from] + instead + text[(from + length)..]));
    }

    /// <summary>
    /// Shows up to 40 bytes, beginning 20 before the damage or at the start of the text;
    /// serializing keeps line breaks from tearing the message apart.
    /// </summary>
    private static string Around(byte[] text, int at) => JsonSerializer.Serialize(Encoding.UTF8.GetString(text, Math.Max(0, at - 20), Math.Min(40, text.Length - Math.Max(0, at - 20))));

    /// <summary>
    /// Digits within names count too: "item_12" becomes "item_0".
    /// </summary>
    [GeneratedRegex(@"-?\d+(\.\d+)?")]
    private static partial Regex Number();

    /// <summary>A name with a simple value.</summary>
    [GeneratedRegex("\"([^\"\n]+)\": (-?[0-9.]+|true|false|\"[^\"\n]*\"|null)(?=[,\n])")]
    private static partial Regex Member();
}
