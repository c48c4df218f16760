/*
 * A unit enters in two calls: ConfigureBattleEntry notes the goal, and BeginConfiguredBattleEntry
 * stops the brain and drives the motor left by an override. TickBattleEntry watches for the goal,
 * and CompleteBattleEntry or CancelBattleEntry hands the motor back.
 */
namespace HammerHatch.Battle;

// The walk onto the battlefield from outside. Nobody can attack it meanwhile, and it attacks nobody.
public partial class UnitBase
{
    private const float ShortestEntry = 0.01f;

    /// <summary>Prepares the walk to a world x; where it stands there already, there is none.</summary>
    public void ConfigureBattleEntry(float targetWorldX)
    {
        if (isDead || RootTransform is not { } root) return;
        battleEntryTargetWorldX = targetWorldX;
        // The walk only leads left. For a goal of 5, a unit at 5.5 walks, while one at 5.005 or at
        // 3 does not.
        hasConfiguredBattleEntry = root.Position.X > targetWorldX + ShortestEntry;
    }

    /// <summary>Starts the prepared walk.</summary>
    public void BeginConfiguredBattleEntry()
    {
        if (!hasConfiguredBattleEntry || isBattleEntryActive || isDead || RootTransform == null || !EnsureMotor()) return;
        float speed = MathF.Max(0, MoveSpeed);
        if (speed <= 0)
        {
            GLog.LogError($"=== UnitBase: 场外入场需要配置单位移动速度 unit={RuntimeData?.unitId} ===");
            // It fights from where it stands.
            hasConfiguredBattleEntry = false;
            battleBrain?.Start();
            return;
        }
        isBattleEntryActive = true;
        isTargetable = false;
        ClearPendingAnimationAttack();
        battleBrain?.Stop();
        motor!.SetMoveSpeed(speed);
        motor.SetMoveOverride(-Vector2.UnitX);
        motor.SetMoving(true);
        ApplyFacing(-1);
        ChangeMoving(true);
    }

    public void CancelBattleEntry(bool restoreTargetable)
    {
        // Remembered before the flags fall, so that a unit that was not walking keeps its motor's
        // speed and override.
        bool wasActive = isBattleEntryActive;
        hasConfiguredBattleEntry = isBattleEntryActive = false;
        if (wasActive) ReleaseEntryMotor();
        if (restoreTargetable && !isDead) isTargetable = true;
    }

    private void TickBattleEntry()
    {
        // A frame's step may carry it past the goal, hence no test for equality;
        // CompleteBattleEntry then sets it back to the exact x.
        if (RootTransform is not { } root || root.Position.X <= battleEntryTargetWorldX) CompleteBattleEntry();
    }

    private void CompleteBattleEntry()
    {
        if (RootTransform is { } root)
        {
            Vector3 place = root.Position with { X = battleEntryTargetWorldX };
            root.Position = BattlefieldControl.ClampWorldPosition(place, BodyRadius);
        }
        hasConfiguredBattleEntry = isBattleEntryActive = false;
        ReleaseEntryMotor();
        ChangeMoving(false);
        hitEffects.PlayArrival();
        isTargetable = true;
        // Outside active combat the brain stays stopped after arrival.
        if (BattleCombatLifetime.IsActive && BattlefieldFlowControl.IsCombatActive) battleBrain?.Start();
    }

    private void ReleaseEntryMotor()
    {
        if (motor == null) return;
        // Without this the override would go on outranking the brain and drive the unit left.
        motor.ClearMoveOverride();
        motor.SetMoveSpeed(ResolveMoveSpeed());
        motor.SetMoving(false);
    }
}
