/*
 * Prints made-up names for a human eye, or checks crowds of them, depending on whether a region is
 * given. With --region, Run lists a range of ids and their names. Without it, CheckCrowds first
 * compares the fixed numbers behind the names, then fills crowds for English and for each region
 * of the enum, and adds all faults into the exit code.
 */
using System.Globalization;
using HammerHatch.Names;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Sim;

/// <summary>Writes down names of made-up players, since the words deserve a human look, and checks crowds of them.</summary>
internal static class NamesSim
{
    /// <summary>As many as sit in a room of the arena.</summary>
    private const int Crowd = 49, GivenNames = 17, Crowds = 200;

    public static int Run(string[] args)
    {
        if (Arguments.Text(args, "--region") is not { } name) return CheckCrowds();
        var settings = AgentNameGenerator.CreateSettings();
        if (name != "English")
        {
            // The spelling must match in upper and lower case; an unknown region lists the known
            // ones and ends with 2, apart from the 1 of a failed check.
            if (!Enum.TryParse(name, out AgentNameRegion region))
            {
                Console.WriteLine("Regions: English, " + string.Join(", ", Enum.GetNames<AgentNameRegion>()));
                return 2;
            }
            settings.SetRegionWeights(0, new AgentNameRegionWeight(region, 1));
        }
        int first = Arguments.Number(args, "--from", 1);
        for (int id = first; id < first + Arguments.Number(args, "--count", 50); id++)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{id,8}  {settings.GetName(id),-18}  {settings.GetName(id, AgentNameStyle.DefaultGenerated)}"));
        return 0;
    }

    /// <summary>Non-zero where two people of a crowd have one name, or somebody has too long a name or none.</summary>
    private static int CheckCrowds()
    {
        // A wrong golden value fails the run even if all crowds are fine.
        int faults = CheckGoldenValues();
        // The leading null stands for English, which keeps the settings as they are created.
        foreach (AgentNameRegion? region in (AgentNameRegion?[])[null, .. Enum.GetValues<AgentNameRegion>()])
        {
            var settings = AgentNameGenerator.CreateSettings();
            if (region is { } foreign) settings.SetRegionWeights(0, new AgentNameRegionWeight(foreign, 1));
            int repeated = 0, misfits = 0, longest = 0;
            for (int crowd = 0; crowd < Crowds; crowd++)
            {
                // The ids run from "0:0" to "199:48" and are the same for each region and run, so
                // a reported fault can be repeated.
                string[] names = [.. AgentNamePopulationGenerator.Generate([.. Enumerable.Range(0, Crowd).Select(i => $"{crowd}:{i}")], settings, GivenNames).Select(person => person.displayName)];
                // Counts the surplus, ignoring case: three people called alike make 2. Names are
                // compared within one crowd, so the same name in two crowds is no fault.
                repeated += Crowd - names.Distinct(StringComparer.OrdinalIgnoreCase).Count();
                // The limit is in text elements, not chars, so a letter with combining marks
                // counts once.
                misfits += names.Count(one => string.IsNullOrWhiteSpace(one) || !AgentNameGeneratorUtil.FitsTextElementLimit(one, AgentNameGeneratorUtil.MaximumDisplayNameTextElements));
                longest = Math.Max(longest, names.Max(AgentNameGeneratorUtil.GetTextElementCount));
                if (crowd == 0) Console.WriteLine($"{region?.ToString() ?? "English"}: {string.Join(", ", names)}");
            }
            Console.WriteLine($"  {Crowds} crowds of {Crowd}: {repeated} repeated, {misfits} that do not fit, the longest has {longest} letters");
            faults += repeated + misfits;
        }
        return faults == 0 ? 0 : 1;
    }

    /// <summary>Every name and every made-up player hangs on these numbers.</summary>
    private static int CheckGoldenValues()
    {
        // The ranking is registered with fixed arguments so that its seed can be compared. Among
        // the values, the rest of -1 by 10 is 5 and not 9, because the same 32 bits without a sign
        // are 4294967295.
        const string board = "demo_agent_ranking";
        var ranking = new AgentRankingModule();
        ranking.RegisterLeaderboard(board, null, null, 1_700_000_000, null, 0);
        (string What, bool Holds)[] values =
        [
            ("hash of a text", AgentNameGeneratorUtil.StableHash("abc") == 440920331 && AgentNameGeneratorUtil.StableHash("") == 18652613),
            ("rest without a sign", AgentNameGeneratorUtil.PositiveMod(-1, 10) == 5),
            ("key of a draw", AgentDeterministicRandom.BuildKey(1, 0, 0, 0) == 0xA9F0685817C59161),
            ("mixed key", AgentDeterministicRandom.Mix(0xA9F0685817C59161) == 0xF6173163C0DF72A4),
            ("seed of a ranking", ranking.ExportReplayState(board).seed == 931480632),
        ];
        Console.WriteLine("golden values: " + string.Join(", ", values.Select(static value => value.What + (value.Holds ? " ok" : " WRONG"))));
        return values.Count(static value => !value.Holds);
    }
}
