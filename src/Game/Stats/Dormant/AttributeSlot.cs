/*
 * Writes attribute values into labels: one component fills a row with icon, title and an optional
 * gain, the other a single bonus line. The row keeps its formatted value, so that a gain can be
 * appended and taken off again without the data; Init has to come before the gain. The bonus line
 * keeps the data itself, because it must write its text anew when the language changes.
 */
using System.Globalization;
using HammerHatch.Ui;

namespace HammerHatch.Stats;

/// <summary>A row that shows an attribute, and what the next level adds to it.</summary>
public sealed class AttributeSlot : Component
{
    private string _attributeValueText = "";

    public Image? imgAttributeIcon { get; init; }

    public Label? textAttributeValue { get; init; }

    public Label? textAttributeTitle { get; init; }

    /// <summary>Shown together with the gain of the next level.</summary>
    public SceneObject? objNextLevelAttributeBoost { get; init; }

    public bool CanDisplayNextLevelBoost => objNextLevelAttributeBoost != null && textAttributeValue != null;

    public void Init(AttributeData data, float value)
    {
        // Takes away the gain of the attribute shown before; the old text that this writes back is
        // replaced below.
        HideNextLevelAttributeBoost();
        imgAttributeIcon?.ShowIcon(new("icon_" + data.attributeName));
        // The dynamic text gets the bare number, without the range, percent form and limit mark
        // that FormatValue gives.
        _attributeValueText = data.useDynamicValueFormat && !string.IsNullOrEmpty(data.dynamicValueKey)
            ? LocalizationResolver.GetLocalization(data.dynamicValueKey, [value.ToString(CultureInfo.CurrentCulture)])
            : AttributeUtility.FormatValue(data, value);
        if (textAttributeValue != null) textAttributeValue.Text = _attributeValueText;
        if (textAttributeTitle != null) textAttributeTitle.Text = AttributeUtility.GetLocalizedDisplayName(data);
    }

    public void DisplayNextLevelAttributeBoost(float boost)
    {
        if (!CanDisplayNextLevelBoost) return;
        string gain = "+ " + boost.ToString(CultureInfo.CurrentCulture);
        if (UtilityColor.TryGetInstance(out UtilityColor? colors)) gain = UtilityTextFormat.ApplyTextColor(gain, colors.GetTextEmphasisColorA());
        // Starts from the kept text and not from the label, so a second call replaces the gain:
        // "12 + 3" becomes "12 + 4", not "12 + 3 + 4".
        textAttributeValue!.Text = _attributeValueText + " " + gain;
        objNextLevelAttributeBoost!.Active = true;
    }

    public void HideNextLevelAttributeBoost()
    {
        if (textAttributeValue != null) textAttributeValue.Text = _attributeValueText;
        if (objNextLevelAttributeBoost != null) objNextLevelAttributeBoost.Active = false;
    }
}

/// <summary>One line for a random bonus: "+6%  Critical hits".</summary>
public sealed class AttributeSlotAffix : Component
{
    private AttributeData? attributeData;
    private float value;

    /// <summary>The first label below unless it is set.</summary>
    public Label? textContent { get; set; }

    /// <summary>Shows a bonus; none hides the line.</summary>
    public void SetData(AttributeData? data, float value)
    {
        if (data == null)
        {
            Clear();
            return;
        }
        (attributeData, this.value) = (data, value);
        Object.Active = true;
        RefreshText();
    }

    public void Clear()
    {
        (attributeData, value) = (null, 0);
        if (textContent != null) textContent.Text = "";
        Object.Active = false;
    }

    public void RefreshText()
    {
        // Looked up here too, so that the text does not depend on OnCreate having run.
        textContent ??= Object.Find<Label>();
        if (textContent == null) return;
        if (attributeData == null)
        {
            textContent.Text = "";
            return;
        }
        string name = AttributeUtility.GetLocalizedDisplayName(attributeData);
        // Without a display key the localized name is empty, and the row's own name stands in.
        if (AttributeUtility.GetDisplayKey(attributeData).Length == 0) name = attributeData.Name;
        textContent.Text = "+" + AttributeUtility.FormatValue(attributeData, value) + "  " + name;
    }

    protected override void OnCreate()
    {
        textContent ??= Object.Find<Label>();
        LocalizationControl.LanguageChanged += RefreshText;
    }

    /// <summary>
    /// The event is static: without this it would keep the destroyed line alive and go on calling
    /// it.
    /// </summary>
    protected override void OnDestroy() => LocalizationControl.LanguageChanged -= RefreshText;
}
