/*
 * Checks how opponents for a duel are generated from the player's own squad. The constructor
 * equips three spells and five pieces of gear; tests that need pets add them before taking the
 * snapshot with DuelSquads.OfPlayer. Make runs the generator directly, while OfOpponent is the way
 * a duel goes, with its fallback and its daily form. Most checks compare strength: the power or
 * damage of the opponent against that of the player or of an undisturbed opponent.
 */
using HammerHatch.Gear;
using HammerHatch.Game.Tests.Pets;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Rivals;
using HammerHatch.Spells;

namespace HammerHatch.Game.Tests.Rivals;

/// <summary>Opponents are made up from what the player has, and are as strong as they were meant to be.</summary>
public sealed class OpponentTests : CompanionGame
{
    private static readonly BattleGearType[] Places = [BattleGearType.Weapon, BattleGearType.Helmet, BattleGearType.Armor, BattleGearType.Necklace, BattleGearType.Ring];
    private readonly GearSystem gear;

    public OpponentTests()
    {
        SceneObject more = Scenes.Create("more systems");
        gear = more.Add<GearSystem>();
        GrowSpellSystem tunes = more.Add<GrowSpellSystem>();
        Frames(1, 0);
        foreach (GrowSpellData tune in AllGrowSpell.dictData!.Values.Where(data => data.battleSpellData!.rarity == Rarity.Common).Take(3))
            Assert.True(tunes.TryGrantSpell(tune.SpellName, equipIfPossible: true));
        foreach (BattleGearType place in Places)
        {
            // First throws if the tables have no rare piece for a place.
            BattleGearData piece = AllBattleGear.GetByRarity(Rarity.Rare).First(data => data.gearType == place);
            Assert.True(gear.TryEquipGear(GearTab.Unit, GearSystem.userdata.storage.AddGear(piece.Name, Rarity.Rare, 100, null, 12)!.instanceId));
        }
    }

    [Fact]
    public void A_seed_makes_the_same_opponent_again_and_as_strong_as_the_table_wants()
    {
        for (int slot = 0; slot < 3; slot++) Nest.TryEquipPet(Own());
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer("me", gear);
        Assert.Equal((3, 3), (player.Pets.Count, player.Spells.Count));
        // Negative seeds belong to it, down to int.MinValue, which has no positive counterpart.
        foreach (int seed in (int[])[7, 1, 42, -5, int.MinValue, 108, 4711])
        {
            PlunderOpponentGenerationResult rival = Make(seed, player), again = Make(seed, player);
            Assert.Equal((rival.GearSummary, rival.PetSummary, rival.SpellSummary, rival.OpponentHeroPower), (again.GearSummary, again.PetSummary, again.SpellSummary, again.OpponentHeroPower));
            // X8 writes negative seeds as well: -5 becomes FFFFFFFB.
            Assert.Equal($"plunder_local_random_{seed:X8}", rival.Squad!.SquadId);
            Assert.Equal((3, 3), (rival.Squad.Pets.Count, rival.Squad.Spells.Count));
            Assert.All(Places, place => Assert.NotEqual("", rival.Squad.Hero!.GearSnapshot.unitLoadout.GetGearName(place)));

            // Hero, pets and spells are summed before dividing, since only the whole has to meet
            // the target and a single part may lie off it. The cast prevents a division of whole
            // numbers.
            double ratio = (double)(rival.OpponentHeroPower + rival.OpponentPetPower + rival.OpponentSpellPower) / (rival.LocalHeroPower + rival.LocalPetPower + rival.LocalSpellPower);
            Assert.Equal(rival.TargetPowerRatio, ratio, 0.01);
        }
    }

    [Theory]
    [InlineData(7, BattleOpponentStrengthTier.Weak, 0.8871)]
    [InlineData(1, BattleOpponentStrengthTier.Equal, 0.9821)]
    [InlineData(42, BattleOpponentStrengthTier.Equal, 1.0109)]
    [InlineData(-5, BattleOpponentStrengthTier.Weak, 0.8733)]
    [InlineData(int.MinValue, BattleOpponentStrengthTier.Strong, 1.0455)]
    public void How_strong_somebody_is_follows_from_his_seed(int seed, BattleOpponentStrengthTier tier, double ratio)
    {
        // Ranges of its own: those of the table follow the weapons.
        var config = new PlunderConfig { weakOpponentPowerRatio = new(0.8f, 0.92f), equalOpponentPowerRatio = new(0.96f, 1.03f), strongOpponentPowerRatio = new(1.04f, 1.08f) };
        Assert.Equal(tier, config.ResolveOpponentStrengthTier(seed));
        // The tolerance is half a unit of the fourth decimal, as far as the expected values are
        // written out.
        Assert.Equal(ratio, config.ResolveOpponentPowerRatio(tier, seed), 0.00005);
    }

    [Fact]
    public void Who_has_no_pets_and_no_mount_meets_others_without()
    {
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer("me", gear);
        PlunderOpponentGenerationResult rival = Make(7, player);
        // The setup equips neither pet nor mount, so the snapshot has none to go by.
        Assert.Equal((0, "none", ""), (rival.Squad!.Pets.Count, rival.PetSummary, rival.Squad.Hero!.GearSnapshot.mountId));
    }

