namespace HammerHatch.Ui;

/// <summary>Closes one opening of the transit cover.</summary>
public sealed class TransitHandle(SceneObject page, int version)
{
    private SceneObject? page = page;

    /// <summary>Ends when the cover is gone, or at once if somebody opened it anew. A second call does nothing.</summary>
    public Task CloseAsync()
    {
        SceneObject? opened = page;
        page = null;
        return opened == null ? Task.CompletedTask : TransitControl.CloseTransit(opened, version);
    }
}
