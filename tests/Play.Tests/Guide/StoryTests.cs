/*
 * Plays stories and tutorials over the home screen and checks how they end and what can be tapped
 * meanwhile. PlotSystem and TutSystem hand back a task that the tests do not await: the game moves
 * on only as the test taps, waits or runs frames, and the result is read after that. The tutorial
 * tests put their own row into AllTut and, where a button is wanted, hang a target with the same
 * id on btn_setting. The last test walks the data tables instead.
 */
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Guide;

public sealed class StoryTests
{
    [Fact]
    public void A_tap_writes_the_line_out_the_next_goes_on_and_the_lobby_comes_back()
    {
        using var home = new HomeGame(3);
        Task<PresentationResult> told = PlotSystem.Instance.PlayAsync("plot_intro", default);
        home.Hand.Wait(10);
        Assert.False(home.Shows("btn_fight"));
        string first = home.TextOf("ui_plot/speech/text");
        home.Tap("ui_plot/tap", 2);
        // The text is the same before and after, because the label holds the full line from the
        // start; the first tap merely ends its writing out.
        Assert.Equal(first, home.TextOf("ui_plot/speech/text"));
        home.Tap("ui_plot/tap", 2);
        Assert.NotEqual(first, home.TextOf("ui_plot/speech/text"));
        home.Tap("ui_plot/tap", 2);
        home.Tap("ui_plot/tap", 2);
        // Two lines take four taps, one to finish and one to leave each. Result would block on an
        // unfinished task, so the story must be over by now.
        Assert.Equal(PresentationStatus.Completed, told.Result.Status);
        Assert.True(home.Shows("btn_fight"));
        Assert.True(home.Shows("tab_lobby"));
    }

    [Fact]
    public void Enter_reads_on_and_escape_leaves_the_story()
    {
        using var home = new HomeGame(3);
        Task<PresentationResult> told = PlotSystem.Instance.PlayAsync("plot_intro", default);
        home.Hand.Wait(10);
        string first = home.TextOf("ui_plot/speech/text");
        // Two presses do what two taps do: the first writes the line out, the second goes on.
        home.Hand.Type("", InputKeys.Enter);
        home.Hand.Type("", InputKeys.Enter);
        home.Hand.Wait(2);
        Assert.NotEqual(first, home.TextOf("ui_plot/speech/text"));
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(2);
        // Leaving by Escape counts as Skipped, not Completed, and still brings the lobby back.
        Assert.Equal(PresentationStatus.Skipped, told.Result.Status);
        Assert.True(home.Shows("btn_fight"));
    }

    [Fact]
    public void A_tutorial_lets_only_its_button_be_tapped()
    {
        using var home = new HomeGame(3);
        SceneObject setting = home.Hand.Find("btn_setting");
        // The tutorial finds its button by this id, which must equal the one in the step below.
        setting.Add(new TutorialButtonTarget { buttonId = "btn_test" });
        AllTut.Rows["tut_test"] = new TutData { Name = "tut_test", listStep = [new TutStep { buttonId = "btn_test" }] };
        Task<PresentationResult> lesson = TutSystem.Instance.PlayAsync("tut_test", default);
        home.Hand.Wait(5);
        // A click that cannot reach its button throws, which shows that the tutorial blocks the
        // rest of the page.
        Assert.Throws<InvalidOperationException>(() => home.Hand.Click("btn_next"));
        home.Tap("btn_setting");
        // The one tap does both: it completes the lesson and opens the settings as usual.
        Assert.Equal(PresentationStatus.Completed, lesson.Result.Status);
        Assert.True(home.Shows("ui_setting"));
        Assert.False(home.Shows("spotlight"));
    }

    /// <summary>The finger used to point through the page at a button that nobody could tap, and let nothing else be tapped.</summary>
    [Fact]
    public void A_page_over_the_button_takes_the_finger_away_until_it_closes()
    {
        using var home = new HomeGame(3);
        home.Hand.Find("btn_setting").Add(new TutorialButtonTarget { buttonId = "btn_test" });
        AllTut.Rows["tut_test"] = new TutData { Name = "tut_test", listStep = [new TutStep { buttonId = "btn_test" }] };
        Task<PresentationResult> lesson = TutSystem.Instance.PlayAsync("tut_test", default);
        home.Hand.Wait(5);
        Assert.True(home.Shows("spotlight"));
        UIScreen.Open("setting");
        home.Hand.Wait(60);
        Assert.False(home.Shows("spotlight"));
        // 310 frames of 0.1 seconds are 31 seconds. In the next test as much time ends a lesson
        // whose button is missing; under a covering page it must not.
        home.Game.Frames(310, 0.1f); // he reads on
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(60);
        Assert.True(home.Shows("spotlight"));
        home.Tap("btn_setting");
        Assert.Equal(PresentationStatus.Completed, lesson.Result.Status);
    }

    [Fact]
    public void Whoever_cannot_follow_a_tutorial_is_never_locked_in()
    {
        using var home = new HomeGame(3);
        AllTut.Rows["tut_test"] = new TutData { Name = "tut_test", listStep = [new TutStep { buttonId = "btn_nowhere" }] };
        Task<PresentationResult> lesson = TutSystem.Instance.PlayAsync("tut_test", default);
        // No button has this id, so btn_next stays free to tap, and after 31 seconds the lesson
        // gives up as Skipped.
        home.Tap("btn_next", 5);
        home.Game.Frames(310, 0.1f);
        Assert.Equal(PresentationStatus.Skipped, lesson.Result.Status);
    }

    [Fact]
    public void Story_rows_lead_to_rows_that_exist()
    {
        using var home = new HomeGame(3);
        // Features without a story after their unlock have an empty id and are passed over.
        foreach (FeatureData feature in AllFeature.dictData!.Values)
            if (!string.IsNullOrEmpty(feature.postUnlockPlotSequenceId)) Assert.NotNull(AllPlotSequence.Find(feature.postUnlockPlotSequenceId));
        foreach (PlotSequenceData sequence in AllPlotSequence.Rows.Values)
            foreach (PlotStep step in sequence.listStep)
                Assert.True(step.type switch
                {
                    PlotStepType.Plot => AllPlot.Find(step.id) != null,
                    PlotStepType.Tutorial => AllTut.Find(step.id) != null,
                    PlotStepType.WaitAction => ActionControl.GetActionData(step.id) != null,
                    _ => true,
                }, $"{sequence.Name}: {step.type} '{step.id}'");
    }
}
