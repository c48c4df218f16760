/*
 * Follows a player's spells from drawing them for sheets through raising and placing them to a
 * battle, and loads damaged saves. The constructor reads the content tables, puts the player
 * before 2-10 and starts the system in a scene. The tests act through the system or write to the
 * static Record, then compare the record, the red dots and the events noted in heard. Learn and
 * TakeHeard empty that list, so a test sees what came after.
 */
using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Guide;
using HammerHatch.Spells;

namespace HammerHatch.Game.Tests.Spells;

/// <summary>The player's tunes with the shipped tables and a purse. What is told is noted.</summary>
public sealed class GrowSpellSystemTests : TestGame
{
    private const string Sheets = ItemConstant.TOKEN_SPELL, Hammerfall = "battle_spell_0001", Milk = "battle_spell_0002", Coals = "battle_spell_0003", Furrow = "battle_spell_1001", Pegs = "battle_spell_2001";

    private readonly List<string> heard = [];
    private readonly GrowSpellSystem tunes;

    public GrowSpellSystemTests()
    {
        DataSet tables = GameTables.Read(Repository.Content);
        Runtime.Assets.AddSource(tables);
        tables.Find<GameDataCollection>(GameDataCollection.AssetName)!.Init();
        // This changes a row of the loaded table, so it has to come after the tables are
        // initialized.
        AllFeature.Find(GrowSpellSystem.FeatureName)!.unlockConditionType = FeatureUnlockConditionType.Level;
        GameData.Init();
        StandBefore(2, 10);
        SceneObject systems = Scenes.Create("systems");
        systems.Add<ItemSystem>();
        systems.Add<RedDotSystem>().Init();
        tunes = systems.Add<GrowSpellSystem>();
        Frames(1, 0);
        tunes.Init();
        // Listening begins after Init, so events of the start are not noted. An event without a
        // spell name leaves a space behind, which Trim takes away.
        EventManager.StartListening<GrowSpellChangedArgs>(EventNameSpell.EVENT_GROW_SPELL_CHANGED, args => heard.Add($"{args.changeType} {args.spellName}".Trim()));
        TakeLog();
    }

    private static UserSpell Record => GrowSpellSystem.userdata;

    /// <summary>
    /// Ten levels make a chapter: before 2-10 there are 1 x 10 + 9 = 19 completed.
    /// </summary>
    private static void StandBefore(int chapter, int level) => CampaignSystem.userdata.completedLevelCount = (chapter - 1) * 10 + level - 1;

    /// <summary>
    /// Grants without placing, so that the places stay free for the test, and forgets the events
    /// this caused.
    /// </summary>
    private void Learn(params string[] names)
    {
        foreach (string name in names) Assert.True(tunes.TryGrantSpell(name, equipIfPossible: false));
        heard.Clear();
    }

    private string[] TakeHeard()
    {
        string[] taken = [.. heard];
        heard.Clear();
        return taken;
    }

    [Fact]
    public void Five_tunes_cost_a_hundred_sheets_and_nothing_is_lost_where_they_lack()
    {
        ItemControl.GainItem(Sheets, 99);
        Assert.False(RedDotControl.IsLit("red_dot_spell"));
        // One sheet is lacking. A refused draw still hands back a list, an empty one, and takes
        // neither sheets nor experience.
        Assert.False(tunes.TrySummon(5, 100, out List<GrowSpellData> drawn));
        Assert.False(tunes.TrySummon(int.MaxValue, out _));
        Assert.Equal((99, 0, 0), (ItemControl.GetItemNum(Sheets), drawn.Count, Record.summonExperience));

        ItemControl.GainItem(Sheets, 3);
        Assert.True(RedDotControl.IsLit("red_dot_grow_spell_summon"));
        // A hundred of the 102 sheets are paid. Five draws give 5 experience, just what level 1
        // needs, so level 2 begins at 0.
        Assert.True(tunes.TrySummon(5, out drawn));
        Assert.Equal((2, 5, 2, 0), (ItemControl.GetItemNum(Sheets), drawn.Count, Record.summonLevel, Record.summonExperience));
        Assert.All(drawn, data => Assert.Equal(Rarity.Common, data.battleSpellData!.rarity));
        // What was drawn twice is known once, with a copy.
        Assert.Equal(5, Record.ownedSpells.Count + Record.ownedSpells.Sum(owned => owned.experience));
        Assert.Equal(["Summoned"], TakeHeard());
    }

