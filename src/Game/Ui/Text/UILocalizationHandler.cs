namespace HammerHatch.Ui;

/// <summary>
/// Keeps the label on its object in the active language, text and font. In force is, in this order: the key with arguments or the
/// literal text that code has set, whatever code puts into a dynamic label, the template's own key.
/// </summary>
public sealed class UILocalizationHandler : Component
{
    /// <summary>Code sets the label's text; only the font follows the language.</summary>
    public bool isDynamic { get; set; }

    /// <summary>For tools: whether the key may be a common one.</summary>
    public bool includeCommonLocalization { get; set; }

    /// <summary>For tools: whether the key may belong to another module.</summary>
    public bool includeCustomLocalization { get; set; }

    [LocalizationKey(IncludeCommonModulesMember = nameof(includeCommonLocalization), IncludeCustomModulesMember = nameof(includeCustomLocalization))]
    public string localizationKey { get; set; } = "";

    /// <summary>The label; found on the same object unless it is set.</summary>
    public Label? content { get; set; }

    private LabelFont? templateFont;
    private string runtimeLocalizationKey = "", runtimeDynamicText = "";

    /// <summary>What the label said after <see cref="Refresh"/> had written a text that code has set.</summary>
    private string? written;
    private UILocalizationArgument[]? runtimeLocalizationArguments;
    private bool hasRuntimeLocalizedText, hasRuntimeDynamicText;
    private bool isListening;

    /// <summary>Shows the text of a key from now on; a blank one empties the label and leaves it to code.</summary>
    public void SetLocalizationKey(string? key)
    {
        ClearRuntimeText();
        localizationKey = key ?? "";
        isDynamic = string.IsNullOrWhiteSpace(key);
        if (!isDynamic)
        {
            Refresh();
            return;
        }
        if (!ResolveContent()) return;
        ApplyLocalizedFont();
        content!.Text = "";
    }

    /// <summary>Shows the text of a key, its places filled. A blank key brings the template's own text back.</summary>
    public void SetLocalizedText(string? key, params UILocalizationArgument[]? arguments)
    {
        ClearRuntimeText();
        runtimeLocalizationKey = key ?? "";
        runtimeLocalizationArguments = arguments is { Length: > 0 } ? [.. arguments] : null;
        hasRuntimeLocalizedText = !string.IsNullOrWhiteSpace(key);
        Refresh();
    }

    /// <summary>Shows a text as it is, in every language.</summary>
    public void SetDynamicText(string? value)
    {
        ClearRuntimeText();
        runtimeDynamicText = value ?? "";
        hasRuntimeDynamicText = true;
        Refresh();
    }

    /// <summary>Does what a change of language does.</summary>
    public void RefreshNow() => Refresh();

    protected override void OnCreate() => ResolveContent();

    protected override void OnEnable()
    {
        if (!isListening) LocalizationControl.LanguageChanged += Refresh;
        isListening = true;
        Refresh();
    }

    protected override void OnDisable()
    {
        if (isListening) LocalizationControl.LanguageChanged -= Refresh;
        isListening = false;
    }

    private void Refresh()
    {
        if (!this.Exists()) return; // whoever waited for what he writes may find the page gone
        if (!ResolveContent())
        {
            Log.Warning($"=== UI Localization: {localizationKey} stands on '{Object.Name}', which has no label; mend the page's template ===");
            return;
        }
        ApplyLocalizedFont();
        // Code has written over the text since: that holds now.
        if (written != null && content!.Text != written)
        {
            string text = content.Text;
            ClearRuntimeText();
            (runtimeDynamicText, hasRuntimeDynamicText) = (text, true);
        }
        if (hasRuntimeLocalizedText) content!.Text = written = ResolveRuntimeLocalizedText();
        else if (hasRuntimeDynamicText) content!.Text = written = runtimeDynamicText;
        else if (isDynamic) return;
        else if (string.IsNullOrEmpty(localizationKey)) Log.Warning("=== UI Localization: 未配置 localizationKey，对象层级: " + Object.Path + " ===");
        // A text that is missing leaves the label as it was.
        else if (LocalizationResolver.GetLocalization(localizationKey) is { Length: > 0 } text) content!.Text = text;
    }

    /// <summary>Finds the label and remembers the look of its template, before any language changes it.</summary>
    private bool ResolveContent()
    {
        if (!content.Exists()) content = Object.Get<Label>();
        if (content == null) return false;
        if (templateFont?.Label != content) templateFont = new LabelFont(content);
        return true;
    }

    private void ApplyLocalizedFont()
    {
        if (!FontManager.TryGetInstance(out FontManager? manager) || manager.font is not { } font) return;
        templateFont!.Use(font, manager.GetLocalizedMaterial(templateFont.Style), LocalizationControl.GetActiveLanguageCode());
    }

    private string ResolveRuntimeLocalizedText() => runtimeLocalizationArguments == null
        ? LocalizationResolver.GetLocalization(runtimeLocalizationKey)
        : LocalizationResolver.GetLocalization(runtimeLocalizationKey, Array.ConvertAll(runtimeLocalizationArguments, argument => argument.Resolve()));

    private void ClearRuntimeText()
    {
        runtimeLocalizationKey = runtimeDynamicText = "";
        runtimeLocalizationArguments = null;
        written = null;
        hasRuntimeLocalizedText = hasRuntimeDynamicText = false;
    }
}
