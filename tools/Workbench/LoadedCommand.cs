/*
 * Starts the game with a temporary data folder, runs it to its home and prints two sorted lists.
 * The tool components are collected while the game still runs, the loaded assemblies after it has
 * been disposed. The exit code is 0 if home was reached and 1 if not.
 */
using HammerHatch.Program;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Workbench;

/// <summary>
/// Starts the game in this process, without a window, and tells which of the project's assemblies that took, and which parts of tools stand
/// in its scenes.
/// </summary>
internal static class LoadedCommand
{
    public static int Run(string[] args)
    {
        string? name = Arguments.Text(args, "--mode");
        ProductMode mode = ProductMode.Sandbox;
        // Letter case counts in the name. A wrong one throws before the folder is created, so
        // nothing is left behind.
        if (name != null && !Enum.TryParse(name, out mode)) throw new ArgumentsException($"there is no mode '{name}'");
        Log.ToConsole = false;
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;
        bool isHome;
        using (GameProgram game = GameProgram.Start(new GameProgramOptions
        {
            DataFolder = folder,
            Additions = Additions.For,
            Configure = config =>
            {
                // Without --mode the configuration stays as it is; the Sandbox set above is not
                // applied.
                if (name != null) (config.productMode, config.debugTool) = (mode, DebugTool.On);
            },
        }))
        {
            isHome = game.RunHome();
            foreach (string part in game.Runtime.Scenes.FindAll<Component>().Select(static part => part.GetType()).Where(IsOfTools).Select(static type => type.Name).Distinct().Order(StringComparer.Ordinal))
                Console.WriteLine("tool " + part);
        }
        // Waits for the end of the using block, as the game has its data here until then.
        Directory.Delete(folder, recursive: true);
        foreach (string assembly in AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetName().Name ?? "").Where(assembly => assembly.StartsWith("HammerHatch", StringComparison.Ordinal)).Order())
            Console.WriteLine(assembly);
        return isHome ? 0 : 1;
    }

    /// <summary>
    /// Subclasses of DebugMenuBase count under any name; other parts need a name like ToolBar,
    /// while one like TooltipView is left out.
    /// </summary>
    private static bool IsOfTools(Type part) => part.IsSubclassOf(typeof(DebugMenuBase))
        || part.Name.StartsWith("Tool", StringComparison.Ordinal) && !part.Name.StartsWith("Tooltip", StringComparison.Ordinal);
}
