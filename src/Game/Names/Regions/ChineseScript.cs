/*
 * Gathers the word tables and the base number of one Chinese script under common property names,
 * so code that is handed a ChineseScript can build names without asking which script it has. The
 * two shared instances, Simplified and Traditional, point at the Cn and Tw tables of ChineseWords.
 * The properties are required and init-only: an instance that leaves one out does not compile, and
 * none can be reassigned later, though the arrays they point to are not read-only.
 */
using static HammerHatch.Names.ChineseWords;

namespace HammerHatch.Names;

/// <summary>What Chinese names are made from in one of the two scripts.</summary>
internal sealed class ChineseScript
{
    public static readonly ChineseScript Simplified = new()
    {
        Salt = 201, Nature = CnNature, Cute = CnCute, Animal = CnAnimal, Food = CnFood, Prefix = CnPrefix,
        WuxiaFull = CnWuxiaFull, WuxiaWord = CnWuxiaWord, WuxiaPlace = CnWuxiaPlace,
        HumorFull = CnHumorFull, HumorTopic = CnHumorTopic, HumorRole = CnHumorRole,
        AbsurdVerb = CnAbsurdVerb, AbsurdThing = CnAbsurdThing, AbsurdGoal = CnAbsurdGoal,
        SocialPrefix = CnSocialPrefix, SocialSuffix = CnSocialSuffix,
        InfluencerPrefix = CnInfluencerPrefix, InfluencerCore = CnInfluencerCore, InfluencerSuffix = CnInfluencerSuffix,
    };

    /// <summary>
    /// The same place holds different words in the two scripts: the first nature word is 晨霧 here
    /// and 晚风 in Simplified. Changing a table or the Salt here leaves simplified names as they are.
    /// </summary>
    public static readonly ChineseScript Traditional = new()
    {
        Salt = 301, Nature = TwNature, Cute = TwCute, Animal = TwAnimal, Food = TwFood, Prefix = TwPrefix,
        WuxiaFull = TwWuxiaFull, WuxiaWord = TwWuxiaWord, WuxiaPlace = TwWuxiaPlace,
        HumorFull = TwHumorFull, HumorTopic = TwHumorTopic, HumorRole = TwHumorRole,
        AbsurdVerb = TwAbsurdVerb, AbsurdThing = TwAbsurdThing, AbsurdGoal = TwAbsurdGoal,
        SocialPrefix = TwSocialPrefix, SocialSuffix = TwSocialSuffix,
        InfluencerPrefix = TwInfluencerPrefix, InfluencerCore = TwInfluencerCore, InfluencerSuffix = TwInfluencerSuffix,
    };

    /// <summary>Where the numbers behind its picks begin.</summary>
    public required int Salt { get; init; }

    public required string[] Nature { get; init; }

    /// <summary>Doubled words.</summary>
    public required string[] Cute { get; init; }

    public required string[] Animal { get; init; }

    public required string[] Food { get; init; }

    public required string[] Prefix { get; init; }

    /// <summary>Whole phrases of wandering swordsmen.</summary>
    public required string[] WuxiaFull { get; init; }

    /// <summary>Their trades.</summary>
    public required string[] WuxiaWord { get; init; }

    /// <summary>Where they come from.</summary>
    public required string[] WuxiaPlace { get; init; }

    /// <summary>Whole jokes.</summary>
    public required string[] HumorFull { get; init; }

    /// <summary>
    /// Pastimes that make a mock title with a role behind them: 午睡 and 冠军 give a napping champion.
    /// </summary>
    public required string[] HumorTopic { get; init; }

    public required string[] HumorRole { get; init; }

    /// <summary>
    /// Verb, thing and goal read as one phrase in that order: 骑着, 水桶, 去上班 is riding a bucket to
    /// work.
    /// </summary>
    public required string[] AbsurdVerb { get; init; }

    public required string[] AbsurdThing { get; init; }

    public required string[] AbsurdGoal { get; init; }

    public required string[] SocialPrefix { get; init; }

    public required string[] SocialSuffix { get; init; }

    /// <summary>
    /// Prefix, core and suffix also follow one another: 深夜, 木匠, 日记 is a late-night carpenter's
    /// diary.
    /// </summary>
    public required string[] InfluencerPrefix { get; init; }

    public required string[] InfluencerCore { get; init; }

    public required string[] InfluencerSuffix { get; init; }
}
