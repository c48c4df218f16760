namespace HammerHatch.Engine.Runtime;

/// <summary>Heavy work that must not hold up a picture: reading drawings, joining texts, writing the save.</summary>
public static class Worker
{
    /// <summary>
    /// Does all such work at once, inside the call. For programs without a picture: tests and simulations then take the same steps in
    /// every run, and none ends while work is still under way.
    /// </summary>
    public static bool IsInline { get; set; }

    /// <summary>Runs a function beside the frame loop.</summary>
    public static Task<T> Run<T>(Func<T> work)
    {
        if (!IsInline) return Task.Run(work);
        try { return Task.FromResult(work()); }
        catch (Exception exception) { return Task.FromException<T>(exception); }
    }

    /// <inheritdoc cref="Run{T}"/>
    public static Task Run(Action work) => Run<object?>(() =>
    {
        work();
        return null;
    });
}
