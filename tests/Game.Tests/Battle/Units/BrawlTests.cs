/*
 * Plays a whole fight of 4 allies against 14 enemies from one seed and writes health, place and
 * number of attacks of each unit into a text. Equal texts for equal seeds show that the fight
 * repeats itself, while a different seed must lead to another text.
 */
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BrawlTests
{
    private static string Fight(int seed)
    {
        // Seeding comes before the battle is built, so that draws made during the setup follow the
        // seed too.
        GameRandom.Seed(seed);
        using var battle = new TestBattle();
        TestUnit[] units =
        [
            .. Enumerable.Range(0, 4).Select(i => battle.Add(UnitCamp.Ally, -i * 0.5f, i * 0.6f - 1, data =>
            {
                data.attributes!.SetBase(AttributeType.Health, 400);
                data.attributes.SetBase(AttributeType.CritRate, 0.4f);
            })),
            .. Enumerable.Range(0, 14).Select(i => i % 3 == 0
                ? battle.AddRanged(UnitCamp.Enemy, 5 + i * 0.2f, i % 4 * 0.7f - 1) : battle.Add(UnitCamp.Enemy, 4 + i * 0.2f, i % 5 * 0.6f - 1.2f)),
        ];
        foreach (TestUnit unit in units) unit.forward = unit.Camp == UnitCamp.Ally ? 1 : -1;
        battle.Fight(units[0]);
        // 1200 frames of a sixtieth make 20 seconds of fighting.
        battle.Frames(1200, 1 / 60f);
        return string.Join('\n', units.Select(unit => $"{unit.CurrentHealth} {unit.Place} {unit.Attacked.Count}"));
    }

    [Fact]
    public void TheSameSeedGivesTheSameFight()
    {
        string first = Fight(7);
        Assert.Equal(first, Fight(7));
        Assert.NotEqual(first, Fight(8));
    }
}
