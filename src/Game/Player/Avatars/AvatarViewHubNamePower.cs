using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>A person with name and power. The name is set in the letters of its own language.</summary>
public sealed class AvatarViewHubNamePower : Component
{
    private LabelFont? nameFont;

    /// <summary>The face; found below this object unless it is set.</summary>
    public AvatarViewSlot? avatarViewSlot { get; set; }

    /// <summary>Found at "right/text" unless it is set.</summary>
    public Label? textName { get; set; }

    /// <summary>Found at "right/hub_power/text_power" unless it is set.</summary>
    public Label? textPower { get; set; }

    public void SetData(string? displayName, string? languageCode, long power, AvatarData? avatarData, AvatarFrameData? avatarFrameData, UserGender gender)
    {
        ResolveReferences();
        if (avatarViewSlot.Exists()) avatarViewSlot.SetData(avatarData, avatarFrameData, gender);
        RefreshInfo(displayName, languageCode, power);
    }

    public void SetData(string? displayName, string? languageCode, long power, UserAvatarDynamicData? avatarDynamic, UserGender gender)
    {
        ResolveReferences();
        if (avatarViewSlot.Exists()) avatarViewSlot.SetDynamicData(avatarDynamic, gender);
        RefreshInfo(displayName, languageCode, power);
    }

    public void RefreshInfo(string? displayName, string? languageCode, long power)
    {
        if (textName.Exists())
        {
            textName.Text = displayName ?? "";
            // Where the font cannot be had, the name stays in the one that it has.
            NameFont(textName).UseLanguageAsync(languageCode).Forget(_ => { });
        }
        if (textPower.Exists()) textPower.Text = UtilityNumberFormatter.FormatAbility(power);
    }

    protected override void OnCreate() => ResolveReferences();

    protected override void OnDisable() => nameFont?.Cancel();

    private void ResolveReferences()
    {
        if (!avatarViewSlot.Exists()) avatarViewSlot = Object.Find<AvatarViewSlot>(includeInactive: true);
        if (!textName.Exists()) textName = Object.At("right/text")?.Get<Label>();
        if (!textPower.Exists()) textPower = Object.At("right/hub_power/text_power")?.Get<Label>();
        if (textName.Exists()) NameFont(textName);
    }

    /// <summary>Remembers the look of the template before any language changes it.</summary>
    private LabelFont NameFont(Label label) => nameFont ??= new LabelFont(label);
}
