using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Rewards;

namespace HammerHatch.Battle;

/// <summary>What a battle has brought, one thing after the other. More than fit in the row scroll sideways.</summary>
public sealed class EndViewReward : Component
{
    private const float SHOW_DURATION = 0.2f, ITEM_CREATE_INTERVAL = 0.1f, PopSeconds = 0.25f, Gap = 19;

    public CanvasGroup? canvasGroup { get; init; }

    public SceneObject? container { get; init; }

    public Template? prefabGear { get; init; }

    public Template? prefabItem { get; init; }

    /// <summary>Empties the row and hides it.</summary>
    public void Prepare()
    {
        if (canvasGroup != null)
        {
            Tween.KillAll(canvasGroup);
            canvasGroup.Alpha = 0;
            canvasGroup.Interactable = canvasGroup.BlocksInput = false;
        }
        if (container == null)
        {
            GLog.LogError("=== EndViewReward: container 未配置，无法清理奖励列表 ===");
            return;
        }
        container.ClearChildren();
    }

    public async Task PlayAsync(IReadOnlyList<RewardArgs> items, IReadOnlyList<GearRewardArgs> gears, IReadOnlyList<PetEggRewardArgs> eggs)
    {
        Prepare();
        if (canvasGroup != null)
        {
            await canvasGroup.TweenAlpha(1, SHOW_DURATION).Unscaled();
            if (!IsShown()) return;
            canvasGroup.Interactable = canvasGroup.BlocksInput = true;
        }
        if (container == null)
        {
            GLog.LogError("=== EndViewReward: container 未配置 ===");
            return;
        }
        if (items.Count > 0 && prefabItem == null) GLog.LogError("=== EndViewReward: 普通奖励 prefab 未配置 ===");
        if (!await ShowAsync(EndSystem.BuildRewardDisplayData(items, null, null))) return;
        foreach (GearRewardArgs gear in gears)
        {
            if (prefabGear == null) break;
            SceneObject made = prefabGear.Instantiate(container);
            made.Get<RewardGearViewSlot>()?.Init(gear);
            if (!await PopAsync(made)) return;
        }
        await ShowAsync(EndSystem.BuildRewardDisplayData(null, null, eggs));
    }

    protected override void OnDisable() => Prepare();

    private async Task<bool> ShowAsync(List<RewardDisplayData> entries)
    {
        if (prefabItem == null) return true;
        foreach (RewardDisplayData entry in entries)
        {
            SceneObject made = prefabItem.Instantiate(container);
            made.Get<RewardViewSlot>()?.Init(entry);
            if (!await PopAsync(made)) return false;
        }
        return true;
    }

    private async Task<bool> PopAsync(SceneObject slot)
    {
        FitContainer();
        slot.Rect.Pivot = new Vector2(0.5f);
        slot.Transform.LocalScale = new Vector2(0.2f);
        _ = slot.Transform.TweenScale(1, PopSeconds).WithEase(Ease.OutBack).Unscaled();
        AudioManager.PlayEffect("sfx_ui_count", AudioSFXChannel.UI, 0.7f);
        await Wait.Seconds(ITEM_CREATE_INTERVAL);
        return IsShown();
    }

    /// <summary>As wide as its window, and wider where that does not suffice.</summary>
    private void FitContainer()
    {
        float width = -Gap;
        foreach (SceneObject slot in container!.Children)
            if (slot.Exists() && slot.Active) width += slot.Rect.Size.X + Gap;
        RectTransform window = container.Parent!.Rect;
        container.Rect.SetSize(new Vector2(MathF.Max(window.Size.X, width), window.Size.Y));
    }

    private bool IsShown() => this.Exists() && Object.ActiveInHierarchy;
}
