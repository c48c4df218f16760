using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>
/// Tells the figures where gear sits on the hero. The table counts in world units of his template with y up, drawings in their own with
/// y down.
/// </summary>
internal static class GearSeats
{
    /// <summary>Puts every piece of the table in its place.</summary>
    public static void Read(DataSet tables)
    {
        foreach (BattleGearData gear in tables.Rows<BattleGearData>())
            if (gear.SupportsPlayerVisualOffset && gear.playerVisualOffset != default) Put(gear.Name, gear.playerVisualOffset);
    }

    /// <param name="gear">Name of the piece, which its drawing shares.</param>
    /// <param name="offset">World units from where it is drawn.</param>
    public static void Put(string gear, Vector2 offset)
    {
        PuppetLibrary puppets = GamePuppets.Library;
        if (puppets.RowOf(HeroTemplate.Drawing) is { } hero) puppets.Move(gear, new Vector2(offset.X, -offset.Y) / UnitTemplate.UnitOf(hero));
    }
}
