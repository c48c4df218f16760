using System.Diagnostics;
using System.Globalization;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Ends the game again and again while it saves, from outside and without warning. Each start must find the last state that was
/// reported as saved, or the one that was being written; never an older one, and never parts of two.
/// </summary>
internal static class KillSim
{
    /// <summary>Makes the program the one that is killed.</summary>
    public const string SaverFlag = "--save-until-killed";

    private const int Records = 2000;
    private const long Start = 1_767_225_600;

    public static int Run(int kills, int seed)
    {
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-kill-").FullName;
        var random = new Random(seed);
        int saved = 0, wrong = 0, last = 0, next = 0;
        try
        {
            for (int i = 0; i <= kills; i++)
            {
                using Process game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillSim).Assembly.Location, "sim", "core", SaverFlag, folder]) { RedirectStandardOutput = true })!;
                string? found = game.StandardOutput.ReadLine();
                int number = found?.StartsWith("found ", StringComparison.Ordinal) == true ? int.Parse(found[6..], CultureInfo.InvariantCulture) : -1;
                if (number == saved) last++;
                else if (number == saved + 1) next++;
                else
                {
                    wrong++;
                    Console.WriteLine($"start {i}: state {saved} was saved, but this was found: {found ?? "nothing"}");
                }

                // Some end before their first save, most in the middle of a later one.
                game.WaitForExit(random.Next(80));
                game.Kill();
                saved = Math.Max(saved, number);
                while (game.StandardOutput.ReadLine() is { } line)
                    if (line.StartsWith("saved ", StringComparison.Ordinal)) saved = int.Parse(line[6..], CultureInfo.InvariantCulture);
                game.WaitForExit();
            }
        }
        finally { Directory.Delete(folder, recursive: true); }
        Console.WriteLine($"killed {kills} times after {saved} saves: {last} starts found the last state, {next} the one being written, {wrong} another");
        return wrong == 0 ? 0 : 1;
    }

    /// <summary>Saves one state after the other and reports each; ends only from outside.</summary>
    public static int SaveUntilKilled(string folder)
    {
        Ledger ledger = new();
        UserDataManager.Register("SimLedger", () => ledger, record => ledger = record);
        using var game = new CoreGame(folder, Start);
        Console.WriteLine(ledger.IsWhole(ItemSystem.userdata) ? $"found {ledger.number}" : $"found parts of several states near {ledger.number}");
        while (true)
        {
            ledger.MoveOn();
            ItemSystem.userdata.userItemDict[ItemConstant.CURRENCY_CREDIT] = ledger.number;
            Task<bool> save = game.Saver.SaveNowAsync("sim");
            game.Complete(save);
            if (!save.GetAwaiter().GetResult()) return 1;
            Console.WriteLine($"saved {ledger.number}");
        }
    }

    /// <summary>A record as large as a long game's, in which every part tells the number of its state.</summary>
    private sealed class Ledger
    {
        public int number { get; set; }

        public List<string> pages { get; set; } = [];

        public void MoveOn()
        {
            number++;
            pages = [.. Enumerable.Range(0, Records).Select(i => $"page {i} of state {number}, with as many letters as a piece of gear has in its record")];
        }

        public bool IsWhole(UserItem items) =>
            number == 0 || (items.userItemDict.GetValueOrDefault(ItemConstant.CURRENCY_CREDIT) == number && pages.Count == Records
                && pages.All(page => page.Contains($"state {number},", StringComparison.Ordinal)));
    }
}
