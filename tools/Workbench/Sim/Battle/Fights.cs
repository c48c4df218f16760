using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>One who takes part in a fight.</summary>
/// <param name="Damage">Factor on the damage of his row.</param>
/// <param name="Health">Factor on the health of his row.</param>
/// <param name="Weapon">What a hero holds.</param>
/// <param name="Mount">What a hero rides.</param>
internal sealed record Fighter(string Unit, UnitCamp Camp, Vector2 Place, float Damage = 1, float Health = 1, string? Weapon = null, string? Mount = null);

/// <summary>Fights that can be repeated. The first fighter is the hero.</summary>
internal static class Fights
{
    /// <summary>The hero against one wakeling.</summary>
    public static Fighter[] Duel(int seed) =>
    [
        new("player", UnitCamp.Ally, Vector2.Zero, Damage: 8, Weapon: "battle_gear_weapon_a_0001"),
        new("unit_001_common_01_leaf", UnitCamp.Enemy, new Vector2(5.5f, new Random(seed).NextSingle() * 2.7f - 1.35f)),
    ];

    /// <summary>The hero and three friends against twenty wakelings that strike and shoot, walking in from the right.</summary>
    /// <param name="health">Factor on everybody's health: a large one keeps them fighting.</param>
    public static Fighter[] Brawl(int seed, float health = 1)
    {
        string[] kinds = ["unit_001_common_01_leaf", "unit_002_common_01_fire", "unit_003_common_01_fire", "unit_001_common_01_water"];
        var random = new Random(seed);
        return
        [
            new("player", UnitCamp.Ally, Vector2.Zero, Damage: 8, Health: 3 * health, Weapon: "battle_gear_weapon_a_0001"),
            new("unit_311_common_01_leaf", UnitCamp.Ally, new Vector2(-1.2f, 0.9f), Damage: 2, Health: 12 * health),
            new("unit_321_common_01_water", UnitCamp.Ally, new Vector2(-1.6f, 0), Damage: 2, Health: 12 * health),
            new("unit_311_common_01_leaf", UnitCamp.Ally, new Vector2(-1.2f, -0.9f), Damage: 2, Health: 12 * health),
            .. Enumerable.Range(0, 20).Select(i =>
                new Fighter(kinds[i % kinds.Length], UnitCamp.Enemy, new Vector2(4 + random.NextSingle() * 5, random.NextSingle() * 2.7f - 1.35f), Health: health)),
        ];
    }
}