    [Fact]
    public void Each_tune_of_a_draw_is_drawn_at_the_level_reached_so_far()
    {
        // With these rates Uncommon is all but certain from level 10 on, so the rarity of a spell
        // tells at which level it was drawn.
        var config = new GrowSpellConfig { summonNewRarityInitialRate = 0.999998f, summonRarityGrowthTargetRate = 0.999999f };
        // Three draws bring 47 to the 50 needed, and the last two are made at level 10. Using the
        // first level for all five would give five Common ones.
        var progress = new GrowSpellSummonProgressSnapshot(9, 47, 50);
        List<GrowSpellData> drawn = GrowSpellDraws.Draw(5, ref progress, AllGrowSpell.dictData!.Values, config, new Random(1))!;
        Assert.Equal([Rarity.Common, Rarity.Common, Rarity.Common, Rarity.Uncommon, Rarity.Uncommon], drawn.Select(data => data.battleSpellData!.rarity));
        Assert.Equal((10, 2), (progress.Level, progress.Experience));
    }

    [Fact]
    public void Copies_raise_a_tune_up_to_its_highest_level()
    {
        Learn(Milk);
        Assert.False(tunes.TryApplyUpgrade(Milk, 1));
        Assert.True(tunes.TryAddExperience(Milk, 5));
        Assert.True(RedDotControl.IsLit("red_dot_grow_spell_level_up"));
        // Level 1 costs 2 copies, so 3 of the 5 remain.
        Assert.True(tunes.TryApplyUpgrade(Milk, 1));
        Assert.Equal((2, 3), (tunes.GetLevel(Milk), Record.ownedSpells[0].experience));
        // Added to the 3 copies left, this would overflow an int. The upgrade then climbs the 98
        // levels from 2 to 100, and no copies remain there.
        Assert.True(tunes.TryAddExperience(Milk, int.MaxValue));
        Assert.True(tunes.TryUpgradeAll(out int levels));
        Assert.Equal((98, 100, 0), (levels, tunes.GetLevel(Milk), Record.ownedSpells[0].experience));

        Assert.False(tunes.TryAddExperience(Milk, 1));
        Assert.False(tunes.TryUpgradeAll(out _));
        Assert.False(tunes.TryGrantSpell("battle_spell_9999", true));
        // The refused calls tell nothing, and raising all at once is told once, without a name.
        Assert.Equal([$"ExperienceAdded {Milk}", $"Upgraded {Milk}", $"ExperienceAdded {Milk}", "Upgraded"], TakeHeard());
    }

