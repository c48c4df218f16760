/*
 * Covers the growth record in three steps: old saves brought up to version 7, the pure rules of
 * GrowRules applied to a bare record, and GrowSystem running with a purse. The rules alter the
 * record handed to them, whereas the system works on the static userdata, which has to be set
 * before the system is made. Settled totals count at once. Pending ones wait beside them until
 * films are skipped for good.
 */
using System.Text.Json;
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Growth;

namespace HammerHatch.Game.Tests.Growth;

public class GrowTrackTests
{
    /// <summary>
    /// Version 0 starts over at level 1 with nothing. Versions 2 to 4 keep level and experience but
    /// have their totals worked out again, and version 6 keeps its totals while its level 0 is
    /// raised to 1.
    /// </summary>
    [Theory]
    [InlineData(0, 4, 50, 12, 60, 1, 0, 0, 0)]
    [InlineData(2, 4, 50, 3, 2, 4, 50, 6, 6)]
    [InlineData(3, 4, 50, 12, 60, 4, 50, 4, 4)]
    [InlineData(4, 4, 50, 7, 45, 4, 50, 6, 4)]
    [InlineData(6, 0, 0, 7, 45, 1, 0, 7, 45)]
    public void OldRecordsKeepWhatTheyAreWorth(int version, int level, int experience, int damage, int health, int newLevel, int newExperience, int newDamage, int newHealth)
    {
        // The file still says characterTurn and characterLevel where the class says growTurn and
        // growLevel. The claimed levels hold a duplicate and one out of range, to be cleaned up.
        string saved = $$"""
            { "dataVersion": {{version}}, "characterTurn": 1, "characterLevel": {{level}}, "characterExperience": {{experience}}, "claimedFreeLevels": [2, 2, 99], "watchedAdLevels": [2],
              "settledAttributeTotals": { "damage": {{damage}}, "health": {{health}}, "defense": 1 }, "hasPermanentAdSkip": true, "adSkipTurn": 1 }
            """;
        UserGrow record = JsonSerializer.Deserialize<UserGrow>(saved, SaveJson.Options)!;

        Assert.True(record.EnsureValid());
        // A second pass must find nothing to do, or each load would convert the totals again.
        Assert.False(record.EnsureValid());

        Assert.Equal((newLevel, newExperience), (record.growLevel, record.growExperience));
        Assert.Equal(new GrowAttributeTotals(newDamage, newHealth, 0), record.settledAttributeTotals);
        Assert.Equal(version == 0 ? [] : [2], record.claimedFreeLevels);
        Assert.Empty(record.watchedAdLevels);
        // The permanent skip survives, while the one bound to turn 1 is cleared.
        Assert.True(record is { hasPermanentAdSkip: true, adSkipTurn: 0, dataVersion: 7 });
        string written = JsonSerializer.Serialize(record, SaveJson.Options);
        Assert.StartsWith("""{"dataVersion":7,"characterTurn":1,"characterLevel":""", written, StringComparison.Ordinal);
    }

    [Fact]
    public void UnwatchedFilmsWaitUntilTheyAreSkippedForGood()
    {
        var record = new UserGrow { dataVersion = 7, growTurn = 2, growLevel = 19, growExperience = 50 };
        // Level 19 with 50 + 180 experience ends at level 20 with nothing left over, which is
        // where the hero can be reborn.
        GrowRules.AddExperience(record, 180);
        Assert.Equal((20, 0), (record.growLevel, record.growExperience));

        GrowRules.Reincarnate(record);

        Assert.Equal((3, 1), (record.growTurn, record.growLevel));
        // Nothing was claimed, so rebirth settles the free rewards itself and sets those of the
        // films aside as pending. TotalsOf leaves the pending part out.
        Assert.Equal(new GrowAttributeTotals(20, 20, 0), record.settledAttributeTotals);
        Assert.Equal(new GrowAttributeTotals(40, 40, 0), record.pendingAdAttributeTotals);
        Assert.Equal(new GrowAttributeTotals(40, 40, 0), GrowRules.TotalsOf(record));
        // The percentage for so high a turn stops at the largest int and does not wrap into a
        // negative number.
        Assert.Equal(int.MaxValue, GrowRules.GetStageBonusPercent(214748365));
    }
}

/// <summary>The system with a purse, so that know-how can be gained.</summary>
public class GrowSystemTests : CampaignGame
{
    private readonly GrowSystem grow;

    public GrowSystemTests()
    {
        // The order counts: record and purse are emptied first, then 30 know-how is gained while
        // no GrowSystem exists yet. By the end of the set-up it has become 30 experience.
        GrowSystem.SetUserData(new UserGrow());
        ItemSystem.userdata.userItemDict.Clear();
        var systems = Engine.Objects.Scenes.Create("growth");
        systems.Add<ItemSystem>();
        ItemControl.GainItem("item_generic_xp", 30);
        grow = systems.Add<GrowSystem>();
        Complete(grow.Init());
    }

    [Fact]
    public void KnowHowBecomesExperienceAndNothingElse()
    {
        // Must be taken before the gain, as it holds the state to compare with;
        // CompleteExperienceChange fills in the rest. 30 + 150 = 180, level 1 takes 100 of it, and
        // 80 remain on level 2.
        GrowCharacterExperienceChange change = grow.CaptureExperienceChange(150);
        ItemControl.GainItem("item_generic_xp", 150);
        grow.CompleteExperienceChange(change);

        Assert.Equal((1, 30, 2, 80), (change.previousLevel, change.previousExperience, change.currentLevel, change.currentExperience));
        Assert.Equal(0, ItemControl.GetItemNum("item_generic_xp"));
    }

    [Fact]
    public void RewardsAreTakenOnceAndOnlyWhereTheHeroStands()
    {
        // At turn 1 and level 1, a level not yet reached and a turn not yet begun are both
        // refused.
        Assert.False(grow.TryClaimFree(1, 2));
        Assert.False(grow.TryClaimFree(2, 1));
        Assert.True(grow.TryClaimFree(1, 1));
        Assert.False(grow.TryClaimFree(1, 1));
        Assert.Equal(new GrowAttributeTotals(0, 2, 0), grow.GetAttributeTotals());
        // Each call is reached only because the one before it answered false, so all four are
        // really tried.
        Assert.False(grow.TryPlayAdAndClaim(1, 1) || grow.TryUnlockAdSkip(GrowAdSkipType.Permanent) || grow.RequestIAP() || grow.TryReincarnate());
    }

    [Fact]
    public void SkippingFilmsPaysWhatWasMissed()
    {
        (GrowSystem.userdata.growTurn, GrowSystem.userdata.growLevel) = (2, 20);
        // The skip for this turn lets the film reward be taken without a film, and it ends with
        // the rebirth.
        Assert.True(grow.TryUnlockAdSkip(GrowAdSkipType.CurrentTurn));
        Assert.True(grow.TryPlayAdAndClaim(2, 3));
        Assert.True(grow.TryReincarnate());
        Assert.False(grow.HasAdSkipForCurrentTurn);
        // Replaces what the rebirth left pending with known numbers, so that the sum below can be
        // checked exactly: the permanent skip moves them into the totals and leaves none waiting.
        GrowSystem.userdata.pendingAdAttributeTotals = new(10, 6, 0);
        GrowAttributeTotals before = grow.GetAttributeTotals();

        Assert.True(grow.TryUnlockAdSkip(GrowAdSkipType.Permanent));

        Assert.Equal(before.Add(new GrowAttributeTotals(10, 6, 0)), grow.GetAttributeTotals());
        Assert.Equal(default, grow.GetPendingAdAttributeTotals());
    }
}
