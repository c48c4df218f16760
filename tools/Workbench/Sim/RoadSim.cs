using HammerHatch.Battle;
using HammerHatch.Workbench.Sim.Errands;
using HammerHatch.Workbench.Sim.Life;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// How much health each stage costs a casual player who cannot die: where one stands out, players stand still for days. Fails where one needs
/// far more strength than its neighbours.
/// </summary>
internal static class RoadSim
{
    /// <summary>Stages to both sides that a stage is compared with.</summary>
    private const int Neighbours = 10;

    /// <summary>Strength that a stage may need beside the middle of its neighbours.</summary>
    private const double MostStrength = 1.15;

    public static int Run(string[] args)
    {
        int from = Arguments.Level(Arguments.Text(args, "--from") ?? "6-1"), to = Arguments.Level(Arguments.Text(args, "--to") ?? "30-10"), games = Arguments.Number(args, "--games", 2), seed = Arguments.Number(args, "--seed", 7);
        double[] costs = new double[to - from + 1];
        for (int i = 0; i < games; i++)
        {
            using var game = new FastGame(seed + i);
            if (!game.RunHome()) return 1;
            for (int stage = from; stage <= to; stage++) costs[stage - from] += Fight(game, stage) / games;
        }
        int faults = 0;
        // Who is twice as strong hits twice as hard for half the time: the cost falls with the square of his strength.
        double[] strengths = [.. costs.Select((cost, i) => Math.Sqrt(cost / Middle(costs[Math.Max(0, i - Neighbours)..Math.Min(costs.Length, i + Neighbours + 1)])))];
        for (int stage = from; stage <= to; stage++)
        {
            double strength = strengths[stage - from];
            bool isTooHard = strength > MostStrength;
            if (isTooHard) faults++;
            Console.WriteLine(FormattableString.Invariant($"{Regular.NameOf(stage),-6} {costs[stage - from]:0.00} of his health, needs {strength:0.00} of the strength around it{(isTooHard ? ", too much" : "")}"));
        }
        Console.WriteLine($"{faults} stages stand out");
        return faults == 0 ? 0 : 1;
    }

    private static double Fight(FastGame game, int stage)
    {
        double cost = 0;
        CasualHero player = CasualHero.At(stage - 1);
        player.Appear();
        for (int i = 0; i < 30; i++) game.Step();
        bool hasEnded = game.Fight(() =>
        {
            player.Strengthen();
            BattleUnitControl.PlayerUnit!.OnDamaged += (hero, damage, _) =>
            {
                if (damage <= 0) return;
                cost += damage / hero.MaxHealth;
                hero.Heal(damage);
            };
        });
        return hasEnded ? cost : throw new InvalidOperationException($"Stage {stage} never ends.");
    }

    private static double Middle(double[] values)
    {
        Array.Sort(values);
        return values[values.Length / 2];
    }
}
