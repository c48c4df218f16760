using System.Reflection;
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>The settings: switches, language, help, and what identifies player and version.</summary>
public sealed class UISetting : Page
{
    public const string PageName = "setting";

    private const float ButtonRow = 126;

    /// <summary>The pictures of the switches, in the order of <see cref="SettingSwitch"/>.</summary>
    public required Image[] Switches { get; init; }

    public required Label Language { get; init; }

    /// <summary>Buttons that lead out of the game; those without a service are hidden, and the others move up.</summary>
    public required (SceneObject Button, Func<bool> CanUse)[] Links { get; init; }

    /// <summary>What stands below the links.</summary>
    public required SceneObject Foot { get; init; }

    public required SceneObject Panel { get; init; }

    public required Label Number { get; init; }

    public required Label Version { get; init; }

    public required SceneObject Terminal { get; init; }

    private static string PlayerNumber => GameData.userData?.userAccount?.PlayerId ?? "";

    public void Turn(SettingSwitch setting)
    {
        if (!SettingManager.TryGetInstance(out SettingManager? settings)) return;
        settings.Set(setting, !settings.IsOn(setting));
        ShowSwitch(setting, settings);
        Image picture = Switches[(int)setting];
        picture.Transform.LocalScale = new(1.1f);
        _ = picture.Transform.TweenScale(1, 0.15f).Unscaled();
        if (setting == SettingSwitch.Haptic) UtilityHaptic.OnHapticButton();
    }

    public void OpenLanguages() => UIRouter.OpenOverlayAsync(UILanguage.PageName).Forget();

    public void CopyNumber()
    {
        Device.CopyText(PlayerNumber);
        ToastManager.Say("setting:copied");
    }

    public void OpenTerminal()
    {
        CloseUI();
        FeatureUtility.OnFeature("feature_terminal");
    }

    public override PageLook Look => new(Footer: true, OverHeader: true);

    protected override void Refresh()
    {
        if (SettingManager.TryGetInstance(out SettingManager? settings))
            foreach (SettingSwitch setting in Enum.GetValues<SettingSwitch>()) ShowSwitch(setting, settings);
        Language.Text = LanguageNames.Of(LocalizationControl.GetActiveLanguageCode());
        Number.Text = Shortened(PlayerNumber);
        string version = Assembly.GetExecutingAssembly().GetName().Version?.ToString(3) ?? "", plan = OperationsStrategyVersionProvider.GetVersion();
        Version.Text = plan.Length > 0
            ? LocalizationResolver.GetLocalization("setting:version_and_plan", [version, plan]) : LocalizationResolver.GetLocalization("setting:version", [version]);
        Terminal.Active = FeatureUtility.HasFeatureAction("feature_terminal");
        PlaceLinks();
    }

    private void PlaceLinks()
    {
        int shown = 0;
        foreach ((SceneObject button, Func<bool> canUse) in Links)
        {
            button.Active = canUse();
            if (!button.Active) continue;
            button.Rect.Place(52 + shown % 2 * 472, 740 + shown / 2 * ButtonRow, 456, 108);
            shown++;
        }
        float missing = (Links.Length / 2 - (shown + 1) / 2) * ButtonRow, height = SettingTemplates.Height - missing;
        Foot.Rect.Place(52, 1010 - missing, 928, 250);
        Panel.Rect.Place(24, 972 - height / 2, 1032, height);
    }

    private void ShowSwitch(SettingSwitch setting, SettingManager settings) =>
        Switches[(int)setting].Sprite = KitArt.Sprite(settings.IsOn(setting) ? "toggle_on" : "toggle_off");

    /// <summary>The first twelve digits are enough to read out.</summary>
    private static string Shortened(string id) =>
        id.Length < 12 ? id.ToUpperInvariant() : $"{id[..4]}-{id[4..8]}-{id[8..12]}".ToUpperInvariant();
}
