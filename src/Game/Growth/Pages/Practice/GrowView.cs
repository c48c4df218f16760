/*
 * Shows the player's practice as a scrolling mast and keeps its numbers, rungs and scenery in step
 * with the saved record. OnShow sets everything at once and scrolls to the level worth seeing;
 * after that the change event leads to Refresh, which fills the rungs anew through ShowRung and
 * lets the totals count up. Two things move the scroll from here, the jump of ScrollTo and the
 * tween of RideTo, and each ends the earlier ride first. LateUpdate derives the land's height from
 * the scroll, so it follows either of them.
 */
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>The track of practice: a mast in the open sky, a reward on each rung, and the bell at its top.</summary>
public sealed partial class GrowView : TabPage, ILateUpdate
{
    /// <summary>
    /// The second argument of Range is a count, which equals the highest level only because the
    /// lowest is 1. Reversed, the list runs from 20 down to 1, so the top rung comes first.
    /// </summary>
    private static readonly int[] Levels = [.. Enumerable.Range(GrowRules.MinGrowLevel, GrowRules.MaxGrowLevel).Reverse()];

    private Tween? ride;

    public required Label Turn { get; init; }

    public required GrowTotal Damage { get; init; }

    public required GrowTotal Health { get; init; }

    /// <summary>The way to do without films.</summary>
    public required SceneObject SkipEntrance { get; init; }

    public required LandView Land { get; init; }

    public required ListView<int, GrowSlotView> Rungs { get; init; }

    public required GrowMast Mast { get; init; }

    public required GrowRebirth Rebirth { get; init; }

    public required GrowClaimPlate Claimed { get; init; }

    public LateGroup LateGroup => LateGroup.HeadUp;

    /// <summary>The highest free reward that waits; -1 for none.</summary>
    public static int GetRecommendedFreeClaimLevel(UserGrow? record, int maxLevel)
    {
        // Without a record the search starts at 0 and the loop does not run, so record is not null
        // inside it. With level 5 reached and 5 and 4 claimed, the result is 3.
        for (int level = Math.Min(record?.growLevel ?? 0, maxLevel); level >= GrowRules.MinGrowLevel; level--)
            if (!record!.claimedFreeLevels.Contains(level)) return level;
        return -1;
    }

    public void OnButtonReincarnate()
    {
        if (!GrowSystem.Instance.TryReincarnate()) return;
        Rebirth.PlayRing();
        // LevelToSee reads the record, so it has to be asked after the new turn has begun.
        RideTo(LevelToSee());
    }

    public override void Refresh()
    {
        if (!GrowSystem.TryGetInstance(out GrowSystem? system)) return;
        UserGrow record = GrowSystem.userdata;
        Turn.Say("grow:turn", UILocalizationArgument.Raw(GrowTexts.NumberOf(record.growTurn)));
        ShowTotals(system, 0);
        // Films begin with the second turn, so there is nothing to skip before it. A skip for the
        // current turn alone leaves the entrance visible.
        SkipEntrance.Active = record is { growTurn: > 1, hasPermanentAdSkip: false };
        Rebirth.Show(record.growTurn, system.CanReincarnate);
        Rungs.Fill(Levels);
        Mast.Go(record.growLevel);
    }

    /// <summary>The sky drifts slower than the mast.</summary>
    public void LateUpdate() => Land.GroundTop = GroundAtTop - Drift * Rungs.Scroll.Content!.AnchoredPosition.Y;

    protected override void OnShow()
    {
        Listen<GrowChangedArgs>(EventNameGrow.EVENT_GROW_CHANGED, _ => Refresh());
        Listen<GrowRewardClaimedArgs>(EventNameGrow.EVENT_GROW_REWARD_CLAIMED, args =>
        {
            // If Refresh has already started a count to the same sum, CountTo ends it and starts
            // over from the number shown, now with the delay.
            ShowTotals(GrowSystem.Instance, GrowClaimPlate.Arrival);
            Claimed.Show(args);
        });
        Listen<GrowIAPRequestedArgs>(EventNameGrow.EVENT_GROW_IAP_REQUESTED, _ => PopupControl.OpenInternal(new PopupArgs(GrowIAPView.Address)));
        Mast.Hero.Figure = PageHero.Dressed();
        GrowAttributeTotals totals = GrowSystem.Instance.GetAttributeTotals();
        // Set writes the number without counting, so a later CountTo with the same sum has nothing
        // to do.
        Damage.Set(totals.damage);
        Health.Set(totals.health);
        Rungs.Fill(Levels);
        ScrollTo(LevelToSee());
    }

    protected override void OnHide()
    {
        ride?.Kill();
        Claimed.Hide();
    }

    private void ShowTotals(GrowSystem system, float delay)
    {
        GrowAttributeTotals totals = system.GetAttributeTotals();
        Damage.CountTo(totals.damage, delay);
        Health.CountTo(totals.health, delay);
    }

    /// <summary>
    /// With no free reward waiting the search gives -1, and the level reached is taken instead.
    /// </summary>
    private static int LevelToSee() => GetRecommendedFreeClaimLevel(GrowSystem.userdata, GrowRules.MaxGrowLevel) is > 0 and var level ? level : GrowSystem.userdata.growLevel;

    /// <summary>
    /// Level 1 gives 0, level 20 gives 1 and level 10 gives 9 / 19, about 0.47. A level of 0 is
    /// clamped to 0.
    /// </summary>
    private static float PlaceOf(int level) => Math.Clamp((level - 1) / (GrowRules.MaxGrowLevel - 1f), 0, 1);

    private void ScrollTo(int level)
    {
        ride?.Kill();
        Rungs.Scroll.StopMovement();
        Rungs.Scroll.VerticalPosition = PlaceOf(level);
        // Moves the land at once, so that it fits the new scroll position without waiting for the
        // next late update.
        LateUpdate();
    }

    /// <summary>Goes along with the hero who slides down. A finger on the mast ends it.</summary>
    private void RideTo(int level)
    {
        ride?.Kill();
        Rungs.Scroll.StopMovement();
        ride = Tween.Value(Rungs.Scroll, Rungs.Scroll.VerticalPosition, PlaceOf(level), 1.3f, static (scroll, place) => scroll.VerticalPosition = place).WithEase(Ease.InOutQuad).Unscaled();
    }

    private void ShowRung(GrowSlotView slot, int level)
    {
        GrowSystem system = GrowSystem.Instance;
        UserGrow record = GrowSystem.userdata;
        // When no reward waits, the -1 equals no level and no rung is marked.
        slot.SetData(system.GetNodeState(record.growTurn, level), level == GetRecommendedFreeClaimLevel(record, GrowRules.MaxGrowLevel), record.HasAdSkip);
    }

    private Vector2 TotalPlace(AttributeType attribute) => new(attribute == AttributeType.Health ? HealthX : DamageX, TotalsY);
}
