/*
 * Builds heroes, enemies, pets and mounts from the shipped tables and templates and checks that
 * the result can be used in battle. PrepareBattleData has to run before a unit is created or
 * refreshed, since gear and stage strength are taken from what it stored. BattleUnitControl then
 * loads the template, applies the data and places the view under BattleSceneContext.UnitRoot.
 * Complete waits for these loads, and Frames lets removals take effect before objects are counted.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Rivals;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class UnitCreationTests : ShippedBattle
{
    private const string Hammer = "battle_gear_weapon_b_0001", Bow = "battle_gear_weapon_d_0001";

    [Fact]
    public void Every_row_has_a_template_that_can_fight()
    {
        // Walks the whole table, so a new row without a proper template fails here under its own
        // name.
        foreach (UnitData row in AllUnit.dictData!.Values)
        {
            AssetHandle<Template> handle = Catalog.Load<Template>(row.unitName);
            Template? template = Complete(handle.WaitAsync());
            Assert.True(template != null, row.unitName);
            SceneObject view = template.Instantiate();
            Assert.True(view.Get<UnitAnchorHandler>()!.TryValidate(out string error), row.unitName + error);
            Assert.Equal(row.IsPlayerCharacter, view.Get<UnitBase>() is UnitObjectPlayer);
            Assert.NotNull(view.Find<PuppetRenderer>()!.Figure);
            var animation = view.Get<UnitAnimationHandler>()!;
            // The handler is tied to its unit before it is asked about its clips. Without a commit
            // event a blow would have to wait for the fallback timeout.
            animation.Init(view.Get<UnitBase>());
            Assert.True(animation.HasAttackCommitEvent, row.unitName);
            // Each view goes before the next one comes, so the views of the whole table don't pile
            // up in the scene.
            view.DestroyNow();
        }
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void Every_mount_has_a_seat_above_the_ground()
    {
        foreach (string mount in Content.Art.Files.Where(file => file.StartsWith("mount/mount_", StringComparison.Ordinal)))
        {
            // The catalog knows a mount without its folder, so only the part after "mount/" is
            // passed on.
            SceneObject view = Complete(Catalog.Load<Template>(mount["mount/".Length..]).WaitAsync())!.Instantiate();
            // A frame has to pass before the seat's position is read from the posed view.
            Frames(1);
            // A rider's feet hang below the seat, and never under the ground.
            Assert.InRange(view.FindObject("point_mount")!.Transform.Position.Y, 0, 2.5f);
            Assert.True(view.Get<MovementVFXHandler>()!.TryValidateMovementPoint(out _));
            view.DestroyNow();
        }
    }

    [Fact]
    public void Every_weapon_can_be_held_and_moves_the_hero()
    {
        // One hero tries on the weapons in turn, so a weapon that leaves something of itself
        // behind shows up in the count at the end.
        UnitBase hero = Complete(BattleUnitControl.CreatePlayerUnit())!;
        foreach (BattleGearData weapon in AllBattleGear.dictData!.Values.Where(gear => gear.IsWeapon))
        {
            BattleWeaponView? view = Complete(BattleUnitControl.EquipPlayerWeaponAsync(hero.ViewRoot, weapon.Name, BattleUnitControl.WeaponPrefabLoadScope.SharedAddressable));
            Assert.True(view!.TryValidate(out string error), weapon.Name + error);
            // The controller is named after the weapon's animation data, which ties the hero's
            // movements to what he holds.
            Assert.Equal("runtime_" + weapon.playerAnimationData!.Name, hero.Object.Find<Animator>()!.Controller!.Name);
            Assert.True(hero.Object.Find<PuppetRenderer>()!.Figure!.Has("weapon"));
        }
        Assert.Empty(TakeLog());
        // Views that were swapped out are gone only after a frame; counted earlier, they could
        // still be found beside the last one.
        Frames(1);
        Assert.Single(hero.Object.FindAll<BattleWeaponView>());
    }

    [Fact]
    public void A_hero_fights_as_his_gear_says()
    {
        var gear = new BattleGearRuntimeSnapshot();
        gear.unitLoadout.SetGear(BattleGearType.Weapon, Bow);
        gear.unitLoadout.SetGear(BattleGearType.Helmet, "battle_gear_helmet_0002");
        gear.attributes.AddUnitValue(AttributeType.Damage, 30);
        gear.attributes.AddUnitValue(AttributeType.AttackSpeed, 9);
        // Set replaces what Add put there: the interval must come out as 1.1 and not 9 or 10.1.
        gear.attributes.SetUnitValue(AttributeType.AttackSpeed, 1.1f);
        gear.attributes.AddUnitValue(AttributeType.Health, 100);
        gear.attributes.AddUnitValue(AttributeType.HealthPercent, 0.1f);
        // Creating the hero without arguments makes him take gear and attributes from the data
        // prepared here, so this has to come first.
        BattleData.PrepareBattleData(null, gear, null);
        UnitBase hero = Complete(BattleUnitControl.CreatePlayerUnit())!;
        BattleGearData bow = AllBattleGear.dictData![Bow];

        Assert.Same(hero, BattleUnitControl.PlayerUnit);
        // The riser lifts the base alone: 500 * 1.1 + 100.
        Assert.Equal((34, 1.1f, 650), (hero.Damage, hero.AttackInterval, hero.MaxHealth));
        Assert.Equal((UnitAttackType.Ranged, bow.weaponRangedAttackRange, bow.bulletData), (hero.AttackType, hero.AttackRange, hero.BulletData));
        // A helmet hides the hair. The second half of the test takes the helmet away and expects
        // the hair back.
        Assert.False(BattleUnitControl.FindChild(hero.ViewRoot, "hair")!.Object.Active);
        Assert.Equal("battle_gear_helmet_0002", hero.Object.FindObject("helmet")!.FindObject("slot")!.Get<SpriteRenderer>()!.Sprite!.Name);

        // The second snapshot holds nothing but a hammer. Refreshing the same hero must therefore
        // undo range, helmet and bonuses, down to the bare 500 health.
        var next = new BattleGearRuntimeSnapshot();
        next.unitLoadout.SetGear(BattleGearType.Weapon, Hammer);
        BattleData.PrepareBattleData(null, next, null);
        Assert.True(Complete(BattleUnitControl.RefreshPlayerPreviewAsync()));
        Assert.Equal((UnitAttackType.Melee, 0, 500), (hero.AttackType, hero.AttackRange, hero.MaxHealth));
        Assert.True(BattleUnitControl.FindChild(hero.ViewRoot, "hair")!.Object.Active);
        Assert.Empty(TakeLog());
    }

    /// <summary>
    /// The same unit with the same multipliers is stronger in stage 1-1 than in 1-2, 114 health
    /// against 104 and 30 damage against 10, so the first stage follows a rule of its own.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 114, 30)]
    [InlineData(1, 2, 104, 10)]
    public void Enemies_grow_with_the_level_and_the_first_stage_is_special(int chapter, int level, float health, float damage)
    {
        var stage = new LevelData { levelType = LevelType.Campaign, chapterID = chapter, levelID = level };
        BattleData.PrepareBattleData(stage, null, new ResolvedEncounterData
        {
            levelData = stage, unitLevel = 1, enemyStatMultiplier = 2, progressionHealthMultiplier = 0.87f, progressionDamageMultiplier = 0.65f,
            difficultyData = new EncounterDifficultyData(),
        });
        UnitBase enemy = Complete(BattleUnitControl.CreateEnemyUnit("", "unit_001_common_01_leaf", new Vector3(2, 1, 0)))!;
        // Factors such as 0.87 leave fractions, hence whole numbers are compared.
        Assert.Equal((health, damage), (MathF.Round(enemy.MaxHealth), MathF.Round(enemy.Damage)));
        Assert.Equal("Unit_enemy", enemy.RootTransform!.Object.Name);
        // The pet is in the enemy camp during the same stage and yet keeps the health of its row:
        // the role, not only the camp, decides who grows.
        UnitBase pet = Complete(BattleUnitControl.CreateUnit("", AllUnit.dictData!["unit_311_common_01_leaf"], UnitCamp.Enemy, default, null, UnitRole.Pet))!;
        Assert.Equal(AllUnit.dictData["unit_311_common_01_leaf"].GetBaseAttribute(AttributeType.Health), pet.MaxHealth);
    }

    [Fact]
    public void Another_players_hero_brings_his_own_strength()
    {
        var gear = new BattleGearRuntimeSnapshot();
        gear.attributes.AddUnitValue(AttributeType.Damage, 6);
        gear.unitLoadout.SetGear(BattleGearType.Weapon, Hammer);
        // A rival is built from his own snapshot and needs no prepared battle data.
        UnitBase rival = Complete(BattleUnitControl.CreatePlunderHeroUnit(new BattlePlunderHeroSnapshot(gear, 100, 50, 0.5f, 2), default))!;
        Assert.Equal((10, 1500, UnitCamp.Enemy, UnitRole.Hero), (rival.Damage, rival.MaxHealth, rival.Camp, rival.Role));
        // A negative x scale mirrors the figure, so the rival faces the other way.
        Assert.Equal(-1, MathF.Sign(rival.VisualRoot!.LocalScale.X));
        // He is a hero but must not take the place of the player's unit, which other code reaches
        // through PlayerUnit.
        Assert.Null(BattleUnitControl.PlayerUnit);
    }

    [Fact]
    public void What_cannot_be_made_leaves_one_line_and_nothing_else()
    {
        // Counting the children first shows afterwards that a failed creation left no half-built
        // object under the root.
        int before = BattleSceneContext.UnitRoot!.Object.Children.Count;
        // Failure is reported by null and a log line, not by an exception, so callers have to
        // check the result.
        Assert.Null(Complete(BattleUnitControl.CreateEnemyUnit("x", "no_such_unit", default)));
        Assert.Null(Complete(BattleUnitControl.CreateUnit(null)));
        Assert.Contains("=== BattleUnitControl: unit prefab load failed, prefabName=no_such_unit ===", TakeLog());
        Assert.Equal(before, BattleSceneContext.UnitRoot.Object.Children.Count);

        // An unknown weapon or mount doesn't stop the creation. The hero still comes, fighting as
        // a melee unit.
        UnitBase hero = Complete(BattleUnitControl.CreatePlayerUnit("", "", "no_such_weapon", "no_such_mount", true))!;
        Assert.Contains("=== BattleUnitControl: 武器数据不存在 - no_such_weapon ===", TakeLog());
        Assert.Equal(UnitAttackType.Melee, hero.AttackType);
    }

    [Fact]
    public void A_new_hero_comes_without_the_old_ones_followers()
    {
        UnitBase first = Complete(BattleUnitControl.CreatePlayerUnit())!;
        UnitBase pet = Complete(BattleUnitControl.CreateUnit("pet", AllUnit.dictData!["unit_311_common_01_leaf"], UnitCamp.Ally, default, null, UnitRole.Pet))!;
        UnitBase enemy = Complete(BattleUnitControl.CreateEnemyUnit("e", AllUnit.dictData["unit_001_common_01_leaf"], new Vector3(2, 0, 0)))!;
        // Creating a second player unit clears the first one and the allied pet, but leaves the
        // enemy standing.
        UnitBase second = Complete(BattleUnitControl.CreatePlayerUnit())!;
        // Removed units still exist until a frame has passed, so the list below would be wrong
        // without this step.
        Frames(1);
        Assert.Equal([false, false, true, true], new[] { first, pet, enemy, second }.Select(unit => unit.Exists()));
        Assert.Equal((1, 1), (BattleUnitRegistry.GetAliveCount(UnitCamp.Ally), BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy)));
        BattleUnitControl.Clear(notifyBattleEnd: true);
        Frames(1);
        Assert.Empty(BattleSceneContext.UnitRoot!.Object.Children);
        Assert.Null(BattleUnitControl.PlayerUnit);
    }
}
