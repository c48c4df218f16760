using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>What affixes are rolled for.</summary>
public enum AffixOwnerKind
{
    Gear = 0,
    Mount = 1,
}

/// <summary>One attribute that an affix may raise.</summary>
public sealed class AffixPoolEntry
{
    /// <summary>The attribute.</summary>
    public AttributeData? attributeData { get; set; }

    /// <summary>How often it is drawn beside the others.</summary>
    public float weight { get; set; } = 1;

    /// <summary>Known, but never drawn.</summary>
    public bool blacklisted { get; set; }

    /// <summary>The smallest value, in whole percent.</summary>
    public int minPercent { get; set; } = AffixRollSettings.DefaultMinPercent;

    /// <summary>The largest value, in whole percent.</summary>
    public int maxPercent { get; set; } = AffixRollSettings.DefaultMaxPercent;
}

/// <summary>How many affixes things of a rarity have.</summary>
public sealed class AffixRarityCount
{
    /// <summary>The rarity.</summary>
    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Affixes of a piece of gear, 0 to 2.</summary>
    public int gearCount { get; set; }

    /// <summary>Affixes of a mount, 0 to 2.</summary>
    public int mountCount { get; set; }

    public int GetCount(AffixOwnerKind ownerKind) => ownerKind == AffixOwnerKind.Mount ? mountCount : gearCount;
}

/// <summary>What random affixes there are, and how many a thing gets.</summary>
public sealed class AffixRollSettings : DataAsset, IValidatedRow
{
    public const string AssetName = "config_affix_roll";
    public const int CurrentConfigurationVersion = 2;
    public const int DefaultMinPercent = 5;
    public const int DefaultMaxPercent = 10;

    /// <summary>Version of the meaning of these fields.</summary>
    public int configurationVersion { get; set; } = CurrentConfigurationVersion;

    /// <summary>The attributes that may be drawn.</summary>
    public List<AffixPoolEntry?>? pool { get; set; } = [];

    /// <summary>One entry for each rarity.</summary>
    public List<AffixRarityCount?>? rarityCounts { get; set; } = [];

    public bool TryGetCount(AffixOwnerKind ownerKind, Rarity rarity, out int count)
    {
        AffixRarityCount? row = RarityUtility.IsDefined(rarity) ? rarityCounts?.Find(row => row?.rarity == rarity) : null;
        count = Math.Clamp(row?.GetCount(ownerKind) ?? 0, 0, UserAttributeValue.MaxConfiguredCount);
        return row != null;
    }

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindPoolFault(out int enabled) ?? FindCountFault(enabled) ?? "";
        return error.Length == 0;
    }

    private string? FindPoolFault(out int enabled)
    {
        enabled = 0;
        if (configurationVersion < CurrentConfigurationVersion)
            return Fault($"词条配置版本必须升级到{CurrentConfigurationVersion}。", $"configurationVersion must be {CurrentConfigurationVersion}");
        if (pool is not { Count: > 0 }) return Fault("词条池不能为空。", "the pool of affixes is empty");
        HashSet<string> names = new(StringComparer.Ordinal);
        for (int i = 0; i < pool.Count; i++)
        {
            AffixPoolEntry? entry = pool[i];
            string name = entry?.attributeData?.attributeName ?? "";
            if (entry == null || string.IsNullOrWhiteSpace(name) || !AttributeUtility.IsGearAffix(entry.attributeData!.attributeType) || !names.Add(name))
                return Fault($"词条池第{i + 1}项为空、重复或不属于词条白名单。", $"affix {i + 1} of the pool is empty, doubled or not allowed");
            if (entry.blacklisted && !(float.IsFinite(entry.weight) && entry.weight >= 0)) return Fault($"词条 {name} 的权重不能小于0。", $"the weight of the affix {name} must not be below 0");
            if (!entry.blacklisted && !(float.IsFinite(entry.weight) && entry.weight > 0)) return Fault($"启用词条 {name} 的权重必须大于0。", $"the weight of the affix {name} must be above 0");
            if (entry.minPercent < 1 || entry.maxPercent < entry.minPercent)
                return Fault($"词条 {name} 的数值范围必须为正整数，且最小值不能大于最大值。", $"the affix {name} needs whole numbers above 0, the lower one first");
            if (!entry.blacklisted) enabled++;
        }
        return null;
    }

    private string? FindCountFault(int enabled)
    {
        if (rarityCounts?.Count != RarityUtility.GearRarityCount) return Fault("装备和坐骑必须完整配置七档稀有度词条数量。", "gear and mounts need their number of affixes for all seven rarities");
        HashSet<Rarity> seen = [];
        int most = 0;
        foreach (AffixRarityCount? row in rarityCounts)
        {
            if (row == null || !RarityUtility.IsDefined(row.rarity) || !seen.Add(row.rarity)
                || row.gearCount is < 0 or > UserAttributeValue.MaxConfiguredCount || row.mountCount is < 0 or > UserAttributeValue.MaxConfiguredCount)
                return Fault("稀有度词条数量包含缺失、重复或超出0～2的配置。", "a rarity's number of affixes is missing, doubled or not 0 to 2");
            most = Math.Max(most, Math.Max(row.gearCount, row.mountCount));
        }
        return enabled < most ? Fault($"有效词条只有{enabled}种，无法满足最多{most}条的不重复抽取。", $"only {enabled} affixes can be drawn, but up to {most} different ones are needed") : null;
    }
}
