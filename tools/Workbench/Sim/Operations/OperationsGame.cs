using HammerHatch.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Start;

namespace HammerHatch.Workbench.Sim.Operations;

/// <summary>The game in Dev, with its errors counted.</summary>
internal sealed class OperationsGame : IDisposable
{
    private readonly string? ownFolder;
    private double asked;

    /// <param name="folder">Where its save lies; null for one that goes with the game.</param>
    public OperationsGame(int seed, Func<GameConfigAsset, ContentFolder, IEnumerable<GameModule>> additions, string? folder = null)
    {
        folder ??= ownFolder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        Program = GameProgram.Start(new GameProgramOptions
        {
            DataFolder = folder, Seed = seed, Additions = additions, Configure = config => (config.productMode, config.debugTool) = (ProductMode.Dev, DebugTool.Off),
        });
    }

    public LogFaults Faults { get; } = new();

    public GameProgram Program { get; }

    /// <summary>Seconds since the last wait.</summary>
    public double Passed => Time.UnscaledNow - asked;

    public void Wait(float seconds, float frame = 1 / 60f)
    {
        for (float time = 0; time < seconds; time += frame) Program.Runtime.Step(frame, draw: false);
        asked = Time.UnscaledNow;
    }

    /// <summary>Runs frames as long as real ones, for what other threads and servers take part in.</summary>
    /// <returns>False when it does not come true in time.</returns>
    public bool WaitFor(Func<bool> condition, float seconds)
    {
        for (float time = 0; !condition(); time += 1 / 60f)
        {
            if (time > seconds) return false;
#pragma warning disable RS0030 // a server needs real time, whatever the game's clock says
            Thread.Sleep(16);
#pragma warning restore RS0030
            Program.Runtime.Step(1 / 60f, draw: false);
        }
        return true;
    }

    public void Dispose()
    {
        Program.Dispose();
        Faults.Dispose();
        if (ownFolder != null) Directory.Delete(ownFolder, recursive: true);
    }
}
