/*
 * Finds the command that the first argument names and runs it with the rest. The public Run
 * searches the table, and the private Run checks the remaining words against the options of that
 * row before the command sees them. What comes back is the exit code: the command's own result, or
 * 2 when there is no such command or its arguments are refused.
 */
using HammerHatch.Workbench.Check;

namespace HammerHatch.Workbench;

/// <summary>What the workbench can do. A new command is one line in the table.</summary>
internal static class Commands
{
    private static readonly (string Name, string Help, string Options, Func<string[], int> Run)[] All =
    [
        ("check", "load all content and report every fault with file and line; --spoil makes every mistake once and tells which goes unnoticed", "--spoil", CheckCommand.Run),
        ("write", "write the tables that follow from recipes", "", Recipes.WriteCommand.Run),
        ("sim", "play a part of the game without a window", Sim.SimCommand.Options, Sim.SimCommand.Run),
        ("bench", "measure what must be fast", "", Bench.BenchCommand.Run),
        ("gallery", "show every widget, figure, effect, sound and text style", "", Gallery.GalleryCommand.Run),
        ("shot", "photograph a page of the running game", Shot.ShotCommand.Options, Shot.ShotCommand.Run),
        ("loaded", "start the game as players have it, or with --mode Dev, and list the project's assemblies that it loads", "--mode", LoadedCommand.Run),
    ];

    /// <summary>Runs the command that the first argument names with the rest of them.</summary>
    /// <returns>0, or the exit code of a fault.</returns>
    public static int Run(string[] args)
    {
        // Without arguments the name is empty, matches no row and ends in the list below with exit
        // code 2.
        string name = args.FirstOrDefault("");
        // Names must match exactly, in case too. A match means that there was a first argument, so
        // args[1..] cannot fail.
        foreach (var command in All)
            if (command.Name == name) return Run(name, command.Options, command.Run, args[1..]);

        if (name is not ("" or "help" or "--help")) Console.WriteLine($"workbench: there is no command '{name}'");
        foreach (var command in All) Console.WriteLine($"workbench {command.Name,-10} {command.Help}");
        // Asking for help succeeds. A missing or unknown name prints the same list but counts as a
        // fault.
        return name is "help" or "--help" ? 0 : 2;
    }

    private static int Run(string name, string options, Func<string[], int> run, string[] args)
    {
        // The command runs inside the try as well, so an ArgumentsException that it throws itself
        // also becomes one line and exit code 2. Other exceptions pass through.
        try
        {
            Arguments.Check(args, options);
            return run(args);
        }
        catch (ArgumentsException fault)
        {
            Console.WriteLine($"workbench {name}: {fault.Message}");
            return 2;
        }
    }
}
