using HammerHatch.Ui;

namespace HammerHatch.Player;

// What the player changes. Each change that is kept is told, then raised as an action, which saves it.
public sealed partial class ProfileSystem
{
    private const string UpdateAction = "action_profile_update", LockedKey = "generic/locked";

    /// <summary>Tried on, not yet kept.</summary>
    private string? selectedAvatar, selectedAvatarFrame;

    /// <summary>The frame that is tried on.</summary>
    public string? SelectedAvatarFrame => selectedAvatarFrame;

    public bool TrySetUserName(string? userName, out ProfileNameValidationResult result)
    {
        if (!ProfileNameUtility.TryNormalizeAndValidate(userName, out string name, out result)) return false;
        if (name == userdata.userName) return true;
        userdata.userName = name;
        Changed();
        return true;
    }

    public void SetUserName(string? userName) => TrySetUserName(userName, out _);

    /// <summary>Takes what a player can say of himself; to keep it hidden is for made-up ones.</summary>
    public bool SetUserGender(UserGender userGender)
    {
        if (userGender is not (UserGender.None or UserGender.Female or UserGender.Male))
        {
            GLog.LogError($"=== ProfileSystem: invalid user gender, gender={userGender} ===");
            return false;
        }
        if (userGender == userdata.userGender) return true;
        userdata.userGender = userGender;
        Changed();
        return true;
    }

    public bool SetUserAvatarDynamic(AvatarDynamicSelection? selection)
    {
        if (selection == null)
        {
            GLog.LogError("=== ProfileSystem: invalid dynamic avatar selection ===");
            return false;
        }
        // Normalized as soon as it is told.
        userdata.avatarDynamic = new UserAvatarDynamicData
        {
            styleDataVersion = AvatarDynamicDataUtility.CurrentStyleDataVersion,
            skinColorIndex = selection.skinColorIndex,
            clothesStyleIndex = selection.clothesStyleIndex,
            clothesColorIndex = selection.clothesColorIndex,
            hairStyleIndex = selection.hairStyleIndex,
            hairColorIndex = selection.hairColorIndex,
        };
        Changed();
        return true;
    }

    public void OnSelectAvatar(string? avatarName) => selectedAvatar = avatarName;

    /// <summary>Keeps the avatar that was selected last.</summary>
    public bool SetUserAvatar(Action? onConfirm)
    {
        if (string.IsNullOrEmpty(selectedAvatar) || AllAvatar.dictData?.ContainsKey(selectedAvatar) != true)
        {
            GLog.LogError($"=== ProfileSystem: selected avatar config is invalid, avatar={selectedAvatar} ===");
            return false;
        }
        if (!AvatarSystem.TryGetInstance(out AvatarSystem? avatars) || !avatars.IsAvatarUnlocked(selectedAvatar))
        {
            ShowLocked();
            return false;
        }
        if (selectedAvatar != userdata.userAvatar)
        {
            userdata.userAvatar = selectedAvatar;
            Changed();
        }
        onConfirm?.Invoke();
        return true;
    }

    public void OnSelectAvatarFrame(string? avatarFrameName) => selectedAvatarFrame = avatarFrameName;

    /// <summary>Keeps the frame that was selected last, if it is the player's.</summary>
    public void SetUserAvatarFrame(Action? onConfirm)
    {
        string? frame = selectedAvatarFrame;
        if (!AvatarSystem.TryGetInstance(out AvatarSystem? avatars) || !avatars.IsAvatarFrameUnlocked(frame))
        {
            ShowLocked();
            return;
        }
        onConfirm?.Invoke();
        userdata.userFrame = frame;
        Changed();
    }

    internal static void ShowLocked() => ToastManager.Say(LockedKey);

    private void Changed()
    {
        RefreshUI();
        ActionControl.OnTriggerAction(UpdateAction);
    }
}
