/*
 * Checks which modules the program adds to the game for a product mode and a tool setting. Two
 * tests start the workbench as a process of its own and judge it by its output and exit code,
 * because assemblies once loaded into the test process stay there. The last one asks Additions
 * directly and compares the types of the modules it returns.
 */
using System.Diagnostics;
using HammerHatch.DevTools;
using HammerHatch.Engine.Content;
using HammerHatch.Program;

namespace HammerHatch.Sdk.Tests;

/// <summary>What the program puts on top of the game.</summary>
public sealed class AdditionTests
{
    /// <summary>In a process of its own: this one has loaded everything.</summary>
    [Theory]
    [InlineData(null, false, false)]
    [InlineData("DevOffline", false, true)]
    [InlineData("Dev", true, true)]
    public void PlayersHaveNeitherToolsNorPublisher(string? mode, bool sdk, bool tools)
    {
        // Without a mode the option is left out altogether, which shows what a player's start
        // loads.
        string[] command = [Path.Combine(AppContext.BaseDirectory, "workbench.dll"), "loaded", .. mode == null ? Array.Empty<string>() : ["--mode", mode]];
        using Process run = Process.Start(new ProcessStartInfo("dotnet", command) { RedirectStandardOutput = true })!;
        // Read to the end before waiting for the exit: a process whose output pipe is full would
        // block and never end.
        string[] loaded = run.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries);
        run.WaitForExit();
        Assert.Contains("HammerHatch.Game", loaded);
        Assert.Equal(sdk, loaded.Contains("HammerHatch.Sdk"));
        Assert.Equal(tools, loaded.Contains("HammerHatch.DevTools"));
        Assert.Equal(tools, loaded.Any(static line => line.StartsWith("tool ", StringComparison.Ordinal)));
        // Under Dev the exit code is left open; only what was loaded counts there.
        if (mode != "Dev") Assert.Equal(0, run.ExitCode);
    }

    /// <summary>The whole game on the publisher's SDK, with a stand-in for its native part and with a silent one.</summary>
    [Fact]
    public void TheGameRunsOnThePublishersServices()
    {
        using Process run = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "workbench.dll"), "sim", "operations"]) { RedirectStandardOutput = true })!;
        string said = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        // What the run printed becomes the message of a failure.
        Assert.True(run.ExitCode == 0, said);
    }

    /// <summary>
    /// The order counts as well: the SDK comes before the tools. The tools need both a development
    /// mode and the switch, so Sandbox gets nothing and Release only the SDK, even with the switch
    /// on. Rows without types expect an empty list.
    /// </summary>
    [Theory]
    [InlineData(ProductMode.DevOffline, DebugTool.On, typeof(DevToolsModule))]
    [InlineData(ProductMode.DevOffline, DebugTool.Off)]
    [InlineData(ProductMode.Sandbox, DebugTool.On)]
    [InlineData(ProductMode.Dev, DebugTool.On, typeof(SdkModule), typeof(DevToolsModule))]
    [InlineData(ProductMode.Release, DebugTool.On, typeof(SdkModule))]
    public void TheConfigurationChooses(ProductMode mode, DebugTool tools, params Type[] expected) =>
        Assert.Equal(expected, Additions.For(new GameConfigAsset { productMode = mode, debugTool = tools }, ContentFolder.Find()).Select(module => module.GetType()));
}
