using System.Diagnostics;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Bench;

/// <summary>This program as players have the game, for measurements that need a process of their own.</summary>
internal static class PlayersBuild
{
    private static string? program;

    /// <summary>Runs a part of the bench in such a process.</summary>
    /// <returns>What it printed, line by line as it comes.</returns>
    public static IEnumerable<string> Run(params string[] arguments)
    {
        program ??= Publish() ?? typeof(PlayersBuild).Assembly.Location;
        var start = new ProcessStartInfo("dotnet", [program, "bench", .. arguments]) { RedirectStandardOutput = true };
        start.Environment.TryAdd("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1"); // as "./play" does
        start.Environment.TryAdd("DOTNET_TieredPGO", "0"); // as the game's project does
        using Process run = Process.Start(start)!;
        while (run.StandardOutput.ReadLine() is { } line) yield return line;
        run.WaitForExit();
    }

    /// <summary>"./play" starts a game that was compiled ahead, which takes a third less time than a plain build.</summary>
    /// <returns>Such a build of this program; null where there can be none.</returns>
    private static string? Publish()
    {
        string repository = Path.GetDirectoryName(ContentFolder.Find().Root)!, folder = Path.Combine(repository, "artifacts", "bench");
        string[] arguments =
        [
            "publish", Path.Combine(repository, "tools", "Workbench"), "-c", "Release", "-o", folder, "-p:WithContent=false", "-p:PublishReadyToRun=true", "-v", "q", "-nologo",
            "-nodeReuse:false", "-p:UseSharedCompilation=false", // a build server left behind would hold the output open
        ];
        using Process build = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        string said = build.StandardOutput.ReadToEnd();
        build.WaitForExit();
        if (build.ExitCode == 0) return Path.Combine(folder, "workbench.dll");
        Console.WriteLine("bench: the game cannot be compiled ahead here, so a plain build is measured, which starts slower and takes more memory");
        Console.WriteLine(said.Trim());
        return null;
    }
}
