/*
 * Lets the player pick a language from entries with two faces each, of which Refresh shows one.
 * Choose asks for confirmation, and only a yes runs ChangeAsync, which applies the language behind
 * the loading screen. OnShow asks for a font by language for each name, since names in many
 * scripts can stand on this one page.
 */
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>All languages, each under its own name. A change asks first, since a wrong tap would be hard to undo.</summary>
public sealed class UILanguage : PopupPage
{
    public const string PageName = "setting_language";

    /// <summary>One entry a language: its face when chosen, and else.</summary>
    public required (LanguageType Language, SceneObject Chosen, SceneObject Plain)[] Entries { get; init; }

    public void Choose(LanguageType language)
    {
        if (IsActive(language)) return;
        string name = LanguageNames.Of(language.ToString());
        MessageControl.OnConfirm(LocalizationResolver.GetLocalization("setting:language_confirm", [name]), () => ChangeAsync(language).Forget());
    }

    public override PageLook Look => new(Footer: true, OverHeader: true);

    protected override void OnShow()
    {
        foreach ((LanguageType language, SceneObject chosen, SceneObject plain) in Entries)
            foreach (SceneObject face in new[] { chosen, plain })
                new LabelFont(face.At("text")!.Get<Label>()!).UseLanguageAsync(language.ToString()).Forget();
    }

    /// <summary>
    /// Compares the enum's name with the active code regardless of case, so apart from that the two
    /// must be spelled alike.
    /// </summary>
    private static bool IsActive(LanguageType language) =>
        string.Equals(LocalizationControl.GetActiveLanguageCode(), language.ToString(), StringComparison.OrdinalIgnoreCase);

    private static async Task ChangeAsync(LanguageType language)
    {
        MessageControl.OnLoading();
        bool changed;
        // The loading screen closes even if applying throws; the exception then goes on, and the
        // toast below is skipped.
        try { changed = await LocalizationControl.ApplyUserLanguage(language); }
        finally { MessageControl.CloseLoading(); }
        if (!changed) ToastManager.Say("setting:language_failed");
    }

    protected override void Refresh()
    {
        foreach ((LanguageType language, SceneObject chosen, SceneObject plain) in Entries)
        {
            // If the active code matches no entry, all of them show their plain face.
            chosen.Active = IsActive(language);
            plain.Active = !chosen.Active;
        }
    }
}
