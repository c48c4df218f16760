/*
 * Displays one reward: gear without a number, or an item with its count. The Apply overloads look
 * up the icon, fill the views and return false if data is missing. Prepared notes the success or
 * clears the slot, and Revealed also brings it into view. SetPending stops after the first of
 * these, so a later Reveal has to show the slot; SetData does both in one call.
 */
using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>One thing that was won, with its count. It hops whenever more arrives.</summary>
public sealed class BattleDropSlot : Component
{
    private const float HopScale = 1.22f, HopSeconds = 0.3f;

    /// <summary>
    /// True while the slot holds a reward that was applied successfully. Reveal does nothing
    /// without it, so a call that comes after Clear leaves the slot hidden.
    /// </summary>
    private bool hasPreparedData;

    public required RarityViewNode rarityView { get; init; }

    public required Image imgIcon { get; init; }

    public required Label textNum { get; init; }

    /// <summary>Takes a thing in without showing it yet.</summary>
    public bool SetPending(BattleDropReward reward)
    {
        // Hidden before it is filled, so that the new contents are not seen ahead of Reveal.
        SetVisible(false);
        return Prepared(Apply(reward));
    }

    public bool SetData(BattleDropReward reward) => Revealed(Apply(reward));

    public bool SetData(RewardArgs reward) => Revealed(Apply(reward));

    public bool SetData(GearRewardArgs reward) => Revealed(Apply(reward));

    public void Reveal()
    {
        if (!hasPreparedData) return;
        SetVisible(true);
        // Ends a hop that is still running, so that two tweens do not pull on the same scale.
        Tween.KillAll(Transform);
        Transform.LocalScale = new(HopScale);
        Transform.TweenScale(1, HopSeconds).WithEase(Ease.OutBack);
    }

    public void Clear()
    {
        hasPreparedData = false;
        ShowIcon(default);
        ShowCount(0);
        SetVisible(false);
    }

    public void SetVisible(bool visible) => Object.Active = visible;

    private bool Prepared(bool isApplied)
    {
        if (isApplied) hasPreparedData = true;
        else Clear();
        return isApplied;
    }

    private bool Revealed(bool isApplied)
    {
        if (Prepared(isApplied)) Reveal();
        return isApplied;
    }

    private bool Apply(BattleDropReward reward) => reward.IsGear ? Apply(reward.gearReward) : Apply(reward.itemReward);

    private bool Apply(GearRewardArgs? reward)
    {
        // Fails alike for a missing reward, a table that is not there, an unknown name and an
        // invalid icon.
        if (reward == null || AllBattleGear.dictData?.GetValueOrDefault(reward.gearName)?.icon is not { IsValid: true } icon)
        {
            GLog.LogError("=== BattleDropSlot: 无法显示掉落 gear=" + (reward?.gearName ?? "null") + " ===");
            return false;
        }
        Show(reward.rarity, icon, 0);
        return true;
    }

    private bool Apply(RewardArgs? reward)
    {
        if (reward == null || ItemControl.GetItemData(reward.itemName) is not { } item)
        {
            GLog.LogError("=== BattleDropSlot: 无法显示数量掉落 item=" + (reward?.itemName ?? "null") + " ===");
            return false;
        }
        // The rarity comes from the item's own data, not from the reward as it does for gear.
        Show(item.rarity, item.icon, reward.num);
        return true;
    }

    private void Show(Rarity rarity, AssetReference icon, int count)
    {
        rarityView.SetRarity(rarity);
        ShowIcon(icon);
        ShowCount(count);
    }

    private void ShowIcon(AssetReference icon)
    {
        imgIcon.Object.Active = icon.IsValid;
        imgIcon.ShowIcon(icon);
    }

    private void ShowCount(int count)
    {
        textNum.Text = count > 0 ? count.ToString(CultureInfo.InvariantCulture) : "";
        textNum.Object.Active = count > 0;
    }
}
