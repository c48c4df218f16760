using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>Runs all checks side by side and prints what they found, one line a fault.</summary>
internal static class CheckCommand
{
    public static int Run(string[] args)
    {
        if (args is ["--spoil", .. string[] only]) return SpoilCommand.Run(ContentFolder.Find(), only);
        ContentFolder content = args.Length > 0 ? new ContentFolder(args[0]) : ContentFolder.Find();
        List<DataProblem> problems = Find(content);
        foreach (DataProblem problem in problems) Console.WriteLine($"content/{problem}");
        Console.WriteLine($"check: {(problems.Count == 0 ? "no" : problems.Count)} fault{(problems.Count == 1 ? "" : "s")}");
        return problems.Count == 0 ? 0 : 1;
    }

    /// <summary>First the tables come up, since that changes what others would look at meanwhile.</summary>
    private static List<DataProblem> Find(ContentFolder content)
    {
        Log.ToConsole = false;
        using IDisposable reading = Faults.ReadInEnglish(static (_, _) => { });
        return
        [
            .. FindSafely(new GameStarts(), content)
                .Concat(Implementations.Of<IContentCheck>().Where(static check => check is not GameStarts).AsParallel().SelectMany(check => FindSafely(check, content)))
                .Distinct()
                .OrderBy(problem => problem.File, StringComparer.Ordinal).ThenBy(problem => problem.Line),
        ];
    }

    /// <summary>A check that breaks off is a fault itself, and must not hide what the others find.</summary>
    private static List<DataProblem> FindSafely(IContentCheck check, ContentFolder content)
    {
        var found = new List<DataProblem>();
        try { found.AddRange(check.Find(content)); }
        catch (Exception exception) { found.Add(new DataProblem("", 0, $"{check.GetType().Name} broke off: {exception}")); }
        return found;
    }
}
