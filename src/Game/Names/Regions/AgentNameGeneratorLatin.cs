/*
 * Turns an id into a name in one of five languages. PickStyle hashes the id to a row of Languages,
 * and that row's code, base number and word tables drive all that follows. BuildLanguage rolls a
 * tone, lets its builder join words from a Draw, fits the result to the display length and then
 * settles its letter case. Picks and rolls after the choice of language add the row's Salt to
 * their own number, so the same id draws differently in each language.
 */
using System.Globalization;
using static HammerHatch.Names.AgentNameGeneratorUtil;
using static HammerHatch.Names.LatinWords;

namespace HammerHatch.Names;

/// <summary>
/// Values are row numbers of Languages: PickStyle casts a remainder to a style and GetNameInfo
/// casts it back to an index. A style and its row must therefore keep the same place.
/// </summary>
public enum LatinStyle
{
    French = 0,
    German = 1,
    Spanish = 2,
    Portuguese = 3,
    Italian = 4,
}

/// <summary>French, German, Spanish, Portuguese and Italian names. The numbers behind picks and rolls decide every name: they never change.</summary>
public static class AgentNameGeneratorLatin
{
    /// <summary>In the order of the styles.</summary>
    private static readonly Language[] Languages =
    [
        new("fr", 301, FrFirst, FrLast, FrWord, FrMyth, FrMeme),
        new("de", 401, DeFirst, DeLast, DeWord, DeMyth, DeMeme),
        new("es", 501, EsFirst, EsLast, EsWord, EsMyth, EsMeme),
        new("pt", 601, PtFirst, PtLast, PtWord, PtMyth, PtMeme),
        new("it", 701, ItFirst, ItLast, ItWord, ItMyth, ItMeme),
    ];

    private enum LatinTone
    {
        Casual = 0,
        Gamer = 1,
        Mythic = 2,
        Meme = 3,
        Creative = 4,
    }

    public static string GetName(int id) => GetNameInfo(id).displayName;

    public static AgentNameInfo GetNameInfo(int id)
    {
        Language language = Languages[(int)PickStyle(id)];
        return AgentNameInfo.In(language.Code, BuildLanguage(id, language.Salt, new Draw(id, language)));
    }

    /// <summary>
    /// The bare 211 has no salt because the language is not known yet. A hash of 7 leaves 2 of five
    /// rows, Spanish, so "es" and salt 501. Another row would change the divisor, and with it the
    /// language of ids that already have one.
    /// </summary>
    public static LatinStyle PickStyle(int id) => (LatinStyle)PositiveMod(Hash(id, 211), Languages.Length);

    private static string BuildLanguage(int id, int salt, Draw words)
    {
        string name = PickTone(id, salt) switch
        {
            LatinTone.Casual => BuildCasual(id, salt, words),
            LatinTone.Gamer => BuildGamer(id, salt, words),
            LatinTone.Mythic => BuildMythic(id, salt, words),
            LatinTone.Meme => BuildMeme(id, salt, words),
            _ => BuildCreative(id, salt, words),
        };
        // Fitting comes before casing, so the case roll and its test for a space see the name that
        // will be shown, even if one of the other words took its place.
        return ApplyCaseStyle(id, FitDisplayName(name, words.First, words.Word, words.Myth, words.Meme, words.Last), salt + 173);
    }

    private static LatinTone PickTone(int id, int salt) => Roll(id, salt + 100) switch
    {
        < 40 => LatinTone.Casual,
        < 65 => LatinTone.Gamer,
        < 80 => LatinTone.Mythic,
        < 86 => LatinTone.Meme,
        _ => LatinTone.Creative,
    };

    /// <summary>
    /// The last argument of BuildOptionalNumber differs from arm to arm and decides just whether a
    /// number follows; which number it is comes from salt + 97 in each case. An arm with an
    /// optional number can thus still give the bare word.
    /// </summary>
    private static string BuildCasual(int id, int salt, Draw words)
    {
        string first = words.First, last = words.Last;
        return Roll(id, salt + 111) switch
        {
            < 22 => $"{first} {last}",
            < 40 => first + PickSeparator(id, salt + 151, allowNone: true) + last,
            < 58 => Lower(first),
            < 74 => Lower(first) + BuildOptionalNumber(id, salt, 211),
            < 76 => Lower($"{first}_{last}"),
            _ => first + BuildOptionalNumber(id, salt, 223),
        };
    }

    private static string BuildGamer(int id, int salt, Draw words)
    {
        string word = words.Word, tag = Pick(LatinTag, id, salt + 43), adjective = Pick(LatinAdj, id, salt + 47);
        return Roll(id, salt + 121) switch
        {
            < 22 => word + tag,
            < 38 => word + BuildOptionalNumber(id, salt, 231),
            < 55 => adjective + word,
            < 68 => words.Last + tag,
            < 78 => words.First + word,
            < 88 => word + PickSeparator(id, salt + 151, allowNone: true) + tag,
            _ => adjective + word + BuildOptionalNumber(id, salt, 233),
        };
    }

