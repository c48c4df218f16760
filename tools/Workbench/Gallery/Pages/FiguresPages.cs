/*
 * Shows puppets on cards in a grid and lets each go through its animation states. Build takes the
 * figures that have clips, pass the page's filter and can be found as puppets, and gives each an
 * Animator, a PuppetView and a Repertoire that changes the state and writes its name below. The
 * pages differ in columns, title and the name prefixes they accept.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Figures on small stages; each plays all its clips in turn, its neighbour one clip ahead.</summary>
internal abstract class FiguresPage(string name, int columns, Func<string, bool> belongs) : IGalleryPage
{
    public string Name => name;

    public void Build(SceneObject room, GameContent content)
    {
        // Figures without a puppet are dropped here, which is what allows the Find without a null
        // check in the loop.
        string[] figures = [.. content.Puppets.Clips.Figures.Where(belongs).Where(figure => content.Puppets.Find(figure) != null).Order(StringComparer.Ordinal)];
        float cell = 1040f / columns;
        // Rounds up: 10 figures in 3 columns need 4 rows. Each is then about 399 high, since 1.15
        // times the width is just under the 400 that would fit.
        int rows = (figures.Length + columns - 1) / columns;
        float height = MathF.Min(cell * 1.15f, GalleryHall.RoomHeight / rows);
        for (int i = 0; i < figures.Length; i++)
        {
            SceneObject card = room.Card(figures[i], 20 + i % columns * cell, i / columns * height, cell - 8, height - 8).Object;
            PuppetFigure figure = content.Puppets.Find(figures[i])!;
            // The tighter of the two ratios decides, so the figure fits both ways; 70 in height
            // leaves room for the clip's name. On a card cell of 347 x 399, a drawing of 200 x 300
            // gets about 1.1 * 0.88 = 0.96.
            float scale = MathF.Min((cell - 30) / figure.Drawing.Width, (height - 70) / figure.Drawing.Height) * 0.88f;
            // A box without size: just the point, centred near the foot of the card, at which the
            // figure is placed.
            SceneObject place = card.Box("figure", cell / 2, height - 52, 0, 0);
            var animator = place.Add(new Animator { Controller = content.Puppets.ControllerOf(figures[i]) });
            place.Add(new PuppetView { Figure = figure, Unit = scale });
            // The index i is the head start that sets neighbours one state apart.
            place.Add(new Repertoire(animator, i, card.Note("clip", Words.Plain(), cell / 2, height - 30, cell - 30, 20, KitColors.Quiet, Engine.Text.TextAlign.Center)));
        }
    }

    private sealed class Repertoire(Animator animator, int first, Engine.Ui.Label label) : Component, IFrameUpdate
    {
        private const float SecondsEach = 1.6f;
        /// <summary>
        /// No state has the index -1, so the first frame always starts one.
        /// </summary>
        private int playing = -1;

        public void FrameUpdate()
        {
            if (animator.Controller is not { } controller) return;
            string[] states = [.. controller.States];
            // After 5 seconds 3 spans have passed, so a figure with first = 2 and 4 states plays
            // state (2 + 3) % 4 = 1. The controller needs at least one state, or the remainder
            // throws.
            int now = (first + (int)(Time.Now / SecondsEach)) % states.Length;
            // Play is called only on a change; calling it in each frame would ask for the same
            // state again and again.
            if (now == playing) return;
            playing = now;
            animator.Play(states[now]);
            label.Text = states[now];
        }
    }
}

internal sealed class WakelingsPage() : FiguresPage("wakelings", 3, figure => figure.StartsWith("unit_00", StringComparison.Ordinal));

internal sealed class StrongOnesPage() : FiguresPage("elites and bosses", 4, figure => figure.StartsWith("unit_1", StringComparison.Ordinal) || figure.StartsWith("unit_2", StringComparison.Ordinal));

internal sealed class PetsPage() : FiguresPage("pets", 4, figure => figure.StartsWith("pet_", StringComparison.Ordinal));

internal sealed class HeroAndMountsPage() : FiguresPage("hero and mounts", 3, figure => figure.StartsWith("hero", StringComparison.Ordinal) || figure.StartsWith("mount_", StringComparison.Ordinal));

/// <summary>
/// Takes whatever has none of the other pages' beginnings. A page for a new prefix must be excluded
/// here too, or its figures appear twice.
/// </summary>
internal sealed class ThingsPage() : FiguresPage("things", 4, figure => !figure.StartsWith("unit_", StringComparison.Ordinal)
    && !figure.StartsWith("pet_", StringComparison.Ordinal) && !figure.StartsWith("hero", StringComparison.Ordinal) && !figure.StartsWith("mount_", StringComparison.Ordinal));
