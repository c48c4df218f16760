/*
 * Turns an id into a Japanese name with its language code and font group. PickTone rolls one of
 * eight tones, the builder of that tone joins words by the band of its own roll, and
 * ApplyLengthProfile has the last word: it rolls a limit for the id and replaces or cuts what does
 * not fit. A builder may therefore return names of any length. The tone goes along to that last
 * step, which treats ChuunibyouDark differently.
 */
using static HammerHatch.Names.AgentNameGeneratorUtil;
using static HammerHatch.Names.JapaneseWords;

namespace HammerHatch.Names;

/// <summary>Japanese names, most of them short. The numbers behind picks and rolls decide every name: they never change.</summary>
public static class AgentNameGeneratorJapanese
{
    /// <summary>What is left out of names that are too long.</summary>
    private const string Optional = "（）の_-・";

    /// <summary>
    /// The order here is not that of the bands in PickTone, and the values are matched by name
    /// only.
    /// </summary>
    private enum JapaneseTone
    {
        KatakanaCool = 0,
        HiraganaSoft = 1,
        KanjiStyle = 2,
        MixedCreative = 3,
        RomajiCasual = 4,
        ChuunibyouDark = 5,
        ShortTag = 6,
        RealNet = 7,
    }

    public static string GetName(int id) => GetNameInfo(id).displayName;

    public static AgentNameInfo GetNameInfo(int id)
    {
        JapaneseTone tone = PickTone(id);
        return AgentNameInfo.In("ja", ApplyLengthProfile(id, tone, tone switch
        {
            JapaneseTone.KatakanaCool => BuildKatakanaCool(id),
            JapaneseTone.HiraganaSoft => BuildHiraganaSoft(id),
            JapaneseTone.KanjiStyle => BuildKanjiStyle(id),
            JapaneseTone.MixedCreative => BuildMixedCreative(id),
            JapaneseTone.RomajiCasual => BuildRomajiCasual(id),
            JapaneseTone.ChuunibyouDark => BuildChuunibyouDark(id),
            JapaneseTone.ShortTag => BuildShortTag(id),
            _ => BuildRealNet(id),
        }));
    }

    /// <summary>
    /// The shares are 34, 22, 8, 14, 10, 7, 4 and 1 of a hundred, from top to bottom. Only a roll
    /// of 99 gives ChuunibyouDark.
    /// </summary>
    private static JapaneseTone PickTone(int id) => Roll(id, 501) switch
    {
        < 34 => JapaneseTone.RealNet,
        < 56 => JapaneseTone.HiraganaSoft,
        < 64 => JapaneseTone.ShortTag,
        < 78 => JapaneseTone.RomajiCasual,
        < 88 => JapaneseTone.KatakanaCool,
        < 95 => JapaneseTone.MixedCreative,
        < 99 => JapaneseTone.KanjiStyle,
        _ => JapaneseTone.ChuunibyouDark,
    };

    private static string BuildKatakanaCool(int id)
    {
        string cool = Pick(KataCool, id, 513), adjective = Pick(KataAdj, id, 517), other = PickKataAnimalOrFood(id, 521);
        // A cool word stands alone in the first and the last band, 30 + 8 = 38 of a hundred.
        return Roll(id, 511) switch
        {
            < 30 => cool,
            < 52 => adjective + cool,
            < 68 => other,
            < 82 => adjective + other,
            < 92 => cool + other,
            _ => cool,
        };
    }

    private static string BuildHiraganaSoft(int id)
    {
        string nature = Pick(HiraNature, id, 533), doubled = Pick(HiraDouble, id, 537), animal = Pick(HiraAnimal, id, 539);
        string food = Pick(HiraFood, id, 541), suffix = Pick(HiraSuffix, id, 545);
        // Rolls below 58 give a single word; from there on the same words return with a suffix,
        // for 42 of a hundred.
        return Roll(id, 531) switch
        {
            < 20 => nature,
            < 35 => doubled,
            < 48 => animal,
            < 58 => food,
            < 70 => nature + suffix,
            < 80 => animal + suffix,
            < 90 => food + suffix,
            _ => doubled + suffix,
        };
    }

    private static string BuildKanjiStyle(int id)
    {
        string single = Pick(KanjiSingle, id, 553), compound = Pick(KanjiCompound, id, 557);
        // The second single character is picked with its own salt, so it can equal the first. The
        // joint "の" may be taken out again by ApplyLengthProfile, which leaves both words side by
        // side.
        return Roll(id, 551) switch
        {
            < 30 => single,
            < 58 => compound,
            < 74 => single + Pick(KanjiSingle, id, 555),
            < 88 => single + "の" + compound,
            _ => compound,
        };
    }

    private static string BuildMixedCreative(int id)
    {
        string cool = Pick(KataCool, id, 573), animal = Pick(KataAnimal, id, 575), nature = Pick(HiraNature, id, 577);
        string single = Pick(KanjiSingle, id, 581), suffix = Pick(HiraSuffix, id, 585);
        // The underscore form has a band of one, the roll 94 alone, between the wider bands around
        // it.
        return Roll(id, 571) switch
        {
            < 14 => nature + animal,
            < 26 => animal + suffix,
            < 38 => single + "の" + animal,
            < 48 => cool + suffix,
            < 58 => Pick(KanjiCompound, id, 583) + suffix,
            < 68 => Pick(HiraAnimal, id, 579) + single,
            < 78 => nature + "の" + single,
            < 88 => Pick(HiraFood, id, 589) + animal,
            < 94 => Pick(JaOshiTarget, id, 595) + Pick(JaOshiPhrase, id, 597),
            < 95 => nature + "_" + Pick(RomajiWord, id, 591).ToLowerInvariant(),
            _ => single + cool,
        };
    }

