/*
 * Shows one bound spell's state through images, and polls that state instead of listening for
 * changes. Bind or Clear sets which state is shown; from then on each FrameUpdate copies the
 * cooldown and the countdown into fill amounts. PlayTrigger stands apart from this polling: a
 * caller starts it, and its tweens run on the trigger object until they hide it again.
 */
using HammerHatch.Engine.Tweens;
using HammerHatch.Spells;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>One tune: a dark pie while it rests, a golden ring while it plays, a flash when it begins.</summary>
public sealed class BattleSpellViewSlot : Component, IFrameUpdate
{
    private const float FlashSeconds = 0.5f;

    private BattleSpellRuntimeState? runtimeState;

    /// <summary>Covers what is left of the rest.</summary>
    public required Image bar { get; init; }

    /// <summary>What is left of the playing.</summary>
    public required Image active { get; init; }

    public required Image icon { get; init; }

    /// <summary>Light that flares up and goes.</summary>
    public required SceneObject trigger { get; init; }

    public BattleSpellData? BattleSpellData => runtimeState?.Data;

    public void Bind(BattleSpellRuntimeState? state)
    {
        // This comes first, since BattleSpellData, which decides visibility and icon below, is
        // read through it.
        runtimeState = state;
        Object.Active = BattleSpellData != null;
        ShowIcon();
        SetTriggerVisible(false);
        Refresh();
    }

    public void Clear()
    {
        runtimeState = null;
        bar.FillAmount = 1;
        active.FillAmount = 0;
        active.Object.Active = false;
        SetTriggerVisible(false);
        ShowIcon();
        Object.Active = false;
    }

    public void FrameUpdate() => Refresh();

    public void Refresh()
    {
        // An empty slot is left alone, so the fill amounts that Clear has set stay.
        if (runtimeState == null) return;
        bar.FillAmount = runtimeState.CooldownRemainingNormalized;
        active.Object.Active = runtimeState.HasExecutionCountdown;
        active.FillAmount = runtimeState.HasExecutionCountdown ? runtimeState.ExecutionRemainingNormalized : 0;
    }

    public void PlayTrigger()
    {
        if (!Object.ActiveInHierarchy) return;
        SetTriggerVisible(false);
        SetTriggerVisible(true);
        if (trigger.Get<CanvasGroup>() is not { } light) return;
        // The alpha tween hangs on the group and the scale tween on the transform, so each is
        // killed by itself. A flash still running would otherwise go on writing over the start
        // values set below.
        Tween.KillAll(light);
        Tween.KillAll(trigger.Transform);
        light.Alpha = 1;
        trigger.Transform.LocalScale = new(0.7f);
        trigger.Transform.TweenScale(1.15f, FlashSeconds);
        light.TweenAlpha(0, FlashSeconds).WithEase(Ease.InQuad).OnComplete(() => SetTriggerVisible(false));
    }

    /// <summary>
    /// Null matches nothing, so an empty slot is not taken for the slot of a missing state.
    /// </summary>
    public bool IsBoundTo(BattleSpellRuntimeState? state) => state != null && runtimeState == state;

    public void SetTriggerVisible(bool visible) => trigger.Active = visible;

    private void ShowIcon()
    {
        icon.Object.Active = BattleSpellData?.icon.IsValid == true;
        icon.ShowIcon(BattleSpellData?.icon ?? default);
    }
}
