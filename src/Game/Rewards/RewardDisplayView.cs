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
    public required RarityViewNode rarityNode { get; init; }

    public required Image imgItem { get; init; }

    public required Label textNum { get; init; }

    /// <summary>Marks parts of something.</summary>
    public required SceneObject objShard { get; init; }

    public void Init(RewardDisplayData? data) => Bind(data);

    public override void Bind(RewardDisplayData? data)
    {
        if (data is not { IsValid: true })
        {
            GLog.LogError("=== RewardViewSlot: 展示数据无效，id=" + (data?.sourceId ?? "null") + " ===");
            Object.Active = false;
            return;
        }
        rarityNode.SetRarity(data.rarity);
        objShard.Active = data.showShard;
        imgItem.ShowIcon(data.icon);
        textNum.Object.Active = data is { showQuantity: true, quantity: > 0 };
        textNum.Text = UtilityNumberFormatter.FormatAbility(data.quantity);
    }
}
