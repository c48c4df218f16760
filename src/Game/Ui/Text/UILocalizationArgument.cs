namespace HammerHatch.Ui;

/// <summary>What takes a place in a text: a value as it is, or the key of a text that is looked up in the active language.</summary>
public readonly record struct UILocalizationArgument
{
    private readonly string? value;

    private UILocalizationArgument(string? value, bool isLocalizationKey) => (this.value, IsLocalizationKey) = (value, isLocalizationKey);

    public string Value => value ?? "";

    public bool IsLocalizationKey { get; }

    public static UILocalizationArgument Raw(string? value) => new(value, false);

    public static UILocalizationArgument Localized(string? localizationKey) => new(localizationKey, true);

    public string Resolve() => IsLocalizationKey ? LocalizationResolver.GetLocalization(Value) : Value;
}
