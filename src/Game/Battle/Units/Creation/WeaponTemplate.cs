/*
 * Builds the scene object of a weapon from its drawing: a root with a sorting group and view, and
 * a child "visual" that carries the point where shots begin.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>Builds the hero's weapons. The figure that holds one draws it; the template knows where it shoots from.</summary>
internal static class WeaponTemplate
{
    public static SceneObject Build(string drawing)
    {
        PuppetLibrary library = GamePuppets.Library;
        ArtFile art = library.Art.Find("weapon/" + drawing)!;
        // Measured by the hero's cast row, so the offset has the scale of the figure holding the
        // weapon.
        float unit = UnitTemplate.UnitOf(library.RowOf(HeroTemplate.Drawing)!.Value);

        var root = new SceneObject(drawing);
        root.Add(new SortingGroup());
        SceneObject visual = root.AddChild("visual");
        // Offset from the weapon's pivot in drawing units; without a "bullet_point" part it is
        // zero. Y changes sign below: (10, -4) at unit 0.02 becomes (0.2, 0.08).
        var shot = (art.Part("bullet_point") ?? art.Part("weapon"))!.Pivot - art.Part("weapon")!.Pivot;
        root.Add(new BattleWeaponView
        {
            visualRoot = visual.Transform,
            shotPoint = UnitTemplate.Point(visual, "shot_point", shot.X * unit, -shot.Y * unit).Transform,
            drawing = drawing,
        });
        return root;
    }
}
