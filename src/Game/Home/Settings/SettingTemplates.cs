/*
 * Builds the objects of two popups, the settings and the choice of languages, and hands their
 * controls to UISetting and UILanguage. Settings lays everything out as if all switches and links
 * were shown; UISetting then hides what has no service and moves the rest with the same constants.
 * The buttons are made before the page that they call: their handlers capture the variable page,
 * which is filled only at the end of each builder.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>Builds the pages of the settings.</summary>
internal static class SettingTemplates
{
    /// <summary>Height of the settings' panel with all its switches and buttons.</summary>
    public const float Height = 1344;

    /// <summary>
    /// Measures with everything shown, and they hang together: 468 holds 12 above four rows of 110
    /// and 16 below, and 92 + 468 + 22 gives the language card at 582. UISetting.PlaceAll subtracts
    /// from these, but the widths and the heights 124 and 250 are written out in both places and
    /// must agree.
    /// </summary>
    public const float SwitchesTop = 92, SwitchesHeight = 468, FirstRow = 12, RowHeight = 110, LanguageTop = 582, LinksTop = 740, FootTop = 1010;

    private static readonly Rgba Rule = Rgba.Hex("B5653C").WithAlpha(0.13f);

    /// <summary>
    /// The place in this list is the number of the SettingSwitch that the row turns, so the order
    /// must follow that enum. Each text must begin with "setting:", since SwitchRow cuts that
    /// prefix off.
    /// </summary>
    private static readonly (string Icon, string Text)[] SwitchRows =
    [
        ("icon_glyph_sound", "setting:sound"), ("icon_glyph_music", "setting:music"), ("icon_glyph_bell", "setting:reminders"), ("icon_glyph_vibrate", "setting:rumble"),
    ];

    public static SceneObject Settings()
    {
        UISetting? page = null;
        PopupFrame frame = FrameKit.Popup("ui_" + UISetting.PageName, "setting:title", 1032, Height, () => page!.Leave(), 972);
        SceneObject panel = frame.Panel;
        panel.Sit("pet_wind_uncommon", 166, 20, 0.64f);
        panel.At("figure")?.MoveToFront();

        SceneObject card = panel.Card("switches", 52, SwitchesTop, 928, SwitchesHeight).Object;
        SettingRow[] switches = [.. SwitchRows.Select((row, i) => SwitchRow(card, i, row.Icon, row.Text, () => page!.Turn((SettingSwitch)i)))];

        SceneObject language = panel.Card("language", 52, LanguageTop, 928, 124).Object;
        language.Icon("icon", "icon_glyph_language", 66, 59, 66);
        language.Note("text", "setting:language", 128, 60, 440, 36);
        // Empty until UISetting.Refresh writes the name of the active language into the button's
        // label.
        Button choose = language.Button("btn_language", ButtonLook.Secondary, Words.Plain(), 600, 10, 304, 96, () => page!.OpenLanguages());

        (SceneObject, Func<bool>)[] links =
        [
            (Link(panel, "btn_rate", "setting:rate", "icon_glyph_star", SettingLinks.Rate), () => SettingLinks.CanRate),
            (Link(panel, "btn_support", "setting:ask", "icon_glyph_mail", () => SettingManager.Instance.OnSupport()), () => SettingLinks.CanAsk),
            (Link(panel, "btn_privacy", "setting:privacy", "icon_glyph_lock", SettingLinks.ReadPrivacy), () => SettingLinks.CanReadPrivacy),
            (Link(panel, "btn_terms", "setting:terms", "icon_glyph_info", SettingLinks.ReadTerms), () => SettingLinks.CanReadTerms),
        ];

        SceneObject foot = panel.Card("identity", 52, FootTop, 928, 250).Object;
        foot.Note("label", "setting:number", 40, 48, 560, 28, KitColors.Quiet);
        Label number = foot.Note("number", Words.Plain(), 40, 92, 600, 36);
        foot.Button("btn_copy", ButtonLook.Secondary, "setting:copy", 680, 20, 224, 96, () => page!.CopyNumber());
        foot.Area("rule", 34, 132, 860, 3, Rule).CatchesTouches = false;
        Label version = foot.Note("version", Words.Plain(), 40, 188, 600, 30, KitColors.Quiet);
        Button terminal = foot.Button("btn_terminal", ButtonLook.Secondary, "setting:terminal", 680, 140, 224, 96, () => page!.OpenTerminal(), 32);

        page = frame.Root.Add(new UISetting
        {
            Switches = switches, SwitchCard = card.Rect, LanguageCard = language.Rect, Language = choose.Object.At("text")!.Get<Label>()!, Links = links, Foot = foot, Panel = panel,
            Number = number, Version = version, Terminal = terminal.Object,
        });
        return frame.Root;
    }

    public static SceneObject Languages()
    {
        UILanguage? page = null;
        PopupFrame frame = FrameKit.Popup("ui_" + UILanguage.PageName, "setting:language", 1032, 1440, () => page!.Leave());
        var entries = new List<(LanguageType, SceneObject, SceneObject)>();
        foreach ((LanguageType language, string name) in LanguageNames.List)
        {
            int i = entries.Count;
            // Two stand side by side: entry 3 gets x = 52 + 1 * 472 = 524 and y = 90 + 1 * 142 =
            // 232.
            float x = 52 + i % 2 * 472, y = 90 + i / 2 * 142;
            SceneObject plain = frame.Panel.Card("btn_" + language, x, y, 456, 120).Object;
            // Must be called "text", because UILanguage.OnShow looks for that label in both faces
            // to give it a font.
            plain.Note("text", Words.Plain(name), 228, 58, 400, 38, align: TextAlign.Center);
            plain.MakeButton().Clicked += () => page!.Choose(language);
            // Lies exactly over the plain face and gets no handler; UILanguage.Refresh shows one
            // of the two.
            SceneObject chosen = frame.Panel.Button("chosen_" + language, ButtonLook.Primary, Words.Plain(name), x, y, 456, 120, icon: "icon_glyph_check").Object;
            entries.Add((language, chosen, plain));
        }
        page = frame.Root.Add(new UILanguage { Entries = [.. entries] });
        return frame.Root;
    }

    private static SettingRow SwitchRow(SceneObject card, int i, string icon, string text, Action turned)
    {
        SceneObject row = card.Box("row", 0, FirstRow + i * RowHeight, 928, RowHeight);
        // Begins two above the row's top edge, so it parts this row from the one before. PlaceAll
        // hides it in the first row shown.
        SceneObject rule = row.Area("rule", 34, -2, 860, 3, Rule).Object;
        rule.Get<Image>()!.CatchesTouches = false;
        row.Icon("icon", icon, 66, 54, 64);
        row.Note("text", text, 128, 55, 560, 36);
        // "setting:sound" gives "toggle_sound". The picture says on only until
        // UISetting.ShowSwitch sets the real one.
        Image toggle = row.Plate("toggle_" + text["setting:".Length..], "toggle_on", 740, 12, 160, 88);
        toggle.Object.MakeButton(ButtonKit.ToggleSound).Clicked += turned;
        return new SettingRow(row, toggle, rule);
    }

    /// <summary>
    /// The links are all built on the same spot; PlaceAll spreads the usable ones over two columns.
    /// </summary>
    private static SceneObject Link(SceneObject panel, string name, string text, string icon, Action clicked) =>
        panel.Button(name, ButtonLook.Secondary, text, 52, LinksTop, 456, 108, clicked, 34, icon).Object;
}