    [Fact]
    public void A_strong_one_is_ahead_in_one_thing_at_most()
    {
        for (int slot = 0; slot < 3; slot++) Nest.TryEquipPet(Own());
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer("me", gear);
        HashSet<BattleOpponentAdvantageSlot> met = [];
        for (int seed = 0; seed < 60; seed++)
        {
            // Tier and ratio are fixed, so the seed alone decides where the advantage lies.
            PlunderOpponentGenerationResult rival = Make(seed, player, BattleOpponentStrengthTier.Strong, 1.06f);
            met.Add(rival.AdvantageSlot);
            int rarerPets = rival.Squad!.Pets.Entries.Count(pet => pet.PetData!.rarity > Rarity.Common);
            // Even with the advantage in pets none has to be rarer, but never more than one may
            // be.
            Assert.InRange(rarerPets, 0, rival.AdvantageSlot == BattleOpponentAdvantageSlot.Pet ? 1 : 0);
            // The player has no mount, so a mount can only come from this advantage.
            Assert.Equal(rival.AdvantageSlot == BattleOpponentAdvantageSlot.Mount, rival.Squad.Hero!.GearSnapshot.mountId.Length > 0);
        }
        // Sixty seeds have to reach four different slots, or the checks above would have missed
        // some.
        Assert.Equal(4, met.Count);
    }

    [Fact]
    public void Where_nobody_can_be_made_up_one_meets_somebody_with_ones_own_things()
    {
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer("me", gear);
        // Without pet skills no opponent with pets can be generated, which forces the fallback.
        AllPetSkill.dictData!.Clear();
        // The player needs a pet here, or the missing skills would not matter.
        player = new(player.SquadId, player.Hero, new([new("x", AllBattlePet.GetAll()[0], 100, 1000, 1)]), player.Spells, player.Display);
        // Empties the log, so that the single message expected below is the one about the failed
        // generation.
        TakeLog();
        var display = new BattleParticipantDisplaySnapshot("Otto", null, UserGender.Male);
        BattlePlunderSquadSnapshot rival = DuelSquads.OfOpponent(new(7, BattleOpponentStrengthTier.Weak, 0.9f, display, "copy", 0.5f), player, gear, PlunderConfig.Current!);
        Assert.Equal(("copy", "Otto", 60), (rival.SquadId, rival.Display!.DisplayName, rival.Pets.Entries[0].Damage));
        Assert.Equal(player.Hero!.GearSnapshot.unitLoadout.GearNames, rival.Hero!.GearSnapshot.unitLoadout.GearNames);
        Assert.Contains("对手宠物技能生成失败", Assert.Single(TakeLog()));
    }

    [Fact]
    public void Tunes_that_never_sound_in_a_duel_do_not_make_the_opponent_stronger()
    {
        var config = new PlunderConfig { duelTuneWorth = 0 };
        // Both count 120. Without tunes the player has 100: the other's hero must be worth 80 beside his pets, not 90.
        Assert.Equal(80f / 90, FactorOf(80, 20, 20, config), 0.0001);
        // With the usual worth both sides count 120, so the hero stays as he is: (120 - 30) / 90 =
        // 1.
        Assert.Equal(1, FactorOf(80, 20, 20, new PlunderConfig()), 0.0001);
        // A player worth nothing leaves the factor at 1; the same sum would fall below zero.
        Assert.Equal(1, FactorOf(0, 0, 0, config));

        // The arguments are the player's values. The opponent is fixed at 90 for the hero, 20 for
        // pets and 10 for tunes, and the result is what his hero is multiplied by.
        static float FactorOf(long hero, long pets, long tunes, PlunderConfig config) =>
            PlunderOpponentGenerator.ResolveDuelHeroFactor(1, hero, config.GetDuelWorth(pets, tunes), 90, config.GetDuelWorth(20, 10));
    }

    [Fact]
    public void The_same_opponent_has_good_days_and_bad_ones()
    {
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer("me", gear);
        PlunderConfig config = PlunderConfig.Current!;
        var wanted = new OpponentRequest(7, BattleOpponentStrengthTier.Equal, 1, new("Otto", null, UserGender.Male), "copy");
        // The same seed, tier and ratio without the daily form, so that dividing by it leaves the
        // form alone.
        float usual = Make(7, player, BattleOpponentStrengthTier.Equal, 1).Squad!.Hero!.DamageMultiplier;
        float[] forms = [.. Enumerable.Range(0, 40).Select(_ => DuelSquads.OfOpponent(wanted, player, gear, config).Hero!.DamageMultiplier / usual)];
        Assert.All(forms, form => Assert.InRange(form, 1 - config.duelForm - 0.001f, 1 + config.duelForm + 0.001f));
        // The forms may span twice duelForm; spreading over more than half of that shows they
        // really vary, although the request stays the same.
        Assert.True(forms.Max() - forms.Min() > config.duelForm);
    }

    /// <summary>
    /// Without a tier the generator takes tier and ratio from the seed and the ratio given here is
    /// ignored; with one, both are used as given. Fails the test if no opponent comes out, so
    /// callers get one in any case.
    /// </summary>
    private PlunderOpponentGenerationResult Make(int seed, BattlePlunderSquadSnapshot player, BattleOpponentStrengthTier? tier = null, float ratio = 0)
    {
        PlunderConfig config = PlunderConfig.Current!;
        PlunderOpponentGenerationResult? rival;
        BattlePlunderHeroSnapshot hero = player.Hero!;
        Assert.True(tier is { } kind
            ? PlunderOpponentGenerator.TryGenerate(seed, gear, hero.GearSnapshot, hero.GrowthDamage, hero.GrowthHealth, player.Pets, config, kind, ratio, out rival)
            : PlunderOpponentGenerator.TryGenerate(seed, gear, hero.GearSnapshot, hero.GrowthDamage, hero.GrowthHealth, player.Pets, config, out rival));
        return rival;
    }
}
