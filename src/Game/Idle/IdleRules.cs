namespace HammerHatch.Idle;

/// <summary>What the watch fire gathers. Every second is paid once, whatever happens to the clock.</summary>
/// <param name="numbers">How much and how long.</param>
public sealed class IdleRules(AFKConfigData numbers)
{
    private const long LongestWait = 30 * DayCalendar.SecondsPerDay;

    /// <summary>What has gathered since a claim.</summary>
    /// <param name="lastClaim">0 for a fire that does not burn.</param>
    /// <param name="hammerRemainder">Seconds towards hammers that were left over then.</param>
    public AFKRewardSnapshot CreateSnapshot(long lastClaim, int hammerRemainder, long now)
    {
        if (lastClaim == 0) return default;
        long away = Math.Max(0, now - lastClaim);
        int elapsed = (int)Math.Min(away, numbers.maxElapsedSeconds);
        return Gather(elapsed, ClampHammerRemainder(hammerRemainder), away >= numbers.maxElapsedSeconds);
    }

    /// <summary>What a film brings: a fixed time, whatever lies at the fire.</summary>
    public AFKRewardSnapshot CreateQuickPatrol() => Gather(numbers.quickPatrolDurationSeconds, 0, false);

    public int ClampHammerRemainder(int seconds) => Math.Clamp(seconds, 0, numbers.hammerPeriodSeconds - 1);

    public int ResolveHammerCycleElapsedSeconds(int hammerRemainder, int elapsedSeconds) =>
        (ClampHammerRemainder(hammerRemainder) + Math.Max(0, elapsedSeconds)) % numbers.hammerPeriodSeconds;

    /// <summary>Lights the fire, full for the first look; false where it burns already.</summary>
    public bool TryLight(UserAFK record, long now)
    {
        if (record.lastClaimTimestamp != 0) return false;
        record.lastClaimTimestamp = Math.Max(1, now - numbers.maxElapsedSeconds);
        record.hammerRemainderSeconds = 0;
        return true;
    }

    /// <summary>
    /// Mends a record after the clock has jumped. Set back before the last claim, the fire begins anew; once the clock has come to that
    /// claim again, what lies before it is not paid a second time.
    /// </summary>
    public bool TryRepair(UserAFK record, long now)
    {
        if (now <= 0 || record.lastClaimTimestamp == 0) return false;
        if (record.lastClaimTimestamp > now)
        {
            record.paidUntilTimestamp = Math.Max(record.paidUntilTimestamp, record.lastClaimTimestamp);
            record.lastClaimTimestamp = now;
        }
        else if (record.paidUntilTimestamp != 0 && record.paidUntilTimestamp <= now)
        {
            record.lastClaimTimestamp = Math.Max(record.lastClaimTimestamp, record.paidUntilTimestamp);
            record.paidUntilTimestamp = 0;
        }
        else return false;
        record.hammerRemainderSeconds = ClampHammerRemainder(record.hammerRemainderSeconds);
        return true;
    }

    /// <summary>Since when the fire gathers. What was paid ahead of its time is waited for, unless only a wrong clock can have said so.</summary>
    public static long GetStart(UserAFK record, long now) => record.lastClaimTimestamp == 0 || record.paidUntilTimestamp - now > LongestWait
        ? record.lastClaimTimestamp : Math.Max(record.lastClaimTimestamp, record.paidUntilTimestamp);

    /// <summary>The clock was ahead: a claim under it has paid for a full fire at most, and only that counts.</summary>
    /// <param name="before">The record before that.</param>
    public void TakeBackClaim(UserAFK record, UserAFK before, long now)
    {
        if (before.lastClaimTimestamp != 0)
            record.lastClaimTimestamp = Math.Min(record.lastClaimTimestamp, GetStart(before, now) + numbers.maxElapsedSeconds);
    }

    public static List<RewardArgs> BuildRewardList(AFKRewardSnapshot snapshot)
    {
        List<RewardArgs> rewards = [];
        if (snapshot.coinCount > 0) rewards.Add(new RewardArgs(ItemConstant.CURRENCY_COIN, snapshot.coinCount));
        if (snapshot.hammerCount > 0) rewards.Add(new RewardArgs(ItemConstant.CURRENCY_HAMMER, snapshot.hammerCount));
        return rewards;
    }

    private AFKRewardSnapshot Gather(int elapsed, int remainder, bool isCapped)
    {
        int coins = elapsed / numbers.coinPeriodSeconds * numbers.coinRewardPerCycle;
        (int hammerCycles, int towardsNext) = Math.DivRem(remainder + elapsed, numbers.hammerPeriodSeconds);
        return new AFKRewardSnapshot(elapsed, coins, hammerCycles * numbers.hammerRewardPerCycle, towardsNext, isCapped);
    }
}
