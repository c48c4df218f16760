/*
 * Shows and changes the settings, and closes the gaps that hidden parts leave. Refresh reads
 * switches, language, player number and version anew and ends with PlaceAll, which hides rows and
 * links without a service and works out the places from the constants of SettingTemplates. It
 * starts from the full layout each time, so running it again does not add up the shifts. Turn
 * changes one switch without a new layout.
 */
using System.Reflection;
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>One switch of the settings.</summary>
/// <param name="Rule">The line above it; the first one has none.</param>
public sealed record SettingRow(SceneObject Row, Image Picture, SceneObject Rule);

/// <summary>The settings: switches, language, help, and what identifies player and version.</summary>
public sealed class UISetting : PopupPage
{
    public const string PageName = "setting";

    /// <summary>
    /// From one row of links to the next: 108 for the button and 18 between.
    /// </summary>
    private const float ButtonRow = 126;

    /// <summary>In the order of <see cref="SettingSwitch"/>. Those that nothing would obey are hidden, and what follows moves up.</summary>
    public required SettingRow[] Switches { get; init; }

    public required RectTransform SwitchCard { get; init; }

    public required RectTransform LanguageCard { get; init; }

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
        // Without a manager there is nothing to keep the setting, so the tap does nothing.
        if (!SettingManager.TryGetInstance(out SettingManager? settings)) return;
        settings.Set(setting, !settings.IsOn(setting));
        // Asks the manager again instead of assuming the flip, so the picture shows what it really
        // holds.
        ShowSwitch(setting, settings);
        Image picture = Switches[(int)setting].Picture;
        picture.Transform.LocalScale = new(1.1f);
        _ = picture.Transform.TweenScale(1, 0.15f).Unscaled();
        // Comes after Set, and for turning off as well as on.
        if (setting == SettingSwitch.Haptic) UtilityHaptic.OnHapticButton();
    }

    public void OpenLanguages() => UIRouter.OpenOverlayAsync(UILanguage.PageName).Forget();

    public void CopyNumber()
    {
        // Copies the whole number, though the page shows only its Shortened form.
        Device.CopyText(PlayerNumber);
        ToastManager.Say("setting:copied");
    }

    public void OpenTerminal()
    {
        CloseUI();
        FeatureUtility.OnFeature(TerminalSystem.Feature);
    }

    public override PageLook Look => new(Footer: true, OverHeader: true);

    protected override void Refresh()
    {
        // Needs an entry in Switches for each value of the enum. Without a manager the pictures
        // stay as they were.
        if (SettingManager.TryGetInstance(out SettingManager? settings))
            foreach (SettingSwitch setting in Enum.GetValues<SettingSwitch>()) ShowSwitch(setting, settings);
        Language.Text = LanguageNames.Of(LocalizationControl.GetActiveLanguageCode());
        Number.Text = Shortened(PlayerNumber);
        string version = Assembly.GetExecutingAssembly().GetName().Version?.ToString(3) ?? "", plan = OperationsStrategyVersionProvider.GetVersion();
        Version.Text = plan.Length > 0
            ? LocalizationResolver.GetLocalization("setting:version_and_plan", [version, plan]) : LocalizationResolver.GetLocalization("setting:version", [version]);
        Terminal.Active = FeatureUtility.HasFeatureAction(TerminalSystem.Feature);
        PlaceAll();
    }

    /// <summary>
    /// With two switches and two links hidden, missing is 2 * 110 = 220 for the language card and
    /// the links, then 220 + 126 = 346 for the rest: the foot goes to 1010 - 346 = 664, and the
    /// panel is 1344 - 346 = 998 high with its top at 972 - 499 = 473, so its middle stays at 972.
    /// </summary>
    private void PlaceAll()
    {
        int rows = 0;
        for (int i = 0; i < Switches.Length; i++)
        {
            (SceneObject row, _, SceneObject rule) = Switches[i];
            row.Active = SettingManager.HasService((SettingSwitch)i);
            if (!row.Active) continue;
            // Asked before rows is raised, so the first row shown has no line, even where it is
            // not the first in Switches.
            rule.Active = rows > 0;
            row.Rect.Place(0, SettingTemplates.FirstRow + rows++ * SettingTemplates.RowHeight, 928, SettingTemplates.RowHeight);
        }
        float missing = (Switches.Length - rows) * SettingTemplates.RowHeight;
        SwitchCard.Place(52, SettingTemplates.SwitchesTop, 928, SettingTemplates.SwitchesHeight - missing);
        LanguageCard.Place(52, SettingTemplates.LanguageTop - missing, 928, 124);

        int shown = 0;
        foreach ((SceneObject button, Func<bool> canUse) in Links)
        {
            button.Active = canUse();
            if (!button.Active) continue;
            button.Rect.Place(52 + shown % 2 * 472, SettingTemplates.LinksTop - missing + shown / 2 * ButtonRow, 456, 108);
            shown++;
        }
        // Counts whole rows: of four links, three or four shown need two rows and one or two need
        // one, so a single hidden link saves no height. It must follow the loop, because the links
        // themselves move up only by the missing switches.
        missing += (Links.Length / 2 - (shown + 1) / 2) * ButtonRow;
        float height = SettingTemplates.Height - missing;
        Foot.Rect.Place(52, SettingTemplates.FootTop - missing, 928, 250);
        Panel.Rect.Place(24, 972 - height / 2, 1032, height);
    }

    private void ShowSwitch(SettingSwitch setting, SettingManager settings) =>
        Switches[(int)setting].Picture.Sprite = KitArt.Sprite(settings.IsOn(setting) ? "toggle_on" : "toggle_off");

    /// <summary>The first twelve digits are enough to read out.</summary>
    internal static string Shortened(string id) =>
        id.Length < 12 ? id.ToUpperInvariant() : $"{id[..4]}-{id[4..8]}-{id[8..12]}".ToUpperInvariant();
}
