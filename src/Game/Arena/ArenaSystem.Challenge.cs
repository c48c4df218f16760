/*
 * Offers neighbours on the ladder as opponents and starts the battle against the one chosen.
 * GetChallengeCandidates gives each a tier, a power ratio and a score; Challenge checks state and
 * ribbon, builds the match from both squads and hands it to BattleEntryService. The ribbon is only
 * checked there and is paid through ArenaEntryReservation when the entry is committed. The score
 * travels inside the source id, from which ResolveVictoryScore can read it again.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Player;
using HammerHatch.Rivals;

namespace HammerHatch.Arena;

/// <summary>Somebody whom the player may fight now.</summary>
/// <param name="EstimatedPower">How strong he will be.</param>
/// <param name="VictoryScore">What beating him brings on the ladder.</param>
public sealed record ArenaChallengeOpponent(ArenaRobotEntry Robot, BattleOpponentStrengthTier StrengthTier, float TargetPowerRatio, long EstimatedPower, int VictoryScore)
{
    /// <summary>
    /// Raises a ratio below the floor when the record is made; without a setter, no with expression
    /// can change it later.
    /// </summary>
    public float TargetPowerRatio { get; } = MathF.Max(PlunderOpponentGenerationResult.SmallestPowerRatio, TargetPowerRatio);
}

// Whom one may fight, and the fight for a ribbon.
public partial class ArenaSystem
{
    public const string LocalSquadId = "arena_local_player";
    public const char ChallengeSourceSeparator = '|';

    private const int MostCandidates = 3;

    /// <summary>
    /// Turns away a second Challenge while one is still entering; the finally block frees it after
    /// success, refusal and exception alike.
    /// </summary>
    private bool isEnteringBattle;

    public static int StrongOpponentVictoryScore => DuelBalance.Current.scoreAgainstStronger;

    public static int EqualOpponentVictoryScore => DuelBalance.Current.scoreAgainstEqual;

    public static int WeakOpponentVictoryScore => DuelBalance.Current.scoreAgainstWeaker;

    /// <summary>Ribbons for today.</summary>
    public int GetRemainingDailyChallenges() => GetCompetitionState() == ArenaCompetitionState.Active ? ItemControl.CountOwned(ItemConstant.KEY_ARENA) : 0;

    /// <summary>Up to three neighbours on the ladder, the hardest first.</summary>
    public List<ArenaChallengeOpponent> GetChallengeCandidates(int count)
    {
        if (GetCompetitionState() != ArenaCompetitionState.Active || GetRobots() is not { Count: > 0 } visible) return [];
        count = Math.Clamp(count, 1, MostCandidates);
        // Expects the robots from the highest score down: the anchor is the first whose score is
        // not above the player's, or the last robot if all are above.
        int anchor = 0;
        while (anchor < visible.Count - 1 && visible[anchor].Score > userdata.playerScore) anchor++;
        // Puts the anchor in the middle where the ends allow it: with 10 robots and count 3,
        // anchor 5 starts at 4, anchor 0 at 0 and anchor 9 at 7.
        int start = Math.Clamp(anchor - count / 2, 0, Math.Max(0, visible.Count - count));
        long power = GetPlayerPower();
        List<ArenaChallengeOpponent> candidates = [];
        for (int i = 0; i < count; i++)
        {
            // One after the other stronger, equal and weaker than the player, whatever their scores are.
            ArenaRobotEntry robot = visible[Math.Min(start + i, visible.Count - 1)];
            // Steps down from Strong by enum value, so the tiers must keep neighbouring values;
            // with fewer robots than count, the last robot comes again at a lower tier.
            BattleOpponentStrengthTier tier = BattleOpponentStrengthTier.Strong - i;
            float ratio = ResolveChallengePowerRatio(robot.OpponentSeed, tier);
            candidates.Add(new(robot, tier, ratio, ResolveEstimatedPower(power, ratio), GetVictoryScore(tier)));
        }
        return candidates;
    }

    /// <summary>Fights somebody, if the player has a ribbon for it; says so where he has not. True once the battle has taken over.</summary>
    public bool Challenge(ArenaChallengeOpponent? opponent)
    {
        if (opponent?.Robot == null || isEnteringBattle || GetCompetitionState() != ArenaCompetitionState.Active
            || !ItemControl.OnCheckItemEnough(ItemConstant.KEY_ARENA, 1, showTip: true)) return false;
        isEnteringBattle = true;
        try
        {
            if (!EnterBattle(opponent)) return false;
            BattleAudio.PlayBattleStart();
            return true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== ArenaSystem: 进入竞技场战斗失败 ===\n" + exception);
            return false;
        }
        finally { isEnteringBattle = false; }
    }

    /// <summary>Names a fight by whom it is against and what it brings.</summary>
    public static string CreateChallengeSourceId(ArenaChallengeOpponent opponent) =>
        string.Create(CultureInfo.InvariantCulture, $"{opponent.Robot.RobotId}{ChallengeSourceSeparator}{opponent.VictoryScore}");

    /// <summary>What a fight of that name brings; an unreadable one counts as even.</summary>
    public static int ResolveVictoryScore(string? challengeSourceId)
    {
        // The last separator counts, so a robot id may contain one itself; null gives -1 and ends
        // as even.
        int separator = challengeSourceId?.LastIndexOf(ChallengeSourceSeparator) ?? -1;
        // Only the scores now set for stronger and weaker opponents are accepted, so a name made
        // before the balance changed may count as even.
        return separator >= 0 && int.TryParse(challengeSourceId.AsSpan(separator + 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out int score)
            && (score == StrongOpponentVictoryScore || score == WeakOpponentVictoryScore) ? score : EqualOpponentVictoryScore;
    }

    /// <summary>
    /// The config picks the ratio from tier and seed; the fixed ones serve only while there is no
    /// current config.
    /// </summary>
    public static float ResolveChallengePowerRatio(int opponentSeed, BattleOpponentStrengthTier tier) =>
        PlunderConfig.Current?.ResolveOpponentPowerRatio(tier, opponentSeed) ?? tier switch
        {
            BattleOpponentStrengthTier.Weak => 0.85f,
            BattleOpponentStrengthTier.Strong => 1.25f,
            _ => 1,
        };

    public static long ResolveEstimatedPower(long playerPower, float ratio)
    {
        if (playerPower < 1) return 0;
        double power = playerPower * (double)MathF.Max(ratio, PlunderOpponentGenerationResult.SmallestPowerRatio);
        // The limit is tested before the cast, since a double of 2^63 or more does not fit a long.
        // Halves round up: power 2 at ratio 1.25 gives 2.5, then 3.
        return power >= long.MaxValue ? long.MaxValue : (long)Math.Round(power, MidpointRounding.AwayFromZero);
    }

    public static long GetPlayerPower()
    {
        if (!PowerSystem.TryGetInstance(out PowerSystem? power)) return 0;
        // A total of 0 or less counts as not known yet and is worked out anew, without a toast.
        return power.GetTotalPower() is > 0 and long known ? known : power.RefreshPlayerPower(showToast: false);
    }

    private static int GetVictoryScore(BattleOpponentStrengthTier tier) => tier switch
    {
        BattleOpponentStrengthTier.Strong => StrongOpponentVictoryScore,
        BattleOpponentStrengthTier.Weak => WeakOpponentVictoryScore,
        _ => EqualOpponentVictoryScore,
    };

    private static bool EnterBattle(ArenaChallengeOpponent opponent)
    {
        if (!TryBuildMatch(opponent, out LevelData? level, out BattlePlunderMatchSnapshot? match)) return false;
        BattleLaunchOptions options = BattleLaunchOptions.Standard;
        options.advanceProgress = false;
        return BattleEntryService.TryEnter(
            level, BattleEntrySource.Arena, CreateChallengeSourceId(opponent), options, new ArenaEntryReservation(), match, null, BattleReturnDestination.Arena);
    }

    /// <summary>
    /// False without a level, a config or the gear system, and also when the finished match is not
    /// valid; match may then be set all the same.
    /// </summary>
    private static bool TryBuildMatch(
        ArenaChallengeOpponent opponent, [NotNullWhen(true)] out LevelData? level, [NotNullWhen(true)] out BattlePlunderMatchSnapshot? match)
    {
        match = null;
        level = LevelControl.HomeLevel?.Invoke();
        if (level == null || PlunderConfig.Current is not { } config || BattleConfig.Current is not { } battle)
        {
            GLog.LogError(Format("=== ArenaSystem: 竞技场战斗配置未就绪 robot={0}, level={1}, plunderConfig={2}, battleConfig={3} ===",
                opponent.Robot != null, level?.levelName, PlunderConfig.Current != null, BattleConfig.Current != null));
            return false;
        }
        if (!GearSystem.TryGetInstance(out GearSystem? gear)) return false;
        ArenaRobotEntry robot = opponent.Robot;
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer(LocalSquadId, gear);
        // Who keeps it to himself has a body all the same.
        UserGender gender = robot.Gender == UserGender.Hidden ? MatchingSystem.ResolveDeterministicVisibleGender(robot.OpponentSeed) : robot.Gender;
        var wanted = new OpponentRequest(robot.OpponentSeed, opponent.StrengthTier, opponent.TargetPowerRatio,
            new(robot.DisplayName, robot.AvatarDynamic, gender), robot.RobotId, opponent.TargetPowerRatio);
        match = new(player, DuelSquads.OfOpponent(wanted, player, gear, config), battle.ResolvedPlunderOpponentSpawnOffset, config.maxBattleDuration);
        return match.IsValid;
    }

    /// <summary>The ribbon of one fight: it is spent when the fight begins, and does not come back.</summary>
    public sealed class ArenaEntryReservation : IBattleEntryReservation
    {
        private bool completed, committed;

        /// <summary>
        /// Pays at most once: a repeated call gives the first answer, and a first call after Cancel
        /// gives false without paying.
        /// </summary>
        public bool TryCommit()
        {
            if (completed) return committed;
            completed = true;
            committed = ItemControl.TryPay(ItemConstant.KEY_ARENA, 1);
            // The save is not awaited: if it fails, that is logged and the answer stays true.
            if (committed) SaveCompetitionAsync(SaveActionChallengeEnter).Forget(static exception => GLog.LogError("=== ArenaSystem: 保存竞技场入场消耗失败 ===\n" + exception));
            else GLog.LogError("=== ArenaSystem: 正式开战前竞技场钥匙提交失败 ===");
            return committed;
        }

        /// <summary>
        /// After a payment this changes nothing: the ribbon stays spent and TryCommit goes on
        /// answering true.
        /// </summary>
        public void Cancel() => completed = true;
    }
}