    private static string BuildMythic(int id, int salt, Draw words)
    {
        string myth = words.Myth;
        return Roll(id, salt + 141) switch
        {
            < 35 => myth,
            < 53 => myth + BuildOptionalNumber(id, salt, 241),
            < 72 => myth + Pick(LatinTag, id, salt + 43),
            < 86 => Lower(words.First + myth),
            _ => Lower(myth),
        };
    }

    private static string BuildMeme(int id, int salt, Draw words)
    {
        // The separator uses 155 here because 151, its number in BuildCasual and BuildGamer,
        // already rolls the shape of the name. Sharing it would tie each shape to certain
        // separators.
        string meme = words.Meme, word = words.Word, separator = PickSeparator(id, salt + 155, allowNone: true);
        return Roll(id, salt + 151) switch
        {
            < 26 => meme,
            < 44 => meme + Pick(LatinTag, id, salt + 43),
            < 58 => Lower(meme + separator + word),
            < 72 => Lower(words.First + separator + meme),
            < 84 => Lower(word + meme),
            _ => meme + BuildOptionalNumber(id, salt, 251),
        };
    }

    private static string BuildCreative(int id, int salt, Draw words)
    {
        string first = words.First, word = words.Word, myth = words.Myth, separator = PickSeparator(id, salt + 155, allowNone: true);
        return Roll(id, salt + 161) switch
        {
            < 22 => Lower(word + myth),
            < 42 => myth + separator + word,
            < 58 => Lower(first + myth + BuildOptionalNumber(id, salt, 261)),
            < 72 => word + Pick(LatinTag, id, salt + 43) + BuildOptionalNumber(id, salt, 263),
            < 85 => Lower(myth + word),
            _ => first + separator + word,
        };
    }

    /// <summary>Every fourth name has a number behind it.</summary>
    private static string BuildOptionalNumber(int id, int salt, int own) => Roll(id, salt + own) >= 76 ? PickSmartNumber(id, salt + 97) : "";

    /// <summary>
    /// Draws from year, repeat and lucky pools or makes a plain two-digit number. The "00" format
    /// keeps a leading zero: a year of 2004 leaves 4 and is written "04". In the last arm a
    /// remainder of 0 to 89 plus 10 gives 10 to 99. The invariant culture keeps the text
    /// independent of the machine's settings.
    /// </summary>
    private static string PickSmartNumber(int id, int salt)
    {
        return Roll(id, salt) switch
        {
            < 30 => From(BirthYears, 3).ToString(CultureInfo.InvariantCulture),
            < 56 => (From(BirthYears, 5) % 100).ToString("00", CultureInfo.InvariantCulture),
            < 74 => From(RepeatNums, 7).ToString("00", CultureInfo.InvariantCulture),
            < 90 => From(LuckyNums, 9).ToString(CultureInfo.InvariantCulture),
            _ => (PositiveMod(Hash(id, salt + 11), 90) + 10).ToString(CultureInfo.InvariantCulture),
        };

        // The place is a remainder by the pool's length, so the pool must not be empty, and
        // growing it moves old picks: a hash of 95 finds place 5 among 30 entries but place 2
        // among 31.
        int From(int[] pool, int step) => pool[PositiveMod(Hash(id, salt + step), pool.Length)];
    }

    /// <summary>
    /// A name with a space keeps its case without a roll. Names that a builder already lowered
    /// still pass through here and can come out in capitals or alternating case.
    /// </summary>
    private static string ApplyCaseStyle(int id, string name, int salt) => name.Contains(' ') ? name : Roll(id, salt) switch
    {
        < 68 => name,
        < 88 => Lower(name),
        < 96 => name.ToUpperInvariant(),
        _ => ApplyAlternatingCase(name, id),
    };

    /// <summary>
    /// The invariant culture matters for the letter I, which Turkish rules would lower to a dotless
    /// one, giving the same id another name on such a machine.
    /// </summary>
    private static string Lower(string text) => text.ToLowerInvariant();

    /// <summary>
    /// Salts lie 100 apart while the added numbers go beyond that, so sums can coincide: French 301
    /// + 211 and German 401 + 111 are both 512. That does no harm, as an id is built in a single
    /// language.
    /// </summary>
    private sealed record Language(string Code, int Salt, string[] FirstNames, string[] LastNames, string[] Words, string[] Myths, string[] Memes);

    /// <summary>The words of a language that fall to an id.</summary>
    private readonly struct Draw(int id, Language language)
    {
        /// <summary>
        /// Words are picked anew at each read from the same arguments, not stored, so what a
        /// builder joined and what BuildLanguage offers for fitting are the same words.
        /// </summary>
        public string First => Pick(language.FirstNames, id, language.Salt + 11);

        public string Last => Pick(language.LastNames, id, language.Salt + 23);

        public string Word => Pick(language.Words, id, language.Salt + 37);

        public string Myth => Pick(language.Myths, id, language.Salt + 61);

        public string Meme => Pick(language.Memes, id, language.Salt + 67);
    }
}
