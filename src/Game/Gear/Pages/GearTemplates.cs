/*
 * Puts the build methods of the anvil's pages and popups on the given shelf, each under its own
 * address.
 */
using HammerHatch.Engine.Assets;

namespace HammerHatch.Gear;

/// <summary>Templates of the anvil's pages.</summary>
public static class GearTemplates
{
    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(UIGear.Address, AnvilTemplates.Build);
        shelf.Add(GearSystem.PopupGearComparisonName, PopupGearComparison.Build);
        shelf.Add(GearSystem.PopupGearAttributeName, PopupGearAttribute.Build);
        shelf.Add(GearSystem.PopupGearMergeName, PopupGearMerge.Build);
        // The address follows the page name, so renaming the page moves its template too.
        shelf.Add("ui_" + UIGearBag.PageName, UIGearBag.Build);
    }
}
