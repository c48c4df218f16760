using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// Makes one mistake of each kind in each field of each kind of row, and tells which of them no check notices. What is accepted is no
/// mistake: a number that its property allows (see OrZero and AnyNumber), one of a pair such as a place or a range, a field that other
/// rows leave out or that stands alone with what it begins with, a new name that nobody asks for, words for those who read the tables, and
/// enemies that come twice.
/// </summary>
internal static class SpoilCommand
{
    /// <summary>Fields for people, which the program does not look at.</summary>
    private static readonly string[] ForPeople = ["description", "note", "battleGearName"];

    /// <summary>Fields by which something is called itself.</summary>
    private static readonly string[] OwnNames = ["Name", "nodeId", "ruleKey", "milestoneName"];

    /// <summary>Those that look at tables, the quick ones first.</summary>
    private static readonly IContentCheck[] Checks =
    [
        new TablesAreSound(), new GameStarts(), new RowsAreAlike(), new TextKeysExist(), new NamesExist(), new ContentIsNamed(), new CampaignIsWhole(),
        new CompanionsAreWhole(), new CoreTablesAreComplete(), new ErrandsAreWhole(), new FeaturesAreWhole(), new StoryIsWhole(), new GearIsForgeable(), new ShotsArrive(),
        new TunesAreWhole(),
    ];

    /// <param name="content">Stays as it is.</param>
    /// <param name="only">Parts of the names of files; none for all.</param>
    public static int Run(ContentFolder content, string[] only)
    {
        Log.ToConsole = false;
        using var copy = new ContentCopy(content);
        int told = 0, accepted = 0, unnoticed = 0;
        foreach (ContentFile file in content.Files("tables", ".json").Where(file => only.Length == 0 || only.Any(file.Name.Contains)))
        {
            foreach (Spoiled spoiled in Spoiling.Of(file))
            {
                copy.Write(file.Name, spoiled.Json);
                if (IsNoticed(copy.Folder)) told++;
                else if (IsAccepted(spoiled)) accepted++;
                else
                {
                    unnoticed++;
                    Console.WriteLine($"content/{file.Name}: '{spoiled.Row}' {spoiled.Where} {spoiled.Kind}: {spoiled.Was}");
                }
            }
            copy.Restore(file.Name);
        }
        Console.WriteLine($"spoil: {told} mistakes told, {accepted} accepted, {(unnoticed == 0 ? "none" : unnoticed)} unnoticed");
        return unnoticed == 0 ? 0 : 1;
    }

    private static bool IsNoticed(ContentFolder content)
    {
        using IDisposable reading = Faults.ReadInEnglish(static (_, _) => { });
        return Checks.Any(check => check.Find(content).Any());
    }

    private static bool IsAccepted(Spoiled spoiled) => spoiled.Kind switch
    {
        "missing" or "zero" or "negative" => true,
        "mistyped" => OwnNames.Concat(ForPeople).Any(field => spoiled.Where.EndsWith('.' + field, StringComparison.Ordinal)),
        _ => spoiled.Where.StartsWith("WavePatternData.", StringComparison.Ordinal),
    };
}
