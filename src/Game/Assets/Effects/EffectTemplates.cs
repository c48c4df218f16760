/*
 * Registers a delegate for each effect row that turns the row into a tree of scene objects, and
 * for some rows a second one for pages. One builder serves them all and holds the drawings and
 * puppets they look things up in. A world or canvas effect gets its parts first and then the
 * component that moves it, an order that counts because some behaviours pick their objects by
 * place among the children. A figure or drawing that can't be found raises an exception when the
 * delegate runs.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>Builds the templates of all effects from their rows.</summary>
public sealed class EffectTemplates
{
    /// <summary>World units that a drawing unit of an effect takes.</summary>
    private const float Unit = 0.007f;

    /// <summary>What figures of effects and projectiles play.</summary>
    public const string FigureClip = "Play";

    private static readonly int Layer = SortingLayers.IdOf("VFX");
    private readonly EffectDrawings drawings;
    private readonly PuppetLibrary puppets;

    private EffectTemplates(GameContent content)
    {
        drawings = content.Effects;
        puppets = content.Puppets;
    }

    public static void AddTo(GameContent content)
    {
        var builder = new EffectTemplates(content);
        foreach (EffectTemplateData row in content.Tables.Rows<EffectTemplateData>())
        {
            content.Templates.Add(row.Name, () => builder.Build(row));
            // The page version has parts but no behaviour component, so a row that needs one to
            // move gets none. Rows for a canvas are left out too, as Build already makes them for
            // one.
            if (row is { onCanvas: false, behaviour: EffectBehaviour.None }) content.Templates.Add(PageEffect.AddressOf(row.Name), () => builder.BuildForPage(row));
        }
    }

    /// <summary>The same parts on a canvas, in world units.</summary>
    private SceneObject BuildForPage(EffectTemplateData row)
    {
        // The ground is added before the parts, so it comes first among the children whatever the
        // order of the row.
        SceneObject effect = SceneObject.Ui(row.Name), ground = effect.AddChild("ground");
        foreach (EffectPart part in row.parts)
        {
            SceneObject child = (IsOnGround(part) ? ground : effect).AddChild(part.figure.Length > 0 ? part.figure : part.style!.Name);
            Place(child, part);
            if (part.figure.Length > 0)
            {
                (PuppetFigure figure, float unit) = FigureOf(part);
                child.Add(new PuppetView { Figure = figure, Unit = unit, CatchesTouches = false });
                // Runs on unscaled time, unlike the animator that AddPart gives a figure in the
                // world.
                child.Add(new Animator { Controller = puppets.ControllerOf(part.figure), FirstState = FigureClip, Clock = AnimatorClock.Unscaled });
            }
            else child.Add(new ParticleView(part.style!, drawings) { Unit = Unit });
        }
        effect.Add(new PageEffect { Ground = ground });
        return effect;
    }

    private SceneObject Build(EffectTemplateData row)
    {
        SceneObject effect = row.onCanvas ? SceneObject.Ui(row.Name) : new SceneObject(row.Name);
        foreach (EffectPart part in row.parts) AddPart(effect, part, row.onCanvas);
        switch (row.behaviour)
        {
            case EffectBehaviour.Arc:
                // Without a drawing the body is null and the handler turns nothing. At -360
                // degrees a second, a flight of 0.5 seconds to the right makes half a turn
                // clockwise; to the left the handler reverses it.
                SceneObject? body = row.drawings.Length > 0 ? AddDrawing(effect, row, row.drawings[0]) : null;
                effect.Add(new VFXArcHandler
                {
                    travelDuration = row.duration, arcHeight = row.height, followTargetDuringFlight = true, rotationRoot = body?.Transform, rotationSpeed = -360,
                    // Straight up and down again: highest in the middle of the way.
                    arcCurve = new Curve(new CurveKey(0, 0, 0, 4), new CurveKey(0.5f, 1), new CurveKey(1, 0, -4)),
                });
                break;
            case EffectBehaviour.Follow:
                effect.Add(new VFXFollow { autoRemove = true });
                break;
            case EffectBehaviour.Laser:
                // Beams are appended behind the parts, so in a row with parts the first child is
                // the first part, and that one glows at the end of the beam.
                effect.Add(new VFXLaserHandler { lineRenderer = [AddBeam(effect, row, 0.45f), AddBeam(effect, row, 0.18f, core: true)], particleHit = effect.Children.FirstOrDefault() });
                break;
            case EffectBehaviour.Pieces:
                // One piece for each drawing. The handler's single bounce stretches the time by
                // 0.25 + 0.75 = 1, so pieces land after exactly the row's duration.
                effect.Add(new VFXPieceSpreadHandler
                {
                    pieces = [.. row.drawings.Select(drawing => AddPiece(effect, row, drawing))],
                    bounceDuration = row.duration, bouncePower = row.height, leftOverParticle = row.landingEffect, sfxImpact = row.landingSound, sfxVolume = 0.5f,
                });
                break;
            case EffectBehaviour.Split:
                // Needs at least two parts, or the index throws. Parts after the second are shown
                // whichever half is chosen.
                effect.Add(new VFXSplitChunk { vfxLeftChunk = effect.Children[0], vfxRightChunk = effect.Children[1] });
                break;
            case EffectBehaviour.Zone:
                // It lies on the ground, under whoever stands there.
                foreach (WorldRenderer renderer in effect.FindAll<WorldRenderer>()) renderer.SortingLayer = SortingLayers.Default;
                // The zone is not set here; the handler takes it from its first control object
                // when played.
                effect.Add(new VFXZoneHandler());
                break;
            case EffectBehaviour.RangeLine:
                RangeMarkerTemplates.AddLine(effect, row.color);
                break;
            case EffectBehaviour.RangeSector:
                RangeMarkerTemplates.AddSector(effect, row.color);
                break;
        }
        return effect;
    }

    private void AddPart(SceneObject effect, EffectPart part, bool onCanvas)
    {
        bool isFigure = part.figure.Length > 0;
        SceneObject child = effect.AddChild(isFigure ? part.figure : part.style!.Name);
        Place(child, part);
        // Parts on a canvas need a style, since figures are for the world only, and they take no
        // sorting layer or order.
        if (onCanvas)
        {
            child.Add(new ParticleView(part.style!, drawings));
            return;
        }
        WorldRenderer shown = isFigure ? Figure(part) : new ParticleSystem(part.style!, drawings) { Unit = Unit };
        shown.SortingLayer = IsOnGround(part) ? SortingLayers.Default : Layer;
        // The child is already added, so the first part gets 1, the second 2, and later parts lie
        // over earlier ones in the same layer.
        shown.SortingOrder = effect.Children.Count;
        child.Add(shown);
        if (isFigure) child.Add(new Animator { Controller = puppets.ControllerOf(part.figure), FirstState = FigureClip });
    }

    /// <summary>
    /// A flat of 0.6 counts as ground even without behind; a flat of 1 does not.
    /// </summary>
    private static bool IsOnGround(EffectPart part) => part.behind || part.flat < 1;

    private static void Place(SceneObject child, EffectPart part)
    {
        child.Transform.LocalPosition = new Vector3(part.offset, 0);
        child.Transform.LocalRotation = part.turn;
        // Only the height is scaled here; the size of a figure goes into its unit instead.
        child.Transform.LocalScale = new Vector2(1, part.flat);
    }

    private PuppetRenderer Figure(EffectPart part)
    {
        (PuppetFigure figure, float unit) = FigureOf(part);
        return new PuppetRenderer { Figure = figure, Unit = unit };
    }

    /// <summary>
    /// Both the figure and its cast row must exist. A cast size of 100 with a part size of 0.5
    /// gives a unit of 100 * 0.01 * 0.5 = 0.5.
    /// </summary>
    private (PuppetFigure Figure, float Unit) FigureOf(EffectPart part) => puppets.Find(part.figure) is { } figure && puppets.RowOf(part.figure) is { } cast
        ? (figure, cast.Size * 0.01f * part.size)
        : throw new InvalidOperationException($"There is no figure '{part.figure}' that moves.");

    private SceneObject AddDrawing(SceneObject parent, EffectTemplateData row, string name)
    {
        EffectDrawing drawing = Find(row, name);
        SceneObject child = parent.AddChild(name);
        child.Add(new SpriteRenderer { Sprite = drawing.Sprite, Unit = Unit, Light = drawing.Light, Color = row.color, SortingLayer = Layer });
        return child;
    }

    /// <summary>The outer object goes along the ground, the inner one bounces and spins.</summary>
    private SceneObject AddPiece(SceneObject effect, EffectTemplateData row, string name)
    {
        // The handler spins and lifts the first child of a piece, so the drawing has to be added
        // before anything else.
        SceneObject piece = effect.AddChild("piece");
        AddDrawing(piece, row, name);
        return piece;
    }

    /// <summary>
    /// Both beams use the row's first drawing, so a Laser row needs at least one. The core is white
    /// and has order 1, which puts it over the tinted beam at 0.
    /// </summary>
    private LineRenderer AddBeam(SceneObject effect, EffectTemplateData row, float width, bool core = false) => effect.AddChild("beam").Add(new LineRenderer
    {
        Picture = Find(row, row.drawings[0]).Sprite.Picture, Width = width, Color = core ? Engine.Drawing.Rgba.White : row.color, SortingLayer = Layer, SortingOrder = core ? 1 : 0,
    });

    private EffectDrawing Find(EffectTemplateData row, string name) =>
        drawings.Find(name, row.colorSet) ?? throw new InvalidOperationException($"{row.Origin}: there is no effect drawing '{name}'.");
}
