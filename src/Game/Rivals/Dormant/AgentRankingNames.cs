/*
 * Counts the names in use on one leaderboard and finds new ones that do not clash with them.
 * BuildUniqueNameInfo only proposes: it reads the counts but changes none, so a caller has to hand
 * the result to Register before asking for the next. Register and Unregister move the counts of
 * the whole display name and, for English, of its words. Register itself refuses nothing; the
 * checks are made only while a name is being proposed.
 */
using System.Globalization;
using HammerHatch.Names;
using static HammerHatch.Names.AgentNameGeneratorUtil;

namespace HammerHatch.Rivals;

/// <summary>The names on one leaderboard: none twice, and no English word too often.</summary>
internal sealed class AgentRankingNames(AgentRankingRuntimeContext context)
{
    /// <summary>
    /// Tries after the first name, so up to 25 are looked at before a number is used.
    /// </summary>
    public const int MaxNameRerollAttempts = 24;

    /// <summary>
    /// Both limits are compared with the uses already registered, and only more than the limit is
    /// refused.
    /// </summary>
    private const int MostTokenUses = 5, MostHotTokenUses = 2, ShortestToken = 3;
    private const string English = "en";

    /// <summary>Words that everybody wants.</summary>
    private static readonly HashSet<string> HotTokens = new(StringComparer.Ordinal) { "shadow", "wolf", "neo", "dark", "ghost", "nova", "vibe", "pro", "king", "main", "goat" };

    private readonly Dictionary<string, int> displayNameUseCount = new(StringComparer.Ordinal);
    private readonly Dictionary<string, int> englishTokenUseCount = new(StringComparer.Ordinal);
    /// <summary>
    /// Kept so that a change or a removal takes off the same name that was counted before.
    /// </summary>
    private readonly Dictionary<int, AgentNameInfo> registeredNamesByAgentId = [];

    public void Clear()
    {
        displayNameUseCount.Clear();
        englishTokenUseCount.Clear();
        registeredNamesByAgentId.Clear();
    }

    /// <summary>Remembers what somebody is called; a name that he had before is free again.</summary>
    public void Register(int agentId, AgentNameInfo name)
    {
        bool isKnown = registeredNamesByAgentId.TryGetValue(agentId, out AgentNameInfo before);
        registeredNamesByAgentId[agentId] = name;
        // The entry above already has a changed font group; the counts depend only on name and
        // language, so they stay.
        if (isKnown && before.displayName == name.displayName && before.languageCode == name.languageCode) return;
        if (isKnown) Count(before, -1);
        Count(name, 1);
    }

    /// <param name="current">His name now, for somebody who was never registered.</param>
    /// <returns>What he was called.</returns>
    public AgentNameInfo Unregister(int agentId, AgentNameInfo current)
    {
        if (!registeredNamesByAgentId.Remove(agentId, out AgentNameInfo name)) name = current;
        Count(name, -1);
        return name;
    }

    /// <summary>A name that nobody has. Others are tried before a number is put behind the first.</summary>
    public AgentNameInfo BuildUniqueNameInfo(int localID)
    {
        AgentNameInfo first = NormalizeNameInfo(BuildNameInfoById(localID));
        if (IsFree(first)) return first;
        for (int attempt = 1; attempt <= MaxNameRerollAttempts; attempt++)
        {
            AgentNameInfo candidate = NormalizeNameInfo(BuildNameInfoById(BuildRerollId(localID, attempt)));
            if (IsFree(candidate)) return candidate;
        }
        // Only the display name is checked here, not its words: a number adds no word, so an
        // overused first name could keep this loop from ending.
        for (int number = 100 + PositiveMod(Hash(localID, 9991), 900); ; number++)
        {
            string name = AppendSuffixWithinLimit(first.displayName, string.Create(CultureInfo.InvariantCulture, $"_{number}"));
            if (!IsDisplayNameUsed(name)) return first with { displayName = name };
        }
    }

