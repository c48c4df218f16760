/*
 * Turns an id into an English name. Three ids of a hundred get a short name and one gets
 * gibberish, and these are returned as built. The others roll a tone, whose builder joins words;
 * the result then passes ApplyEnglishLengthProfile and after it ApplyEnglishNameStyle. First and
 * Last use fixed salts, so an id keeps the same first and last name in every builder and when its
 * name is shortened.
 */
using System.Globalization;
using static HammerHatch.Names.AgentNameGeneratorUtil;
using static HammerHatch.Names.EnglishWords;

namespace HammerHatch.Names;

/// <summary>
/// English names as people give them to themselves: from their own names, from play and from jokes; now and then only a few letters.
/// The numbers behind a roll are its salt, and with the bands they decide every name: they never change.
/// </summary>
public static class AgentNameGeneratorEnglish
{
    /// <summary>
    /// The values are only matched by name; the limits in PickTone decide the shares.
    /// </summary>
    private enum EnglishNameTone
    {
        RealHandle = 0,
        Casual = 1,
        Gamer = 2,
        Meme = 3,
    }

    public static string GetName(int id) => GetNameInfo(id).displayName;

    /// <summary>
    /// Length goes before style because the style step passes over names with a space, and
    /// shortening may have taken that space away.
    /// </summary>
    public static AgentNameInfo GetNameInfo(int id) => AgentNameInfo.In("en", Roll(id, 3) switch
    {
        < 3 => BuildShortName(id),
        3 => BuildGibberish(id),
        _ => ApplyEnglishNameStyle(id, ApplyEnglishLengthProfile(id, PickTone(id) switch
        {
            EnglishNameTone.RealHandle => BuildRealHandle(id),
            EnglishNameTone.Casual => BuildCasualName(id),
            EnglishNameTone.Gamer => BuildGamerName(id),
            _ => BuildMemeName(id),
        })),
    });

    /// <summary>
    /// The shares are 48, 30, 18 and 4 of a hundred; a roll of 77 is still Casual, 78 is Gamer.
    /// </summary>
    private static EnglishNameTone PickTone(int id) => Roll(id, 101) switch
    {
        < 48 => EnglishNameTone.RealHandle,
        < 78 => EnglishNameTone.Casual,
        < 96 => EnglishNameTone.Gamer,
        _ => EnglishNameTone.Meme,
    };

    private static string BuildRealHandle(int id)
    {
        string f = Lower(First(id)), l = Lower(Last(id)), n = Lower(PickEnglishNoun(id, 47));
        string prefix = Pick(EnHandlePrefix, id, 79), suffix = Pick(EnHandleSuffix, id, 83), separator = PickEnglishSeparator(id, 151, allowNone: true);
        // First name, last name and noun are lowered beforehand, while prefix and suffix stay as
        // their lists have them. The separator is empty for 93 rolls of a hundred, so the forms
        // that use it mostly look like those without.
        return Roll(id, 109) switch
        {
            < 16 => f + l,
            < 30 => f + BuildOptionalNum(id, 205),
            < 44 => prefix + f,
            < 56 => f + suffix,
            < 68 => prefix + separator + f,
            < 80 => f + separator + l,
            < 90 => n + suffix,
            _ => f + n,
        };
    }

    private static string BuildCasualName(int id)
    {
        string first = First(id), last = Last(id), f = Lower(first), l = Lower(last);
        // Capitals survive only in the forms that use first and last unlowered; where a number may
        // follow, Lower is put around the whole and leaves the digits alone.
        return Roll(id, 111) switch
        {
            < 16 => $"{first} {last}",
            < 30 => first + PickEnglishSeparator(id, 151, allowNone: true) + last,
            < 44 => f,
            < 54 => $"{f} {l}",
            < 66 => Lower(first + BuildOptionalNum(id, 211)),
            < 68 => $"{f}_{l}",
            < 86 => Lower(first + last + BuildOptionalNum(id, 215)),
            _ => $"{first} {last}{BuildOptionalNum(id, 219)}",
        };
    }

    private static string BuildGamerName(int id)
    {
        string adjective = Pick(EnAdj, id, 37), noun = PickEnglishNoun(id, 47), mythic = Pick(EnMythic, id, 41), tag = Pick(EnTag, id, 59);
        // The separator between adjective and noun must not be empty here, as the band before
        // already writes the two in one.
        return Roll(id, 121) switch
        {
            < 10 => $"{adjective} {noun}",
            < 18 => adjective + noun,
            < 26 => adjective + PickEnglishSeparator(id, 149, allowNone: false) + noun,
            < 34 => noun + tag,
            < 40 => $"{Last(id)} {tag}",
            < 48 => Lower(First(id) + noun),
            < 56 => mythic,
            < 64 => Lower($"{adjective} {mythic}"),
            < 72 => Lower(adjective + mythic),
            < 80 => $"{noun} {tag}",
            < 88 => Lower(adjective + noun + BuildOptionalNum(id, 231)),
            _ => noun + BuildOptionalNum(id, 237),
        };
    }

    private static string BuildMemeName(int id)
    {
        string prefix = Pick(EnNetPrefix, id, 67), word = Pick(EnNetWord, id, 71), suffix = Pick(EnNetSuffix, id, 73);
        string noun = PickEnglishNoun(id, 47), mythic = Pick(EnMythic, id, 41);
        // A ready-made joke is picked only for rolls below 14; in the other forms the noun, mythic
        // word or first name is the one this id has in the other tones as well.
        return Roll(id, 131) switch
        {
            < 14 => Pick(EnMemeFull, id, 251),
            < 26 => prefix + noun + BuildOptionalNum(id, 241),
            < 38 => word + suffix,
            < 48 => Lower($"{prefix} {First(id)}"),
            < 56 => prefix + noun,
            < 66 => Lower($"{First(id)} {suffix}"),
            < 76 => $"{word} {suffix}",
            < 86 => Lower(prefix + mythic),
            _ => Lower($"{mythic} {suffix}"),
        };
    }

