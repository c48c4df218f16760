/*
 * Drives the header with its item counters and the footer with its page tabs. Pages and popups
 * enter and leave a stack in HeaderControl, and the header shows what the top entry, together with
 * those it inherits from, asks for. Counter templates are loaded separately and may arrive late,
 * which two tests provoke with Hold and Release. The footer follows ModeHomeSelectionState, and
 * the last test checks that a still screen costs no memory.
 */
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class HeaderTests : PlayedUi
{
    [Fact]
    public void It_follows_pages_and_popups_and_comes_back()
    {
        // Compares the visible counters, in their order, and the profile block in one go.
        void Shows(string counters, bool power) => Assert.Equal((counters, power), (Counters, Root.At("header/profile")!.Active));
        ItemControl.GainItem(ItemConstant.CURRENCY_GEM, 7);

        HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);
        Shows("coin gem hammer", true);
        Assert.Equal(7, Counter(ItemConstant.CURRENCY_GEM));
        HeaderControl.EnterPage("overlay:mount", "header_mount", HeaderShowMode.OverlayOverride);
        Shows("mount gem", true);
        // An inheriting entry keeps the counters from below. Its unknown header name hides the
        // profile and is not logged.
        HeaderControl.EnterPage("popup", "header_that_no_table_knows", HeaderShowMode.OverlayInherit);
        Shows("mount gem", false);
        // The entry is taken from the middle of the stack, so the popup above it now inherits from
        // the lobby.
        HeaderControl.ExitPage("overlay:mount");
        Shows("coin gem hammer", false);
        HeaderControl.ExitPage("popup");
        Shows("coin gem hammer", true);

        PopupControl.OpenInternal(new PopupArgs(PopupHowToPlay.Address) { headerName = "header_pet_gacha" });
        Shows("gem gacha", false);
        PopupControl.CloseAll();
        // The header of a popup goes when the popup has finished closing, not at the call.
        Hand.Wait(30);
        Shows("coin gem hammer", true);
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void What_is_spent_counts_down_and_what_is_gained_waits_for_its_icons()
    {
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 100);
        HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);
        ItemControl.UseItem(ItemConstant.CURRENCY_COIN, 90);
        Hand.Wait(10);
        // The counter is caught between 100 and 10, so spending is counted down in steps.
        Assert.InRange(Counter(ItemConstant.CURRENCY_COIN)!.Value, 11, 99);
        Hand.Wait(25);
        Assert.Equal(10, Counter(ItemConstant.CURRENCY_COIN));
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 5);
        Hand.Wait(60);
        // 15 are owned by now, but a gain stays off the counter until its flight is presented,
        // which this test does not do.
        Assert.Equal(10, Counter(ItemConstant.CURRENCY_COIN));
    }

    [Fact]
    public void Counters_whose_templates_come_late_take_their_place_and_the_newest_value()
    {
        string gem = UIHeader.HubPrefix + ItemConstant.CURRENCY_GEM;
        SceneObject layer = Root.At("header")!, second = SceneObject.Ui("second");
        layer.DestroyNow();
        // The hold has to be in place before the new header asks for its templates; otherwise the
        // gem counter would be there at once.
        Hold(gem);
        HeaderTemplates.Fill(second);
        second.Name = "header";
        // The shared loader remembers templates: a fresh start asks for them again.
        HammerHatch.Assets.GameAsset.ReleaseAllAssets();
        Root.AddChild(second);
        Hand.Wait();
        HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);
        // A template that is still on its way does not hold the other counters back.
        Assert.Equal("coin hammer", Counters);
        HeaderControl.RefreshNumber(ItemConstant.CURRENCY_GEM, 5, false);
        // Neither value has a counter to go to yet; the later one must win when it appears.
        HeaderControl.RefreshNumber(ItemConstant.CURRENCY_GEM, 8, false);
        Release(gem);
        Hand.Wait();
        // The late counter goes to its place between the others and is not appended.
        Assert.Equal("coin gem hammer", Counters);
        Assert.Equal(8, Counter(ItemConstant.CURRENCY_GEM));
    }

    [Fact]
    public void A_header_that_is_gone_when_a_template_arrives_makes_nothing()
    {
        string gem = UIHeader.HubPrefix + ItemConstant.CURRENCY_GEM;
        SceneObject layer = SceneObject.Ui("second");
        HeaderTemplates.Fill(layer);
        HammerHatch.Assets.GameAsset.ReleaseAllAssets();
        Hold(gem);
        Root.AddChild(layer);
        Hand.Wait();
        // Empties the log, so that the final check covers just the time from the destruction on.
        TakeLog();
        layer.Destroy();
        Hand.Wait();
        // The template arrives after its header has gone, and the waiting code must notice that
        // instead of building a counter.
        Release(gem);
        Hand.Wait();
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void A_touch_on_a_counter_tells_what_the_item_is()
    {
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 38);
        HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);
        Hand.Wait(2);
        Hand.Click("header_hub_item_currency_hammer");
        PopupItemInfo popup = Root.Find<PopupItemInfo>()!;
        // The number is the owned stock, which was gained without a flight.
        Assert.Equal(("Hammer", "You have 38"), (popup.textName.Text, popup.textCount.Text));
        Hand.Wait(20);
        Hand.Click("btn_close");
        Hand.Wait(20);
        Assert.False(PopupControl.HasActivePopup);
    }

    [Fact]
    public void The_footer_marks_the_chosen_page_and_asks_for_another_one()
    {
        // Joins the names of all marked tabs, so two marks at once would fail the comparison.
        string Marked() => string.Join(' ', Root.At("footer/bar/tabs")!.Children.Where(tab => tab.At("selected")!.Active).Select(tab => tab.Name));
        Assert.Equal("", Marked());
        ModeHomeSelectionState.SelectPage("lobby", false);
        Assert.Equal("tab_lobby", Marked());
        Hand.Wait(30);
        float width = Root.At("footer/bar/tabs/tab_lobby")!.Rect.Size.X;
        Assert.True(width > Root.At("footer/bar/tabs/tab_gear")!.Rect.Size.X);
        // The tab asks for its feature by name, and the callback registered here is what selects
        // the page. The mark moves because of that selection.
        FeatureUtility.OnAddFeature("grow", () => ModeHomeSelectionState.SelectPage("grow", false));
        Hand.Click("tab_grow");
        Assert.Equal("tab_grow", Marked());
        ModeHomeSelectionState.ClearPage();
        Assert.Equal("", Marked());
        FooterControl.OnHide();
        Assert.False(Root.At("footer")!.Active);
        FooterControl.OnShow();
        Assert.True(Root.At("footer")!.Active);
    }

    [Fact]
    public void Nothing_is_allocated_while_nothing_changes()
    {
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 4820);
        ModeHomeSelectionState.SelectPage("lobby", false);
        HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);
        // Five seconds of warming up let the counters and tabs finish moving before anything is
        // measured.
        for (int i = 0; i < 300; i++) Runtime.Step(1 / 60f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 600; i++) Runtime.Step(1 / 60f);
        }));
    }
}
