using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>Shows one entry among rewards; features may bring their own.</summary>
public abstract class RewardDisplayView : Component
{
    public abstract void Bind(RewardDisplayData? data);
}

/// <summary>A reward in the frame of its rarity, with its count.</summary>
public sealed class RewardViewSlot : RewardDisplayView
{
    private bool hasLoggedMissingRarityNode;

    /// <summary>The frame; found below unless it is set.</summary>
    public RarityViewNode? rarityNode { get; set; }

    public Image? imgItem { get; init; }

    public Label? textNum { get; init; }

    /// <summary>Marks parts of something.</summary>
    public SceneObject? objShard { get; init; }

    public void Init(RewardDisplayData? data) => Bind(data);

    public override void Bind(RewardDisplayData? data)
    {
        if (data is not { IsValid: true })
        {
            GLog.LogError("=== RewardViewSlot: 展示数据无效，id=" + (data?.sourceId ?? "null") + " ===");
            Object.Active = false;
            return;
        }
        rarityNode ??= Object.Find<RarityViewNode>();
        if (rarityNode != null) rarityNode.SetRarity(data.rarity);
        else if (!hasLoggedMissingRarityNode)
        {
            hasLoggedMissingRarityNode = true;
            GLog.LogError("=== RewardViewSlot: rarityNode is not assigned ===");
        }
        if (objShard != null) objShard.Active = data.showShard;
        else if (data.showShard) GLog.LogError("=== RewardViewSlot: 碎片奖励未绑定Obj Shard，item=" + data.sourceId + " ===");
        imgItem?.ShowIcon(data.icon);
        if (textNum == null) return;
        textNum.Object.Active = data is { showQuantity: true, quantity: > 0 };
        textNum.Text = UtilityNumberFormatter.FormatAbility(data.quantity);
    }

    protected override void OnCreate() => rarityNode ??= Object.Find<RarityViewNode>();
}
