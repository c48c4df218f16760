using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>A hero who wins whatever he meets, for tests of what comes after a fight.</summary>
internal static class Champion
{
    private const float Strength = 1000000;

    /// <summary>Lets the hero who stands in the fight beat anybody, and outlive what he cannot reach yet.</summary>
    public static UnitBase Rise()
    {
        UnitBase hero = BattleUnitControl.PlayerUnit!;
        hero.RuntimeData!.attributes!.SetBase(AttributeType.Damage, Strength);
        hero.InitHealth(Strength, Strength);
        return hero;
    }
}
