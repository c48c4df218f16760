using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Player;

/// <summary>A person: the dressed face in its frame, and a sign for he or she.</summary>
public sealed class AvatarViewSlot : Component
{
    private const string GenderNode = "gender";

    private bool hasBoundData;
    private UserAvatarDynamicData? currentDynamicData;

    public Image? iconFrame { get; set; }

    /// <summary>The colour behind the face.</summary>
    public Image? back { get; init; }

    /// <summary>The face; found below this object unless it is set.</summary>
    public AvatarDynamicSlot? dynamicAvatarSlot { get; set; }

    /// <summary>Null for the game's own colours.</summary>
    public AvatarDynamicColorConfig? dynamicColorConfig { get; set; }

    public bool forceHideGender { get; set; }

    /// <summary>The sign; found as the child "gender" unless it is set.</summary>
    public Image? iconGender { get; set; }

    public Sprite? iconGenderFemale { get; set; }

    public Sprite? iconGenderMale { get; set; }

    /// <summary>Shows the plain face in a frame. The avatar's own picture is not drawn.</summary>
    public void SetData(AvatarData? avatarData, AvatarFrameData? frameData, UserGender gender)
    {
        Show(null, gender);
        if (iconFrame.Exists()) GameAssetControl.AssignSpriteUI(FrameSprite(frameData), iconFrame);
    }

    /// <summary>Shows a dressed face; the frame stays as it is.</summary>
    public void SetDynamicData(UserAvatarDynamicData? data, UserGender gender) => Show(
        data != null ? AvatarDynamicDataUtility.Normalize(data, 0) : new UserAvatarDynamicData { styleDataVersion = AvatarDynamicDataUtility.CurrentStyleDataVersion }, gender);

    public void SetGender(UserGender gender)
    {
        ResolveReferences();
        if (!iconGender.Exists()) return;
        Sprite? sign = forceHideGender ? null : gender switch { UserGender.Male => iconGenderMale, UserGender.Female => iconGenderFemale, _ => null };
        if (sign != null) iconGender.Sprite = sign;
        iconGender.Object.Active = sign != null;
    }

    /// <summary>Address of a frame's picture; null without a frame.</summary>
    internal static string? FrameSprite(AvatarFrameData? frame) => string.IsNullOrEmpty(frame?.avatarFrameName) ? null : "ui_" + frame.avatarFrameName;

    protected override void OnCreate()
    {
        ResolveReferences();
        if (hasBoundData) return;
        Redraw();
        if (iconGender.Exists()) iconGender.Object.Active = false;
    }

    private void Show(UserAvatarDynamicData? look, UserGender gender)
    {
        ResolveReferences();
        hasBoundData = true;
        currentDynamicData = look;
        Redraw();
        SetGender(gender);
    }

    private void ResolveReferences()
    {
        if (!dynamicAvatarSlot.Exists()) dynamicAvatarSlot = Object.Find<AvatarDynamicSlot>(includeInactive: true);
        if (!iconGender.Exists()) iconGender = Object.At(GenderNode)?.Get<Image>();
    }

    private void Redraw()
    {
        if (!dynamicAvatarSlot.Exists()) return;
        UserAvatarDynamicData look = currentDynamicData ?? new UserAvatarDynamicData();
        AvatarDynamicColorConfig? colors = (dynamicColorConfig ?? AvatarDynamicColorConfig.Current) is { } config && config.TryValidate(out _) ? config : null;
        Rgba Color(AvatarDynamicPart part, int index) => colors?.GetColor(part, index) ?? Rgba.White;
        dynamicAvatarSlot.SetData(look.hairStyleIndex, look.clothesStyleIndex, Color(AvatarDynamicPart.Body, look.skinColorIndex),
            Color(AvatarDynamicPart.Clothes, look.clothesColorIndex), Color(AvatarDynamicPart.Hair, look.hairColorIndex));
    }
}
