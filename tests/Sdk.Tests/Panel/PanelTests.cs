/*
 * Operates the panel KVUIGm as a tester would, with a UiPointer that clicks and types on objects
 * found by name. Open builds the stand, opens the panel and hands back both. Results are read from
 * the labels and fields on the screen, from the user data and from the messages to the native
 * part. Layout and input need frames, so a Wait or Run stands between an action and a check that
 * depends on it.
 */
using HammerHatch.Ui;
using KorvoSDK = HammerHatch.Sdk.Korvo.KorvoSDK;

namespace HammerHatch.Sdk.Tests.Panel;

/// <summary>The SDK's panel in the hands of a tester.</summary>
public sealed class PanelTests
{
    [Fact]
    public void ValuesOfTheRecordAreWrittenLetterByLetter()
    {
        using SdkStand stand = Open(out UiPointer hand);
        stand.Data.u_lv_max = 24;
        // The record was changed while the panel was open, so the panel is opened anew to show 24
        // before anything is typed.
        Reopen(hand);
        SceneObject field = Scrolled("u_lv_max");
        hand.Click(field);
        hand.Type("7");
        // The 7 lands behind the 24, and the record takes 247 without Enter.
        Assert.Equal(247, stand.Data.u_lv_max);
        hand.Type("x");
        // "247x" is no number, so both the record and the field keep the last good value.
        Assert.Equal((247, "247"), (stand.Data.u_lv_max, field.Get<TextField>()!.Text));

        field = Scrolled("u_ltv");
        field.Get<TextField>()!.Text = "";
        hand.Click(field);
        // Typing one letter at a time passes through "0.", which must not be rejected or
        // rewritten, or 0.25 could not be reached.
        foreach (char letter in "0.25") hand.Type(letter.ToString());
        Assert.Equal(0.25, stand.Data.u_ltv);

        SceneObject Scrolled(string name)
        {
            RectTransform row = KVUIGm.Instance!.Object.At("info/view/content/" + name)!.Rect, content = row.Object.Parent!.Rect;
            // Rows lie at negative heights below the top of the content. A row at -3000 moves the
            // content to 2500, which puts the row 500 below the top edge, where the pointer can
            // hit it.
            content.AnchoredPosition = content.AnchoredPosition with { Y = -row.AnchoredPosition.Y - 500 };
            return row.Object.At("field")!;
        }
    }

    /// <summary>One press closes one page, the topmost first; the panel closes from its own page. Escape does the same.</summary>
    [Fact]
    public void TheCrossClosesWhatOneSees()
    {
        using SdkStand stand = Open(out UiPointer hand);
        hand.Click("btn_operations");
        hand.Click("btn_level_log");
        // Switched on directly, so that a third page lies over the log and the operations page.
        KVUIGm.Instance!.Object.At("pages/vibration")!.Active = true;
        hand.Wait();
        // The order matters: each step of Back must take away the topmost page and leave the next
        // one showing, with the panel itself last.
        foreach (string page in new[] { "vibration", "log", "operations", "gm" })
        {
            Assert.True(hand.Shows(page), page);
            UIScreen.Back();
            hand.Wait();
            Assert.False(hand.Shows(page), page);
        }
        // Raised while the panel is closed; the line must be in the log when it opens again.
        KorvoSDK.Raise(0x9000, "said while nobody looked");
        KorvoSDK.UIOpenGM();
        hand.Wait(2);
        Assert.Contains(hand.Find("log").FindAll<Label>(), static label => label.Text == "said while nobody looked");
        KVUIGm.Instance!.OnClickClose();
        // The panel has been opened twice by now, and its rows must not have been built twice.
        Assert.Single(KVUIGm.Instance!.Object.FindAll<Label>(), static label => label.Text == "kv_country");
    }

    [Fact]
    public void ALongLogHasPagesAndALongPressLeapsToTheLast()
    {
        using SdkStand stand = Open(out UiPointer hand);
        // Twenty entries fill one page and need no pager. Forty-five make three pages: 1 to 20, 21
        // to 40 and 41 to 45.
        KVUIGm.Instance!.OpenErrorSV([.. Enumerable.Range(1, 20).Select(static i => $"entry {i}")], null);
        hand.Wait();
        Assert.False(hand.Shows("pager"));
        KVUIGm.Instance.OpenErrorSV([.. Enumerable.Range(1, 45).Select(static i => $"entry {i}")], null);
        hand.Wait();
        Label page = hand.Find("page").Get<Label>()!;
        Assert.Equal("1 / 3", page.Text);
        hand.Click("btn_next");
        Assert.Equal("2 / 3", page.Text);
        Assert.True(Shows("entry 21"));
        hand.Click("btn_last");
        // The button is held for 70 frames, long enough to count as a long press.
        Press(hand, "btn_next", 70);
        Assert.Equal("3 / 3", page.Text);
        Assert.True(Shows("entry 45") && !Shows("entry 21"));

        bool Shows(string text) => KVUIGm.Instance!.Object.FindAll<Label>(includeInactive: false).Any(label => label.Text == text);
    }

