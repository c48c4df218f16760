/*
 * Carries one piece of loot through its toss, its rest on the ground and its flight to the hero.
 * Play resets all state and starts the toss; Land then starts a delay, after which TryBeginReturn
 * starts the flight, and FrameUpdate repeats that attempt while no living hero is found. Arrival,
 * cancelling and destruction all end in Resolve, which pickupResolved lets through once per Play.
 * flightTween and collectionTween hold the running step, so that KillTweens can stop it at any
 * stage.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Battle;

/// <summary>
/// One thing that an enemy leaves: it jumps out, bounces, lies for a moment and flies to the hero. It is over once, either by arriving
/// or by being cancelled, and then goes. The other file shows what it is.
/// </summary>
public sealed partial class BattleDropItem : Component, IFrameUpdate, ILateUpdate
{
    /// <summary>
    /// Measured on the curve, before verticalScale: with a scale of 1.35 it is 0.0135 world units.
    /// </summary>
    private const float GroundContactTolerance = 0.01f;

    private Curve trajectory = FlightSettings.DefaultTrajectory();
    private float groundContactTime = 1, defaultLocalScale = 1;
    private Vector3 launchPosition, landingPosition, pickupStartWorldPosition, lastPickupTargetPosition;
    private float lastPickupGroundY;
    private Tween? flightTween, collectionTween;
    private BattleDropSlotReservation? slotReservation;
    private Action? pickupCompleted;
    private UnitBase? pickupPlayer;
    private BattleDropPickupSortingMode pickupSortingMode;
    private bool pickupResolved, isWaitingForPickupTarget;

    public FlightSettings flightSettings { get; init; } = new();

    public LifetimeSettings lifetimeSettings { get; init; } = new();

    public BattleDropReward? Reward { get; private set; }

    public bool IsLanded { get; private set; }

    public LateGroup LateGroup => LateGroup.Followers;

    /// <summary>Lets it jump out.</summary>
    /// <param name="launchOrigin">Where it comes from.</param>
    /// <param name="landingOrigin">The place around which it lands.</param>
    /// <param name="spreadDirection">To which side of that.</param>
    /// <param name="distanceScale">How much further than usual.</param>
    /// <param name="reservation">A place on the screen for this thing alone, or null.</param>
    /// <param name="onPickupCompleted">When it has arrived; not when it is cancelled.</param>
    /// <param name="requestedPickupSortingMode">How it is sorted on its way to the hero.</param>
    public void Play(BattleDropReward reward, Vector3 launchOrigin, Vector3 landingOrigin, Vector2 spreadDirection, float distanceScale,
        BattleDropSlotReservation? reservation, Action? onPickupCompleted, BattleDropPickupSortingMode requestedPickupSortingMode)
    {
        KillTweens();
        // A place left from an earlier Play would otherwise stay set aside; cancelling one that is
        // already settled does nothing.
        slotReservation?.Cancel();
        Reward = reward;
        // Clearing pickupResolved is what lets Resolve work again for this run.
        IsLanded = pickupResolved = isWaitingForPickupTarget = false;
        (slotReservation, pickupCompleted, pickupPlayer, pickupSortingMode) = (reservation, onPickupCompleted, null, requestedPickupSortingMode);
        ApplyWorldSorting();
        ShowReward(reward);
        SetScale(1);

        // The floor keeps the toss from having no length, and a negative distance counts as none.
        float seconds = MathF.Max(0.01f, Draw(flightSettings.durationRange)), distance = MathF.Max(0, Draw(flightSettings.spreadDistanceRange));
        // A direction shorter than 0.01 has no usable side, and normalising zero would give NaN,
        // so it goes along positive X.
        Vector2 direction = spreadDirection.LengthSquared() > 0.0001f ? Vector2.Normalize(spreadDirection) : Vector2.UnitX;
        launchPosition = launchOrigin + new Vector3(0, flightSettings.startOffsetY, 0);
        // Clamped after the spread is added, so the spread cannot carry it off the battlefield. A
        // scale of 2 and a drawn distance of 0.75 put it 1.5 units from the landing origin.
        landingPosition = BattlefieldControl.ClampWorldPosition(landingOrigin + new Vector3(direction * (MathF.Max(0, distanceScale) * distance), 0), 0);
        sortingWorldY = landingPosition.Y;
        Transform.Position = launchPosition;
        // Linear, because the curve itself shapes the movement and needs the plain share of time.
        flightTween = Tween.Value(this, 0, 1, seconds, static (item, progress) => item.ApplyGroundToss(progress)).WithEase(Ease.Linear).OnComplete(Land);
    }

    /// <summary>Ends it without counting it.</summary>
    public void CancelPickup()
    {
        if (pickupResolved) return;
        // Resolved before the object is destroyed, so OnDestroy finds nothing left to settle.
        Resolve(isCollected: false);
        Object.Destroy();
    }

    public void FrameUpdate()
    {
        if (isWaitingForPickupTarget) TryBeginReturn();
    }

    public void LateUpdate() => RefreshSortingOrder();

    protected override void OnCreate()
    {
        trajectory = BattleDropCurveUtility.Sanitize(flightSettings.trajectoryCurve, FlightSettings.DefaultTrajectory, 0, 1.5f, 0, 0);
        groundContactTime = BattleDropCurveUtility.FirstGroundContactOf(trajectory);
        PrepareWorldRendering();
    }

    protected override void OnDestroy()
    {
        // Destruction from elsewhere also gives the reserved place back, and does not count as a
        // pickup.
        if (!pickupResolved) Resolve(isCollected: false);
        BattleDropWorldControl.Unregister(this);
    }

    /// <summary>It travels until it touches the ground, and then bounces in place.</summary>
    private void ApplyGroundToss(float progress)
    {
        // With a contact at 0.84, a progress of 0.42 is half of the way; from 0.84 on the ground
        // point stays at the landing place.
        Vector3 ground = Vector3.Lerp(launchPosition, landingPosition, Math.Clamp(progress / groundContactTime, 0, 1));
        sortingWorldY = ground.Y;
        // Both ends are held at height 0, so the toss starts and stops exactly on its two
        // positions whatever the curve says there.
        float height = progress is <= 0 or >= 1 ? 0 : MathF.Max(0, trajectory.Evaluate(progress));
        if (progress >= groundContactTime)
        {
            ShowRarityFX();
            // Tested only after contact, or the first moments of the hop would be pressed flat as
            // well.
            if (height <= GroundContactTolerance) height = 0;
        }
        MoveTo(ground + new Vector3(0, height * flightSettings.verticalScale, 0), landingPosition.Y);
    }

    private void Land()
    {
        MoveTo(landingPosition, landingPosition.Y);
        IsLanded = true;
        ShowRarityFX();
        flightTween = null;
        // Kept in collectionTween, so cancelling during the rest also stops the delay.
        collectionTween = Tween.Call(MathF.Max(0, Draw(lifetimeSettings.autoPickupDelayRange)), () =>
        {
            isWaitingForPickupTarget = true;
            TryBeginReturn();
        }).Unscaled().WithTarget(this);
    }

    /// <summary>Flies off as soon as there is a hero to fly to.</summary>
    private void TryBeginReturn()
    {
        // Leaving here keeps isWaitingForPickupTarget set, so the next frame tries again.
        if (pickupResolved || BattleUnitControl.PlayerUnit is not { IsAlive: true } hero || !hero.Exists()) return;
        // Without this FrameUpdate would start another return on every frame.
        isWaitingForPickupTarget = false;
        pickupPlayer = hero;
        ApplyPickupSorting();
        pickupStartWorldPosition = Transform.Position;
        (lastPickupTargetPosition, lastPickupGroundY) = (hero.GetCenterPosition(), hero.GroundPosition.Y);
        collectionTween = Tween.Value(this, 0, 1, MathF.Max(0.01f, Draw(lifetimeSettings.returnDurationRange)), static (item, progress) => item.ApplyReturn(progress)).WithEase(Ease.Linear).OnComplete(() =>
        {
            // The one place that counts as collected; it is reached only when the return runs to
            // its end.
            Resolve(isCollected: true);
            Object.Destroy();
        });
    }

    private void ApplyReturn(float progress)
    {
        float way = lifetimeSettings.returnEase.Evaluate(progress);
        // The target follows a moving hero. If the hero is gone, the last known position stands
        // and the loot still arrives.
        if (pickupPlayer.Exists()) (lastPickupTargetPosition, lastPickupGroundY) = (pickupPlayer.GetCenterPosition(), pickupPlayer.GroundPosition.Y);
        Vector3 ground = Vector3.Lerp(pickupStartWorldPosition, lastPickupTargetPosition, way);
        sortingWorldY = ground.Y;
        // The sine is 0 at both ends and 1 at half of the way, so the arc adds its full height
        // there and nothing on arrival. It follows the eased way, not the time.
        MoveTo(ground + new Vector3(0, MathF.Sin(way * MathF.PI) * lifetimeSettings.returnArcHeight, 0), float.Lerp(landingPosition.Y, lastPickupGroundY, way));
        // With an arrivalScale of 0.35, half of the way gives 1 + 0.5 * -0.65 = 0.675. The clamp
        // keeps an ease that overshoots from passing the final size.
        SetScale(1 + Math.Clamp(way, 0, 1) * (lifetimeSettings.arrivalScale - 1));
    }

    private void Resolve(bool isCollected)
    {
        if (pickupResolved) return;
        pickupResolved = true;
        isWaitingForPickupTarget = false;
        pickupPlayer = null;
        // Stops a toss, delay or return still under way, so none of them moves the loot or
        // resolves it later.
        KillTweens();
        (BattleDropSlotReservation? reservation, Action? completed) = (slotReservation, pickupCompleted);
        // Both fields are emptied before anything is called, so a callback that comes back to this
        // object finds nothing to settle twice.
        slotReservation = null;
        pickupCompleted = null;
        if (isCollected)
        {
            reservation?.Arrive();
            completed?.Invoke();
        }
        else reservation?.Cancel();
    }

    private void KillTweens()
    {
        flightTween?.Kill();
        collectionTween?.Kill();
        flightTween = collectionTween = null;
    }

    private void SetScale(float factor) => Transform.LocalScale = new Vector2(defaultLocalScale * factor);

    /// <summary>
    /// The two ends may come in either order: (0.7, 0.4) is drawn between 0.4 and 0.7.
    /// </summary>
    private static float Draw(Vector2 range)
    {
        float low = MathF.Min(range.X, range.Y), high = MathF.Max(range.X, range.Y);
        return GameRandom.Looks.Between(low, high);
    }
}
