using HammerHatch.Start;

namespace HammerHatch.Game.Tests.Core;

/// <summary>A running program without content: a fresh session with an event bus, a data folder of its own and its log kept.</summary>
public class TestGame : IDisposable
{
    private readonly List<string> lines = [];
    private readonly bool toConsole = Log.ToConsole;
    private readonly Dictionary<string, TaskCompletionSource> held = new(StringComparer.Ordinal);
    private readonly string folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;

    public TestGame()
    {
        Log.ToConsole = false;
        Log.Written += Keep;
        DataFolder.Path = folder;
        Runtime = new EngineRuntime();
        Runtime.Assets.BeforeLoad = BeforeLoad;
        Modules.Begin();
        LocalizationControl.InitializeRuntimeLocalization();
        Bus = Scenes.Create("bus").Add<EventManager>();
        lines.Clear();
    }

    public EngineRuntime Runtime { get; }

    public EventManager Bus { get; }

    /// <summary>What was logged since the last call.</summary>
    public string[] TakeLog()
    {
        lock (lines)
        {
            string[] taken = [.. lines];
            lines.Clear();
            return taken;
        }
    }

    /// <summary>Addresses in the order in which their loads began.</summary>
    public List<string> Loads { get; } = [];

    /// <summary>Lets loads of an address wait until <see cref="Release"/>.</summary>
    public void Hold(string address) => held[address] = new TaskCompletionSource();

    /// <summary>Lets the loads of an address go on, or fail with a fault; what waits for them goes on in this call.</summary>
    public void Release(string address, string? fault = null)
    {
        held.Remove(address, out TaskCompletionSource? gate);
        if (fault == null) gate!.SetResult();
        else gate!.SetException(new IOException(fault));
    }

    /// <summary>Runs frames of equal length.</summary>
    public void Frames(int count, float seconds = 0.05f)
    {
        for (int i = 0; i < count; i++) Runtime.Step(seconds, draw: false);
    }

    /// <summary>Runs short frames until a task on the frame loop has ended; work on other threads gets time to end.</summary>
    public T Complete<T>(Task<T> task)
    {
        Complete((Task)task);
        return task.GetAwaiter().GetResult();
    }

    public void Complete(Task task)
    {
        for (int i = 0; !task.IsCompleted && i < 5000; i++)
        {
            Runtime.Step(0.001f, draw: false);
            if (!task.IsCompleted) Thread.Sleep(1);
        }
        Assert.True(task.IsCompleted, "The task does not end.");
    }

    public virtual void Dispose()
    {
        if (EngineRuntime.IsRunning && EngineRuntime.Current == Runtime) Runtime.Quit();
        Log.Written -= Keep;
        Log.ToConsole = toConsole;
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    private Task BeforeLoad(string address)
    {
        Loads.Add(address);
        return held.TryGetValue(address, out TaskCompletionSource? gate) ? gate.Task : Task.CompletedTask;
    }

    private void Keep(string message, string trace, LogKind kind)
    {
        lock (lines) lines.Add(message);
    }
}
