namespace HammerHatch.Guide;

/// <summary>
/// Lets a page that covers the home stay until the queue shows something of its own in its place, so that nothing flashes between
/// the two. It always ends.
/// </summary>
public sealed class SequencePresentationHandoff
{
    private readonly TaskCompletionSource completion = new();

    internal SequencePresentationHandoff(bool isRequired)
    {
        if (!isRequired) completion.SetResult();
    }

    /// <summary>Ends when the queue's view is on the screen, or when there is nothing to wait for.</summary>
    public Task WaitAsync() => completion.Task;

    internal void Complete() => completion.TrySetResult();
}
