/*
 * Builds the two kinds of range marker on an object the caller supplies: a faint shape for the
 * whole reach, and a denser one above it that grows as the attack charges. The growing part is
 * handed to the marker component, which sets size and direction only when played.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>Builds what shows where an attack will land.</summary>
internal static class RangeMarkerTemplates
{
    private const float RangeOpacity = 0.28f, ChargeOpacity = 0.45f;

    private static readonly Sprite Lane = new("lane", Picture.White, new Vector2(0.5f, 0));

    public static void AddLine(SceneObject effect, Rgba color)
    {
        AddLane(effect, color.WithAlpha(RangeOpacity), 0);
        // A child, so it inherits the lane's scale: at length 8, a charge of 0.5 fills 4 units.
        SceneObject charge = effect.AddChild("charge");
        AddLane(charge, color.WithAlpha(ChargeOpacity), 1);
        effect.Add(new VFXRangeMarkerLine { arcCharge = charge.Transform });
    }

    public static void AddSector(SceneObject effect, Rgba color)
    {
        // The charge sits under the range and takes on its radius, so its own scale stays a
        // fraction from 0 to 1.
        SceneObject range = effect.AddChild("range"), charge = range.AddChild("charge");
        effect.Add(new VFXRangeMarkerRadian
        {
            arcRange = range.Add(new SectorRenderer { Color = color.WithAlpha(RangeOpacity), RimColor = color }),
            arcCharge = charge.Add(new SectorRenderer { Color = color.WithAlpha(ChargeOpacity), SortingOrder = 1 }),
        });
    }

    private static void AddLane(SceneObject to, Rgba color, int order) =>
        to.Add(new SpriteRenderer { Sprite = Lane, Size = Vector2.One, Color = color, SortingOrder = order });
}
