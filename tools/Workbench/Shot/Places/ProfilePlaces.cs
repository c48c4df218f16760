/*
 * Opens the profile and, if a subclass names a button, presses it to reach the popup or page
 * behind it. The subclasses differ in name, popup and button; only ProfileLookPlace adds steps of
 * its own after the common ones.
 */
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Who the player is, or what a button there leads to.</summary>
internal abstract class PlaceInProfile(string name, string? popup, string? button = null) : IShotPlace
{
    public string Name => name;

    public string? Popup => popup;

    public virtual void Go(ShotGame game, string[] args)
    {
        // Name and gender are set before the profile opens, so that it shows the same player in
        // every shot.
        ProfileSystem.Instance.SetUserName("Wren");
        ProfileSystem.Instance.SetUserGender(UserGender.Male);
        game.Press("btn_profile");
        game.Until(() => PopupControl.HasActivePopup, "the profile opens");
        game.Wait(0.5f);
        if (button != null) game.Press(button);
    }
}

internal sealed class ProfilePlace() : PlaceInProfile("profile", "popup_profile_info");

internal sealed class ProfileNamePlace() : PlaceInProfile("profile-name", "popup_profile_name", "btn_name");

internal sealed class ProfileGenderPlace() : PlaceInProfile("profile-gender", "popup_profile_gender", "btn_gender");

internal sealed class ProfileFramePlace() : PlaceInProfile("profile-frame", "popup_profile_avatar_frame", "btn_frame");

internal sealed class ProfileLookPlace() : PlaceInProfile("profile-look", null, "btn_look")
{
    public override void Go(ShotGame game, string[] args)
    {
        base.Go(game, args);
        // The order counts: each tab is pressed before the choices on it, so color_08 goes to the
        // clothes, color_07 and hair_1 to the hair.
        foreach (string choice in (string[])["tab_clothes", "color_08", "tab_hair", "color_07", "hair_1"]) game.Press(choice);
    }
}
