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
        error = FindFault(values, gearOnly, requireRegistered) ?? "";
        return error.Length == 0;
    }

    public static List<UserAttributeValue?> CreateUserValues(IReadOnlyList<PromoAttributeValue?>? values) =>
        [.. (values ?? []).Take(MaxAttributeCount).OfType<PromoAttributeValue>()
            .Select(static value => new UserAttributeValue(value.attributeData, value.value))];

    private static string? FindFault(IReadOnlyList<PromoAttributeValue?>? values, bool gearOnly, bool requireRegistered)
    {
        if (values?.Count > MaxAttributeCount) return string.Create(CultureInfo.InvariantCulture, $"词条最多配置{MaxAttributeCount}条。");
        HashSet<string> names = new(StringComparer.Ordinal);
        for (int i = 0; i < values?.Count; i++)
        {
            AttributeData? attribute = values[i]?.attributeData;
            if (string.IsNullOrWhiteSpace(attribute?.attributeName) || !(values[i]!.value > 0) || !float.IsFinite(values[i]!.value))
                return string.Create(CultureInfo.InvariantCulture, $"词条[{i + 1}]的属性或数值无效。");
            if (!names.Add(attribute.attributeName)) return "词条属性不能重复：" + attribute.attributeName + "。";
            if (gearOnly && !AttributeUtility.IsGearAffix(attribute.attributeType)) return "装备礼包不支持该词条属性：" + attribute.attributeName + "。";
            if (requireRegistered && AllAttribute.dictByName?.GetValueOrDefault(attribute.attributeName) != attribute)
                return "词条属性未注册：" + attribute.attributeName + "。";
        }
        return null;
    }
}
