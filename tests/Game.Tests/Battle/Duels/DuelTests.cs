/*
 * Sets a player's hero against the squad of a rival and checks how the duel is prepared, broken
 * off and decided. Match builds the snapshot of both squads, Prepare turns it into units on the
 * field, and RunAsync yields a task that finishes only as Frames moves the battle on. The player's
 * unit must exist before Prepare, so the constructor makes it. The duel lives in static controls,
 * which Dispose clears after each test.
 */
using System.Xml.Linq;
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Drawing;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Rivals;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class DuelTests : ShippedBattle
{
    private readonly UnitBase player;

    public DuelTests()
    {
        BattleUnitControl.PlayerUnit = player = Complete(BattleUnitControl.CreatePlayerUnit("", "", "battle_gear_weapon_b_0001", "", false))!;
        // Empties the log of what creating the player wrote, so that a later check sees only what
        // the duel logs.
        TakeLog();
    }

    /// <summary>
    /// Both squads wear the same gear, but only the opponent gets pets; with pets at 0 his loadout
    /// is empty and not null. The pet entries carry the damage, health and attack interval that the
    /// first test looks for.
    /// </summary>
    private static BattlePlunderMatchSnapshot Match(int pets = 0, float seconds = 90)
    {
        var gear = new BattleGearRuntimeSnapshot();
        gear.unitLoadout.SetGear(BattleGearType.Weapon, "battle_gear_weapon_b_0001");
        var loadout = new BattlePetLoadoutSnapshot(Enumerable.Range(0, pets).Select(i =>
            new BattlePetLoadoutEntry("pet" + i, AllBattlePet.dictData!["pet_leaf_common_01"], 21, 210, 1.3f, TestPets.Know(TestPets.Trick("brave")))));
        return new(Squad("Wren", null), Squad("Tidy Cooper", loadout), new Vector2(6.2f, 0), seconds);

        BattlePlunderSquadSnapshot Squad(string name, BattlePetLoadoutSnapshot? own) =>
            new(name, new BattlePlunderHeroSnapshot(gear, 0, 0, 1, 2), own, new BattleParticipantDisplaySnapshot(name, null, UserGender.Female));
    }

    private bool Prepare(BattlePlunderMatchSnapshot match, Func<bool>? isActive = null) => Complete(BattlePlunderControl.PrepareAsync(match, new LevelData(), isActive));

    [Fact]
    public void The_other_side_stands_opposite_with_its_pets()
    {
        Assert.True(Prepare(Match(pets: 3)));
        UnitBase opponent = BattlePlunderControl.OpponentHero!;
        Assert.Equal((UnitCamp.Enemy, UserGender.Female, 2 * player.MaxHealth), (opponent.Camp, opponent.Object.Find<HeroFigure>()!.gender, opponent.MaxHealth));
        Assert.Equal(player.GroundPosition.X + 6.2f, opponent.GroundPosition.X, 0.01f);

        // The count itself is not used: asking for it brings the spatial index up to date before
        // its units are read.
        BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy);
        UnitBase[] pets = [.. BattleSpatialIndex.GetCampUnits(UnitCamp.Enemy).Where(unit => unit.Role == UnitRole.Pet)];
        Assert.Equal(3, pets.Length);
        Assert.All(pets, pet =>
        {
            // The pets know "brave", which raises damage by a tenth in battle, but preparing the
            // duel does not set it to work: 21 stays 21.
            Assert.Equal((21f, 210f, 1.3f), (pet.Damage, pet.CurrentHealth, pet.AttackInterval));
            Assert.True(pet.MoveSpeed > 0 && pet.GroundPosition.X < opponent.GroundPosition.X && pet.VisualRoot!.LocalScale.X < 0);
        });
        Assert.Empty(TakeLog());
    }

    /// <summary>Colours are exchanged by name: whoever redraws hero or gear in others must tell the dyes.</summary>
    [Fact]
    public void Whatever_an_opponent_wears_takes_his_own_colours()
    {
        ArtLibrary art = GamePuppets.Library.Art;
        string colors = HeroLook.ColorsOf(new UserAvatarDynamicData { skinColorIndex = 4, hairColorIndex = 3, clothesColorIndex = 6 });
        string[] drawings = [.. art.Files.Where(file => file.StartsWith("hero/", StringComparison.Ordinal))];
        // Without this, an empty list would let the check of all drawings pass.
        Assert.NotEmpty(drawings);
        Assert.All(drawings, drawing => Assert.NotEqual(Paint(drawing, ""), Paint(drawing, colors)));

        string Paint(string drawing, string set)
        {
            (IEnumerable<XElement> definitions, IEnumerable<XElement> shapes) = art.Find(drawing, set)!.Source(null);
            // Definitions are compared along with the shapes, so a drawing whose colours change
            // only there counts as recoloured too.
            return string.Concat(definitions.Concat(shapes));
        }
    }

    /// <summary>Made-up people mostly keep to themselves whether they are he or she; their hair is seen in every picture.</summary>
    [Theory]
    [InlineData(0, UserGender.Male)]
    [InlineData(1, UserGender.Female)]
    public void An_opponent_fights_with_the_hair_of_his_portrait(int hair, UserGender body)
    {
        BattlePlunderMatchSnapshot match = Match();
        BattlePlunderSquadSnapshot rival = match.OpponentSquad!;
        // The gender given here is the opposite of the expected one, so the test passes only if
        // the hair decides the body.
        var display = new BattleParticipantDisplaySnapshot("Tidy Cooper", new UserAvatarDynamicData { hairStyleIndex = hair }, hair == 0 ? UserGender.Female : UserGender.Male);
        Assert.True(Prepare(new(match.LocalSquad!, new(rival.SquadId, rival.Hero!, rival.Pets, rival.Spells, display), match.OpponentSpawnOffset, 90)));
        Assert.Equal(body, BattlePlunderControl.OpponentHero!.Object.Find<HeroFigure>()!.gender);
    }

    /// <summary>Whoever leaves while the other side is on its way finds nobody there afterwards.</summary>
    [Fact]
    public void A_squad_that_is_no_longer_wanted_leaves_as_a_whole()
    {
        int asked = 0;
        // Says yes three times and no at the fourth asking. The count must stop at 4, so nobody
        // asks again after a no, and whatever stood there by then must be gone.
        Assert.False(Prepare(Match(pets: 3), () => ++asked < 4));
        Assert.Equal((4, 0), (asked, BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy)));
        Assert.Null(BattlePlunderControl.OpponentHero);
        Assert.Equal(BattlePlunderRunState.Aborted, Complete(BattlePlunderControl.RunAsync(null)));
    }

    [Theory]
    [InlineData(false, true, BattlePlunderRunState.Victory)]
    [InlineData(true, false, BattlePlunderRunState.Defeat)]
    [InlineData(true, true, BattlePlunderRunState.Defeat)]
    public void Whoever_falls_has_lost(bool playerFalls, bool opponentFalls, BattlePlunderRunState expected)
    {
        Prepare(Match());
        Task<BattlePlunderRunState> duel = BattlePlunderControl.RunAsync(null);
        Frames(10);
        Assert.False(duel.IsCompleted);
        // 1e6 is far beyond any health here. When both fall, it happens before the next frame, and
        // the tie goes against the player.
        if (playerFalls) player.TakeDamage(1e6f, default, null, false, null);
        if (opponentFalls) BattlePlunderControl.OpponentHero!.TakeDamage(1e6f, default, null, false, null);
        Frames(2);
        Assert.True(duel.IsCompleted);
        Assert.Equal(expected, duel.Result);
    }

    [Fact]
    public void Time_runs_out_but_not_in_a_pause()
    {
        Prepare(Match(seconds: 3));
        Task<BattlePlunderRunState> duel = BattlePlunderControl.RunAsync(null);
        // Twenty frames use up 2 of the 3 seconds, and the hundred paused ones none. Five more
        // make 2.5, still undecided; the last ten pass 3, and the player loses although both still
        // stand.
        Frames(20, 0.1f);
        Time.Scale = 0;
        Frames(100, 0.1f);
        Time.Scale = 1;
        Frames(5, 0.1f);
        Assert.False(duel.IsCompleted);
        Frames(10, 0.1f);
        Assert.True(duel.IsCompleted);
        Assert.Equal(BattlePlunderRunState.Defeat, duel.Result);
    }

    public override void Dispose()
    {
        // Goes first, while the battle that the duel's units belong to has not yet been taken
        // down.
        BattlePlunderControl.Clear();
        base.Dispose();
    }
}
