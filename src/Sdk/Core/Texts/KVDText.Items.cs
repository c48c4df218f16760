namespace HammerHatch.Sdk;

// Items, tags and activity windows. Numbers in times are read from a fixed place, so the lengths of these prefixes are part of the format.
public static partial class KVDText
{
    public const string Link = "url"; // INFO key of "selfPromtion"
    public const string ExtraKept = "ops_extra_"; // + group or id: kept extra parameter
    public const string Extra = "ops_extra"; // the extra parameter in events
    public const string TagPair = ":"; // between id and kind of a tag
    public const string TagActive = "active"; // kind: window set up
    public const string TagBought = "buy"; // kind
    public const string TagShown = "over"; // kind: show over; first kind of an item's TAG
    public const string TagOwned = "owned"; // kind: second kind of an item's TAG
    public const string Now = "now"; // time text
    public const string DayOffset = "dayoffset-"; // 10 characters: "dayoffset-1-9"
    public const string Clock = "day-"; // 4: "day-9-30"
    public const string Week = "week-"; // 5: "week-1-9"
    public const string MonthEnd = "month-end"; // time text
    public const string Month = "month-"; // 6: "month-1-9"
    public const string Date = "date-"; // 5: "date-20270101-9"
    public const string WindowCreated = "create"; // kinds of the window event
    public const string WindowStarted = "start";
    public const string WindowCooling = "cooldown";
    public const string WindowAgain = "again"; // after a cool-down
    public const string WindowAtOnce = "again_now";
    public const string WindowNext = "next"; // at the next occurrence
    public const string WindowReactivated = "reactivate";
    public const string WindowForced = "force_end";
    public const string WindowMoved = "next_day";
}
