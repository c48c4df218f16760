using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>How a projectile flies; each stands for one of the motions.</summary>
public enum BulletMotion { Generic, LinearImpact, Parabola, ArcHoming, Boomerang, ImpalingSpear, RollingLog }

/// <summary>How its picture turns: along its way, like a wheel, to and fro, or not at all.</summary>
public enum BulletTurn { Aim, Spin, Sway, None }

/// <summary>What a projectile looks like and how it flies. Its name is the address of its template.</summary>
public sealed class BulletTemplateData : DataAsset
{
    /// <summary>How it flies.</summary>
    public BulletMotion motion { get; set; }

    /// <summary>The drawing, flying to the right. One that has clips moves.</summary>
    public string drawing { get; set; } = "";

    /// <summary>World units that a drawing unit takes.</summary>
    public float unit { get; set; } = 0.005f;

    /// <summary>How its picture turns.</summary>
    public BulletTurn turn { get; set; }

    /// <summary>Degrees between right and where the drawing points.</summary>
    public float angleOffset { get; set; }

    /// <summary>Degrees a second, for those that spin.</summary>
    public float spinSpeed { get; set; } = 540;

    /// <summary>Colour of its tail; none where it is transparent.</summary>
    public Rgba trailColor { get; set; } = Rgba.Clear;

    /// <summary>World units across the tail.</summary>
    public float trailWidth { get; set; } = 0.22f;

    /// <summary>Seconds that the tail lasts.</summary>
    public float trailDuration { get; set; } = 0.12f;

    /// <summary>World units that an arc rises, for Parabola and ArcHoming; left out, the motion's own.</summary>
    public float? arcHeight { get; set; }

    /// <summary>Whether an ArcHoming flies another curve each time and hits nobody on the way.</summary>
    public bool isRandomArc { get; set; }

    /// <summary>Chance that such a curve bends downwards.</summary>
    [OrZero]
    public float lowerArcChance { get; set; } = 0.3f;

    /// <summary>World units ahead of its caster at which a Boomerang turns.</summary>
    public float reach { get; set; } = 5.5f;
}

/// <summary>Builds the templates of all projectiles from their rows.</summary>
public static class BulletTemplates
{
    private static readonly int Layer = SortingLayers.IdOf("VFX");

    public static void AddTo(GameContent content)
    {
        foreach (BulletTemplateData row in content.Tables.Rows<BulletTemplateData>())
        {
            content.Templates.Add(row.Name, () => Build(row, content));
            content.Templates.Add(PageEffect.AddressOf(row.Name), () => BuildForPage(row, content));
        }
    }

    /// <summary>Its picture on a canvas, in world units.</summary>
    private static SceneObject BuildForPage(BulletTemplateData row, GameContent content)
    {
        SceneObject bullet = SceneObject.Ui(row.Name);
        if (content.Puppets.ControllerOf(row.drawing) is { } motions)
        {
            bullet.Add(new PuppetView { Figure = content.Puppets.Find(row.drawing), Unit = row.unit, CatchesTouches = false });
            bullet.Add(new Animator { Controller = motions, FirstState = EffectTemplates.FigureClip, Clock = AnimatorClock.Unscaled });
        }
        else
        {
            Sprite sprite = DrawingOf(row, content).Sprite;
            bullet.Rect.SizeDelta = new Vector2(sprite.Width, sprite.Height) * row.unit;
            bullet.Add(new Image { Sprite = sprite, CatchesTouches = false });
        }
        bullet.Add(new PageEffect { Ground = bullet.AddChild("ground"), AngleOffset = row.turn == BulletTurn.Aim ? row.angleOffset : null, Spin = row.turn == BulletTurn.Spin ? row.spinSpeed : 0 });
        return bullet;
    }

    private static SceneObject Build(BulletTemplateData row, GameContent content)
    {
        var bullet = new SceneObject(row.Name);
        SceneObject visual = bullet.AddChild(BulletOrientationHandler.VisualName);
        AddPicture(visual, row, content);
        if (row.turn == BulletTurn.Aim) bullet.Add(new BulletAimHandler { angleOffset = row.angleOffset, keepsUpright = row.angleOffset == 0 });
        else if (row.turn == BulletTurn.Spin) bullet.Add(new BulletSpinHandler { rotationSpeed = row.spinSpeed });
        else if (row.turn == BulletTurn.Sway) bullet.Add(new BulletSwayHandler());
        if (row.trailColor.A > 0)
            bullet.Add(new BulletTrailHandler { color = row.trailColor, width = row.trailWidth, duration = row.trailDuration, sortingLayer = Layer });
        bullet.Add(CreateMotion(row));
        return bullet;
    }

    private static void AddPicture(SceneObject visual, BulletTemplateData row, GameContent content)
    {
        if (content.Puppets.ControllerOf(row.drawing) is { } motions && content.Puppets.Find(row.drawing) is { } figure)
        {
            visual.Add(new PuppetRenderer { Figure = figure, Unit = row.unit, SortingLayer = Layer });
            visual.Add(new Animator { Controller = motions, FirstState = EffectTemplates.FigureClip });
            return;
        }
        EffectDrawing drawing = DrawingOf(row, content);
        // Turned around its middle, whatever point the drawing stands on elsewhere.
        visual.Add(new SpriteRenderer { Sprite = new Sprite(row.drawing, drawing.Sprite.Picture), Unit = row.unit, Light = drawing.Light, SortingLayer = Layer });
    }

    private static EffectDrawing DrawingOf(BulletTemplateData row, GameContent content) =>
        content.Effects.Find(row.drawing) ?? throw new InvalidOperationException($"{row.Origin}: there is no effect drawing '{row.drawing}'.");

    private static BulletBase CreateMotion(BulletTemplateData row)
    {
        switch (row.motion)
        {
            case BulletMotion.LinearImpact:
                return new BulletObjectLinearImpact();
            case BulletMotion.Parabola:
                var parabola = new BulletObjectParabola { keepArcInsideViewport = true };
                parabola.arcHeight = row.arcHeight ?? parabola.arcHeight;
                return parabola;
            case BulletMotion.ArcHoming:
                var homing = new BulletObjectArcHoming { useRandomTrackingArc = row.isRandomArc, lowerArcChance = row.lowerArcChance };
                homing.arcHeight = row.arcHeight ?? homing.arcHeight;
                return homing;
            case BulletMotion.Boomerang:
                return new BulletObjectBoomerang { outboundPointOffsetX = row.reach };
            case BulletMotion.ImpalingSpear:
                return new BulletObjectImpalingSpear();
            case BulletMotion.RollingLog:
                return new BulletObjectRollingLog();
            default:
                return new BulletObjectGeneric();
        }
    }
}
