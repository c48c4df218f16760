/*
 * Turns an id into a Russian or Ukrainian name with its language code and font group. PickRussian
 * settles the language, and BuildByStyle then joins words from that language's lists in one of
 * nine forms, fits the result and last of all changes its case. Prefixes, number jokes and tags
 * come from the same lists for both languages.
 */
using System.Globalization;
using static HammerHatch.Names.AgentNameGeneratorUtil;
using static HammerHatch.Names.CyrillicWords;

namespace HammerHatch.Names;

/// <summary>Russian and Ukrainian names. The numbers behind picks and rolls decide every name: they never change.</summary>
public static class AgentNameGeneratorCyrillic
{
    /// <summary>Of a hundred names; the others are Ukrainian.</summary>
    private const int RUSSIAN_WEIGHT = 78;

    public static string GetName(int id) => GetNameInfo(id).displayName;

    public static AgentNameInfo GetNameInfo(int id) => PickRussian(id)
        ? AgentNameInfo.In("ru", BuildByStyle(id, RuFirst, RuLast, RuWord, 701))
        : AgentNameInfo.In("uk", BuildByStyle(id, UkFirst, UkLast, UkWord, 801));

    /// <summary>
    /// Rolls 0 to 77 are Russian, 78 and above Ukrainian. GetNameInfo asks here too, so both agree
    /// for an id.
    /// </summary>
    public static bool PickRussian(int id) => Roll(id, 311) < RUSSIAN_WEIGHT;

    private static string BuildByStyle(int id, string[] firstNames, string[] lastNames, string[] words, int salt)
    {
        string first = Pick(firstNames, id, salt + 11), last = Pick(lastNames, id, salt + 23), word = Pick(words, id, salt + 37);
        string prefix = Pick(RuPrefix, id, salt + 53), meme = Pick(RuMemeNumber, id, salt + 59);
        // The remainder 0 to 89 plus 10 gives 10 to 99, so the number has two digits.
        string number = (PositiveMod(Hash(id, salt + 97), 90) + 10).ToString(CultureInfo.InvariantCulture);
        // The nine forms share the ids about evenly. The third takes a first letter, so no first
        // name may be empty.
        string name = PositiveMod(Hash(id, salt + 101), 9) switch
        {
            0 => $"{first} {last}",
            1 => first + last + number,
            2 => $"{first[0]}.{last}",
            3 => word + number,
            4 => word + PickSeparator(id, salt + 151, allowNone: true) + Pick(CyrillicTag, id, salt + 43),
            5 => prefix + word,
            6 => word + meme,
            7 => first + meme,
            _ => prefix + first,
        };
        // Case comes after fitting, so whichever candidate is kept is styled as well.
        return ApplyCaseStyle(id, FitDisplayName(name, word, first, last, prefix + word), salt + 173);
    }

    private static string ApplyCaseStyle(int id, string name, int salt) => Roll(id, salt) switch
    {
        < 78 => name,
        < 94 => name.ToLowerInvariant(),
        < 99 => name.ToUpperInvariant(),
        _ => ApplyAlternatingCase(name, id),
    };
}
