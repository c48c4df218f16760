namespace HammerHatch.Ui;

/// <summary>One hold on the input lock. Disposing it again does nothing.</summary>
public sealed class ActingHandle : IDisposable
{
    private readonly string source;
    private ActingSystem? owner;

    internal ActingHandle(ActingSystem owner, string source) => (this.owner, this.source) = (owner, source);

    public void Dispose()
    {
        ActingSystem? held = owner;
        owner = null;
        if (held.Exists()) held.StopActing(source);
    }
}
