/*
 * Shows one random extra of a piece, and holds the colours that this row and the attribute row use
 * for better, worse and equal. SetData fills or hides the row and resets its mark, so SetHint has
 * to follow it. The attribute and its value are kept to rebuild the text when the language
 * changes.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

public enum GearComparisonAffixHint
{
    None = 0,
    Up = 1,
    Down = 2,

    /// <summary>What is worn lacks it.</summary>
    Add = 3,

    /// <summary>The new one lacks it.</summary>
    Remove = 4,
}

/// <summary>A random extra of a piece.</summary>
public sealed class PopupGearComparisonSlotAffix : Component
{
    private AttributeData? attributeData;
    private float value;

    public required Label textValue { get; init; }
    public required SceneObject hintUp { get; init; }
    public required SceneObject hintDown { get; init; }
    public required SceneObject hintAdd { get; init; }
    public required SceneObject hintRemove { get; init; }

    /// <summary>The attribute's icon.</summary>
    public required Image imgIcon { get; init; }

    /// <summary>
    /// Null hides the row and, through RefreshText, empties its text; Clear relies on that.
    /// </summary>
    public void SetData(AttributeData? data, float newValue)
    {
        (attributeData, value) = (data, newValue);
        Object.Active = data != null;
        imgIcon.ShowAttribute(data);
        SetHint(GearComparisonAffixHint.None);
        RefreshText();
    }

    /// <summary>
    /// A mark is on only where it equals the hint, so at most one shows, and None turns off all
    /// four.
    /// </summary>
    public void SetHint(GearComparisonAffixHint hint)
    {
        Show(hintUp, GearComparisonAffixHint.Up);
        Show(hintDown, GearComparisonAffixHint.Down);
        Show(hintAdd, GearComparisonAffixHint.Add);
        Show(hintRemove, GearComparisonAffixHint.Remove);
        textValue.Color = GearComparisonColors.Of(hint);

        void Show(SceneObject mark, GearComparisonAffixHint own) => mark.Active = hint == own;
    }

    public void Clear() => SetData(null, 0);

    protected override void OnEnable() => LocalizationControl.LanguageChanged += RefreshText;

    protected override void OnDisable() => LocalizationControl.LanguageChanged -= RefreshText;

    private void RefreshText()
    {
        if (attributeData == null)
        {
            textValue.Text = "";
            return;
        }
        // An attribute without a display key falls back on its plain Name.
        string name = AttributeUtility.GetDisplayKey(attributeData).Length == 0 ? attributeData.Name : AttributeUtility.GetLocalizedDisplayName(attributeData);
        textValue.Text = LocalForm.ValueAndName(AttributeUtility.FormatValue(attributeData, value), name);
    }
}

/// <summary>How values are coloured beside their marks.</summary>
internal static class GearComparisonColors
{
    public static Rgba Of(float delta) => delta > 0 ? KitColors.Good : delta < 0 ? KitColors.Bad : KitColors.Soft;

    /// <summary>
    /// Down and Remove both fall to the last arm, and so would a new member of the enum.
    /// </summary>
    public static Rgba Of(GearComparisonAffixHint hint) => hint switch
    {
        GearComparisonAffixHint.None => KitColors.Soft,
        GearComparisonAffixHint.Up or GearComparisonAffixHint.Add => KitColors.Good,
        _ => KitColors.Bad,
    };

    public static void ShowAttribute(this Image image, AttributeData? data)
    {
        // Null data asks for the default icon; where no sprite comes back the image is switched
        // off.
        image.Sprite = GearCatalog.SpriteOf(data?.icon ?? default);
        image.Enabled = image.Sprite != null;
    }
}
