/*
 * Checks a configured list of affixes and turns such a list into user values. The check walks the
 * entries in order and stops at the first fault, whose text becomes the error. The conversion
 * repeats none of these checks: it cuts the list to the cap and drops holes, so a list belongs
 * through the check first.
 */
using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Shop;

public static class PromoAttributeUtility
{
    public const int MaxAttributeCount = 2;

    /// <summary>False with the first fault.</summary>
    /// <param name="gearOnly">Only what gear can have by chance.</param>
    /// <param name="requireRegistered">Only rows of the shipped table.</param>
    public static bool TryValidate(IReadOnlyList<PromoAttributeValue?>? values, bool gearOnly, bool requireRegistered, out string error)
    {
        // FindFault gives null for a sound list; that becomes an empty error, and the emptiness is
        // the verdict.
        error = FindFault(values, gearOnly, requireRegistered) ?? "";
        return error.Length == 0;
    }

    /// <summary>
    /// The cap counts before holes are dropped, so a hole uses up a place: from null, A, B only A
    /// comes out.
    /// </summary>
    public static List<UserAttributeValue?> CreateUserValues(IReadOnlyList<PromoAttributeValue?>? values) =>
        [.. (values ?? []).Take(MaxAttributeCount).OfType<PromoAttributeValue>()
            .Select(static value => new UserAttributeValue(value.attributeData, value.value))];

    private static string? FindFault(IReadOnlyList<PromoAttributeValue?>? values, bool gearOnly, bool requireRegistered)
    {
        // A null list compares as false here and skips the loop below, so having no affixes is
        // valid.
        if (values?.Count > MaxAttributeCount)
            return Fault(string.Create(CultureInfo.InvariantCulture, $"词条最多配置{MaxAttributeCount}条。"), $"may have at most {MaxAttributeCount} affixes");
        HashSet<string> names = new(StringComparer.Ordinal);
        for (int i = 0; i < values?.Count; i++)
        {
            AttributeData? attribute = values[i]?.attributeData;
            // The negated comparison also catches NaN, which is not above 0; the finite check then
            // catches infinity.
            if (string.IsNullOrWhiteSpace(attribute?.attributeName) || !(values[i]!.value > 0) || !float.IsFinite(values[i]!.value))
                return Fault(string.Create(CultureInfo.InvariantCulture, $"词条[{i + 1}]的属性或数值无效。"), $"affix {i + 1} has no valid attribute or value");
            if (!names.Add(attribute.attributeName)) return Fault("词条属性不能重复：" + attribute.attributeName + "。", $"has the affix {attribute.attributeName} twice");
            if (gearOnly && !AttributeUtility.IsGearAffix(attribute.attributeType))
                return Fault("装备礼包不支持该词条属性：" + attribute.attributeName + "。", $"has the affix {attribute.attributeName}, which gear cannot have");
            // Knowing the name is not enough, the row found under it must equal this one. Without
            // a table the lookup gives null, so the affix fails.
            if (requireRegistered && AllAttribute.dictByName?.GetValueOrDefault(attribute.attributeName) != attribute)
                return Fault("词条属性未注册：" + attribute.attributeName + "。", $"has the affix {attribute.attributeName}, which is not among the attributes");
        }
        return null;
    }
}
