/*
 * Tests the queue of guide tasks over the saved record that it fills. The tests add tasks singly,
 * as one-shots or in batches, then settle them with the outcome of their showing and read what
 * still waits from the record itself. That outcome decides whether a task leaves. Repair makes a
 * damaged record usable again.
 */
using HammerHatch.Guide;

namespace HammerHatch.Game.Tests.Guide;

public sealed class SequenceQueueTests
{
    private readonly UserSequenceTask record = new();
    private readonly SequenceQueue queue;

    /// <summary>
    /// The condition tells which tasks may still be shown; here it rejects only the id "gone".
    /// </summary>
    public SequenceQueueTests() => queue = new SequenceQueue(record, task => task.id != "gone");

    private string Waiting => string.Join(' ', record.listTask!.Select(task => task.id));

    [Fact]
    public void Nothing_waits_twice_and_once_means_once()
    {
        Assert.True(queue.Add(SequenceTaskArgs.Feature("grow")));
        Assert.False(queue.Add(SequenceTaskArgs.Feature("grow")));
        Assert.True(queue.AddOneShot("seen", SequenceTaskArgs.PlotSequence("praise")));
        // A one-shot is claimed by its own id, "seen", so another task under that id is refused as
        // well. The claim outlasts the task: after praise has been settled and removed, it still
        // cannot come back.
        Assert.False(queue.AddOneShot("seen", SequenceTaskArgs.PlotSequence("other")));

        queue.Settle(record.listTask![1], PresentationStatus.Completed);
        Assert.False(queue.AddOneShot("seen", SequenceTaskArgs.PlotSequence("praise")));
        Assert.Equal("grow", Waiting);
    }

    [Fact]
    public void A_batch_comes_whole_in_its_order_and_once()
    {
        var batch = new SequenceTaskBatch("settlement_1");
        // An empty batch is refused without using up its id, for the same batch is accepted once
        // it has tasks.
        Assert.False(queue.AddBatch(batch));
        batch.Add(SequenceTaskArgs.Feature("pet"));
        batch.Add(SequenceTaskArgs.PlotSequence("guide_pet"));
        Assert.True(queue.AddBatch(batch));
        Assert.False(queue.AddBatch(batch));
        Assert.Equal("pet guide_pet", Waiting);
    }

    /// <summary>
    /// Settle answers whether the queue may go on to the next task. A fatal failure removes the
    /// task, or it would block those behind it; a cancelled or retryable one stays for another try.
    /// </summary>
    [Theory]
    [InlineData(PresentationStatus.Completed, true, 0)]
    [InlineData(PresentationStatus.Skipped, true, 0)]
    [InlineData(PresentationStatus.FatalFailure, true, 0)]
    [InlineData(PresentationStatus.Cancelled, false, 1)]
    [InlineData(PresentationStatus.RetryableFailure, false, 1)]
    public void What_was_not_seen_stays(PresentationStatus status, bool goesOn, int left)
    {
        queue.Add(SequenceTaskArgs.Feature("pet"));
        Assert.Equal(goesOn, queue.Settle(queue.Head!, status));
        Assert.Equal(left, queue.Count);
    }

    [Fact]
    public void The_third_failure_gives_a_task_up()
    {
        queue.Add(SequenceTaskArgs.Feature("pet"));
        // The first two failures leave the task at the head. The third removes it, so a task that
        // keeps failing cannot hold up the queue for good.
        for (int i = 0; i < 3; i++) queue.Settle(queue.Head!, PresentationStatus.RetryableFailure);
        Assert.Equal(0, queue.Count);
    }

    [Fact]
    public void A_damaged_save_is_repaired()
    {
        // Goes through the faults in turn: no task, no id, a rejected id, a duplicate and an
        // unknown type. The last entry lacks only its side ids, so it is kept.
        record.listTask =
        [
            null!, new SequenceTaskArgs(), SequenceTaskArgs.Feature("gone"), SequenceTaskArgs.Feature("pet"), SequenceTaskArgs.Feature("pet"),
            new SequenceTaskArgs { id = "x", type = (SequenceTaskType)77 }, new SequenceTaskArgs { id = "fund", contextId = null!, oneShotId = null!, batchId = null! },
        ];
        record.listClaimedOneShotId = null;
        queue.Repair();
        Assert.Equal("pet fund", Waiting);
        // Shows that the missing list of claims was replaced, since claiming a one-shot needs it.
        Assert.True(queue.AddOneShot("seen", SequenceTaskArgs.Feature("afk")));
    }
}
