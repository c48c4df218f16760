using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Player;

/// <summary>A person: the dressed face in its frame, and a sign for he or she.</summary>
public sealed class AvatarViewSlot : Component
{
    private bool hasBoundData;
    private UserAvatarDynamicData? currentDynamicData;

    public required Image iconFrame { get; init; }

    /// <summary>The colour behind the face.</summary>
    public required Image back { get; init; }

    /// <summary>The face.</summary>
    public required AvatarDynamicSlot dynamicAvatarSlot { get; init; }

    /// <summary>Null for the game's own colours.</summary>
    public AvatarDynamicColorConfig? dynamicColorConfig { get; set; }

    public bool forceHideGender { get; set; }

    /// <summary>The sign; null where none is wanted.</summary>
    public Image? iconGender { get; init; }

    public Sprite? iconGenderFemale { get; init; }

    public Sprite? iconGenderMale { get; init; }

    /// <summary>Shows the plain face in a frame. The avatar's own picture is not drawn.</summary>
    public void SetData(AvatarData? avatarData, AvatarFrameData? frameData, UserGender gender)
    {
        Show(null, gender);
        GameAssetControl.AssignSpriteUI(FrameSprite(frameData), iconFrame);
    }

    /// <summary>Shows a dressed face; the frame stays as it is.</summary>
    public void SetDynamicData(UserAvatarDynamicData? data, UserGender gender) => Show(
        data != null ? AvatarDynamicDataUtility.Normalize(data, 0) : new UserAvatarDynamicData { styleDataVersion = AvatarDynamicDataUtility.CurrentStyleDataVersion }, gender);

    public void SetGender(UserGender gender)
    {
        if (iconGender == null) return;
        Sprite? sign = forceHideGender ? null : gender switch { UserGender.Male => iconGenderMale, UserGender.Female => iconGenderFemale, _ => null };
        if (sign != null) iconGender.Sprite = sign;
        iconGender.Object.Active = sign != null;
    }

    /// <summary>Address of a frame's picture; null without a frame.</summary>
    internal static string? FrameSprite(AvatarFrameData? frame) => string.IsNullOrEmpty(frame?.avatarFrameName) ? null : "ui_" + frame.avatarFrameName;

    protected override void OnCreate()
    {
        if (hasBoundData) return;
        Redraw();
        if (iconGender != null) iconGender.Object.Active = false;
    }

    private void Show(UserAvatarDynamicData? look, UserGender gender)
    {
        hasBoundData = true;
        currentDynamicData = look;
        Redraw();
        SetGender(gender);
    }

    private void Redraw()
    {
        UserAvatarDynamicData look = currentDynamicData ?? new UserAvatarDynamicData();
        AvatarDynamicColorConfig? colors = (dynamicColorConfig ?? AvatarDynamicColorConfig.Current) is { } config && config.TryValidate(out _) ? config : null;
        Rgba Color(AvatarDynamicPart part, int index) => colors?.GetColor(part, index) ?? Rgba.White;
        dynamicAvatarSlot.SetData(look.hairStyleIndex, look.clothesStyleIndex, Color(AvatarDynamicPart.Body, look.skinColorIndex),
            Color(AvatarDynamicPart.Clothes, look.clothesColorIndex), Color(AvatarDynamicPart.Hair, look.hairColorIndex));
    }
}
