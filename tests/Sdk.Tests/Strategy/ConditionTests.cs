/*
 * Checks the small language of the strategy's conditions: terms in brackets, joined by commas,
 * that are read against an event or the player's data. The same notation serves three purposes,
 * each with its own theory: asking whether a condition holds, matching a request with the
 * parameters of a row, and writing to the player's fields. Each case makes a new stand, sets the
 * few player fields it needs and hands the text to the analyzer. Online takes the stand's place as
 * native part where terms ask for online values or installed programs.
 */
namespace HammerHatch.Sdk.Tests.Strategy;

public sealed class ConditionTests
{
    /// <summary>
    /// Holds one value of each kind that matters: an int, a double, a text and a long. Terms look
    /// here first and turn to the player only for names that are missing.
    /// </summary>
    private static readonly KVTable Event = new() { { "seven", 7 }, { "tenth", 0.1 }, { "text", "5" }, { "long", 5L } };

    /// <summary>
    /// All terms must hold, while one alternative behind = is enough; != fails as soon as one
    /// alternative fits, so 7 fails !=6|7. Numbers are compared by value and texts by their
    /// letters, so the text 5 is not 5.0. The double 0.1 lies below the single 0.1, which is about
    /// 0.1000000015. In online terms the number in the name is the fallback: nothing_here is
    /// answered with empty text, so 12 is compared with 12.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("(seven)", true)] // no term at all
    [InlineData("(seven>5)", true)]
    [InlineData("(seven>=7),(seven<=7),(seven<8),(seven!=8)", true)]
    [InlineData("(seven>5),(seven>7)", false)]
    [InlineData("(seven=6|7)", true)]
    [InlineData("(seven!=6|7)", false)]
    [InlineData("(seven=)", false)]
    [InlineData("(seven!=)", false)]
    [InlineData("(tenth<0.1)", true)] // the document's numbers are of single precision
    [InlineData("(text=5|6)", true)]
    [InlineData("(text=5.0)", false)]
    [InlineData("(text~5)", true)]
    [InlineData("(seven~7)", false)]
    [InlineData("(seven!~7)", true)]
    [InlineData("(seven@+3)", true)] // writes compare nothing
    [InlineData("(long>0)", false)] // a kind that events do not carry
    [InlineData("(u_lv_max=12)", true)] // not in the event: the player is asked
    [InlineData("(u_lv_max%%2|5)", true)]
    [InlineData("(u_lv_max=2.5|12)", true)]
    [InlineData("(u_lv_max>11.5)", true)]
    [InlineData("(nobody=0)", true)] // what nothing knows is 0
    [InlineData("(m_List_TAG=gift:buy)", true)]
    [InlineData("(m_List_TAG!=x|gift:buy)", false)]
    [InlineData("(m_ABTestTagList=other:a|lantern:lit)", false)] // only the first alternative is looked at
    [InlineData("(m_ABTestTagList=lantern:lit)", true)]
    [InlineData("(now_installed=a.b|c.d)", true)]
    [InlineData("(now_roll=0)", false)]
    [InlineData("(now_roll=100)", true)]
    [InlineData("(u_lv_max>=@online_int_5_lv_needed)", true)]
    [InlineData("(u_lv_max>=@online_int_5_lv_high)", false)]
    [InlineData("(u_lv_max=@online_int_12_nothing_here)", true)]
    [InlineData("(now_weekday=6),(now_hour=12),(now_week=1)", true)]
    [InlineData("(m_Facebook_Token~s)", false)] // secrets are not to be asked for
    public void TermsHoldForTheEventOrThePlayer(string condition, bool holds)
    {
        using var stand = new SdkStand();
        KVDUserData data = stand.Data;
        (data.u_lv_max, data.m_Facebook_Token) = (12, "secret");
        data.m_List_TAG.Add("gift:buy");
        data.AddABTest("lantern", "lit");
        KVHost.Native = new Online();
        Assert.Equal(holds, KVOPSCondition.Instance.AnalyzingCondition(condition, Event));
    }

    /// <summary>
    /// A row without a list accepts every request, but a row with one refuses a request that names
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData("main", "", true)]
    [InlineData("main", "(params=main|shop)", true)]
    [InlineData("other", "(params=main|shop)", false)]
    [InlineData("", "(params=main|shop)", false)]
    public void RowsAcceptTheRequestsTheyList(string wanted, string accepted, bool isAccepted)
    {
        using var stand = new SdkStand();
        Assert.Equal(isAccepted, KVOPSNodeParams.AnalyzingNodeParams(wanted, accepted));
    }

    /// <summary>
    /// The sign works by the kind of the field. For a number, ~ adds and !~ takes away: 10 becomes
    /// 13 or 7, and a value that is no number writes 0. For a text, ~ puts the new part in front.
    /// For a list, ~ appends an entry once, !~ removes it and = with nothing empties it. The token
    /// and unknown names stay untouched.
    /// </summary>
    [Theory]
    [InlineData("(u_tag~abc)", "u_tag", "abcxyz")]
    [InlineData("(u_tag=abc)", "u_tag", "abc")]
    [InlineData("(u_lv_max!~3)", "u_lv_max", "7")]
    [InlineData("(u_lv_max~3)", "u_lv_max", "13")]
    [InlineData("(u_lv_max=x)", "u_lv_max", "0")]
    [InlineData("(u_tag_list~new),(u_tag_list~new)", "u_tag_list", "old,new")]
    [InlineData("(u_tag_list!~old)", "u_tag_list", "")]
    [InlineData("(u_tag_list=)", "u_tag_list", "")]
    [InlineData("(m_Facebook_Token=stolen)", "m_Facebook_Token", "secret")]
    [InlineData("(nothing=5)", "u_lv_max", "10")]
    public void WritesChangeFieldsByTheirKind(string action, string field, string expected)
    {
        using var stand = new SdkStand();
        KVDUserData data = stand.Data;
        (data.u_tag, data.u_lv_max, data.m_Facebook_Token) = ("xyz", 10, "secret");
        data.AddListByUserAttribute("u_tag_list", "old");
        KVOPSUserPortrait.Instance.SetUserPortraitByFormat(action);
        // The field is found by its name, so it must be public and spelled as in the case. The
        // invariant culture keeps numbers the same on each machine.
        Assert.Equal(expected, Convert.ToString(typeof(KVDUserData).GetField(field)!.GetValue(data), System.Globalization.CultureInfo.InvariantCulture));
    }

    private sealed class Online : IKVNativePart
    {
        /// <summary>
        /// Only c.d counts as installed, and codes or names not listed get empty text, as when
        /// nothing is known online.
        /// </summary>
        public string Invoke(int code, string message) => (code, message) switch
        {
            (0x318, _) => "true",
            (0x321, "c.d") => "true",
            (0x300, "lv_needed") => "12",
            (0x300, "lv_high") => "13",
            _ => "",
        };
    }
}
