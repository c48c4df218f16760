using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class UnitEffectTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// Half and half again leaves 100 * 0.5 * 0.5 = 25, and half with a fifth more leaves 100 * 0.5
    /// * 1.2 = 60. A reduction above 1 counts as 1, so nothing is left. One below 0 counts as 0, so
    /// only the increases act: 100 * (1 + 0.5 + 0.5) = 200.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0.5f, 0.5f }, new float[0], 25)]
    [InlineData(new[] { 0.5f }, new[] { 0.2f }, 60)]
    [InlineData(new[] { 1.5f }, new[] { 3f }, 0)]
    [InlineData(new[] { -1f }, new[] { 0.5f, 0.5f }, 200)]
    public void Reductions_multiply_and_increases_add(float[] reductions, float[] increases, float left)
    {
        var effects = new BattleUnitEffectState(null);
        foreach (float value in reductions) effects.AddIncomingDamageReduction(value);
        foreach (float value in increases) effects.AddIncomingDamageModifier(value);
        Assert.Equal(left, effects.ResolveIncomingDamage(100), 3);
    }

    [Fact]
    public void Each_attribute_rises_in_its_own_way_and_comes_back()
    {
        TestUnit unit = battle.Add(UnitCamp.Ally, 0, 0);
        BattleEffectHandle faster = unit.AddBattleAttributePercentModifier(AttributeType.AttackSpeed, 0.25f);
        // Attack speed divides the interval: 1 / 1.25 = 0.8. Modifiers are summed before that, so
        // +0.25 and -0.25 cancel out.
        Assert.Equal(0.8f, unit.AttackInterval, 5);
        unit.AddBattleAttributePercentModifier(AttributeType.AttackSpeed, -0.25f);
        Assert.Equal(1, unit.AttackInterval, 5);
        faster.Dispose();
        // Disposing twice must take the bonus away once; otherwise the sum would fall to -0.5 and
        // the interval would be 2.
        faster.Dispose();
        Assert.Equal(1 / 0.75f, unit.AttackInterval, 4);
        unit.AddBattleAttributePercentModifier(AttributeType.AttackSpeed, -0.71f);
        // The sum is now -0.96, which would make 1 / 0.04 = 25 seconds, but the interval stops at
        // 20.
        Assert.Equal(20, unit.AttackInterval, 3);

        unit.AddBattleAttributePercentModifier(AttributeType.Dodge, 0.1f);
        unit.AddBattleAttributePercentModifier(AttributeType.Damage, 0.5f);
        // Dodge gains the 0.1 as points on top of 0, while damage is multiplied: 10 * 1.5 = 15.
        Assert.Equal((0.1f, 15), (unit.DodgeRate, unit.Damage));
        unit.Effects.Clear();
        Assert.Equal((1f, 0f, 10f), (MathF.Round(unit.AttackInterval, 4), unit.DodgeRate, unit.Damage));
    }

    /// <summary>
    /// The share is rounded to whole points: 5 * 0.3 = 1.5 becomes 2, 0.9 becomes 1 and 0.3 becomes
    /// 0. The hero bears the rest, so 5 damage leaves him 97 and the friend 98.
    /// </summary>
    [Theory]
    [InlineData(5, 0.3f, 2)]
    [InlineData(3, 0.3f, 1)]
    [InlineData(1, 0.3f, 0)]
    public void A_stand_in_takes_whole_points(float damage, float rate, float taken)
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), friend = battle.Add(UnitCamp.Ally, 1, 0);
        battle.Stand(hero);
        hero.AddBattleDamageRedirect(friend, rate, 0);
        hero.TakeDirectDamage(damage, null);
        Assert.Equal((100 - damage + taken, 100 - taken), (hero.CurrentHealth, friend.CurrentHealth));
    }

    [Fact]
    public void The_first_of_the_most_urgent_stand_ins_takes_the_damage()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        TestUnit[] friends = [battle.Add(UnitCamp.Ally, 1, 0), battle.Add(UnitCamp.Ally, 2, 0), battle.Add(UnitCamp.Ally, 3, 0)];
        battle.Stand(hero);
        // The last argument is the urgency, and the lowest number goes first. Between the two with
        // 1, the one added earlier wins.
        hero.AddBattleDamageRedirect(friends[0], 1, 2);
        hero.AddBattleDamageRedirect(friends[1], 1, 1);
        hero.AddBattleDamageRedirect(friends[2], 1, 1);
        // He would hand it on again, if handed-on damage could be.
        friends[1].AddBattleDamageRedirect(hero, 1, 0);
        hero.TakeDirectDamage(100, null);
        hero.TakeDirectDamage(10, null);
        Assert.Equal([100, 0, 90], friends.Select(friend => friend.CurrentHealth));
        Assert.Equal(100, hero.CurrentHealth);
    }

    [Fact]
    public void Leftover_effects_do_not_reach_the_next_life()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        hero.AddBattleAttributePercentModifier(AttributeType.Damage, 0.5f);
        var next = new UnitRuntimeData();
        next.attributes!.SetBase(AttributeType.Damage, 20);
        next.attributes.SetBase(AttributeType.Health, 0);
        // Keeping hold of the old data shows that Init also takes the bonus off there: damage is
        // back at 10, not left at 15.
        UnitRuntimeData before = hero.RuntimeData!;
        hero.Init(next, null, null, null);
        Assert.Equal((20, 10), (hero.Damage, before.GetAttribute(AttributeType.Damage)));
        // A maximum health of 0 is raised to 1, and the new value is written back into the data.
        Assert.Equal((1, 1), (hero.MaxHealth, next.GetAttribute(AttributeType.Health)));
        battle.Stand(hero);
        var damages = new List<float>();
        hero.OnBattleDamageReceived += (_, damage, _) => damages.Add(damage);
        hero.TakeDirectDamage(1, null);
        // After a second Init one blow must still be reported once, even though it takes the
        // hero's whole health of 1.
        Assert.Single(damages);
    }
}
