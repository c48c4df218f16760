/*
 * Checks the affixes configured for an offer and turns them into user values and display lines.
 * FindFault goes through its rules in a fixed order and returns the first one broken;
 * CreateUserValues and the TryFormat overloads do not call it. Lists with entries end in the
 * private TryFormat, which writes at most two lines and reports failure through error. Nothing is
 * kept between calls: limits come from AffixRollUtility.Settings, attributes from AllAttribute.
 */
using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Shop;

/// <summary>The affixes of things on offer: they keep to what chance could have brought.</summary>
public static class PromoAffixUtility
{
    /// <summary>
    /// Take runs before nulls are dropped, so a null uses up a place: if the maximum were 2, [null,
    /// A, B] would give only A. A null list gives an empty one.
    /// </summary>
    public static List<UserAttributeValue?> CreateUserValues(IReadOnlyList<PromoAffixValue?>? values) =>
        [.. (values ?? []).Take(UserAttributeValue.MaxConfiguredCount).OfType<PromoAffixValue>()
            .Select(static value => new UserAttributeValue(value.attributeData, value.Value))];

    /// <summary>The first fault, or null.</summary>
    public static string? FindFault(IReadOnlyList<PromoAffixValue?>? values, AffixOwnerKind owner, Rarity rarity)
    {
        if (AffixRollUtility.Settings is not { } settings) return Fault("词条配置不可用：未加载配置。", "there are no settings of affixes");
        if (!settings.TryValidate(out string error)) return Fault("词条配置不可用：" + error + "。", $"the settings of affixes are not valid: {error}");
        if (!settings.TryGetCount(owner, rarity, out int most)) return Fault("缺少 " + rarity + " 的词条数量配置。", $"there is no number of affixes for {rarity}");
        // For a null list the comparison is false and the loop below does not run, so having no
        // affixes is no fault.
        if (values?.Count > most)
            return Fault(string.Create(CultureInfo.InvariantCulture, $"{rarity} 的{(owner == AffixOwnerKind.Mount ? "坐骑" : "装备")}最多配置{most}条词条。"),
                $"{rarity} {(owner == AffixOwnerKind.Mount ? "坐骑" : "装备")} may have at most {most} affixes");

        HashSet<string> names = new(StringComparer.Ordinal);
        for (int i = 0; i < values?.Count; i++)
        {
            // A null entry, a missing attribute and a missing name all become "", which the next
            // line rejects; the later steps can therefore rely on values[i] being there.
            string name = values[i]?.attributeData?.attributeName ?? "";
            if (string.IsNullOrWhiteSpace(name)) return Fault(string.Create(CultureInfo.InvariantCulture, $"词条[{i + 1}]的属性无效。"), $"affix {i + 1} names no attribute");
            if (!names.Add(name)) return Fault("词条属性不能重复：" + name + "。", $"has the affix {name} twice");
            // Matched by the attribute itself, not by its name.
            if (settings.pool!.Find(entry => entry!.attributeData == values[i]!.attributeData) is not { } entry)
                return Fault("属性不在工作台词条池中：" + name + "。", $"has the affix {name}, which is not in the pool");
            if (entry.blacklisted) return Fault("属性已进入词条黑名单：" + name + "。", $"has the affix {name}, which is banned");
            // Both ends are allowed: with 5 to 20, the values 5 and 20 pass and 21 does not.
            if (values[i]!.percent < entry.minPercent || values[i]!.percent > entry.maxPercent)
                return Fault(string.Create(CultureInfo.InvariantCulture, $"词条 {name} 的数值必须在{entry.minPercent}%～{entry.maxPercent}%之间。"),
                    $"needs the affix {name} between {entry.minPercent}% and {entry.maxPercent}%");
            // A known name is not enough: the attribute registered under it must be this one.
            if (AllAttribute.dictByName?.GetValueOrDefault(name) != values[i]!.attributeData)
                return Fault("词条属性未注册：" + name + "。", $"has the affix {name}, which is not among the attributes");
        }
        return null;
    }
}

/// <summary>What offers say about values.</summary>
public static class PromoTexts
{
    public static bool TryFormat(AttributeType type, float value, out string text) =>
        TryFormat(AllAttribute.dictByType?.GetValueOrDefault(type), value, out text);

    public static bool TryFormat(AttributeData? attribute, float value, out string text)
    {
        string name = AttributeUtility.GetLocalizedDisplayName(attribute);
        // Without a localized name the text stays empty and the result is false, so a bare number
        // is not passed off as a line.
        text = string.IsNullOrWhiteSpace(name) ? "" : name + " " + AttributeUtility.FormatValue(attribute, value);
        return text.Length > 0;
    }

    /// <summary>Two lines for the affixes of a thing; one that tells their number where chance decides.</summary>
    public static bool TryFormat(IReadOnlyList<PromoAffixValue?>? values, AffixOwnerKind owner, Rarity rarity,
        out string first, out string second, out string error)
    {
        first = second = error = "";
        if (values is not { Count: > 0 })
        {
            // No fixed affixes is a success. With a count of 2, first receives the text for "2";
            // with no settings or a count of 0, both lines stay empty.
            if (AffixRollUtility.Settings?.TryGetCount(owner, rarity, out int count) == true && count > 0)
                first = LocalizationResolver.GetLocalization("promo:random_affixes_x", [count.ToString(CultureInfo.InvariantCulture)]);
            return true;
        }
        // A null entry is passed on as a null attribute with value 0, leaving the outcome to the
        // name lookup.
        return TryFormat([.. values.Select(static value => (value?.attributeData, value?.Value ?? 0))], out first, out second, out error);
    }

    /// <summary>The same for values of their own.</summary>
    public static bool TryFormat(IReadOnlyList<PromoAttributeValue?>? values, out string first, out string second, out string error)
    {
        first = second = "";
        // Must come before the conversion below, which reads each entry as not null.
        if (!PromoAttributeUtility.TryValidate(values, gearOnly: false, requireRegistered: true, out error)) return false;
        return TryFormat([.. (values ?? []).Select(static value => (value!.attributeData, value.value))], out first, out second, out error);
    }

    private static bool TryFormat((AttributeData? Attribute, float Value)[] values, out string first, out string second, out string error)
    {
        first = second = error = "";
        // Entries after the second are not written. If the first fails, the second is not tried;
        // if the second fails, first keeps its text although the result is false.
        if (values.Length > 0 && !TryFormat(values[0].Attribute, values[0].Value, out first)) error = Fault("第一条礼包词条本地化或数值格式无效。", "the first affix cannot be written");
        else if (values.Length > 1 && !TryFormat(values[1].Attribute, values[1].Value, out second)) error = Fault("第二条礼包词条本地化或数值格式无效。", "the second affix cannot be written");
        return error.Length == 0;
    }
}
