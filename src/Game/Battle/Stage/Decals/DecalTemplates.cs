using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>What a mark on the ground looks like. Its name is the address of its template.</summary>
public sealed class DecalTemplateData : DataAsset
{
    /// <summary>The drawing.</summary>
    public string drawing { get; set; } = "";

    /// <summary>World units that a drawing unit takes.</summary>
    public float unit { get; set; } = 0.007f;

    /// <summary>The point of the drawing that lies on the place, as shares of its size from the lower left.</summary>
    public Vector2 pivot { get; set; } = new(0.5f);

    /// <summary>How much of the drawing is seen from its left end on; the rest is stuck in the ground.</summary>
    public float visible { get; set; } = 1;

    /// <summary>Degrees, counter-clockwise.</summary>
    [AnyNumber]
    public float turn { get; set; }

    /// <summary>Degrees to either side that it lies differently each time.</summary>
    public float turnRange { get; set; }
}

/// <summary>Builds the templates of marks on the ground and of range markers.</summary>
public static class DecalTemplates
{
    public static void AddTo(GameContent content)
    {
        foreach (DecalTemplateData row in content.Tables.Rows<DecalTemplateData>()) content.Templates.Add(row.Name, () => Build(row, content.Effects));
    }

    private static SceneObject Build(DecalTemplateData row, EffectDrawings drawings)
    {
        EffectDrawing drawing = drawings.Find(row.drawing) ?? throw new InvalidOperationException($"{row.Origin}: there is no effect drawing '{row.drawing}'.");
        var decal = new SceneObject(row.Name);
        // Pools turn the object itself as they like.
        SceneObject picture = decal.AddChild("render");
        picture.Transform.LocalRotation = row.turn;
        // Over the ground and under everybody who stands on it.
        picture.Add(new SpriteRenderer { Sprite = new Sprite(row.drawing, drawing.Sprite.Picture, row.pivot), Unit = row.unit, Light = drawing.Light, Fill = row.visible });
        decal.Add(new BattleDecalObjectGeneric { randomizeZRotation = row.turnRange != 0, randomZRotationRange = new Vector2(-row.turnRange, row.turnRange) });
        return decal;
    }
}
