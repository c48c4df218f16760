using HammerHatch.Battle;
using HammerHatch.Campaign;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Lets a hero who cannot die fight the first levels, and compares what they cost him with what they should: the fourth is the first
/// that a newcomer loses, and his first five pieces of gear carry him through. Where a level no longer fits, change its enemies.
/// </summary>
internal static class GaugeSim
{
    /// <summary>Part of the aim by which a level may miss it.</summary>
    private const double Tolerance = 0.2;

    /// <summary>Shares of full health that the levels 1-1 to 1-5 cost.</summary>
    private static readonly double[] Naked = [0.70, 0.42, 0.66, 1.45, 1.66], Geared = [0.25, 0.13, 0.22, 0.51, 0.52];

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7), games = Math.Max(1, Arguments.Number(args, "--games", 5));
        int misses = Compare("naked hero", Naked, hasGear: false) + Compare("with his first gear", Geared, hasGear: true);
        Console.WriteLine($"{games} games, {misses} levels off by more than a fifth");
        return misses == 0 ? 0 : 1;

        int Compare(string name, double[] aims, bool hasGear)
        {
            double[] costs = new double[aims.Length];
            for (int i = 0; i < games; i++) Play(seed + i, hasGear, costs);
            int missed = 0;
            Console.WriteLine(name);
            for (int i = 0; i < aims.Length; i++)
            {
                double cost = costs[i] / games;
                bool fits = Math.Abs(cost / aims[i] - 1) <= Tolerance;
                if (!fits) missed++;
                Console.WriteLine(FormattableString.Invariant($"  1-{i + 1}  {cost:0.00} (should be {aims[i]:0.00}){(fits ? "" : "  off")}"));
            }
            return missed;
        }
    }

    /// <summary>Adds the share of full health that each level costs.</summary>
    private static void Play(int seed, bool hasGear, double[] costs)
    {
        using var game = new FastGame(seed);
        if (!game.RunHome()) throw new InvalidOperationException("The game does not start.");
        if (hasGear)
        {
            CampaignSystem.userdata.hasCompletedFirstDefeat = true;
            ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, CampaignSystem.FirstDefeatHammerRewardCount);
            SensiblePlayer.Visit();
        }
        for (int i = 0; i < costs.Length; i++)
        {
            double cost = 0;
            void Restore(ActorBase hero, float damage, float health)
            {
                if (damage <= 0) return;
                cost += damage / hero.MaxHealth;
                hero.Heal(damage);
            }
            bool hasEnded = game.Fight(() => BattleUnitControl.PlayerUnit!.OnDamaged += Restore);
            if (!hasEnded || CampaignSystem.GetCompletedLevelCount() != i + 1) throw new InvalidOperationException($"1-{i + 1} was not won.");
            costs[i] += cost;
        }
    }
}
