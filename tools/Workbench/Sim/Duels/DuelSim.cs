using HammerHatch.Battle;
using HammerHatch.Engine.Content;
using HammerHatch.Gear;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>
/// Players of a day, a week, two weeks and a month duel with opponents as friendly theft makes them: each kind of weapon against each, weak ones,
/// equal ones and strong ones, and some equal ones ten times. With "--weapons yes" it looks for what makes the kinds even, and writes it into the table.
/// </summary>
internal static class DuelSim
{
    private const double LongestMedian = 20, LongestDuel = 45;

    /// <summary>Equal opponents whom a player fights again with each weapon, and how often.</summary>
    private const int Pairs = 2, Rounds = 10;

    /// <summary>Keeps the luck of the rounds apart.</summary>
    private const int RoundSeed = 0x2545F491;

    private static readonly BattleWeaponCategory[] Kinds = [.. Enum.GetValues<BattleWeaponCategory>().Order()];
    private static readonly BattleOpponentStrengthTier[] Tiers = Enum.GetValues<BattleOpponentStrengthTier>();

    /// <summary>Duels of a hundred that shall be won.</summary>
    private static readonly Dictionary<BattleOpponentStrengthTier, (int Least, int Most)> Aims = new()
    {
        [BattleOpponentStrengthTier.Weak] = (85, 99), [BattleOpponentStrengthTier.Equal] = (40, 60), [BattleOpponentStrengthTier.Strong] = (10, 30),
    };

    public static int Run(string[] args)
    {
        int first = Arguments.Number(args, "--seed", 7), players = Arguments.Number(args, "--players", 16), count = Arguments.Number(args, "--count", 4);
        using var faults = new LogFaults();
        if (Arguments.Text(args, "--weapons") != null)
        {
            var factors = new WeaponFactors();
            for (int seed = first; seed < first + players; seed++) Even(seed, count, factors);
            factors.Write(Path.Combine(ContentFolder.Find().Root, "tables/plunder/plunder.json"));
            return faults.Count == 0 ? 0 : 1;
        }
        var sums = new DuelSums();
        for (int seed = first; seed < first + players; seed++)
        {
            using var game = new FastGame(seed);
            CasualPlayer player = PlayerOf(seed);
            player.Come(game, seed);
            Meeting[] meetings = [.. Gather(game, seed, tier => Opponents.Of(tier, seed), count, Pairs)];
            var ring = new DuelRing(game);
            foreach (Meeting meeting in meetings) sums.Add(player.Day, meeting, [.. meeting.Matches.Select((match, round) => ring.Fight(match, unchecked(meeting.Seed + round * RoundSeed)))]);
        }
        return sums.Report(Kinds, Aims, LongestMedian, LongestDuel) && faults.Count == 0 ? 0 : 1;
    }

    /// <summary>Every day has its turn.</summary>
    private static CasualPlayer PlayerOf(int seed) => CasualPlayer.All[seed % CasualPlayer.All.Length];

    /// <summary>One player against opponents who are exactly as strong as he is.</summary>
    private static void Even(int seed, int count, WeaponFactors factors)
    {
        using var game = new FastGame(seed);
        PlayerOf(seed).Come(game, seed);
        Meeting[] meetings = [.. Gather(game, seed, tier => tier == BattleOpponentStrengthTier.Equal ? Opponents.Even(seed) : [], count, 0)];
        var ring = new DuelRing(game);
        foreach (Meeting meeting in meetings)
        {
            float change = factors.Next(meeting.Mine, meeting.Theirs) / PlunderConfig.Current!.GetDuelWeaponFactor(meeting.Mine, meeting.Theirs);
            factors.Tell(meeting.Mine, meeting.Theirs, ring.Fight(Scale(meeting.Matches[0], change), meeting.Seed).Won);
        }
    }

    /// <summary>So many opponents of each kind and strength for a player with each weapon; the first equal ones for several rounds.</summary>
    private static IEnumerable<Meeting> Gather(FastGame game, int seed, Func<BattleOpponentStrengthTier, IEnumerable<OpponentRequest>> wanted, int count, int pairs)
    {
        foreach (BattleWeaponCategory mine in Kinds)
        {
            CasualPlayer.Take(game, mine);
            BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer("sim", GearSystem.Instance);
            foreach (BattleOpponentStrengthTier tier in Tiers)
            {
                var found = Kinds.ToDictionary(static kind => kind, static _ => 0);
                int repeated = tier == BattleOpponentStrengthTier.Equal ? pairs : 0;
                foreach (OpponentRequest request in wanted(tier))
                {
                    BattlePlunderSquadSnapshot opponent = DuelSquads.OfOpponent(request, player, GearSystem.Instance, PlunderConfig.Current!);
                    BattleWeaponCategory theirs = AllBattleGear.dictData![opponent.Hero!.GearSnapshot.unitLoadout.GetGearName(BattleGearType.Weapon)].weaponCategory;
                    if (found[theirs]++ >= count) continue;
                    List<BattlePlunderMatchSnapshot> matches = [Match(player, opponent)];
                    for (int round = 1; round < Rounds && repeated > 0; round++) matches.Add(Match(player, DuelSquads.OfOpponent(request, player, GearSystem.Instance, PlunderConfig.Current!)));
                    repeated--;
                    yield return new(tier, mine, theirs, matches, request.Seed);
                }
            }
        }
    }

    private static BattlePlunderMatchSnapshot Match(BattlePlunderSquadSnapshot player, BattlePlunderSquadSnapshot opponent) =>
        new(player, opponent, BattleConfig.Current!.ResolvedPlunderOpponentSpawnOffset, PlunderConfig.Current!.maxBattleDuration);

    private static BattlePlunderMatchSnapshot Scale(BattlePlunderMatchSnapshot match, float factor)
    {
        BattlePlunderSquadSnapshot opponent = match.OpponentSquad!;
        return Match(match.LocalSquad!, new(opponent.SquadId, opponent.Hero!.ScaleBy(factor), opponent.Pets, opponent.Spells, opponent.Display));
    }
}

/// <summary>Two who are to duel, once or in several rounds.</summary>
internal sealed record Meeting(BattleOpponentStrengthTier Tier, BattleWeaponCategory Mine, BattleWeaponCategory Theirs, IReadOnlyList<BattlePlunderMatchSnapshot> Matches, int Seed);

/// <summary>Whom a player may meet.</summary>
internal static class Opponents
{
    private const int Tries = 200;

    /// <summary>As strong as the table lets them be.</summary>
    public static IEnumerable<OpponentRequest> Of(BattleOpponentStrengthTier tier, int seed) => Seeds(seed).Select(made => Make(made, tier, PlunderConfig.Current!.ResolveOpponentPowerRatio(tier, made)));

    /// <summary>Exactly as strong as the player.</summary>
    public static IEnumerable<OpponentRequest> Even(int seed) => Seeds(seed).Select(made => Make(made, BattleOpponentStrengthTier.Equal, 1));

    private static IEnumerable<int> Seeds(int seed) => Enumerable.Range(10_000 * seed, Tries);

    private static OpponentRequest Make(int seed, BattleOpponentStrengthTier tier, float ratio) => new(seed, tier, ratio, new("sim", null, default), "sim");
}
