using HammerHatch.Engine.Assets;
using HammerHatch.Platform;
using HammerHatch.Stats;

namespace HammerHatch.Shop;

/// <summary>An affix of a thing on offer.</summary>
public sealed class PromoAffixValue
{
    public AttributeData? attributeData { get; set; }

    public int percent { get; set; } = 5;

    public float Value => percent * 0.01f;
}

/// <summary>How an offer looks before it is bought.</summary>
/// <param name="icon">The thing itself.</param>
public sealed record PromoSpecificDisplayData(AssetReference icon, Rarity rarity = Rarity.Common, string mainAttribute = "", string affix1 = "",
    string affix2 = "");

/// <summary>
/// One thing at one price, for a while. A save sees it once: who lets it pass never meets it again. This base sells items alone; it has no
/// popup yet, so that none can be offered.
/// </summary>
public class PromoData : DataAsset, IValidatedRow
{
    /// <summary>Its key in saves: the row's name.</summary>
    public string seriesId
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>The offer that has to be bought first.</summary>
    public PromoData? previousSeries { get; set; }

    /// <inheritdoc cref="previousSeries"/>
    public string previousSeriesId => previousSeries?.seriesId ?? "";

    /// <summary>Text key of its name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayNameKey { get; set; } = "";

    /// <summary>Address of the picture on the way to it.</summary>
    public AssetReference entranceIcon { get; set; }

    /// <summary>Address of a picture that stands for the thing's own icon.</summary>
    public AssetReference displayIcon { get; set; }

    /// <summary>The stage that has to be reached.</summary>
    public int unlockChapter { get; set; }

    /// <inheritdoc cref="unlockChapter"/>
    public int unlockLevel { get; set; } = 1;

    /// <summary>It stays until it is bought.</summary>
    public bool isPermanent { get; set; }

    /// <summary>How long it stays otherwise.</summary>
    public int durationHours { get; set; }

    /// <summary>What is paid.</summary>
    public IAPData? iapData { get; set; }

    /// <summary>Items that come with it.</summary>
    public List<ItemDataSlot?>? itemRewards { get; set; } = [];

    public virtual PromoSeriesType SeriesType => PromoSeriesType.Default;

    public virtual bool ShowInLobbyEntrance => true;

    /// <summary>Address of its popup; "" for none.</summary>
    public virtual string PopupAddress => "";

    /// <summary>Whether the player would get anything for his money.</summary>
    public virtual bool IsUseful => itemRewards is { Count: > 0 };

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindFault() ?? "";
        return error.Length == 0;
    }

    /// <summary>Puts together what a purchase brings, random counts included. Null, or a fault.</summary>
    /// <param name="plan">Takes it in.</param>
    /// <param name="random">Draws random counts.</param>
    public string? Plan(PromoRewardPlan plan, Random random)
    {
        for (int i = 0; i < itemRewards?.Count; i++)
        {
            ItemDataSlot slot = itemRewards[i]!;
            int count = slot.isRandom ? random.Next(slot.min, slot.max + 1) : slot.num;
            plan.Add(new RewardArgs(slot.itemData!.itemName, count, slot.itemData.rarity), slot.itemData.icon);
        }
        return PlanThing(plan);
    }

    /// <summary>What is seen of it before it is bought; null with a fault.</summary>
    public virtual PromoSpecificDisplayData? Describe(out string error)
    {
        error = "";
        return new PromoSpecificDisplayData(displayIcon);
    }

    /// <summary>Adds what the kind of offer is about.</summary>
    protected virtual string? PlanThing(PromoRewardPlan plan) => null;

    /// <summary>What is wrong with what the kind of offer is about.</summary>
    protected virtual string? FindThingFault() => itemRewards is { Count: > 0 } ? null : Fault("礼包没有配置物品奖励。", "gives nothing: it has no itemRewards");

    private string? FindFault()
    {
        if (string.IsNullOrWhiteSpace(seriesId)) return Fault("系列 ID 必须与资源名一致：" + Name, $"needs a seriesId like its name {Name}");
        if (string.IsNullOrWhiteSpace(displayNameKey) || !entranceIcon.IsValid) return Fault("名称 Key 和入口图标必须完整配置。", "needs a displayNameKey and an entranceIcon");
        if (unlockChapter < 1 || unlockLevel < 1) return Fault("解锁章节和解锁关卡都必须大于0。", "needs an unlockChapter and an unlockLevel from 1 up");
        if (!isPermanent && durationHours <= 0) return Fault("非永久礼包的持续小时必须大于0。", "never appears: it needs durationHours above 0, or isPermanent");
        if (previousSeries == this) return Fault("前置礼包不能指向自己。", "comes after itself");
        if (iapData?.sku == null) return Fault("礼包 IAP 配置无效。", "names no valid iapData");
        if (FindThingFault() is { } fault) return fault;
        if (PopupAddress.Length == 0) return Fault("礼包类型没有对应弹窗：" + SeriesType, $"has no popup for its type {SeriesType}");
        if (previousSeries != null && !AllPromo.dictData.ContainsKey(previousSeriesId))
            return Fault("前置礼包不存在：" + previousSeriesId, $"comes after an offer that does not exist: {previousSeriesId}");
        if (previousSeries != null && previousSeries.SeriesType != SeriesType) return Fault("前置礼包必须与当前礼包属于同一类型。", "comes after an offer of another type");
        if (AllIap.dictData?.GetValueOrDefault(iapData.iapName) != iapData) return Fault("IAP 未注册：" + iapData.Name, $"names a product that is not among them: {iapData.Name}");
        int index = itemRewards?.FindIndex(static slot => !IsGrantable(slot)) ?? -1;
        return index < 0 ? null : Fault(FormattableString.Invariant($"物品奖励[{index}]配置无效。"), $"has no valid itemRewards[{index}]: it needs an item and a number above 0");
    }

    private static bool IsGrantable(ItemDataSlot? slot) =>
        slot?.itemData is { } item && AllItem.dictData?.GetValueOrDefault(item.itemName) == item
            && (slot.isRandom ? slot.min >= 1 && slot.max >= slot.min && slot.max < int.MaxValue : slot.num >= 1);
}

/// <summary>The table of offers.</summary>
public sealed class PromoDataCollection : GameDataCollectionBase
{
    /// <summary>All rows of all kinds.</summary>
    [AllRows]
    public List<PromoData?>? listSeries { get; set; }

    public override void InitializeRuntime() => AllPromo.Initialize(this);
}

/// <summary>The offers by name.</summary>
public static class AllPromo
{
    public static Dictionary<string, PromoData> dictData { get; private set; } = [];

    /// <summary>In the order of their names, in which they are looked at everywhere.</summary>
    public static List<PromoData> Ordered { get; private set; } = [];

    public static void Initialize(PromoDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (PromoData? series in collection?.listSeries ?? [])
            if (!string.IsNullOrEmpty(series?.seriesId) && !dictData.TryAdd(series.seriesId, series))
                Report(series, "=== AllPromo: duplicate seriesId [" + series.seriesId + "] ===");
        Ordered = [.. dictData.Values.OrderBy(static series => series.seriesId, StringComparer.Ordinal)];
    }
}
