using HammerHatch.Names;

namespace HammerHatch.Player;

/// <summary>A plate with the player's own face, frame and name. It follows every change of them, and is as wide as the name needs.</summary>
public sealed class PlayerBadge : Component
{
    private const float NameLeft = 88, SmallestWidth = 300;

    public required AvatarViewSlot Face { get; init; }

    public Label? NameText { get; init; }

    protected override void OnEnable()
    {
        EventManager.StartListening<UIProfileArgs>(EventNameProfile.EVENT_PROFILE_REFRESH_UI, Show);
        Show(ProfileSystem.CreateUIArgs());
    }

    protected override void OnDisable() => EventManager.StopListening<UIProfileArgs>(EventNameProfile.EVENT_PROFILE_REFRESH_UI, Show);

    private void Show(UIProfileArgs? args)
    {
        if (args == null) return;
        ShowPlayer(Face, args);
        if (!NameText.Exists()) return;
        NameText.Text = AgentNameGeneratorDefault.WithSpaces(args.userName);
        float width = NameLeft + NameText.PreferredWidth + 26;
        Rect.SizeDelta = new(Math.Clamp(width, SmallestWidth, NameLeft + NameText.Rect.Size.X), Rect.Size.Y);
    }

    /// <summary>Shows the player's face in his frame.</summary>
    internal static void ShowPlayer(AvatarViewSlot face, UIProfileArgs args)
    {
        if (ProfileSystem.TryGetCurrentAvatarDisplay(out AvatarData? avatar, out AvatarFrameData? frame)) face.SetData(avatar, frame, args.userGender);
        face.SetDynamicData(args.avatarDynamic, args.userGender);
    }
}
