/*
 * Answers how much of today's battle and hammer allowance is used, with the day taken from the
 * server's clock. Counts live in userdata; CampaignFatigueRules and CampaignHammerDropService hold
 * the rules.
 */
using HammerHatch.Battle;

namespace HammerHatch.Campaign;

// How much of today's battles and hammers is used up.
public partial class CampaignSystem
{
    public static long GetCurrentNaturalDayStart() => ServerTime.GetNaturalDayStartTimestamp(ServerTime.CurrentTimestamp);

    public static int GetDailyChallengeCount()
    {
        // Comes before the read, so that the count belongs to the present day.
        userdata.EnsureDailyChallengeDay(GetCurrentNaturalDayStart());
        return userdata.dailyChallengeCount;
    }

    /// <summary>
    /// Judges by the battles already counted, whereas GetNextChallengeFatigueState judges by the
    /// one about to begin.
    /// </summary>
    public static CampaignFatigueState GetCurrentFatigueState() => CampaignFatigueRules.ResolveState(GetDailyChallengeCount());

    /// <summary>The number of the battle that begins now.</summary>
    public static CampaignFatigueSnapshot CreateNextFatigueSnapshot() => userdata.CreateNextFatigueSnapshot(GetCurrentNaturalDayStart());

    public static CampaignFatigueState GetNextChallengeFatigueState() => CreateNextFatigueSnapshot().state;

    public static CampaignHammerDropQuotaSnapshot CreateHammerDropQuotaSnapshot() =>
        CampaignHammerDropService.CreateQuotaSnapshot(userdata, GetCurrentNaturalDayStart());

    public static int GetDailyHammerDropCount() => CreateHammerDropQuotaSnapshot().earnedAtStart;

    public static int GetDailyHammerDropLimit() => CampaignHammerDropService.DailyLimit;
}