    [Fact]
    public void OnlyTheChosenLinesAreShownAndForgotten()
    {
        using SdkStand stand = Open(out UiPointer hand);
        KVLog.Log_Push("a push");
        KVLog.Log_Ads("an advertisement");
        hand.Click("btn_log");
        // Choosing a kind rules both the view and the clearing, so the advertisement line must be
        // missing from the view and still be there afterwards.
        hand.Click("Push");
        hand.Click("btn_view");
        stand.Run(1);
        Assert.Contains(hand.Find("log").FindAll<Label>(), static label => label.Text.Contains("a push", StringComparison.Ordinal) && !label.Text.Contains("an advertisement", StringComparison.Ordinal));
        hand.Click("btn_clear");
        Assert.Equal("", KVUText.GetText("Push"));
        Assert.NotEqual("", KVUText.GetText("Ads"));
    }

    [Fact]
    public void LevelsCanBeWonWithoutPlaying()
    {
        using SdkStand stand = Open(out UiPointer hand);
        hand.Click("btn_operations");
        hand.Click("btn_start");
        // A running level cannot be started again until it has been won.
        Assert.False(hand.Find("btn_start").Get<Button>()!.Interactable);
        hand.Click("btn_win");
        Assert.Equal(1, stand.Data.u_lv_max);
        hand.Click("count");
        // Three further wins are added to the one above, which makes 4.
        hand.Type("3", InputKeys.Enter);
        Assert.Equal(4, stand.Data.u_lv_max);
        hand.Click("level");
        hand.Find("level").Get<TextField>()!.Text = "";
        // Level 12 becomes the next to play, so the eleven before it count as won.
        hand.Type("12", InputKeys.Enter);
        Assert.Equal(11, stand.Data.u_lv_max);
    }

    /// <summary>The game must not stay mute, whether an answer comes or not.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATestAdvertisementGivesTheSoundBack(bool answers)
    {
        using SdkStand stand = Open(out UiPointer hand);
        // The volume is noted before the click, because the sound must return to exactly this
        // value and not merely become louder.
        Assert.True(stand.Runtime.Mixer.TryGet(Assets.AudioManager.MASTER_VOLUME, out float before));
        hand.Click("btn_ads");
        hand.Click("btn_video");
        Assert.Equal("test", Assert.Single(stand.Messages(0x504)));
        Assert.True(stand.Runtime.Mixer.TryGet(Assets.AudioManager.MASTER_VOLUME, out float during) && during < before);
        if (answers) stand.Reply(0x504, "success");
        else RunReal(stand, 8.2);
        Assert.True(stand.Runtime.Mixer.TryGet(Assets.AudioManager.MASTER_VOLUME, out float after) && after == before);
        Assert.False(KorvoSDK.Instance!.Overlays.Video.Active);
    }

    [Fact]
    public void PushesCanBeMovedAndTranslatedAndNoLogKnowsTheToken()
    {
        const string token = "device-secret";
        List<string> lines = [];
        // Hooked in before the panel opens, so that lines written while it opens are heard too.
        Log.Written += Hear;
        using SdkStand stand = Open(out UiPointer hand, new KVOPStrategyModel
        {
            PUSHLIST = [Push(1, "first"), Push(2, "second")],
        });
        stand.Answers[0x1903] = token;
        stand.Data.AddPush(1, KVUTime.GetLocalTimestamp(500), 3600);
        stand.Data.AddPush(2, KVUTime.GetLocalTimestamp(700), 0);
        // This push was due 5 s ago and must be gone from the list once the pushes page has been
        // opened.
        stand.Data.AddPush(3, KVUTime.GetLocalTimestamp(-5), 0);
        hand.Click("btn_pushes");
        stand.Reply(0x800, "true");
        Assert.Equal(["1", "2"], stand.Data.m_List_Push.Select(static push => push.key));

        hand.Click("interval");
        hand.Type("300", InputKeys.Enter);
        stand.Reply(0x800, "true");
        // The 300 s typed in are raised to 900, and the field shows the stored value instead of
        // the typed one.
        Assert.Equal("900", stand.Data.GetPush(1)![1]);
        Assert.Equal("15 min 0 s", hand.Find("interval").Get<TextField>()!.Text);

        stand.Asked.Clear();
        hand.Click("language");
        hand.Click("row_6");
        stand.Run(1);
        stand.Reply(0x800, "true");
        // Both pushes must be sent again with their French titles. The title is cut out of the
        // message at its quotes, and the results are sorted because their order does not matter.
        Assert.Equal(["Rappel first", "Rappel second"], stand.Messages(0x802).Select(static message => message.Split('"').First(static part => part.StartsWith("Rappel", StringComparison.Ordinal))).Order());

        hand.Click("btn_token");
        stand.Run(1);
        // The token does reach the native part on request; the checks below make sure that it
        // appears neither in a written line nor in the stored log.
        Assert.Equal(token, Assert.Single(stand.Messages(0x312)));
        // The event outlives the test, so the listener has to be taken off again.
        Log.Written -= Hear;
        Assert.DoesNotContain(lines, static line => line.Contains(token, StringComparison.Ordinal));
        Assert.DoesNotContain(KVUText.GetAllText(), static block => block.Contains(token, StringComparison.Ordinal));

        void Hear(string line, string trace, LogKind kind) => lines.Add(line);

        // INFO and INFO_fr differ only in the title, so "Rappel" shows which language was used.
        // Doubled braces stand for single ones in the text.
        static KVOPSPushModel Push(int id, string name) => new()
        {
            ID = id, NODE = name, GROUP = name, AUTO = "false", REPEATING = "day-21-30", LOOP = "true", INFO = $"{{title={name}}},{{text=x}}", INFO_fr = $"{{title=Rappel {name}}},{{text=x}}",
        };
    }

