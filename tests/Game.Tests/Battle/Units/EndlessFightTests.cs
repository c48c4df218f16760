using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class EndlessFightTests
{
    /// <summary>A wave waits for the death of its last enemy: nobody may march off the other way.</summary>
    [Theory]
    [InlineData(UnitCamp.Ally, -1)]
    [InlineData(UnitCamp.Ally, 1)]
    [InlineData(UnitCamp.Enemy, -1)]
    [InlineData(UnitCamp.Enemy, 1)]
    public void WhoLostHisOpponentTurnsRoundToHim(UnitCamp marching, int side)
    {
        using var battle = new TestBattle();
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), enemy = battle.Add(UnitCamp.Enemy, side * 12, 0.5f);
        TestUnit walker = marching == UnitCamp.Ally ? hero : enemy;
        walker.forward = marching == UnitCamp.Ally ? 1 : -1;
        battle.Fight(hero);
        for (int i = 0; i < 600 && hero.Attacked.Count == 0; i++) battle.Frames(1, 1 / 30f);
        Assert.NotEmpty(hero.Attacked);
    }
}
