/*
 * Builds one crowded fight and measures it twice with FrameMeter, which holds the budgets. Run
 * starts the fight, fills it up to the wanted number of fighters, adds a looping particle source
 * and hands Blows.Strike to the meter as the work before each frame. The same game goes on from
 * the first measurement into the window, so the second one starts with pools already filled.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.World;
using HammerHatch.Stats;
using HammerHatch.Workbench.Shot;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// The whole game in its hardest moment: 25 fighters, 300 particles and 50 numbers, first without a window and then in one.
/// </summary>
internal static class FrameBench
{
    private const int Fighters = 25, Particles = 300, Numbers = 50;

    /// <summary>Seconds between two blows on the same fighter, so that so many numbers are in the air at any time.</summary>
    private const float NumberLife = 0.67f;

    public static bool Run()
    {
        Log.ToConsole = false;
        using var game = new ShotGame(16);
        // Much health and tiny damage keep fighters from falling, so that the load stays level
        // through 7200 frames, two minutes of play, and the window's 600 after them.
        Crowd.Fight(game, health: 1e6f, damage: 0.01f);
        Vector3 middle = BattleUnitControl.PlayerUnit!.RootTransform!.Position with { Y = 0 };
        // A fixed seed gives the same places and the same choice of blows in each run.
        var random = new Random(7);
        Crowd.Add(game, Crowd.Pets, UnitCamp.Ally, i => middle + new Vector3(-1.5f, 1 - i, 0), health: 1e6f);
        // Counted after the pets have joined, so that they are included: 5 alive would leave 20 to
        // add.
        int missing = Fighters - BattleUnitRegistry.GetAliveCount(UnitCamp.Ally) - BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy);
        Crowd.Add(game, Crowd.Wakelings(missing), UnitCamp.Enemy, _ => middle + new Vector3(2 + random.NextSingle() * 3, random.NextSingle() * 2.7f - 1.35f, 0), health: 1e6f);
        // Rate times life is the number in the air: about 333 a second for 0.9 seconds make 300,
        // reached early in the warm frames.
        var style = new ParticleStyle { Drawings = ["fx_spark", "fx_leaf"], Rate = Particles / 0.9f, Life = new Vector2(0.9f), Loops = true, Speed = new Vector2(1, 3), Area = new Vector2(6, 2) };
        SceneObject sparks = Scenes.Create("sparks");
        sparks.Transform.Position = middle + new Vector3(2, 1, 0);
        sparks.Add(new ParticleSystem(style, game.Program.Content!.Effects));
        var blows = new Blows(random);

        bool good = FrameMeter.Measure("frame", 6000, 1200, game.Program.Runtime, null, blows.Strike);
        Console.WriteLine(FormattableString.Invariant($"frame_fighters {blows.Count} units"));
        using DesktopWindow? window = FrameMeter.OpenWindow("frame_window", game.Program.Runtime);
        // The earlier result comes last, so the window is measured even after a miss. Without a
        // window the bench fails.
        return window != null && FrameMeter.Measure("frame_window", 300, 300, game.Program.Runtime, window, blows.Strike) && good;
    }

    /// <summary>Lets numbers rise from all fighters, beyond those of the fight itself.</summary>
    private sealed class Blows(Random random)
    {
        /// <summary>
        /// Kept and refilled, because Strike counts as the game's work and a new list in each frame
        /// would break the garbage budget.
        /// </summary>
        private readonly List<UnitBase> units = [];
        private float due;

        public int Count => units.Count;

        public void Strike()
        {
            units.Clear();
            foreach (UnitCamp camp in (ReadOnlySpan<UnitCamp>)[UnitCamp.Ally, UnitCamp.Enemy])
            {
                IReadOnlyList<UnitBase> side = BattleSpatialIndex.GetCampUnits(camp);
                // By index, since foreach over the interface would allocate an enumerator.
                for (int i = 0; i < side.Count; i++) units.Add(side[i]);
            }
            // Adds about 1.24 blows a frame and carries the fraction over: four frames give one
            // each, the fifth gives two.
            for (due += FrameMeter.Frame * Numbers / NumberLife; due >= 1; due--)
            {
                // Needs at least one unit on the field; with none the index throws.
                UnitBase unit = units[random.Next(units.Count)];
                HUDDamageEventBus.Publish(new DamageAppliedEvent(unit.RootTransform, null, null, random.Next(10, 200), random.Next(8) == 0, false, HUDDamageNumberKind.Damage,
                    unit.GetCenterPosition()));
            }
        }
    }
}
