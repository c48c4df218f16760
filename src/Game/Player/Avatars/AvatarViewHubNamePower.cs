using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>A person with name and power. The name is set in the letters of its own language.</summary>
public sealed class AvatarViewHubNamePower : Component
{
    private LabelFont? nameFont;

    public required AvatarViewSlot avatarViewSlot { get; init; }

    public required Label textName { get; init; }

    public required Label textPower { get; init; }

    public void SetData(string? displayName, string? languageCode, long power, AvatarData? avatarData, AvatarFrameData? avatarFrameData, UserGender gender)
    {
        avatarViewSlot.SetData(avatarData, avatarFrameData, gender);
        RefreshInfo(displayName, languageCode, power);
    }

    public void SetData(string? displayName, string? languageCode, long power, UserAvatarDynamicData? avatarDynamic, UserGender gender)
    {
        avatarViewSlot.SetDynamicData(avatarDynamic, gender);
        RefreshInfo(displayName, languageCode, power);
    }

    public void RefreshInfo(string? displayName, string? languageCode, long power)
    {
        textName.Text = displayName ?? "";
        // Where the font cannot be had, the name stays in the one that it has.
        NameFont.UseLanguageAsync(languageCode).Forget();
        textPower.Text = UtilityNumberFormatter.FormatAbility(power);
    }

    /// <summary>Remembers the look of the template before any language changes it.</summary>
    private LabelFont NameFont => nameFont ??= new LabelFont(textName);

    protected override void OnCreate() => _ = NameFont;

    protected override void OnDisable() => nameFont?.Cancel();
}