    [Fact]
    public void Places_open_on_the_road_and_the_best_tunes_fill_them()
    {
        Learn(Milk, Hammerfall, Furrow, Coals);
        Assert.Equal((1, "3-5", "5-1"), (tunes.GetUnlockedEquipSlotCount(), tunes.GetEquipSlotUnlockLevelLabel(1), tunes.GetEquipSlotUnlockLevelLabel(2)));
        // The order counts: Milk takes the one open place, so its second try finds it there and
        // Coals finds no room.
        Assert.Equal([GrowSpellEquipResult.NotOwned, GrowSpellEquipResult.Success, GrowSpellEquipResult.AlreadyEquipped, GrowSpellEquipResult.SlotsFull],
            new[] { Pegs, Milk, Milk, Coals }.Select(tunes.TryEquipWithResult));
        Assert.True(RedDotControl.IsLit("red_dot_grow_spell_auto_equip"));

        StandBefore(5, 1);
        Assert.True(tunes.TryAutoEquip());
        // Three places are open now. Furrow goes first though it was learned third, and Coals is
        // left out.
        Assert.Equal([Furrow, Hammerfall, Milk], Record.equippedSpellNames);
        Assert.False(RedDotControl.IsLit("red_dot_grow_spell_auto_equip"));
        // The best are already in place, so nothing changes and no event is told.
        Assert.False(tunes.TryAutoEquip());
        Assert.Equal([$"Equipped {Milk}", "Equipped"], TakeHeard());
        Assert.True(tunes.TryUnequip(Furrow));
        Assert.Equal([Hammerfall, Milk], tunes.GetEquippedSpells().Select(entry => entry.BattleSpellData!.spellName));

        // A save from another machine, where the road went less far.
        StandBefore(3, 4);
        // One place is open again, so just the first of the two is given.
        Assert.Equal([Hammerfall], tunes.GetEquippedSpells().Select(entry => entry.BattleSpellData!.spellName));
    }

    [Fact]
    public void What_was_chosen_survives_a_start_without_tables()
    {
        StandBefore(5, 1);
        Learn(Milk, Hammerfall, Furrow);
        Assert.True(tunes.TryAutoEquip());
        GrowSpellConfig config = GrowSpellConfig.Current!;
        GrowSpellConfig.ResetRuntime();
        // Without a config one place counts as open. Cutting the three chosen spells to that
        // number would lose the choice, even once the config is back.
        GrowSpellSystem.SetUserData(Record);
        Assert.Equal((1, 3), (tunes.GetUnlockedEquipSlotCount(), tunes.GetEquippedSpells().Count));
        config.InitializeRuntime();
        Assert.Equal(3, tunes.GetEquippedSpells().Count);
    }

    [Fact]
    public void A_battle_takes_over_what_he_hums_as_strong_as_he_plays_it()
    {
        Assert.Empty(GrowSpellSystem.ResolveBattleLoadout());
        Learn(Hammerfall);
        // The record is the live one, so the level can be written straight into it without copies.
        Record.ownedSpells[0].level = 11;
        tunes.TryEquip(Hammerfall);
        BattleSpellLoadoutEntry entry = Assert.Single(GrowSpellSystem.ResolveBattleLoadout());
        GrowSpellData data = AllGrowSpell.dictData![Hammerfall];
        Assert.Equal((data.battleSpellData, 11, data.ResolveEffectValue(11)), (entry.Data, entry.Level, entry.EffectValue));
        Assert.True(entry.EffectValue > data.battleSpellData!.effectValue && entry.EffectValueMultiplier > 1);
    }

    [Fact]
    public void A_damaged_save_keeps_what_can_be_kept()
    {
        GrowSpellSystem.SetUserData(new UserSpell
        {
            summonLevel = 500, summonExperience = -3,
            ownedSpells = [new() { spellName = Milk, level = 3 }, new() { spellName = " " }, null!, new() { spellName = Milk, level = 7 }, new() { spellName = Coals, level = 900, experience = 5 }],
            equippedSpellNames = [Milk, Pegs, Coals, Milk],
        });
        // Of the two entries for Milk the higher level stays. Level 900 is held at 100, where
        // copies have no use, so the 5 go as well.
        Assert.Equal([(Milk, 7, 0), (Coals, 100, 0)], tunes.GetOwnedSpells().Select(entry => (entry.BattleSpellData!.spellName, entry.Level, entry.Experience)));
        // Pegs is not owned, and before 2-10 one place is open. Coals holds it, though Milk stands
        // first in the list.
        Assert.Equal([Coals], Record.equippedSpellNames);
        Assert.Equal((100, 0), (Record.summonLevel, Record.summonExperience));
    }
}
