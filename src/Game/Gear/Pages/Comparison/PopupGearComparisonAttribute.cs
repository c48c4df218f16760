/*
 * Shows one value of a piece, a formatted number or a translated word, with the name of its
 * attribute, an arrow and a colour. SetData and SetLocalizedData both end in Set, which stores the
 * keys, shows the row and clears its arrow, so SetHint has to come after them. The keys are kept
 * so that RefreshText can build the text anew when the language changes while the row is enabled.
 */
using HammerHatch.Ui;

namespace HammerHatch.Gear;

public enum GearComparisonAttributeKind
{
    Main = 0,
    AttackSpeed = 1,
}

/// <summary>A value of a piece, with an arrow where it is better or worse than what is worn.</summary>
public sealed class PopupGearComparisonAttribute : Component
{
    public const string TierFormatLocalizationKey = "gear:attribute_tier_x_y";

    private string attributeLocalizationKey = "", localizedValueKey = "", formattedValue = "";
    private bool useLocalizedValue;

    public required Label textValue { get; init; }
    public required Image imgIcon { get; init; }
    public required SceneObject hintUp { get; init; }
    public required SceneObject hintDown { get; init; }

    public GearComparisonAttributeKind Kind { get; private set; }

    /// <summary>
    /// The row does not compare by itself: this is the bare number behind the text, and SetHint
    /// takes a finished difference.
    /// </summary>
    public float ComparisonValue { get; private set; }

    /// <summary>Shows a number.</summary>
    public void SetData(GearComparisonAttributeKind kind, string attributeKey, string value, float comparisonValue) =>
        Set(kind, attributeKey, value, "", false, comparisonValue);

    /// <summary>Shows a word.</summary>
    public void SetLocalizedData(GearComparisonAttributeKind kind, string attributeKey, string valueKey, float comparisonValue) =>
        Set(kind, attributeKey, "", valueKey, true, comparisonValue);

    /// <summary>Points up above 0, down below 0.</summary>
    public void SetHint(float delta)
    {
        // At 0 both arrows are off and the text is Soft; a delta of 0.5 lights hintUp and turns
        // the text Good.
        hintUp.Active = delta > 0;
        hintDown.Active = delta < 0;
        textValue.Color = GearComparisonColors.Of(delta);
    }

    /// <summary>
    /// The key is emptied before RefreshText, which then writes an empty text. Kind and
    /// ComparisonValue keep their last values.
    /// </summary>
    public void Clear()
    {
        attributeLocalizationKey = localizedValueKey = formattedValue = "";
        SetHint(0);
        RefreshText();
        Object.Active = false;
    }

    public void RefreshText()
    {
        string text = "";
        if (attributeLocalizationKey.Length > 0)
        {
            string label = LocalizationResolver.GetLocalization(attributeLocalizationKey);
            text = useLocalizedValue
                ? LocalizationResolver.GetLocalization(TierFormatLocalizationKey, [label, LocalizationResolver.GetLocalization(localizedValueKey)])
                : LocalForm.ValueAndName(formattedValue, label);
        }
        if (textValue.Object.Get<UILocalizationHandler>() is { } handler) handler.SetDynamicText(text);
        else textValue.Text = text;
    }

    protected override void OnEnable() => LocalizationControl.LanguageChanged += RefreshText;

    /// <summary>
    /// The event is static and would go on calling a row that is gone, so what OnEnable adds is
    /// taken off here.
    /// </summary>
    protected override void OnDisable() => LocalizationControl.LanguageChanged -= RefreshText;

    private void Set(GearComparisonAttributeKind kind, string attributeKey, string value, string valueKey, bool isLocalized, float comparisonValue)
    {
        (Kind, attributeLocalizationKey, formattedValue, localizedValueKey, useLocalizedValue, ComparisonValue) = (kind, attributeKey, value, valueKey, isLocalized, comparisonValue);
        Object.Active = true;
        SetHint(0);
        RefreshText();
    }
}
