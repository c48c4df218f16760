/*
 * Drives the profile popups by taps and keys, as a player would, and compares the screen with
 * ProfileSystem.userdata. One test changes name, gender, look and frame and restarts to see them
 * kept; the others try names and a frame that have to be refused and check that the saved profile
 * stays as it was. Refusals are read from the toast, so a test waits for one toast to go before it
 * looks for the next.
 */
using HammerHatch.Battle;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Player;

/// <summary>The profile as a player finds and changes it.</summary>
public sealed class ProfileVisitTests
{
    private static string ToastText(HomeGame home) => home.TextOf("toast_text/plate/text");

    [Fact]
    public void A_player_changes_everything_and_finds_it_again()
    {
        using var home = new HomeGame(completedLevels: 20);
        int updates = 0;
        // Counts only the profile's own updates among all the actions that are sent.
        EventManager.StartListening<ActionArgs>(EventNameAction.EVENT_ON_ACTION, args => updates += args.actionName == "action_profile_update" ? 1 : 0);
        // A new player already has a name: two capitalised words and four digits.
        Assert.Matches("^[A-Z][a-z]+ [A-Z][a-z]+ [0-9]{4}$", home.TextOf("btn_profile/name"));

        home.Game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        home.Tap("btn_profile");
        home.Tap("btn_name");
        // Spaces in front are dropped and those in between become one, so this is kept as "Ann
        // Lee".
        home.Hand.Type("  Ann   Lee");
        home.Tap("popup_profile_name/body/panel/btn_confirm");
        home.Tap("btn_gender");
        home.Tap("btn_female");
        // The second tap chooses what is already chosen and must not count as a change.
        home.Tap("btn_female");
        home.Tap("popup_profile_gender/body/panel/btn_close");
        home.Tap("btn_look");
        // The colour buttons count from 1 and the saved index from 0: color_05 is kept as 4 and
        // color_07 as 6, while hair_1 is kept as 1.
        home.Tap("color_05");
        home.Tap("tab_hair");
        home.Tap("color_07");
        home.Tap("hair_1");
        home.Tap("avatar_dynamic/body/panel/btn_confirm");
        home.Tap("btn_frame");
        home.Tap("avatar_frame_02");
        home.Tap("popup_profile_avatar_frame/body/panel/btn_confirm");
        home.Tap("popup_profile_info/body/panel/btn_close");
        Assert.False(PopupControl.HasActivePopup);
        // One each for name, gender, look and frame; skin, hair colour and hair style are
        // confirmed together and count once.
        Assert.Equal(4, updates);
        Assert.Equal("Ann Lee", home.TextOf("btn_profile/name"));
        Assert.Equal("ui_avatar_frame_02", home.Hand.Find("btn_profile/face/frame").Get<Image>()!.Sprite!.Name);
        Assert.Equal("hero/hero_female", BattleUnitControl.PlayerUnit!.Object.Find<HeroFigure>()!.puppet!.Figure!.Drawing.File);
        Assert.Empty(home.Game.TakeComplaints());

        // After the restart the profile is read anew, so the values below must have been saved.
        home.Game.Through(GameReloader.Restart);
        UserProfile kept = ProfileSystem.userdata;
        Assert.Equal(("Ann Lee", UserGender.Female, "avatar_frame_02"), (kept.userName, kept.userGender, kept.userFrame));
        Assert.Equal((4, 6, 1), (kept.avatarDynamic!.skinColorIndex, kept.avatarDynamic.hairColorIndex, kept.avatarDynamic.hairStyleIndex));
    }

    [Fact]
    public void Names_that_cannot_be_stay_in_the_field()
    {
        using var home = new HomeGame(completedLevels: 1);
        home.Tap("btn_profile");
        home.Tap("btn_name");
        string before = ProfileSystem.userdata.userName!;
        TextField field = home.Hand.Find("popup_profile_name/body/panel/input").Get<TextField>()!;
        // The field opens empty and ready for typing, although the player already has a name.
        Assert.Equal(("", true), (field.Text, field.IsFocused));

        home.Hand.Type(" ");
        // A space at the beginning is not taken into the field at all.
        Assert.Equal("", field.Text);
        home.Hand.Type("", InputKeys.Enter);
        home.Hand.Wait(10);
        Assert.Equal(LocalizationResolver.GetLocalization("profile:name_required"), ToastText(home));
        Assert.True(field.IsFocused);

        home.Hand.Type("abcdefghijklmnopqrst");
        // Of the 20 letters typed the first 16 stay, and the caret stands behind the last.
        Assert.Equal(("abcdefghijklmnop", 16), (field.Text, field.CaretPosition));
        // Behind "abc": Backspace takes the c and leaves the caret at 2, then the dot goes in
        // there and moves it to 3, with 16 characters again.
        field.CaretPosition = 3;
        home.Hand.Type("", InputKeys.Backspace);
        home.Hand.Type(".");
        Assert.Equal(("ab.defghijklmnop", 3), (field.Text, field.CaretPosition));
        home.Hand.Wait(120);
        home.Tap("popup_profile_name/body/panel/btn_confirm", 10);
        Assert.Equal(LocalizationResolver.GetLocalization("profile:name_invalid_characters"), ToastText(home));
        // Escape closes only the name popup on top; the profile beneath stays open and the old
        // name is kept.
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(60);
        Assert.False(home.Shows("popup_profile_name"));
        Assert.True(home.Shows("popup_profile_info"));
        Assert.Equal(before, ProfileSystem.userdata.userName);
    }

    [Fact]
    public void A_frame_that_is_not_owned_can_only_be_tried_on()
    {
        // Without any level won avatar_frame_02 is locked; with the 20 levels of the first test it
        // can be taken.
        using var home = new HomeGame(completedLevels: 0);
        home.Tap("btn_profile");
        home.Tap("btn_frame");
        home.Tap("popup_profile_avatar_frame/body/panel/btn_confirm", 10);
        Assert.Equal("Still locked", ToastText(home));
        home.Hand.Wait(120);
        home.Tap("avatar_frame_02", 10);
        Assert.Equal("Win 2-10 first", ToastText(home));
        home.Tap("popup_profile_avatar_frame/body/panel/btn_close");
        // Closing drops the frame that was tried on, in the saved profile and in the selection
        // alike.
        Assert.Equal(("avatar_frame_01", "avatar_frame_01"), (ProfileSystem.userdata.userFrame, ProfileSystem.Instance.SelectedAvatarFrame));
    }

    /// <summary>
    /// Negative ids are written with a U in place of the sign. The smallest int is the edge case,
    /// as 2147483648 does not fit an int and a plain negation would overflow.
    /// </summary>
    [Theory]
    [InlineData(482190, "UID: 482190")]
    [InlineData(-123, "UID: U123")]
    [InlineData(int.MinValue, "UID: U2147483648")]
    public void Ids_are_told_as_players_read_them(int id, string text) => Assert.Equal(text, PopupProfileInfo.IdText(id));
}
