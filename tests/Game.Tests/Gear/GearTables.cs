/*
 * Reads the content tables once and brings up the four that the gear rules use, so that a test can
 * ask the gear table directly.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;

namespace HammerHatch.Game.Tests.Gear;

/// <summary>The shipped gear, for rules that need no running game.</summary>
internal static class GearTables
{
    private static readonly DataSet Rows = GameTables.Read(Repository.Content);

    public static GearTable BringUp()
    {
        // Keeps this order, with the gear rows last. Single throws if a table is missing or its
        // name occurs twice.
        foreach (string name in new[] { "all_rarity", "all_attribute", "config_gear_formula", "all_battle_gear" }) Rows.All.Single(row => row.Name == name).InitializeRuntime();
        return AllBattleGear.Table!;
    }
}
