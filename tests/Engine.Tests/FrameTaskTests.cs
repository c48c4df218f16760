/*
 * Runs async methods built with FrameTaskBuilder<> against an EngineRuntime that moves only when a
 * test steps it. Count waits frame by frame and Add joins two Counts, so the number of steps tells
 * when an answer is due. The tests check that moment, the way a fault comes out, and that a second
 * round of the same work allocates nothing.
 */
using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Tests;

public sealed class FrameTaskTests : IDisposable
{
    private readonly EngineRuntime runtime = new();

    public void Dispose() => runtime.Quit();

    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<int> Count(int frames)
    {
        if (frames < 0) throw new ArgumentOutOfRangeException(nameof(frames));
        for (int i = 0; i < frames; i++) await Wait.NextFrame();
        return frames;
    }

    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<int> Add(int first, int second)
    {
        // Both counts start before either is awaited, so they wait side by side: Add(3, 1) is done
        // after 3 frames, not 4.
        ValueTask<int> one = Count(first), other = Count(second);
        return await one + await other;
    }

    [Fact]
    public async Task Answers_at_once_or_after_its_frames_and_brings_its_faults()
    {
        Assert.True(Count(0).IsCompletedSuccessfully);
        // Count(-1) throws inside an async method, so the fault is kept in its ValueTask and comes
        // out of Add only once the 2 frames of the first count have passed.
        Task<int> sum = Add(3, 1).AsTask(), fault = Add(2, -1).AsTask();
        for (int i = 0; i < 4; i++)
        {
            // Looked at before each step: with i at 0, 1 and 2 the sum is still open, and after
            // the third step it is there.
            Assert.Equal(i == 3, sum.IsCompleted);
            runtime.Step(0.1f, draw: false);
        }
        Assert.Equal(4, await sum);
        await Assert.ThrowsAsync<ArgumentOutOfRangeException>(() => fault);
    }

    [Fact]
    public void Many_at_once_leave_no_garbage()
    {
        int answers = 0;
        var running = new Queue<ValueTask<int>>();
        // A first round lets the queue and whatever else is reused grow to its size, so that only
        // the steady state is measured.
        Work(100);
        Assert.Equal(0, Garbage.Of(() => Work(100)));
        Assert.True(answers > 0);

        void Work(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                // Add(3, k) takes the longer of 3 and k frames, so the one with k = 4 ends a frame
                // after its batch. Answers are taken from the head of the queue, each ValueTask
                // once, and those still open at the end are left for the next round.
                for (int k = 0; k < 5; k++) running.Enqueue(Add(3, k));
                runtime.Step(0.1f, draw: false);
                while (running.TryPeek(out ValueTask<int> next) && next.IsCompleted) answers += running.Dequeue().GetAwaiter().GetResult();
            }
        }
    }
}
