/*
 * Shows one piece in full so that it can be held against another: name, power, main value, attack
 * speed and extras. SetData clears the card, draws the piece and lets ShowPower work out the
 * values; CompareAttributes and CompareAffixes then mark the differences from a second card. Both
 * cards need their SetData first, as a comparison reads the values kept from it. affixValues and
 * affixViewsByType are filled and emptied together, so a type found in one has its row in the
 * other.
 */
using HammerHatch.Guide;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>A card with all that a piece is worth.</summary>
public sealed class GearComparisonSlotView : Component
{
    private readonly Dictionary<AttributeType, float> affixValues = [];
    private readonly Dictionary<AttributeType, PopupGearComparisonSlotAffix> affixViewsByType = [];
    private TutorialButtonTarget? replaceTutorialTarget;
    /// <summary>
    /// Kept as a key so that the name can be made again when the language changes; empty for no
    /// piece.
    /// </summary>
    private string gearNameLocalizationKey = "";
    private bool showRangedOnGearName;

    public required RarityViewNode rarityView { get; init; }
    public required Image imgIcon { get; init; }
    public required SceneObject objEnhancement { get; init; }
    public required Label textEnhancement { get; init; }
    public required Label textPower { get; init; }

    /// <summary>Set where one can decide about the piece.</summary>
    public SceneObject? objBtnReplace { get; init; }

    /// <inheritdoc cref="objBtnReplace"/>
    public SceneObject? objBtnSell { get; init; }
    public required Label textName { get; init; }

    /// <summary>Rows for the extras, as many as a piece can have.</summary>
    public required PopupGearComparisonSlotAffix[] affixViews { get; init; }

    /// <summary>The part with the values.</summary>
    public required SceneObject objMain { get; init; }

    /// <summary>Rows for the main value and the tempo.</summary>
    public required PopupGearComparisonAttribute[] attributeViews { get; init; }

    /// <summary>The ground behind the piece, which takes the colour of its rarity.</summary>
    public required Image imgGround { get; init; }

    /// <summary>Says that it is worn.</summary>
    public required SceneObject objEquipped { get; init; }

    /// <summary>The power of the piece.</summary>
    public int ComparisonValue { get; private set; }

    /// <summary>
    /// Tells a power of 0 from one that could not be worked out: it turns true only at the end of a
    /// successful ShowPower.
    /// </summary>
    public bool HasComparisonValue { get; private set; }

    /// <summary>
    /// Hints and decision buttons are switched off here, so a caller must compare and call
    /// SetDecisionButtons after this, not before.
    /// </summary>
    public void SetData(GearStorageEntry? entry)
    {
        ClearHints();
        SetDecisionButtons(false, false);
        objEquipped.Active = entry?.isEquipped == true;
        ResetDisplay();
        if (entry == null)
        {
            GLog.LogError("=== GearComparisonSlotView: invalid Gear entry ===");
            return;
        }
        (BattleGearData data, UserGearArgs gear) = (entry.gearData, entry.userGear);
        rarityView.SetRarity(gear.rarity);
        imgGround.Color = GearKit.LightOf(gear.rarity).WithAlpha(0.26f);
        gearNameLocalizationKey = data.displayKey;
        showRangedOnGearName = data.ResolvedWeaponAttackType == UnitAttackType.Ranged;
        textName.Color = GearKit.NameColor(gear.rarity);
        // Null takes away the gradient that an earlier Arcane piece may have left.
        textName.Gradient = gear.rarity == Rarity.Arcane ? GearKit.NameColor(Rarity.Epic) : null;
        RefreshName();
        imgIcon.ShowGear(data, gear.rarity);
        GearEnhancementTextUtility.SetValue(objEnhancement, textEnhancement, gear.level);
        ShowPower(data, gear);
    }

    public void Clear()
    {
        ClearHints();
        SetDecisionButtons(false, false);
        ResetDisplay();
        gearNameLocalizationKey = "";
        RefreshName();
    }

    public void SetDecisionButtons(bool canReplace, bool canSell)
    {
        // Both buttons are optional; on a card built without them this does nothing.
        if (objBtnReplace != null) objBtnReplace.Active = canReplace;
        if (objBtnSell != null) objBtnSell.Active = canSell;
    }

    public void SetReplaceTutorialTarget(string buttonId)
    {
        // Needs a card with a replace button. The target is fetched once, and later calls only
        // change its id.
        replaceTutorialTarget ??= objBtnReplace!.GetOrAdd<TutorialButtonTarget>();
        replaceTutorialTarget.SetButtonId(buttonId);
    }

    /// <summary>Marks which values are better or worse than those of what is worn.</summary>
    public void CompareAttributes(GearComparisonSlotView equipped)
    {
        foreach (PopupGearComparisonAttribute row in attributeViews)
        {
            // Rows are paired by kind among those on show. A main value of 120 against a worn 100
            // gives a hint of +20; a row without a partner keeps its hint, which SetData had set
            // to 0.
            PopupGearComparisonAttribute? worn = Array.Find(equipped.attributeViews, other => other.Object.Active && other.Kind == row.Kind);
            if (row.Object.Active && worn != null) row.SetHint(row.ComparisonValue - worn.ComparisonValue);
        }
    }

