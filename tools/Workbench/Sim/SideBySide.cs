using System.Diagnostics;

namespace HammerHatch.Workbench.Sim;

/// <summary>Runs parts of a simulation at the same time: a process has one game.</summary>
internal static class SideBySide
{
    /// <param name="parts">The arguments of each.</param>
    /// <returns>All that they print, line by line.</returns>
    /// <exception cref="InvalidOperationException">One of them fails.</exception>
    public static IReadOnlyList<string> Run(IEnumerable<string[]> parts)
    {
        Process[] processes = [.. parts.Select(static args => Process.Start(new ProcessStartInfo("dotnet", [typeof(SideBySide).Assembly.Location, "sim", .. args]) { RedirectStandardOutput = true })!)];
        string[] texts = [.. processes.Select(static process => process.StandardOutput.ReadToEndAsync()).ToArray().Select(static text => text.GetAwaiter().GetResult())];
        foreach (Process process in processes)
        {
            process.WaitForExit();
            if (process.ExitCode != 0) throw new InvalidOperationException("A part could not be measured.");
            process.Dispose();
        }
        return [.. texts.SelectMany(static text => text.Split('\n', StringSplitOptions.RemoveEmptyEntries))];
    }
}