    /// <summary>
    /// Lower units are shown even when they are zero, but from a day on the seconds are dropped:
    /// 90061 s is one day, one hour, one minute and a second that is left out.
    /// </summary>
    [Theory]
    [InlineData(59, "59 s")]
    [InlineData(3600, "1 h 0 min 0 s")]
    [InlineData(90061, "1 d 1 h 1 min")]
    public void DurationsAreShort(long seconds, string text) => Assert.Equal(text, KVUIPush.GetSimpleTime(seconds));

    [Fact]
    public void AComposedPatternOpensAsItWasSaved()
    {
        using SdkStand stand = Open(out UiPointer hand);
        hand.Click("btn_vibration");
        hand.Click("btn_custom");
        hand.Click("btn_add");
        Slider[] sliders = [.. hand.Find("segments").FindAll<Slider>()];
        // Each segment has three sliders, so the added one brings the list to six. Index 1 is the
        // middle value of the first segment and index 5 the last of the second.
        Assert.Equal([100, 125, 0, 100, 125, 0], sliders.Select(static slider => (int)slider.Value));
        (sliders[1].Value, sliders[5].Value) = (255, 40);
        hand.Click("btn_save");
        hand.Wait(2);
        // The saved entry has to be scrolled into view before the pointer can click it.
        KVUIGm.Instance!.Object.Find<KVUIVibratorSV>()!.Object.Find<ScrollView>()!.VerticalPosition = 0;
        hand.Wait(2);
        hand.Click("btn_saved_1");
        // A click on the saved entry sends the pattern: values joined by '-', segments by ';'.
        Assert.Equal("100-255-0;100-125-40", stand.Messages(0x2900).Last());
        hand.Click("btn_edit");
        hand.Wait(2);
        Assert.Equal([100, 255, 0, 100, 125, 40], hand.Find("segments").FindAll<Slider>().Select(static slider => (int)slider.Value));
    }

    /// <summary>
    /// The caller owns the stand and has to dispose of it.
    /// </summary>
    private static SdkStand Open(out UiPointer hand, KVOPStrategyModel? strategy = null)
    {
        SdkStand stand = new SdkStand(strategy).WithFacade();
        KorvoSDK.UIOpenGM();
        stand.Run(0.1f);
        hand = new UiPointer(stand.Runtime);
        return stand;
    }

    private static void Reopen(UiPointer hand)
    {
        // Closes only a panel that is open, so this may be called in either state.
        if (KVUIGm.Instance!.Object.Active) KVUIGm.Instance.OnClickClose();
        KorvoSDK.UIOpenGM();
        hand.Wait(2);
    }

    private static void Press(UiPointer hand, string name, int frames)
    {
        SceneObject button = hand.Find(name);
        // The pointer needs a place in the world, so the centre of the button's own rectangle is
        // converted first. Unlike a click, the press lasts for the given number of frames.
        hand.Press(button.Rect.ToWorld(button.Rect.LocalRect.Center));
        hand.Wait(frames);
        hand.Release();
    }

    /// <summary>
    /// For limits that follow the real clock, which Run alone does not wait for. Each turn gives
    /// the stand a sixtieth of a second and sleeps about as long, so both clocks move at nearly the
    /// same pace.
    /// </summary>
    private static void RunReal(SdkStand stand, double seconds)
    {
        double end = Time.RealNow + seconds;
        while (Time.RealNow < end)
        {
            stand.Run(1 / 60f);
            Thread.Sleep(15);
        }
    }
}