    /// <summary>Marks extras that come, go or change; without a worn piece all of them come.</summary>
    public void CompareAffixes(GearComparisonSlotView? equipped)
    {
        // Both cards are wiped first, because a lost extra is marked on the worn card. Say this
        // piece has extras A 5 and B 3, and the worn one A 4 and C 2: A gets Up, B gets Add, and C
        // gets Remove on the other card.
        ClearAffixHints();
        equipped?.ClearAffixHints();
        foreach ((AttributeType type, float value) in affixValues)
        {
            // The lookup also yields the worn value for the next branch, where nearly equal values
            // get no hint, so tiny float differences do not show as a change.
            if (equipped == null || !equipped.affixValues.TryGetValue(type, out float worn)) affixViewsByType[type].SetHint(GearComparisonAffixHint.Add);
            else if (!UtilityNumberRule.IsNearly(value - worn, 0)) affixViewsByType[type].SetHint(value > worn ? GearComparisonAffixHint.Up : GearComparisonAffixHint.Down);
        }
        if (equipped == null) return;
        foreach (AttributeType type in equipped.affixValues.Keys)
            if (!affixValues.ContainsKey(type)) equipped.affixViewsByType[type].SetHint(GearComparisonAffixHint.Remove);
    }

    public void ClearHints()
    {
        foreach (PopupGearComparisonAttribute row in attributeViews) row.SetHint(0);
        ClearAffixHints();
    }

    /// <summary>
    /// The name is put in as finished text, so it must be made again when the language changes.
    /// </summary>
    protected override void OnEnable() => LocalizationControl.LanguageChanged += RefreshName;

    protected override void OnDisable() => LocalizationControl.LanguageChanged -= RefreshName;

    private void ClearAffixHints()
    {
        foreach (PopupGearComparisonSlotAffix row in affixViews) row.SetHint(GearComparisonAffixHint.None);
    }

    /// <summary>
    /// Both calculations come before any value is shown. If either fails, the power reads 0,
    /// objMain stays off as ResetDisplay left it, and HasComparisonValue stays false.
    /// </summary>
    private void ShowPower(BattleGearData data, UserGearArgs gear)
    {
        if (!GearFormula.TryCalculate(data, gear, out GearFormulaResult result))
        {
            Fail("ability");
            return;
        }
        if (!GearFormula.TryCalculatePower(data, gear, out int power))
        {
            Fail("power");
            return;
        }
        objMain.Active = true;
        textPower.Text = UtilityNumberFormatter.FormatAbility(power);
        AttributeData main = result.attributeData!;
        PopupGearComparisonAttribute first = attributeViews[0];
        // The first row is for the main value and the second for attack speed, so a piece with
        // both needs two rows in attributeViews.
        first.SetData(GearComparisonAttributeKind.Main, AttributeUtility.GetDisplayKey(main), AttributeUtility.FormatValue(main, result.finalValue), result.finalValue);
        first.imgIcon.ShowAttribute(main);
        // Without a fixed attack speed the second row stays as ResetDisplay cleared it.
        if (data.FixedAttributes.FirstOrDefault(fixedValue => fixedValue.attributeData?.attributeType == AttributeType.AttackSpeed) is { } speed)
        {
            PopupGearComparisonAttribute second = attributeViews[1];
            second.SetLocalizedData(GearComparisonAttributeKind.AttackSpeed, AttributeUtility.GetDisplayKey(speed.attributeData),
                BattleGearAttackSpeedUtility.GetLocalizationKey(speed.AttackSpeed), BattleGearAttackSpeedUtility.GetComparisonValue(speed.AttackSpeed));
            second.imgIcon.ShowAttribute(speed.attributeData);
        }
        // Counts rows, not entries, so a value skipped below leaves no gap. affixViews must have a
        // row for each extra shown. If a type comes twice, both get a row but the dictionaries
        // keep the later one.
        int shown = 0;
        foreach (UserAttributeValue? entry in gear.GetAttributeValues())
        {
            if (entry == null || !entry.TryResolve(out AttributeData? attribute, out float value) || !AttributeUtility.IsGearAffix(attribute!.attributeType)) continue;
            affixValues[attribute.attributeType] = value;
            PopupGearComparisonSlotAffix row = affixViews[shown++];
            row.SetData(attribute, value);
            affixViewsByType[attribute.attributeType] = row;
        }
        (ComparisonValue, HasComparisonValue) = (power, true);

        void Fail(string what)
        {
            textPower.Text = "0";
            GLog.LogError("=== GearComparisonSlotView: failed to calculate Gear " + what + " [" + gear.instanceId + "] ===");
        }
    }

    /// <summary>
    /// Covers the power, the values and what is kept for comparing; name, icon, level and rarity
    /// are not touched.
    /// </summary>
    private void ResetDisplay()
    {
        textPower.Text = "";
        objMain.Active = false;
        foreach (PopupGearComparisonAttribute row in attributeViews) row.Clear();
        foreach (PopupGearComparisonSlotAffix row in affixViews) row.Clear();
        affixValues.Clear();
        affixViewsByType.Clear();
        (ComparisonValue, HasComparisonValue) = (0, false);
    }

    /// <summary>
    /// An empty key gives an empty name without a kind, even if showRangedOnGearName is still set
    /// from an earlier piece.
    /// </summary>
    private void RefreshName()
    {
        string name = gearNameLocalizationKey.Length == 0 ? "" : LocalizationResolver.GetLocalization(gearNameLocalizationKey);
        if (name.Length > 0 && showRangedOnGearName) name = LocalForm.NameAndKind(name, LocalizationResolver.GetLocalization("gear:attack_type.ranged"));
        if (textName.Object.Get<UILocalizationHandler>() is { } handler) handler.SetDynamicText(name);
        else GLog.LogError("=== GearComparisonSlotView: dynamic localization handler is missing [" + Object.Name + "] ===");
    }
}