    private static string BuildRomajiCasual(int id)
    {
        string word = Pick(RomajiWord, id, 593), second = Pick(RomajiWord, id, 597), small = word.ToLowerInvariant();
        // The small word alone takes 30 + 6 = 36 of a hundred. The tag is picked with 601, and 603
        // decides how it is joined.
        return Roll(id, 591) switch
        {
            < 30 => small,
            < 50 => word,
            < 64 => small + second.ToLowerInvariant(),
            < 76 => word + second,
            < 86 => small + PickJaTag(id, 603, Pick(JaTag, id, 601)),
            < 94 => small + Pick(JaLuckyNums, id, 599),
            _ => small,
        };
    }

    private static string BuildChuunibyouDark(int id)
    {
        string prefix = Pick(ChuPrefix, id, 613), core = Pick(ChuCore, id, 617), suffix = Pick(ChuSuffix, id, 623), compound = Pick(KanjiCompound, id, 627);
        // A core of three letters with a flavor of two has seven with its brackets. Where the
        // limit is five, only the brackets go and the flavor stays.
        return Roll(id, 611) switch
        {
            < 22 => prefix + core,
            < 40 => core + suffix,
            < 54 => prefix + core + suffix,
            < 66 => compound + "の" + core,
            < 78 => core + Pick(ChuCore, id, 619),
            < 90 => $"{core}（{Pick(ChuFlavor, id, 631)}）",
            _ => prefix + compound,
        };
    }

    private static string BuildShortTag(int id)
    {
        string kana = Pick(JaShortKana, id, 643), romaji = Pick(JaShortRomaji, id, 647), tag = Pick(JaTag, id, 651), lucky = Pick(JaLuckyNums, id, 653);
        // Despite the tone these forms are not bound to be short: tags, numbers and phrases add to
        // the length, and the limit is applied afterwards.
        return Roll(id, 641) switch
        {
            < 20 => kana,
            < 34 => romaji,
            < 48 => kana + PickJaTag(id, 655, tag),
            < 60 => romaji + PickJaTag(id, 657, tag),
            < 70 => kana + lucky,
            < 78 => romaji + lucky,
            < 86 => Pick(JaOshiTarget, id, 659) + Pick(JaOshiPhrase, id, 661),
            < 93 => Pick(JaOldCore, id, 663) + Pick(JaOldSuffix, id, 665),
            _ => Pick(JaModernCore, id, 667),
        };
    }

    private static string BuildRealNet(int id)
    {
        string prefix = Pick(JaRealPrefix, id, 673), core = Pick(JaRealCore, id, 677), suffix = Pick(JaRealSuffix, id, 679), kana = Pick(JaShortKana, id, 681);
        // A prefix is used by the bands of 18, 14 and 8, together 40 of a hundred; the kana word
        // appears only in the form with "勢" and in the last one.
        return Roll(id, 671) switch
        {
            < 22 => core,
            < 40 => prefix + core,
            < 56 => core + suffix,
            < 70 => prefix + core + suffix,
            < 82 => kana + "勢",
            < 92 => Pick(JaOshiTarget, id, 683) + Pick(JaOshiPhrase, id, 685),
            _ => prefix + kana,
        };
    }

    /// <summary>
    /// Animals take 60 of a hundred. The roll is 2000 above the salt: for 521 it uses 2521, then
    /// picks an animal at 521 or a food at 532.
    /// </summary>
    private static string PickKataAnimalOrFood(int id, int salt) => Roll(id, salt + 2000) < 60 ? Pick(KataAnimal, id, salt) : Pick(KataFood, id, salt + 11);

    /// <summary>
    /// The tag is mostly joined directly; 3 rolls of a hundred put an underscore before it and 2 a
    /// hyphen, and both are dropped if the name is too long.
    /// </summary>
    private static string PickJaTag(int id, int salt, string tag) => Roll(id, salt) switch
    {
        < 95 => tag,
        < 98 => "_" + tag,
        _ => "-" + tag,
    };

    /// <summary>Two names in five have room for five letters, most others for eight. What is longer loses its joints, or makes way for a short one.</summary>
    private static string ApplyLengthProfile(int id, JapaneseTone tone, string rawName)
    {
        // The profile is kept beside the limit because it also selects the substitutes below. A
        // roll of 39 allows 5, 40 allows 8 and 75 allows 12, so these bands and those of the
        // candidates must move together.
        int profile = Roll(id, 881), limit = profile switch { < 40 => 5, < 75 => 8, _ => 12 };
        if (FitsTextElementLimit(rawName, limit)) return rawName;
        // Letters are removed wherever they stand, so a "の" inside a word goes as well as one
        // between two words.
        string stripped = string.Concat(rawName.Where(letter => !Optional.Contains(letter)));
        // The order of the list is the order of preference: the name without its joints comes
        // first, as it keeps the words that were built.
        List<string> candidates = [stripped];
        // This core is a fresh pick with its own salt, not the one in the name. It stands before
        // the general substitutes so that a dark name stays dark if the core fits.
        if (tone == JapaneseTone.ChuunibyouDark && profile < 75) candidates.Add(Pick(ChuCore, id, 889));

        string kana = Pick(JaShortKana, id, 891), romaji = Pick(JaShortRomaji, id, 893), lucky = Pick(JaLuckyNums, id, 895);
        candidates.AddRange(profile switch
        {
            < 40 => [kana, romaji],
            < 75 => [kana + lucky, romaji + lucky, Pick(JaRealCore, id, 897)],
            _ => [kana + Pick(JaRealSuffix, id, 899)],
        });
        // Find returns the first candidate within the limit, or null if none is; only then is the
        // stripped name cut.
        return candidates.Find(name => FitsTextElementLimit(name, limit)) ?? TruncateTextElements(stripped, limit);
    }
}
