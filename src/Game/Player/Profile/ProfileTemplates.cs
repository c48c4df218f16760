/*
 * Puts the builders of the profile's popups on the shelf, handed over as methods and not run here.
 * The info, name and gender popups use the same constants in their args and frames, which keeps
 * key and builder matched.
 */
using HammerHatch.Engine.Assets;

namespace HammerHatch.Player;

/// <summary>Templates of the player's profile.</summary>
public static class ProfileTemplates
{
    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(ProfileSystem.POPUP_PROFILE_INFO, PopupProfileInfo.Build);
        shelf.Add(ProfileSystem.POPUP_PROFILE_NAME, PopupProfileName.Build);
        shelf.Add(ProfileSystem.POPUP_PROFILE_GENDER, PopupProfileGender.Build);
        shelf.Add(ProfileSystem.POPUP_PROFILE_AVATAR_FRAME, PopupProfileAvatarFrame.Build);
        shelf.Add(PopupProfileAvatar.Address, PopupProfileAvatar.Build);
        shelf.Add(ProfileSystem.POPUP_AVATAR_DYNAMIC, AvatarDynamic.Build);
    }
}
