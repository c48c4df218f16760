/*
 * Checks the parts on which the simulated players rest: draws computed from keys alone, a clock
 * that turns timestamps into whole ticks, and a registry of records. Exact numbers are pinned for
 * the draws, as stored leaderboards count on getting the same ones again. Clock and registry are
 * driven past their limits, stored and restored.
 */
using HammerHatch.Game.Tests.Core;
using HammerHatch.Rivals;
using static HammerHatch.Rivals.AgentDeterministicRandom;

namespace HammerHatch.Game.Tests.Rivals;

/// <summary>Made-up players, the clock by which they play, and the draws that decide about them.</summary>
public sealed class AgentTests : TestGame
{
    [Fact]
    public void Draws_are_the_same_for_ever()
    {
        Assert.Equal(0xA9F0685817C59161, BuildKey(1, 0, 0, 0));
        Assert.Equal(0xF6173163C0DF72A4, Mix(BuildKey(1, 0, 0, 0)));
        // The upper 24 bits of the mixed key over 2^24, which a float holds exactly and which
        // stays below 1.
        Assert.Equal(0xF61731 / 16777216f, Value01(1, 0, 0, 0));
        Assert.Equal((0f, 3, 3, 440920331), (Value01(0, 0, 0, 0), Range(0, 0, 0, 0, 3, 9), Range(5, 6, 7, 8, 3, 3), StableHash("abc")));
        // The span does not fit an int; the upper end is still left out.
        Assert.InRange(Range(-1, -1, -1, -1, int.MinValue, int.MaxValue), int.MinValue, int.MaxValue - 1);
    }

    [Fact]
    public void The_clock_counts_whole_ticks_and_never_goes_back()
    {
        var clock = new AgentSimulationScheduler(1800);
        // The first timestamp only sets the start. 3599 seconds later one tick is full, one second
        // more fills the second, and going back to 100 changes nothing.
        Assert.Equal([0, 1, 1, 0], new long[] { 1000, 4599, 4600, 100 }.Select(clock.UpdateToTimestamp));
        Assert.Equal((4600L, 2L, 0L), (clock.LastTimestamp, clock.CurrentTick, clock.PendingElapsedSec));
        Assert.Equal(long.MaxValue / 1800, clock.AdvanceByDelta(long.MaxValue));
        // The time stops at the largest value instead of wrapping round.
        Assert.Equal(long.MaxValue, clock.LastTimestamp);

        AgentSimulationSchedulerState state = clock.ExportState();
        new AgentSimulationScheduler(1800).Restore(state, 0);
        Assert.Throws<InvalidOperationException>(() => new AgentSimulationScheduler(60).Restore(state, 0));
        // A state with an interval of 0 fits a clock of any interval.
        state.intervalSec = 0;
        new AgentSimulationScheduler(60).Restore(state, 0);
        state.schemaVersion = 2;
        Assert.Throws<NotSupportedException>(() => new AgentSimulationScheduler(60).Restore(state, 0));
    }

    [Fact]
    public void A_registry_keeps_its_records_and_undoes_what_fails()
    {
        var registry = new AgentRegistry(10);
        AgentRecord first = registry.Create(new AgentProfile { userName = "Otto" }, new AgentPersona("GOAT", 2, -1, 0.5f, 1));
        Assert.Equal((10, 1f, 0f), (first.AgentId, first.Persona.activeRate, first.Persona.shoppingRate));
        Assert.NotNull(first.Profile.avatarDynamic);
        // The record is changed in place, so whoever holds it sees the new profile.
        Assert.Same(first, registry.Register(new AgentRecord(10, new AgentProfile { userName = "Ida" }, default, 7), replaceExisting: true));
        Assert.Equal(("Ida", 7L), (first.Profile.userName, first.Revision));

        AgentRegistrySnapshot stored = registry.ExportSnapshot();
        stored.agents!.Add(new AgentRecordSnapshot { agentId = 10 });
        stored.agents.Add(new AgentRecordSnapshot { agentId = 40, profile = new AgentProfile { userName = "Lene" } });
        registry.Create(null, default);
        List<int> gone = [];
        registry.AgentRemoved += record => gone.Add(record.AgentId);
        registry.Restore(stored);
        Assert.Equal([11], gone);
        // The second row for id 10 is passed over, and the next id follows the highest one
        // restored, 40.
        Assert.Equal(("Ida", "Lene", 41), (registry.Get(10)!.Profile.userName, registry.Get(40)!.Profile.userName, registry.NextAgentId));

        registry.AgentAdded += static _ => throw new IOException();
        Assert.Throws<IOException>(() => registry.Create(null, default));
        // When a listener throws, the new record is taken out again and its id is not used up.
        Assert.Equal((2, 41), (registry.Count, registry.NextAgentId));
    }
}
