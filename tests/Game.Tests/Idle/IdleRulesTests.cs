/*
 * Tests the rules for what gathers while the player is away, with times given in seconds. A
 * snapshot is worked out from the last claim, the remainder kept for hammers, and the present
 * time. Before it is taken, TryRepair corrects a claim time that a moved clock has upset, and
 * TakeBackClaim deals with claims made while the clock was ahead. No test reads the real clock, so
 * each may jump hours or a year.
 */
using HammerHatch.Idle;

namespace HammerHatch.Game.Tests.Idle;

public sealed class IdleRulesTests
{
    private const long Noon = 1_800_000_000;
    private const int Hour = 3600;

    private readonly IdleRules rules = new(new AFKConfigData());

    /// <summary>
    /// Coins come one a second for at most 14400 seconds. Hammers come four an hour, with the
    /// remainder counted in: 700 + 3000 = 3700 gives one hour and 100 left, while 600 + 2999 = 3599
    /// gives none. A time before the last claim counts as zero, and a remainder of 9999 is cut to
    /// 3599.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 0, 0, 0, false)] // it does not burn
    [InlineData(700, 3000, 700, 4, 100, false)]
    [InlineData(600, 2999, 600, 0, 3599, false)]
    [InlineData(20000, 50, 14400, 16, 50, true)]
    [InlineData(-500, 9999, 0, 0, 3599, false)]
    public void What_gathers_is_cut_after_four_hours_and_keeps_the_part_of_an_hour(int away, int remainder, int coins, int hammers, int left, bool isFull) =>
        Assert.Equal(new AFKRewardSnapshot(coins, coins, hammers, left, isFull), away == 0 ? rules.CreateSnapshot(0, remainder, Noon) : rules.CreateSnapshot(Noon - away, remainder, Noon));

    [Fact]
    public void The_first_look_finds_it_full()
    {
        var fire = new UserAFK();
        // Lighting dates the start back, so the first snapshot already holds the full four hours.
        // A second lighting changes nothing.
        Assert.True(rules.TryLight(fire, Noon));
        Assert.False(rules.TryLight(fire, Noon + 5));
        Assert.Equal(new AFKRewardSnapshot(14400, 14400, 16, 0, true), rules.CreateSnapshot(fire.lastClaimTimestamp, fire.hammerRemainderSeconds, Noon));
    }

    /// <summary>Whoever moves the clock back and forth finds no second income, and whoever sets it right loses none.</summary>
    [Fact]
    public void Every_second_is_paid_once()
    {
        var fire = new UserAFK { lastClaimTimestamp = Noon };
        Assert.False(rules.TryRepair(fire, Noon + 60));
        // The tuple runs from left to right, so the repair lies between the two counts: 60 coins
        // before it, and 0 once the clock has gone back five hours.
        Assert.Equal((60, true, 0), (Coins(Noon + 60), rules.TryRepair(fire, Noon - 5 * Hour), Coins(Noon - 5 * Hour)));
        Assert.Equal(Hour, Coins(Noon - 4 * Hour));
        Assert.True(rules.TryRepair(fire, Noon + 60));
        // With the clock right again the old claim time holds once more, so the 60 seconds are
        // neither lost nor joined by the hours spent under the wrong clock.
        Assert.Equal(60, Coins(Noon + 60));
        Assert.False(rules.TryRepair(fire, Noon + 61));

        int Coins(long now) => rules.CreateSnapshot(fire.lastClaimTimestamp, 0, now).coinCount;
    }

    /// <summary>He claims at every start, and each time the clock is a year ahead, then right. A full fire is paid ahead, and waited for.</summary>
    [Fact]
    public void What_was_claimed_under_a_clock_that_was_ahead_is_paid_once()
    {
        var fire = new UserAFK { lastClaimTimestamp = Noon };
        for (int evening = 0; evening < 3; evening++)
        {
            // A copy from before the claim, because Claim overwrites the time that TakeBackClaim
            // needs for comparison.
            var before = new UserAFK { lastClaimTimestamp = fire.lastClaimTimestamp, paidUntilTimestamp = fire.paidUntilTimestamp };
            Assert.Equal(4 * Hour, Claim(Noon + 365 * 24 * Hour));
            rules.TakeBackClaim(fire, before, Noon + Hour);
            Assert.Equal(0, Claim(Noon + Hour));
        }
        // Three evenings each paid four hours in advance, which covers the twelve hours after
        // Noon. Nothing is due until then, and an hour later just one hour is paid.
        Assert.Equal(0, Claim(Noon + 12 * Hour));
        Assert.Equal(Hour, Claim(Noon + 13 * Hour));

        int Claim(long now)
        {
            rules.TryRepair(fire, now);
            int coins = rules.CreateSnapshot(IdleRules.GetStart(fire, now), 0, now).coinCount;
            // Moves the claim time only when something was paid, so an empty claim does not
            // disturb the wait.
            if (coins > 0) fire.lastClaimTimestamp = now;
            return coins;
        }
    }

    /// <summary>
    /// Picks the largest unit that fits and drops the rest: 90 seconds are told as 1m.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "1/1s")]
    [InlineData(2, 90, "2/1m")]
    [InlineData(4, 3600, "4/1h")]
    public void Rates_are_told_in_seconds_minutes_or_hours(int reward, int seconds, string text) => Assert.Equal(text, PopupAFK.FormatRate(reward, seconds));
}
