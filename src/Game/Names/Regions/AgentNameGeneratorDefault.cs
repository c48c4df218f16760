using System.Globalization;
using System.Text.RegularExpressions;
using static HammerHatch.Names.AgentNameGeneratorUtil;

namespace HammerHatch.Names;

/// <summary>The names that players have who never chose one: "TidyCooper4821".</summary>
public static partial class AgentNameGeneratorDefault
{
    private const int Tries = 16;

    public static string GetName(int id) => GetNameInfo(id).displayName;

    public static AgentNameInfo GetNameInfo(int id) => AgentNameInfo.In("en", BuildFittedName(id, BuildNumber(id)));

    /// <summary>A name as pages write it: those that the game gave read better word by word, all others stay as they are.</summary>
    public static string WithSpaces(string name) => GivenName().Replace(name, "$1 $2 $3");

    [GeneratedRegex("^([A-Z][a-z]+)([A-Z][a-z]+)([1-9][0-9]{3})$")]
    private static partial Regex GivenName();

    /// <summary>Takes other words until they fit, and in the end only one.</summary>
    private static string BuildFittedName(int id, string number)
    {
        string adjective = PickRoot(DefaultWords.Adjectives, id, 1409, 1423), noun = PickRoot(DefaultWords.Nouns, id, 1433, 1447);
        for (int k = 0; k < Tries; k++)
        {
            if (FitsTextElementLimit(adjective + noun + number, MaximumDisplayNameTextElements)) return adjective + noun + number;
            adjective = PickRoot(DefaultWords.Adjectives, id, 1440 + 31 * k, 1460 + 37 * k);
            noun = PickRoot(DefaultWords.Nouns, id, 1474 + 41 * k, 1490 + 43 * k);
        }
        return FitDisplayName(adjective + noun + number, noun + number, adjective + number);
    }

    private static string BuildNumber(int id) => (PositiveMod(Mix(id, 1471, 1481), 9000) + 1000).ToString(CultureInfo.InvariantCulture);

    private static string PickRoot(string[] pool, int id, int firstSalt, int secondSalt) => pool[PositiveMod(Mix(id, firstSalt, secondSalt), pool.Length)];

    private static int Mix(int id, int firstSalt, int secondSalt) => Hash(Hash(id, firstSalt), secondSalt);
}
