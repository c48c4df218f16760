/*
 * HandleActorDied takes a fallen unit out of the fight: it stops stun, knockback and pending
 * attacks, tells listeners, registry and killer, and only then clears effects and registration.
 * The object is hidden at once or after its death presentation.
 */
using HammerHatch.Assets;

namespace HammerHatch.Battle;

// Its end.
public partial class UnitBase
{
    private const string KillAction = "action_battle_unit_kill";

    /// <summary>The frame in which it died last; -1 before.</summary>
    private int fallFrame = -1;

    private void HandleActorDied(ActorBase actor)
    {
        // ApplyBattleDamage compares this with the current frame to refuse a hero's blow at
        // another hero in the frame he fell.
        fallFrame = Time.Frame;
        SyncRuntimeHealth();
        isTargetable = false;
        ResetBattleStun(false);
        ResetBattleKnockback(false);
        ResetHitDisplacement();
        ClearPendingAnimationAttack();
        if (shadowRenderer.Exists()) shadowRenderer.Enabled = false;

        UnitBase? killer = lastDamageSource;
        OnBattleUnitDied?.Invoke(this, killer);
        killer?.OnBattleUnitKilled?.Invoke(killer, this);
        BattleUnitRegistry.NotifyUnitDefeated(this);
        battleBrain?.Stop();
        motor?.Stop();

        PlayDeathVFX();
        BattleAudio.PlayUnitDeath(this);
        OnUnitDied(killer);
        BattleActionControl.OnTriggerAction(KillAction, RuntimeData?.unitId ?? Object.Name, killer, this);
        // Comes after the notifications, so listeners still find the effects the unit died with.
        effectState?.Clear();
        RemoveHealthBar();
        UnregisterUnitActor();
        LeaveWorldView();
    }

    private void PlayDeathVFX()
    {
        if (DeathVFX is not { } effect || !VFXManager.TryGetInstance(out VFXManager? effects)) return;
        Vector3 center = GetCenterPosition();
        effects.PlayVFX(effect.vfxKey, new Vector2(center.X, center.Y));
    }

    private void LeaveWorldView()
    {
        if (RootTransform is not { } root || KeepWorldViewAfterDeath) return;
        float seconds = MathF.Max(0, DeathPresentationDuration);
        // Only notes the time at which the object is due to be switched off, so the death can be
        // seen until then.
        if (seconds > 0) deathDeactivationTime = Time.Now + seconds;
        else root.Object.Active = false;
    }
}