    public static string NormalizeDisplayName(string? name) => FitDisplayName(string.IsNullOrWhiteSpace(name) ? "agent" : name.Trim());

    public static AgentNameInfo NormalizeNameInfo(AgentNameInfo info)
    {
        string language = string.IsNullOrWhiteSpace(info.languageCode) ? English : info.languageCode.Trim();
        // Looked up by the language settled just above, so a missing language gets the font for
        // English.
        string font = string.IsNullOrWhiteSpace(info.fontGroup) ? FontManager.GetFontByLanguageCode(language) : info.fontGroup.Trim();
        return new(NormalizeDisplayName(info.displayName), language, font);
    }

    /// <summary>
    /// Attempt 2 adds 8192 and a remainder of a hash salted with 7195. A sum past the range of int
    /// wraps around instead of throwing.
    /// </summary>
    private static int BuildRerollId(int localID, int attempt) => unchecked(localID + attempt * 4096 + PositiveMod(Hash(localID, 7001 + 97 * attempt), 500000));

    /// <summary>
    /// The owner's full name info comes first, then his plain name, taken as English, then the
    /// generator. A null plain name turns empty and ends as "agent" once normalized.
    /// </summary>
    private AgentNameInfo BuildNameInfoById(int id) =>
        context.getAgentNameInfo?.Invoke(id)
        ?? (context.getAgentName != null ? AgentNameInfo.In(English, context.getAgentName(id) ?? "") : AgentNameGenerator.GetNameInfo(id));

    private bool IsFree(AgentNameInfo name) => !IsDisplayNameUsed(name.displayName) && !IsOverusedEnglishName(name);

    private bool IsDisplayNameUsed(string name) => displayNameUseCount.ContainsKey(name);

    private bool IsOverusedEnglishName(AgentNameInfo name)
    {
        if (name.languageCode != English) return false;
        int uses = 0;
        foreach (string token in ExtractEnglishTokens(name.displayName))
        {
            int count = englishTokenUseCount.GetValueOrDefault(token);
            // With "wolf" in three registered names, 3 > 2 refuses a fourth, however rare its
            // other words are.
            if (count > MostHotTokenUses && HotTokens.Contains(token)) return true;
            uses += count;
        }
        // Uses are added up over the whole name: words with 3 and 2 uses make 5 and pass, 3 and 3
        // make 6 and do not.
        return uses > MostTokenUses;
    }

    private void Count(AgentNameInfo name, int change)
    {
        Count(displayNameUseCount, name.displayName, change);
        if (name.languageCode != English) return;
        foreach (string token in ExtractEnglishTokens(name.displayName)) Count(englishTokenUseCount, token, change);
    }

    /// <summary>
    /// An entry exists only while its count is above 0, which is why IsDisplayNameUsed need only
    /// look for the key. Taking one off a word that is not there leaves it absent, never negative.
    /// </summary>
    private static void Count(Dictionary<string, int> uses, string word, int change)
    {
        int count = uses.GetValueOrDefault(word) + change;
        if (count > 0) uses[word] = count;
        else uses.Remove(word);
    }

    /// <summary>Words of three letters and more, in small letters.</summary>
    private static List<string> ExtractEnglishTokens(string name)
    {
        List<string> tokens = [];
        for (int i = 0; i < name.Length;)
        {
            int begin = i;
            while (i < name.Length && char.IsLetter(name[i])) i++;
            // "Dark_Wolf99x" gives "dark" and "wolf", while "DarkWolf" stays one word. Small
            // letters are needed to match HotTokens, which is compared by exact case.
            if (i - begin >= ShortestToken) tokens.Add(name[begin..i].ToLowerInvariant());
            // On a character that is no letter the inner loop does not move, so this step keeps
            // the outer one from standing still.
            if (i == begin) i++;
        }
        return tokens;
    }
}
