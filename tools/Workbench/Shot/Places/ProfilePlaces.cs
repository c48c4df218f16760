using HammerHatch.Growth;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Who the player is.</summary>
internal class ProfilePlace : IShotPlace
{
    public virtual string Name => "profile";

    public virtual string? Popup => "popup_profile_info";

    public virtual void Go(ShotGame game, string[] args)
    {
        ProfileSystem.Instance.SetUserName("Wren");
        ProfileSystem.Instance.SetUserGender(UserGender.Male);
        game.Press("btn_profile");
        game.Until(() => PopupControl.HasActivePopup, "the profile opens");
        game.Wait(0.5f);
    }
}

internal sealed class ProfileNamePlace : ProfilePlace
{
    public override string Name => "profile-name";

    public override string? Popup => "popup_profile_name";

    public override void Go(ShotGame game, string[] args)
    {
        base.Go(game, args);
        game.Press("btn_name");
    }
}

internal sealed class ProfileGenderPlace : ProfilePlace
{
    public override string Name => "profile-gender";

    public override string? Popup => "popup_profile_gender";

    public override void Go(ShotGame game, string[] args)
    {
        base.Go(game, args);
        game.Press("btn_gender");
    }
}

internal sealed class ProfileLookPlace : ProfilePlace
{
    public override string Name => "profile-look";

    public override string? Popup => null;

    public override void Go(ShotGame game, string[] args)
    {
        base.Go(game, args);
        game.Press("btn_look");
        foreach (string choice in (string[])["tab_clothes", "color_08", "tab_hair", "color_07", "hair_1"]) game.Press(choice);
    }
}

internal sealed class ProfileFramePlace : ProfilePlace
{
    public override string Name => "profile-frame";

    public override string? Popup => "popup_profile_avatar_frame";

    public override void Go(ShotGame game, string[] args)
    {
        base.Go(game, args);
        game.Press("btn_frame");
    }
}
