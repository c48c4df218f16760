/*
 * Feeds saved gear records through the reader and EnsureValid and looks at what is left of them.
 * Read does both steps for the texts written here, while the round trip compares the serialized
 * text without any repair between. The cases cover older rarities, starter pieces still owed,
 * values out of range, and forge offers that make no sense.
 */
using System.Text.Json;
using HammerHatch.Gear;

namespace HammerHatch.Game.Tests.Gear;

/// <summary>What becomes of records as they come out of files, old and damaged ones too.</summary>
public sealed class UserGearTests : GearGame
{
    /// <summary>
    /// Swaps single quotes for double ones to keep the cases readable, so a case can hold no
    /// apostrophe of its own.
    /// </summary>
    private static UserGear Read(string json)
    {
        UserGear record = JsonSerializer.Deserialize<UserGear>(json.Replace('\'', '"'), SaveJson.Options)!;
        record.EnsureValid();
        return record;
    }

    [Fact]
    public void A_record_comes_back_as_it_was_written()
    {
        ForgeStarterPieces();
        string written = JsonSerializer.Serialize(GearSystem.userdata, SaveJson.Options);
        UserGear read = JsonSerializer.Deserialize<UserGear>(written, SaveJson.Options)!;
        Assert.Equal(written, JsonSerializer.Serialize(read, SaveJson.Options));
        Assert.Equal(6, read.storage.Count);
        // Pins the form of the file: the key dictGear, and slots written by name, not by number.
        // Changing either would leave existing saves unread.
        Assert.Contains("\"dictGear\":{", written);
        Assert.Contains("\"equippedInstanceIds\":{\"Weapon\":", written);
    }

    [Fact]
    public void A_new_player_begins_like_one_without_a_record()
    {
        // EnsureValid on an empty record must fill in just what InitData does, or players would
        // start differently depending on the path taken.
        UserGear fresh = new(), begun = new();
        fresh.EnsureValid();
        begun.InitData();
        Assert.Equal(JsonSerializer.Serialize(begun, SaveJson.Options), JsonSerializer.Serialize(fresh, SaveJson.Options));
    }

    [Fact]
    public void Rarities_of_older_saves_move_up_once()
    {
        // Without a version the numbers are read on the old scale, where 2 stood for Rare and 6
        // for Arcane. The second EnsureValid must not shift them again, so the record has to
        // remember that it was moved.
        UserGear read = Read("{'dictGear':{'a':{'gearName':'x','rarity':1},'b':{'gearName':'x','rarity':2},'c':{'gearName':'x','rarity':6}}}");
        Assert.Equal([Rarity.Common, Rarity.Rare, Rarity.Arcane], read.storage.Entries.Values.Select(gear => gear!.rarity));
        read.EnsureValid();
        Assert.Equal(Rarity.Rare, read.storage.GetGearArgs("b")!.rarity);
    }

    /// <summary>
    /// The mask has five valid bits, 31 in all. Without a version, forge progress above zero marks
    /// all five as granted and a progress of 0 marks none. With version 1 the stored mask stands:
    /// 63 loses its sixth bit and becomes 31, and 5 stays 5 in spite of the progress.
    /// </summary>
    [Theory]
    [InlineData("{'forgeLevelProgress':{'Weapon|Rare':2}}", 31)]
    [InlineData("{'forgeLevelProgress':{'Weapon|Rare':0}}", 0)]
    [InlineData("{'starterForgeGuaranteeVersion':1,'starterForgeGrantedTypeMask':63}", 31)]
    [InlineData("{'starterForgeGuaranteeVersion':1,'starterForgeGrantedTypeMask':5,'forgeLevelProgress':{'Weapon|Rare':2}}", 5)]
    public void Only_who_has_never_forged_is_owed_starter_pieces(string json, int mask) => Assert.Equal(mask, Read(json).starterForgeGrantedTypeMask);

    [Fact]
    public void Damaged_parts_are_repaired_or_dropped()
    {
        UserGear read = Read("""
            {'forgeLevelProgress':{'weapon|rare':3,'Weapon|Rare':5,'Sword|Rare':9,'Ring|Common':99},'storageCapacityBonus':-4,'forgeRarityLevel':77,
             'forgeRarityUpgradeStartTimestamp':5,'forgeRarityUpgradeFinishTimestamp':9,'wallLoadout':null,
             'unitLoadout':{'equippedInstanceIds':{'weapon':'a','Helmet':'','Boots':'c','Ring':'gone'}},
             'dictGear':{'a':{'instanceId':'x9','level':900,'rarity':55,'xp':-3},'n':null}}
            """);
        // The two spellings of Weapon|Rare fall together into one entry of 5, the unknown Sword is
        // dropped, and 99 is cut to 33.
        Assert.Equal(new Dictionary<string, int> { ["Weapon|Rare"] = 5, ["Ring|Common"] = 33 }, read.forgeLevelProgress);
        Assert.Equal((0, 50, 0L), (read.storageCapacityBonus, read.forgeRarityLevel, read.forgeRarityUpgradeFinishTimestamp));
        // The slot name is read without regard to case. The empty id goes, and so do "c" and
        // "gone", which name no stored piece.
        Assert.Equal(new Dictionary<BattleGearType, string> { [BattleGearType.Weapon] = "a" }, read.unitLoadout!.equippedInstanceIds);
        UserGearArgs gear = Assert.Single(read.storage.Entries.Values)!;
        // The dictionary key wins over the instanceId inside the piece and also serves as the
        // missing gear name. Rarity 55 falls back to Common, level 900 is cut to 100, and xp -3 is
        // raised to 0.
        Assert.Equal(("a", "a", Rarity.Common, 100, 0, 100), (gear.instanceId, gear.gearName, gear.rarity, gear.level, gear.xp, gear.qualityPercent));
    }

    [Theory]
    [InlineData("{'previewGear':null}", false)]
    [InlineData("{'previewGear':{'instanceId':'forge_1','gearName':' ','rarity':1}}", false)]
    [InlineData("{'previewGear':{'instanceId':'forge_1','gearName':'x','rarity':9}}", false)]
    [InlineData("{'previewGear':{'instanceId':'forge_1','gearName':'x','rarity':1},'decisionMode':7}", false)]
    [InlineData("{'previewGear':{'instanceId':'forge_1','gearName':'x','rarity':1},'expectedEquippedInstanceId':null}", true)]
    public void An_offer_without_sense_is_dropped(string offer, bool stays)
    {
        // A missing piece, a blank name, an unknown rarity or an unknown decision mode costs the
        // whole offer. A null expectedEquippedInstanceId does not.
        Assert.Equal(stays, Read("{'pendingForgeOffer':" + offer + "}").pendingForgeOffer != null);
        Assert.Equal(!stays, TakeLog().Contains("=== UserGear: 丢弃结构损坏的 Pending Forge Offer ==="));
    }
}
