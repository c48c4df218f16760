namespace HammerHatch.Sdk;

// Notifications. Numbers in times are read from a fixed place, as for items.
public static partial class KVDText
{
    public const string PushClock = "day-"; // 4 characters: "day-21-30"
    public const string PushDays = "days-"; // 5: "days-2-9-0"
    public const string PushWeek = "week-"; // 5: "week-7-12"
    public const string PushDate = "date-"; // 5: "date-202701010900"
    public const string PushDateFormat = "yyyyMMddHHmm";
    public const string PushTitle = "title"; // key in INFO and in 0x802
    public const string PushText = "text";
    public const string PushId = "id";
    public const string PushDelay = "delay";
    public const string PushRepeat = "repeat";
    public const string PushStyle = "push"; // style of its events
    public const string PushDenied = "denied"; // second fixed answer to 0x801
    public const string OldPushId = "push_id"; // older variant, with PushTitle
    public const string OldPushContent = "content";
    public const string OldPushInterval = "interval";
    public const string OldPushStart = "start";
    public const string OldPushLoop = "loop"; // Yes or No
}
