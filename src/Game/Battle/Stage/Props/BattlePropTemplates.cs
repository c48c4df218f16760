using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>How a thing looks. The row's name is the address of its template.</summary>
public sealed class BattlePropLookData : DataAsset
{
    /// <summary>Name of the drawing; that of a living figure moves.</summary>
    [Address]
    public string drawing { get; set; } = "";

    /// <summary>World units that a unit of the drawing takes.</summary>
    public float unit { get; set; } = 0.007f;
}

/// <summary>The templates of all things, made from their drawings.</summary>
public static class BattlePropTemplates
{
    public static void AddTo(GameContent content)
    {
        foreach (BattlePropLookData look in content.Tables.Rows<BattlePropLookData>()) content.Templates.Add(look.Name, () => Build(look, content));
    }

    private static SceneObject Build(BattlePropLookData look, GameContent content)
    {
        var thing = new SceneObject(look.Name);
        thing.Add(new BattlePropObjectGeneric());
        thing.Add(new BattlePropDepthSorter());
        if (content.Puppets.ControllerOf(look.drawing) is { } motions && content.Puppets.Find(look.drawing) is { } figure)
        {
            SceneObject body = thing.AddChild("body");
            PuppetRenderer puppet = body.Add(new PuppetRenderer { Figure = figure, Unit = look.unit });
            thing.AddChild("shadow").Add(new PuppetShadow { Puppet = puppet, SortingOrder = -1 });
            body.Add(new Animator { Controller = motions });
            return thing;
        }
        ArtFile drawing = content.Art.Find(look.drawing) ?? throw new ArgumentException($"There is no drawing '{look.drawing}'.");
        thing.Add(new SpriteRenderer { Sprite = new Sprite(look.drawing, drawing.Picture(), new Vector2(0.5f, 0)), Unit = look.unit });
        return thing;
    }
}