    private static string BuildShortName(int id)
    {
        string name = Pick(EnShort, id, 303);
        // The number is certain in the middle band, unlike with BuildOptionalNum, which leaves it
        // out for most ids.
        return Roll(id, 301) switch
        {
            < 50 => name,
            < 75 => name + PickSmartNumber(id, 307),
            _ => name.ToUpperInvariant(),
        };
    }

    /// <summary>
    /// The middle band repeats a piece 2 to 4 times, the last one a single letter 4 to 8 times:
    /// remainders 25 and 4 give eight times z.
    /// </summary>
    private static string BuildGibberish(int id) => Roll(id, 311) switch
    {
        < 40 => Pick(EnKeyboard, id, 313),
        < 80 => string.Concat(Enumerable.Repeat(Pick(EnRepeatBase, id, 317), PositiveMod(Hash(id, 319), 3) + 2)),
        _ => new string((char)('a' + PositiveMod(Hash(id, 321), 26)), PositiveMod(Hash(id, 323), 5) + 4),
    };

    private static string First(int id) => PickMixed(EnFirstCommon, EnFirstRare, id, 11, 5);

    private static string Last(int id) => PickMixed(EnLastCommon, EnLastRare, id, 23, 6);

    /// <summary>
    /// The list is rolled 2000 above the salt, apart from the word itself. With salt 47 a roll of
    /// 60 at 2047 leads to the animals, picked at 58.
    /// </summary>
    private static string PickEnglishNoun(int id, int salt) => Roll(id, salt + 2000) switch
    {
        < 42 => Pick(EnNoun, id, salt),
        < 50 => Pick(EnMythic, id, salt + 7),
        < 74 => Pick(EnAnimal, id, salt + 11),
        _ => Pick(EnFood, id, salt + 23),
    };

    /// <summary>A number such as people put behind their names.</summary>
    private static string PickSmartNumber(int id, int salt)
    {
        // Years appear whole or as two digits: 2005 % 100 is 5, which the format pads to 05. The
        // last band gives 10 to 99 and needs no padding.
        return Roll(id, salt) switch
        {
            < 28 => Number(BirthYears, 3).ToString(CultureInfo.InvariantCulture),
            < 55 => (Number(BirthYears, 5) % 100).ToString("00", CultureInfo.InvariantCulture),
            < 72 => Number(RepeatedNums, 7).ToString("00", CultureInfo.InvariantCulture),
            < 88 => Number(LuckyNums, 9).ToString(CultureInfo.InvariantCulture),
            _ => (PositiveMod(Hash(id, salt + 11), 90) + 10).ToString(CultureInfo.InvariantCulture),
        };

        // The remainder by the pool's length is the index, so a pool must not be empty, and adding
        // or removing an entry changes which number many ids get.
        int Number(int[] pool, int step) => pool[PositiveMod(Hash(id, salt + step), pool.Length)];
    }

    /// <summary>
    /// Without allowNone the shares are 35, 30 and 35 for dot, underscore and hyphen; with it 93 of
    /// a hundred get nothing. A roll of 40 gives an underscore in the first case and an empty
    /// string in the second.
    /// </summary>
    private static string PickEnglishSeparator(int id, int salt, bool allowNone) => (Roll(id, salt), allowNone) switch
    {
        ( < 35, false) => ".",
        ( < 65, false) => "_",
        (_, false) => "-",
        ( < 93, true) => "",
        ( < 96, true) => "_",
        ( < 98, true) => ".",
        _ => "-",
    };

    /// <summary>
    /// The salt given only decides whether a number appears, for 22 rolls of a hundred. The number
    /// itself uses salt 97 throughout, so an id has the same one in every form.
    /// </summary>
    private static string BuildOptionalNum(int id, int salt) => Roll(id, salt) >= 78 ? PickSmartNumber(id, 97) : "";

    /// <summary>Most names are short: a longer one is written in one, makes way for the first name with a number, or is cut.</summary>
    private static string ApplyEnglishLengthProfile(int id, string rawName)
    {
        // The limits 10, 14 and 16 fall to 25, 55 and 20 of a hundred ids.
        int limit = Roll(id, 167) switch { < 25 => 10, < 80 => 14, _ => 16 };
        if (rawName.Length <= limit) return rawName;
        string compact = RemoveOptionalSeparators(rawName);
        if (compact.Length <= limit) return compact;
        // With a limit of 10, "Emma Clarkson" has 13 characters and 12 without its space, so it
        // becomes something like "emma42". A first name of nine letters would make 11, and then
        // the compact form is cut; it is known to be longer than the limit, so the range is valid.
        string candidate = Lower(First(id)) + (PositiveMod(Hash(id, 305), 90) + 10).ToString(CultureInfo.InvariantCulture);
        return candidate.Length <= limit ? candidate : compact[..limit];
    }

    private static string ApplyEnglishNameStyle(int id, string name) => name.Contains(' ') ? name : Roll(id, 173) switch
    {
        < 78 => name,
        < 94 => Lower(name),
        < 98 => name.ToUpperInvariant(),
        _ => ApplyAlternatingCase(name, id),
    };

    private static string Lower(string text) => text.ToLowerInvariant();
}
