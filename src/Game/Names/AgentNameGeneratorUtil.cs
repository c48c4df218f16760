namespace HammerHatch.Names;

/// <summary>
/// What all makers of names share: picks that depend on nothing but an id and a salt, and fitting a name into the room it has. All
/// sums wrap around at 32 bits.
/// </summary>
public static class AgentNameGeneratorUtil
{
    /// <summary>Longest name that is shown, in text elements.</summary>
    public const int MaximumDisplayNameTextElements = 16;

    private const string Separators = "_-. ";

    public static int Hash(int value, int salt)
    {
        unchecked
        {
            int x = value * 73856093 ^ salt * 19349663;
            x ^= x << 13;
            x ^= x >> 17;
            return x ^ x << 5;
        }
    }

    /// <summary>32 bits of a text, never negative.</summary>
    public static int StableHash(string? value) => (int)(TextHash.Of(value) & 0x7FFFFFFF);

    /// <summary>The rest of a division, of the value's bits without a sign.</summary>
    public static int PositiveMod(int value, int mod) => mod < 1 ? 0 : (int)((uint)value % (uint)mod);

    /// <summary>A number from 0 to 99.</summary>
    internal static int Roll(int id, int salt) => PositiveMod(Hash(id, salt), 100);

    public static string Pick(string[] pool, int id, int salt) => pool[PositiveMod(Hash(id, salt), pool.Length)];

    /// <summary>From the common pool, and once in so many times from the rare one.</summary>
    public static string PickMixed(string[] commonPool, string[] rarePool, int id, int salt, int commonWeight) =>
        PositiveMod(Hash(id, salt + 1000), commonWeight + 1) < commonWeight ? Pick(commonPool, id, salt) : Pick(rarePool, id, salt + 31);

    public static string PickSeparator(int id, int salt, bool allowNone) => (Roll(id, salt), allowNone) switch
    {
        ( < 35, false) => "_",
        ( < 70, false) => ".",
        (_, false) => "-",
        ( < 94, true) => "",
        ( < 96, true) => "_",
        ( < 98, true) => ".",
        _ => "-",
    };

    /// <summary>Letters in turns large and small.</summary>
    public static string ApplyAlternatingCase(string rawName, int id)
    {
        bool isUpper = (Hash(id, 0) & 1) != 0;
        return string.Create(rawName.Length, (rawName, isUpper), static (letters, from) =>
        {
            bool upper = from.isUpper;
            for (int i = 0; i < letters.Length; i++)
            {
                char letter = from.rawName[i];
                if (char.IsLetter(letter))
                {
                    letter = upper ? char.ToUpperInvariant(letter) : char.ToLowerInvariant(letter);
                    upper = !upper;
                }
                letters[i] = letter;
            }
        });
    }

    public static int GetTextElementCount(string? value) => TextElements.Count(value);

    public static bool FitsTextElementLimit(string? value, int maximumLength) => TextElements.Count(value) <= maximumLength;

    public static string TruncateTextElements(string? value, int maximumLength) =>
        maximumLength < 1 || string.IsNullOrEmpty(value) ? "" : TextElements.Take(value, maximumLength);

    /// <summary>The name written in one.</summary>
    public static string RemoveOptionalSeparators(string? value) =>
        string.IsNullOrEmpty(value) ? "" : string.Concat(value.Where(letter => !Separators.Contains(letter)));

    /// <summary>The name if there is room for it, else written in one, else the first substitute that fits, else its beginning.</summary>
    public static string FitDisplayName(string? value, params string?[]? shortCandidates)
    {
        if (FitsTextElementLimit(value, MaximumDisplayNameTextElements)) return value ?? "";
        string compact = RemoveOptionalSeparators(value);
        if (FitsTextElementLimit(compact, MaximumDisplayNameTextElements)) return compact;
        return Array.Find(shortCandidates ?? [], name => !string.IsNullOrWhiteSpace(name) && FitsTextElementLimit(name, MaximumDisplayNameTextElements))
            ?? TruncateTextElements(compact, MaximumDisplayNameTextElements);
    }

    /// <summary>Joins both; where there is no room, the root gives way.</summary>
    public static string AppendSuffixWithinLimit(string? root, string? suffix)
    {
        suffix ??= "";
        int room = MaximumDisplayNameTextElements - GetTextElementCount(suffix);
        if (room < 1) return TruncateTextElements(suffix, MaximumDisplayNameTextElements);
        string beginning = string.IsNullOrWhiteSpace(root) ? "Player" : root.Trim();
        return TruncateTextElements(beginning, room).TrimEnd(' ', '_', '-', '.') + suffix;
    }
}
