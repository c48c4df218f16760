/*
 * Checks the pets that accompany the player: their creation from a loadout, their places around
 * him, their part in a wave and their removal. The constructor creates a hero without a mount and
 * pauses his walk; tests then call BattlePetControl, whose CurrentPets is shared state, and
 * compare Places with Anchors. Preview comes first; for a fight it is ended, the combat formation
 * restored, and BeginWaveCombat and EndWaveCombat enclose the time in which pets attack. Pet i of
 * the loadout belongs to formation slot i.
 */
using HammerHatch.Battle;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattlePetTests : ShippedBattle
{
    private readonly UnitBase hero;

    public BattlePetTests()
    {
        BattleUnitControl.PlayerUnit = hero = Complete(BattleUnitControl.CreatePlayerUnit("", "", "battle_gear_weapon_b_0001", "", false))!;
        hero.SetPreviewMovementPaused(true);
        TakeLog();
    }

    /// <summary>
    /// Gives up to four pets, one more than are allowed, for the test of the limit. Health is a
    /// parameter so that two loadouts can differ in a single value.
    /// </summary>
    private static BattlePetLoadoutSnapshot Loadout(int count, int health = 200) => new(new[] { "leaf", "water", "fire", "wind" }.Take(count).Select((element, i) =>
        new BattlePetLoadoutEntry("pet" + i, AllBattlePet.dictData![$"pet_{element}_common_01"], 20, health, 1.2f, TestPets.Know(TestPets.Trick("brave")),
            [new(AttributeType.CritRate, 0.1f), new(AttributeType.Damage, 5)])));

    private static IEnumerable<Vector2> Places => BattlePetControl.CurrentPets.Select(pet => pet.GroundPosition);

    /// <summary>
    /// Evaluated anew whenever it is read, from where the hero stands at that moment, so it follows
    /// him as he walks.
    /// </summary>
    private IEnumerable<Vector2> Anchors(Func<int, Vector2> offset) =>
        BattlePetControl.CurrentPets.Select((pet, i) => BattlePetControl.ResolveFormationPosition(hero, pet, offset(i)));

    private static void AssertNear(IEnumerable<Vector2> expected, IEnumerable<Vector2> actual) =>
        Assert.All(expected.Zip(actual), pair => Assert.InRange(Vector2.Distance(pair.First, pair.Second), 0, 0.07f));

    [Fact]
    public void Pets_stand_beside_their_hero_with_what_they_bring_along()
    {
        Complete(BattlePetControl.CreatePreviewPetsAsync(hero, Loadout(3)));
        UnitBase pet = BattlePetControl.CurrentPets[0];
        Assert.Equal((3, 20f, 200f, 1.2f, 0.1f, UnitRole.Pet), (BattlePetControl.CurrentPets.Count, pet.Damage, pet.CurrentHealth, pet.AttackInterval, pet.CritRate, pet.Role));
        AssertNear(Anchors(BattlePetControl.GetPreviewFormationOffset), Places);
        Assert.True(BattlePetControl.ArePreviewPetsAtFormation());
        Assert.True(BattlePetControl.IsCurrentSelectionApplied(Loadout(3)));
        // One point of health is enough to make it another selection; comparing ids or counts
        // would not notice.
        Assert.False(BattlePetControl.IsCurrentSelectionApplied(Loadout(3, health: 201)));

        // Around the anvil they run, and look at him there.
        Vector2[] around = [new(3, 0.8f), new(3.3f, 0), new(2.5f, 1.2f)];
        BattlePetControl.SetPreviewFormation(around, facesPlayer: true, 3.5f, BattlePetFormationMoveMode.FastSettle);
        // The new places hold from the call on, but the pets still have to run there: 0.8 s later
        // they stand on them exactly, hence no tolerance.
        Assert.False(BattlePetControl.ArePreviewPetsAtFormation());
        Frames(40, 0.02f);
        Assert.Equal(Anchors(i => around[i]), Places);
        // The places have positive x, so looking back at the hero means a mirrored picture.
        Assert.All(BattlePetControl.CurrentPets, resting => Assert.True(resting.VisualRoot!.LocalScale.X < 0));
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void They_keep_up_with_a_hero_who_walks_faster_than_they_do()
    {
        Complete(BattlePetControl.CreatePreviewPetsAsync(hero, Loadout(3)));
        hero.SetPreviewMovementPaused(false);
        hero.SetBattleMoveSpeed(6);
        Frames(100, 0.02f);
        Assert.True(hero.GroundPosition.X > 10);
        // He walks at 6 for 2 s. Pets trail a moving anchor a little, so the tolerance is wider
        // than for standing ones.
        Assert.All(Anchors(BattlePetControl.GetPreviewFormationOffset).Zip(Places), pair => Assert.InRange(Vector2.Distance(pair.First, pair.Second), 0, 0.25f));
    }

    [Fact]
    public void In_a_wave_they_fight_and_afterwards_they_come_back()
    {
        UnitBase enemy = Complete(BattleUnitControl.CreateEnemyUnit("foe", "unit_001_common_01_leaf", new Vector3(3.5f, 0, 0)))!;
        Complete(BattlePetControl.CreatePreviewPetsAsync(hero, Loadout(3, health: 5000)));
        BattlePetControl.EndPreview();
        BattlePetControl.RestoreCombatFormation();
        hero.BattleBrain!.Stop();
        Fight();
        // The hero's brain is stopped after the start of the fight too, so that the damage to the
        // enemy comes from the pets.
        hero.BattleBrain.Stop();
        // 22 instead of 20 holds only during the fight; once the hero has fallen it is 20 again,
        // as checked at the end.
        Assert.Equal(22, BattlePetControl.CurrentPets[0].Damage);
        Frames(20, 0.02f);
        // After 0.4 s of fight the enemy is untouched, since pets wait for BeginWaveCombat.
        Assert.Equal(enemy.MaxHealth, enemy.CurrentHealth);

        BattlePetControl.BeginWaveCombat();
        // At most 60 s, so that a fight that does not end fails the test instead of hanging it.
        for (int i = 0; i < 3000 && enemy.IsAlive; i++) Frames(1, 0.02f);
        Assert.True(enemy.isDead);
        BattlePetControl.EndWaveCombat();
        Frames(150, 0.02f);
        AssertNear(Anchors(i => BattlePetControl.GetFormationOffset(i, UnitCamp.Ally)), Places);

        hero.SetAlive(false);
        Frames(1);
        // The hero's death stops his pets, although they are alive themselves.
        Assert.All(BattlePetControl.CurrentPets, pet => Assert.False(pet.BattleBrain!.IsRunning));
        Assert.Equal(20, BattlePetControl.CurrentPets[0].Damage);
    }

    /// <summary>The second call comes while the first still waits for the drawing of a pet.</summary>
    [Fact]
    public void Whoever_is_overtaken_leaves_nothing_behind()
    {
        // Both loadouts begin with the leaf pet, so neither call can finish before the release.
        Hold("unit_311_common_01_leaf");
        Task first = BattlePetControl.CreatePreviewPetsAsync(hero, Loadout(3));
        Frames(2);
        Task<IReadOnlyList<UnitBase>> second = BattlePetControl.CreatePreviewPetsAsync(hero, Loadout(2));
        Frames(2);
        Release("unit_311_common_01_leaf");
        // The overtaken call has to end as well, and take back what it had begun: hero and two
        // pets make 3 allies and 3 objects.
        Complete(first);
        Assert.Equal(2, Complete(second).Count);
        Frames(2);
        Assert.Equal(3, BattleUnitRegistry.GetAliveCount(UnitCamp.Ally));
        Assert.Equal(3, BattleSceneContext.UnitRoot!.Object.Children.Count);

        BattlePetControl.DestroyCurrentPets();
        Assert.Equal(1, BattleUnitRegistry.GetAliveCount(UnitCamp.Ally));
        // With no pets left, null counts as the selection in place.
        Assert.True(BattlePetControl.IsCurrentSelectionApplied(null));
    }

    [Fact]
    public void Nobody_comes_where_one_cannot()
    {
        Complete(BattlePetControl.CreatePreviewPetsAsync(hero, Loadout(4)));
        // One bad entry rejects the whole loadout: the valid pet in slot 1 does not come either.
        // Slots in messages count from 1.
        Complete(BattlePetControl.CreatePreviewPetsAsync(hero, new([Loadout(1).Entries[0], new BattlePetLoadoutEntry("", AllBattlePet.GetAll()[0], 1, 1, 1)])));
        Assert.Equal(["=== BattlePetControl: 宠物编队无效 - 出战宠物超过 3 个 ===", "=== BattlePetControl: 宠物编队无效 - 宠物槽 2 必须引用有效的宠物 UnitData ==="], TakeLog());
        Assert.Empty(BattlePetControl.CurrentPets);
    }

    [Fact]
    public void The_formation_moves_in_at_the_edge_and_keeps_its_shape()
    {
        float top = BattlefieldControl.WorldDepthRange.Y;
        // At the edge the upper pet would stand outside. Limiting it alone would squash the
        // formation; moving all of them keeps the distances of 0.9 to both sides.
        hero.SnapToBattlePosition(new Vector2(0, top));
        float[] heights = [.. Enumerable.Range(0, 3).Select(i => BattlePetControl.ResolveFormationPosition(hero, null, BattlePetControl.GetFormationOffset(i, UnitCamp.Enemy)).Y)];
        Assert.Equal((0.9f, -0.9f), (MathF.Round(heights[2] - heights[0], 3), MathF.Round(heights[1] - heights[0], 3)));
        // A slot outside 0 to 2 has no offset, and without a hero the place is zero rather than an
        // error.
        Assert.Equal((new Vector2(-1.05f, 0), Vector2.Zero, Vector2.Zero), (BattlePetControl.GetFormationOffset(0, UnitCamp.Enemy), BattlePetControl.GetFormationOffset(3, UnitCamp.Ally), BattlePetControl.GetPreviewFormationOffset(-1)));
        Assert.Equal(Vector2.Zero, BattlePetControl.ResolveFormationPosition(null, null, Vector2.One));
    }
}
