/*
 * Checks what happens to a unit when damage is applied: rounding, death, misses, lifesteal,
 * elements and the events that tell of it. Pair sets up a hero and an enemy in a running battle,
 * and the tests strike through ApplyBattleDamage or its shorter forms. They then compare the
 * result, the health and the damage numbers that the constructor's listener gathers in texts.
 */
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class DamageTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly List<DamageAppliedEvent> texts = [];

    /// <summary>
    /// The bus is reached through its type and outlives the test object. Dispose must take the
    /// listener off again, or the damage of later tests would still land in this list.
    /// </summary>
    public DamageTests() => HUDDamageEventBus.DamageApplied += texts.Add;

    public void Dispose()
    {
        HUDDamageEventBus.DamageApplied -= texts.Add;
        battle.Dispose();
    }

    /// <summary>
    /// The callbacks change a unit's data as it is added, so that a test can give it other
    /// attributes before the battle. Units have 100 health unless a callback sets more.
    /// </summary>
    private (TestUnit Hero, TestUnit Enemy) Pair(Action<UnitRuntimeData>? hero = null, Action<UnitRuntimeData>? enemy = null)
    {
        TestUnit one = battle.Add(UnitCamp.Ally, 0, 0, hero), other = battle.Add(UnitCamp.Enemy, 1, 0, enemy);
        battle.Stand(one);
        return (one, other);
    }

    /// <summary>
    /// The flat reduction is subtracted first and the rest is rounded, halves to the even number:
    /// 7.5 gives 8 and 6.5 gives 6. 5.4 - 5 leaves 0.4, which still costs 1, while 4.2 - 5 is below
    /// zero and costs nothing, though it remains a hit.
    /// </summary>
    [Theory]
    [InlineData(7.5f, 0, 8)]
    [InlineData(6.5f, 0, 6)]
    [InlineData(4.2f, 5, 0)]
    [InlineData(5.4f, 5, 1)]
    public void Direct_damage_is_rounded_to_even_after_the_flat_reduction(float raw, float reduction, float lost)
    {
        (_, TestUnit enemy) = Pair();
        enemy.ModifyIncomingFlatDamageReduction(reduction);
        BattleDamageApplyResult result = enemy.ApplyBattleDamage(new BattleDamageRequest(null, raw, BattleDamageKind.SkillDirect));
        Assert.Equal((true, lost, false), (result.IsHit, result.AppliedDamage, result.IsLethal));
        Assert.Equal(100 - lost, enemy.CurrentHealth);
        // Health is kept in the unit and in its runtime data, and both must agree after a blow.
        Assert.Equal(100 - lost, enemy.RuntimeData!.currentHealth);
    }

    [Fact]
    public void A_killing_blow_shows_in_full_and_costs_what_was_left()
    {
        (TestUnit hero, TestUnit enemy) = Pair();
        // This leaves 30 of 100 health; its own number is cleared so that only the killing blow's
        // is counted.
        enemy.TakeDirectDamage(70, null);
        texts.Clear();
        var told = new List<string>();
        enemy.OnBattleDamageReceived += (_, damage, source) => told.Add($"lost {damage} to {source == hero}");
        enemy.OnBattleUnitDied += (_, killer) => told.Add($"died {killer == hero}");
        hero.OnBattleUnitKilled += (_, victim) => told.Add($"killed {victim == enemy}");

        BattleDamageApplyResult result = hero.DealDirectSkillDamage(enemy, 500);
        Assert.Equal((true, 30, true), (result.IsHit, result.AppliedDamage, result.IsLethal));
        // The order is part of the rule: first the loss, then the death of the victim, last the
        // kill of the attacker.
        Assert.Equal(["lost 30 to True", "died True", "killed True"], told);
        DamageAppliedEvent text = Assert.Single(texts);
        // The number on screen shows the full 500, while the result and the event report only the
        // 30 that were left.
        Assert.Equal((500, HUDDamageNumberKind.LethalDamage), (text.amount, text.kind));
        // A dead unit can't be hit again.
        Assert.False(enemy.ApplyBattleDamage(new BattleDamageRequest(hero, 10)).IsHit);
    }

    [Fact]
    public void Who_dodges_loses_nothing()
    {
        (TestUnit hero, TestUnit enemy) = Pair(enemy: data => data.attributes!.SetBase(AttributeType.Dodge, 1));
        // Dodge alone counts only up to a half, so the accuracy of -1 is needed to make the miss
        // certain whatever is rolled.
        var miss = new BattleDamageRequest(hero, 10, accuracyModifier: -1);
        Assert.False(enemy.ApplyBattleDamage(miss).IsHit);
        Assert.Equal(HUDDamageNumberKind.Miss, Assert.Single(texts).kind);
        Assert.Equal(100, enemy.CurrentHealth);
    }

    [Theory]
    [InlineData(BattleDamageKind.NormalAttack, 15)]
    [InlineData(BattleDamageKind.SkillDirect, 0)]
    [InlineData(BattleDamageKind.Transfer, 0)]
    public void Lifesteal_gives_back_what_is_missing_for_attacks_only(BattleDamageKind kind, float healed)
    {
        (TestUnit hero, TestUnit enemy) = Pair(data => data.attributes!.SetBase(AttributeType.Lifesteal, 0.1f), data => data.attributes!.SetBase(AttributeType.Health, 1000));
        // The hero stands at 85. A tenth of 200 would be 20, but only the missing 15 come back,
        // and only for a normal attack.
        hero.TakeDirectDamage(15, null);
        enemy.ApplyBattleDamage(new BattleDamageRequest(hero, 200, kind));
        Assert.Equal(85 + healed, hero.CurrentHealth);
    }

    [Fact]
    public void Stolen_life_waits_until_it_is_a_whole_point()
    {
        (TestUnit hero, TestUnit enemy) = Pair(data => data.attributes!.SetBase(AttributeType.Lifesteal, 0.02f), data => data.attributes!.SetBase(AttributeType.Health, 1000));
        hero.TakeDirectDamage(15, null);
        // Each blow steals 0.4. The sum reaches 0.8 after two and 1.2 after three, so a single
        // point is healed, with one number shown: 85 becomes 86.
        for (int i = 0; i < 3; i++) enemy.ApplyBattleDamage(new BattleDamageRequest(hero, 20));
        Assert.Equal(86, hero.CurrentHealth);
        Assert.Single(texts, text => text.kind == HUDDamageNumberKind.Heal);
    }

    [Fact]
    public void Elements_and_percentages_count_for_all_but_handed_on_damage()
    {
        (TestUnit hero, TestUnit enemy) = Pair(
            data =>
            {
                data.element = UnitElement.Water;
                data.attributes!.SetBase(AttributeType.SkillDamage, 1);
            },
            data => data.element = UnitElement.Fire);
        // Skill damage of 1 adds 100 percent and Water against Fire gives 1.5: 10 * 2 * 1.5 = 30.
        // Transferred damage skips both and stays 10.
        Assert.Equal(30, hero.DealDirectSkillDamage(enemy, 10).AppliedDamage);
        Assert.Equal(10, enemy.ApplyBattleDamage(new BattleDamageRequest(hero, 10, BattleDamageKind.Transfer)).AppliedDamage);
    }

    [Theory]
    [InlineData(BattleWeaponCategory.Throwing, BattleDamageCategory.Throwing)]
    [InlineData(BattleWeaponCategory.Bow, BattleDamageCategory.None)]
    [InlineData(BattleWeaponCategory.Crossbow, BattleDamageCategory.None)]
    [InlineData(BattleWeaponCategory.Staff, BattleDamageCategory.Staff)]
    [InlineData(BattleWeaponCategory.Heavy, BattleDamageCategory.Melee)]
    [InlineData(BattleWeaponCategory.LightBlade, BattleDamageCategory.Melee)]
    public void A_weapon_decides_the_category_of_damage(BattleWeaponCategory weapon, BattleDamageCategory category)
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0, data =>
        {
            data.hasWeaponCategory = true;
            data.weaponCategory = weapon;
        });
        Assert.Equal(category, hero.ResolveDamageCategory(BattleDamageCategory.Auto));
        // Only Auto asks the weapon; a category that is named outright stays as it is.
        Assert.Equal(BattleDamageCategory.Staff, hero.ResolveDamageCategory(BattleDamageCategory.Staff));
    }

    [Fact]
    public void Health_keeps_its_proportion_when_the_maximum_changes()
    {
        (TestUnit hero, _) = Pair();
        hero.TakeDirectDamage(50, null);
        Assert.True(hero.ModifyRuntimeAttributePercent(AttributeType.Health, 0.5f));
        // Half of 100 becomes half of 150, so the current health grows with the maximum.
        Assert.Equal((150, 75), (hero.MaxHealth, hero.CurrentHealth));
    }

    [Fact]
    public void Outside_of_combat_nothing_hurts_and_a_listener_that_throws_leaves_no_trace()
    {
        (TestUnit hero, TestUnit enemy) = Pair();
        void Throw(UnitBase unit, float damage, UnitBase? source) => throw new InvalidOperationException("listener");
        enemy.OnBattleDamageReceived += Throw;
        // The exception reaches the caller, but the 5 damage has been done by then.
        Assert.Throws<InvalidOperationException>(() => enemy.TakeDirectDamage(5, hero));
        enemy.OnBattleDamageReceived -= Throw;

        var lost = new List<float>();
        enemy.OnBattleDamageReceived += (_, damage, _) => lost.Add(damage);
        enemy.TakeDirectDamage(7, hero);
        // The next blow must report just its own 7, with nothing left over from the interrupted
        // one.
        Assert.Equal([7], lost);
        BattleUnitRegistry.NotifyBattleEnd();
        enemy.TakeDirectDamage(7, hero);
        // 100 - 5 - 7 = 88: the blow whose listener threw counts, the one after the end of the
        // battle doesn't.
        Assert.Equal(88, enemy.CurrentHealth);
    }
}
