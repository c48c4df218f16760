using System.Globalization;
using HammerHatch.Assets;

namespace HammerHatch.Player;

/// <summary>One frame to choose, and what it takes to get it. Texts that a template leaves out are not shown.</summary>
public sealed class AvatarViewSlotFrame : Component
{
    /// <summary>The frame that it shows.</summary>
    public AvatarFrameData? avatarFrameData { get; private set; }

    public required Image iconAvatarFrame { get; init; }

    public required SceneObject objSelected { get; init; }

    public required SceneObject objLock { get; init; }

    public Label? textUnlockConditionDescription { get; init; }

    public Label? textGearAttackBonus { get; init; }

    public Label? textBaseHealthBonus { get; init; }

    /// <summary>Told when it is chosen.</summary>
    public Action<AvatarViewSlotFrame>? Chosen { get; set; }

    public void Init(AvatarFrameData frame)
    {
        avatarFrameData = frame;
        GameAssetControl.AssignSpriteUI(AvatarViewSlot.FrameSprite(frame), iconAvatarFrame);
        bool isUnlocked = AvatarSystem.TryGetInstance(out AvatarSystem? avatars) && avatars.IsAvatarFrameUnlocked(frame.avatarFrameName);
        objLock.Active = !isUnlocked;
        if (textUnlockConditionDescription != null) textUnlockConditionDescription.Text = LocalizationResolver.GetLocalization(frame.unlockConditionDescription);
        // A share such as 0.29 lies just below its percentage, and is cut.
        if (textGearAttackBonus != null) textGearAttackBonus.Text = string.Create(CultureInfo.InvariantCulture, $"+ {(int)(frame.gearAttackBonus * 100.0)}%");
        if (textBaseHealthBonus != null) textBaseHealthBonus.Text = string.Create(CultureInfo.InvariantCulture, $"+{frame.baseHealthBonus}");
    }

    public void OnClick()
    {
        objSelected.Active = true;
        Chosen?.Invoke(this);
    }

    public void ResetSelected() => objSelected.Active = false;
}
