/*
 * Carries a projectile from its launch point to a spot fixed at launch, then damages its one
 * target, may stun it, and rides along on it until the hold runs out. OnInit sets the default
 * times, so ConfigureControlSequence must come after it to have effect. Ticks go to Fly until the
 * hit and to Stay afterwards, and both count on the same timer. Either phase ends through Dispose,
 * and OnDispose then hands the damage to whoever awaits the completion.
 */
using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>Flies at its target alone, sticks in it and holds it in place.</summary>
public sealed class BulletObjectImpalingSpear : BulletBase, IBattleSpellControlProjectile
{
    private const float ShortestFlight = 0.05f;

    /// <summary>Seconds of the flight where nobody says otherwise.</summary>
    public float defaultFlightDuration = 0.18f;

    /// <summary>Seconds that it sticks where nobody says otherwise.</summary>
    public float defaultStayDuration = 0.5f;

    private readonly FrameSignal<float> completion = new();
    private BulletAimHandler? aimHandler;
    private Vector3 flightStartPosition, impactPosition, embeddedOffset;
    private float flightDuration, stayDuration, timer, appliedDamage;
    private SpellControlType controlType;
    private bool isEmbedded;

    public void ConfigureControlSequence(float flightDuration, SpellControlType controlType, float controlDuration)
    {
        // The floor keeps Fly from dividing by zero: a given 0 becomes 0.05 seconds.
        this.flightDuration = MathF.Max(flightDuration, ShortestFlight);
        this.controlType = controlType;
        stayDuration = MathF.Max(controlDuration, 0);
    }

    public ValueTask<float> WaitForControlSequenceCompletionAsync() => completion.Task;

    protected override void OnInit()
    {
        completion.Reset();
        aimHandler ??= Object.Find<BulletAimHandler>();
        flightStartPosition = RootTransform.Position;
        impactPosition = Target.Exists() && Target.RootTransform != null ? Target.ResolveBulletTargetPosition(true) : TargetPosition;
        ConfigureControlSequence(defaultFlightDuration, SpellControlType.Stun, defaultStayDuration);
        embeddedOffset = Vector3.Zero;
        timer = appliedDamage = 0;
        isEmbedded = false;
    }

    protected override void OnTick(float deltaTime)
    {
        timer += MathF.Max(deltaTime, 0);
        if (isEmbedded) Stay();
        else Fly();
    }

    protected override void OnDispose()
    {
        // Kept before the fields are cleared; a spear that ends without a hit reports 0.
        float dealt = appliedDamage;
        isEmbedded = false;
        timer = appliedDamage = 0;
        completion.Set(dealt);
    }

    private void Fly()
    {
        float progress = Math.Clamp(timer / flightDuration, 0, 1);
        RootTransform.Position = flightStartPosition + (impactPosition - flightStartPosition) * progress;
        if (progress < 1) return;
        // Checked on arrival, since the target may have become invalid during the flight; the
        // spear then ends without damage.
        if (!IsValidHitTarget(Target))
        {
            Dispose();
            return;
        }

        aimHandler?.LockDirection(new Vector2(impactPosition.X - flightStartPosition.X, impactPosition.Y - flightStartPosition.Y));
        appliedDamage += ApplyDamage(Target!, true).AppliedDamage;
        PlayImpactSFX();
        if (Target is { IsAlive: true } && stayDuration > 0 && controlType == SpellControlType.Stun) Target.TryApplyBattleStun(stayDuration);
        isEmbedded = true;
        // The hold counts from the hit, not from the launch.
        timer = 0;
        // The target may have moved since launch: spear at X 5 and target at 5.4 give -0.4, so a
        // target at 6 puts the spear at 5.6.
        if (Target.Exists()) embeddedOffset = RootTransform.Position - Target.ResolveBulletTargetPosition(true);
        if (stayDuration <= 0) Dispose();
    }

    /// <summary>Goes along with whom it sticks in.</summary>
    private void Stay()
    {
        if (Target.Exists() && Target is { IsAlive: true, RootTransform: not null })
            RootTransform.Position = Target.ResolveBulletTargetPosition(true) + embeddedOffset;
        if (timer >= stayDuration) Dispose();
    }
}
