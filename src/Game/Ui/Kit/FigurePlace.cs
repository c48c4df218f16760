using HammerHatch.Assets;
using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

/// <summary>A place on a page for living figures of any size: each stands on its middle, as large as fits.</summary>
public sealed class FigurePlace : Component
{
    private PuppetFigure? shown;

    public required PuppetView View { get; init; }

    public required Animator Animator { get; init; }

    /// <summary>Pixels that a drawing may take.</summary>
    public required Vector2 Room { get; init; }

    /// <summary>Pixels for each unit of a drawing at the most.</summary>
    public float MostScale { get; init; } = 1;

    /// <param name="drawing">Name of the figure's drawing; "" for nobody.</param>
    /// <param name="colors">Colour set, for drawings that have several.</param>
    /// <param name="state">What it plays; "" for its usual rest.</param>
    public void Show(string drawing, string colors = "", string state = "") =>
        Show(drawing.Length == 0 ? null : GamePuppets.Library.Find(drawing, colorSet: colors), drawing, state);

    /// <summary>Shows somebody with what he wears.</summary>
    /// <param name="wear">Drawings of helmet and armour.</param>
    /// <param name="weapon">Drawing of what lies in his hand, or null.</param>
    /// <param name="colors">Colour set of all that; "" for the drawings' own.</param>
    public void Dress(string drawing, IReadOnlyCollection<string> wear, string? weapon = null, string state = "", string colors = "") =>
        Show(GamePuppets.Library.Find(drawing, wear, weapon, colors), drawing, state);

    private void Show(PuppetFigure? figure, string drawing, string state)
    {
        if (shown != figure)
        {
            View.Enabled = figure != null;
            View.Figure = shown = figure;
            if (figure == null) return;
            View.Unit = MathF.Min(MostScale, MathF.Min(Room.X / figure.Drawing.Width, Room.Y / figure.Drawing.Height));
            View.Rect.AnchoredPosition = View.Rect.AnchoredPosition with { X = (figure.Ground.X - figure.Drawing.Width / 2) * View.Unit };
            Animator.Controller = GamePuppets.Library.ControllerOf(drawing);
            Animator.Rebind();
        }
        if (state.Length > 0 && Animator.CurrentState.Name != state) Animator.Play(state);
    }
}

public static class FigurePlaceKit
{
    /// <summary>Room for a living figure, its feet at a place.</summary>
    public static FigurePlace FigurePlace(this SceneObject parent, string name, float x, float y, float width, float height, float most = 1)
    {
        SceneObject place = parent.Box(name, x, y, 0, 0), figure = place.Box("figure", 0, 0, 0, 0);
        PuppetView view = figure.Add(new PuppetView { CatchesTouches = false, Enabled = false });
        return place.Add(new FigurePlace { View = view, Animator = figure.Add(new Animator { Clock = AnimatorClock.Unscaled }), Room = new(width, height), MostScale = most });
    }
}
