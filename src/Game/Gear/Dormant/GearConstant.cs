using HammerHatch.Ui;

namespace HammerHatch.Gear;

public static class GearConstant
{
    /// <summary>The tabs of both sets, by their place in a bar.</summary>
    public static readonly TabIndexBimap<GearTab> GearTabBar = new((GearTab.Unit, 0), (GearTab.Wall, 1));
}
