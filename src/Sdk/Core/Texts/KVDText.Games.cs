namespace HammerHatch.Sdk;

// Achievements, rankings, links and shared tasks.
public static partial class KVDText
{
    public const string AchievementId = "id";
    public const string AchievementSteps = "steps";
    public const string RankingId = "ranking_id"; // 0x1211, 0x1212
    public const string RankingStart = "start";
    public const string RankingEnd = "end";
    public const string RankingScores = "scores";
    public const string RankingExtra = "extends_info";
    public const string ScoreSeparator = ",";
    public const string LinkType = "type"; // deep-link key
    public const string LinkValue = "value"; // deep-link key
    public const string LinkCustom = "custom";
    public const string LinkGift = "gift";
    public const string LinkEvent = "event";
    public const string LinkOpen = "open"; // type that is only logged
    public const string LinkEventName = "deep_link"; // stands under CustomName, the data under CustomValue: EventName is taken
    public const string TaskDone = "200"; // success code of 0x1603
    public const string ShareText = "text"; // 0x204, 0x1602
    public const string ShareTitle = "title"; // second key of 0x204
    public const string ShareUrl = "url";
    public const string ShareTask = "task_id";
}
