using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Names;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>Who the player is to others: name, face, frame and whether he or she. Every change is told at once, and saved by its action.</summary>
public sealed partial class ProfileSystem : GameSystem<ProfileSystem>
{
    public const string FEATURE_PROFILE = "feature_profile";
    public const string POPUP_PROFILE_INFO = "popup_profile_info";
    public const string POPUP_AVATAR_DYNAMIC = "avatar_dynamic";
    public const string POPUP_PROFILE_AVATAR_FRAME = "popup_profile_avatar_frame";
    public const string POPUP_PROFILE_NAME = "popup_profile_name";
    public const string POPUP_PROFILE_GENDER = "popup_profile_gender";
    public const string DEFAULT_USER_NAME = "Player";
    public const string DEFAULT_USER_NAME_LOCALIZATION_KEY = "unit:name.player";
    public const string DEFAULT_AVATAR = "avatar_000";
    public const string DEFAULT_AVATAR_FRAME = "avatar_frame_01";

    /// <summary>Only this system writes it.</summary>
    internal static readonly GameRecord<UserProfile> Saved = new(FEATURE_PROFILE, static record => record.EnsureValid());

    public static UserProfile userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public void Init()
    {
        LocalizationControl.LanguageChanged -= OnLanguageChanged;
        LocalizationControl.LanguageChanged += OnLanguageChanged;
        FeatureUtility.OnAddFeature(FEATURE_PROFILE, Open);
        if (ShouldAssignGeneratedDefaultName())
            userdata.userName = AgentNameGenerator.GetName(GameData.userData?.userAccount?.EnsurePlayerId(), AgentNameStyle.DefaultGenerated);
        userdata.EnsureValid();
        userdata.avatarDynamic = AvatarDynamicDataUtility.Normalize(userdata.avatarDynamic, 0);

        bool isShown = TryGetCurrentAvatarDisplay(out AvatarData? avatar, out AvatarFrameData? frame);
        selectedAvatar = isShown ? avatar!.avatarName : userdata.userAvatar;
        selectedAvatarFrame = isShown ? frame!.avatarFrameName : userdata.userFrame;
        RefreshUI();
    }

    public void Open() => PopupControl.TryOnPlayerPopup(new PopupProfileInfoArgs());

    /// <summary>Tells everybody who shows the profile.</summary>
    public void RefreshUI()
    {
        UIProfileArgs args = CreateUIArgs();
        if (TryGetCurrentAvatarDisplay(out AvatarData? avatar, out _)) args.userAvatar = avatar.avatarName;
        EventManager.TriggerEvent(EventNameProfile.EVENT_PROFILE_REFRESH_UI, args);
    }

    public static UIProfileArgs CreateUIArgs()
    {
        userdata.avatarDynamic = AvatarDynamicDataUtility.Normalize(userdata.avatarDynamic, 0);
        return new UIProfileArgs
        {
            userName = GetDisplayUserName(),
            userAvatar = userdata.userAvatar ?? "",
            userGender = userdata.userGender,
            avatarDynamic = userdata.avatarDynamic.Clone(),
        };
    }

    /// <summary>A name as it is shown: who has none is called by his trade.</summary>
    public static string GetDisplayUserName(string? userName) =>
        HasNoName(userName) ? LocalizationResolver.GetLocalization(DEFAULT_USER_NAME_LOCALIZATION_KEY) : userName;

    public static string GetDisplayUserName() => GetDisplayUserName(userdata.userName);

    /// <summary>The avatar and frame that show, which are others than the chosen ones where those are gone. False while there are none.</summary>
    public static bool TryGetCurrentAvatarDisplay([NotNullWhen(true)] out AvatarData? avatarData, [NotNullWhen(true)] out AvatarFrameData? frameData)
    {
        (avatarData, frameData) = (null, null);
        if (AllAvatar.dictData is not { } avatars || AllAvatarFrame.dictData is not { } frames) return false;
        avatarData = avatars.GetValueOrDefault(userdata.userAvatar ?? "") ?? avatars.GetValueOrDefault(DEFAULT_AVATAR) ?? AllAvatar.GetAvatarList().FirstOrDefault();
        frameData = frames.GetValueOrDefault(userdata.userFrame ?? "") ?? frames.GetValueOrDefault(DEFAULT_AVATAR_FRAME)
            ?? frames.Values.OrderByDescending(frame => frame.isDefault).ThenBy(frame => frame.avatarFrameName, StringComparer.Ordinal).FirstOrDefault();
        return avatarData != null && frameData != null;
    }

    protected override void OnDestroy()
    {
        LocalizationControl.LanguageChanged -= OnLanguageChanged;
        base.OnDestroy();
    }

    /// <summary>Only a player without any save is given a name; others keep the one they know.</summary>
    private static bool ShouldAssignGeneratedDefaultName() => GameData.IsNewUser && HasNoName(userdata.userName);

    private static bool HasNoName([NotNullWhen(false)] string? userName) => string.IsNullOrWhiteSpace(userName) || userName.Trim() == DEFAULT_USER_NAME;

    /// <summary>Who has no name is called otherwise in another language.</summary>
    private void OnLanguageChanged() => RefreshUI();
}
