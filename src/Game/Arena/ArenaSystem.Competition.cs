using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Rewards;
using HammerHatch.Rivals;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

// Its three days: from the seat that is taken to the pay that is collected.
public partial class ArenaSystem
{
    public const int CompetitionDurationDays = ArenaAgent.CompetitionDurationDays;

    private bool isClaimingCompetition;

    /// <summary>Ends the competition once its time is over; true if it did just now.</summary>
    public bool RefreshCompetitionState()
    {
        if (userdata.competitionState != ArenaCompetitionState.Active || ServerTime.CurrentTimestamp < userdata.competitionEndTimestamp) return false;
        userdata.competitionState = ArenaCompetitionState.ResultReady;
        areRobotsStale = true;
        RefreshArenaRedDot();
        return true;
    }

    public ArenaCompetitionState GetCompetitionState()
    {
        RefreshCompetitionState();
        return userdata.competitionState;
    }

    /// <summary>Unix seconds.</summary>
    public long GetCompetitionEndTimestamp()
    {
        RefreshCompetitionState();
        return userdata.competitionEndTimestamp;
    }

    public int GetSecondsUntilCompetitionEnd() => GetCompetitionState() != ArenaCompetitionState.Active ? 0
        : (int)Math.Clamp(userdata.competitionEndTimestamp - ServerTime.CurrentTimestamp, 0, int.MaxValue);

    /// <summary>Takes a seat for three days, today being the first. False while a competition runs or waits for its claim.</summary>
    public async Task<bool> StartCompetitionAsync()
    {
        if (GetCompetitionState() != ArenaCompetitionState.ReadyToStart) return false;
        long now = ServerTime.CurrentTimestamp, day = ServerTime.GetNaturalDayStartTimestamp(now);
        userdata.competitionIndex = Math.Max(0, userdata.competitionIndex) + 1;
        userdata.competitionStartTimestamp = day;
        userdata.competitionEndTimestamp = ServerTime.AddNaturalDays(day, CompetitionDurationDays);
        userdata.agentSimulationStartTimestamp = now;
        userdata.competitionState = ArenaCompetitionState.Active;
        userdata.playerScore = 0;
        userdata.settledBattleIds = [];
        userdata.robotSeed = CreateCompetitionSeed(userdata.competitionIndex);
        arenaRoom.Begin(ArenaRoomConfig.Current, userdata.robotSeed, now);
        areRobotsStale = true;
        RefreshArenaRedDot();
        await SaveCompetitionAsync(SaveActionCompetitionStart);
        return true;
    }

    /// <summary>Pays what the player's score is worth, and makes room for the next competition. False, and nothing changes, where it cannot be paid.</summary>
    public async Task<bool> ClaimCompetitionAsync()
    {
        if (isClaimingCompetition || GetCompetitionState() != ArenaCompetitionState.ResultReady) return false;
        isClaimingCompetition = true;
        try
        {
            if (!TryGetCompetitionRewards(out ArenaData? league, out List<ArenaRewardAmount> amounts))
            {
                GLog.LogError(Format("=== ArenaSystem: 竞技场奖励配置无效 score={0} ===", userdata.playerScore));
                return false;
            }
            List<RewardArgs> items = [.. amounts.Select(static reward => new RewardArgs(reward.ItemData.itemName, reward.Amount, reward.ItemData.rarity))];
            if (!RewardSystem.TryGetInstance(out RewardSystem? rewards) || !rewards.TryGrantBatch(items, null, out RewardGrantResult? grant) || !grant.HasRewards)
            {
                GLog.LogError("=== ArenaSystem: 竞技场奖励入账失败 league=" + league?.arenaName + " ===");
                ToastManager.Say(BattleSettlement.RefusedTextKey);
                return false;
            }
            userdata.competitionState = ArenaCompetitionState.ReadyToStart;
            userdata.ForgetTimes();
            arenaRoom.Reset();
            areRobotsStale = true;
            RefreshArenaRedDot();
            rewards.NotifyGrant(grant, triggerSaveAction: true);
            await SaveCompetitionAsync(SaveActionCompetitionClaim);
            rewards.ShowGrantedRewards(grant);
            return true;
        }
        finally { isClaimingCompetition = false; }
    }

    /// <summary>What the competition pays for the player's score as it is.</summary>
    public bool TryGetCompetitionRewards(out ArenaData? league, out List<ArenaRewardAmount> rewards) => AllArena.TryBuildRewards(userdata.playerScore, out league, out rewards);

    public ArenaData? GetCurrentLeagueData() => AllArena.GetByScore(userdata.playerScore);

    /// <summary>A number that belongs to a text, for ever.</summary>
    public static int CreateStableSeed(string? text) => unchecked((int)TextHash.Of(text));

    /// <summary>The seed of a competition's room; never 0.</summary>
    /// <param name="competitionIndex">Which one it is, from 1.</param>
    public static int CreateCompetitionSeed(int competitionIndex)
    {
        string player = GameData.userData?.userAccount?.EnsurePlayerId() is { Length: > 0 } id ? id : "arena_local";
        int seed = CreateStableSeed(string.Create(CultureInfo.InvariantCulture, $"{player}:competition:{Math.Max(1, competitionIndex)}"));
        return seed == 0 ? 1 : seed;
    }

    private static void EnsureRobotSeed()
    {
        if (userdata.robotSeed != 0) return;
        string player = GameData.userData?.userAccount?.EnsurePlayerId() is { Length: > 0 } id ? id : PlunderOpponentGenerator.CreateSeed().ToString(CultureInfo.InvariantCulture);
        int seed = CreateStableSeed(player);
        userdata.robotSeed = seed == 0 ? 1 : seed;
    }

    /// <summary>
    /// A clock that was once far ahead must not lock the ladder until it is there again: a competition that begins later than tomorrow
    /// begins today instead.
    /// </summary>
    private static void MendCompetitionTimes()
    {
        if (userdata.competitionState == ArenaCompetitionState.ReadyToStart) return;
        // Ended only because the clock was ahead, it goes on.
        userdata.competitionState = ArenaCompetitionState.Active;
        long now = ServerTime.CurrentTimestamp, today = ServerTime.GetNaturalDayStartTimestamp(now);
        if (userdata.competitionStartTimestamp <= ServerTime.AddNaturalDays(today, 1)) return;
        userdata.agentSimulationStartTimestamp = Math.Min(now, today + userdata.agentSimulationStartTimestamp - userdata.competitionStartTimestamp);
        userdata.competitionStartTimestamp = today;
        userdata.competitionEndTimestamp = ServerTime.AddNaturalDays(today, CompetitionDurationDays);
    }

    private static async Task<bool> SaveCompetitionAsync(string actionName) => GameSaver.TryGetInstance(out GameSaver? saver) && await saver.SaveNowAsync(actionName);
}
