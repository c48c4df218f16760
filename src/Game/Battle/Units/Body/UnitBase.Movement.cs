/*
 * Turns a wished direction into motor settings, the isMoving flag and the side the body faces.
 * SetMoveDirection does this for battle and preview alike, and ChangeMoving reports real changes
 * to the hook. While a stun or knockback holds the motor, isMoving still records the wish, from
 * which movement later resumes.
 */
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// Its way over the battlefield.
public partial class UnitBase
{
    /// <summary>Squared length of the shortest direction that counts as one; shorter ones mean standing.</summary>
    internal const float SmallestDirection = 0.0001f;

    /// <summary>
    /// A forward direction of 0 walks to the right.
    /// </summary>
    private Vector2 PreviewDirection => new(ForwardDirectionX < -FloatTolerance ? -1 : 1, 0);

    /// <summary>Numbers closer to 0 than this count as 0.</summary>
    private const float FloatTolerance = 1e-5f;

    public void SetBattleMoveDirection(Vector2 direction) => SetMoveDirection(direction);

    public void SetBattleMoveSpeed(float speed) => motor?.SetMoveSpeed(speed);

    public void SetBattleFacingDirection(float directionX) => ApplyFacing(directionX);

    private float ResolveMoveSpeed() => MathF.Max(0, MoveSpeed > 0 ? MoveSpeed : FallbackMoveSpeed);

    /// <summary>
    /// False only when there is no root to carry a motor.
    /// </summary>
    private bool EnsureMotor()
    {
        if (!motor.Exists()) ResolveMotor();
        return motor.Exists();
    }

    private void ResolveMotor()
    {
        if (RootTransform is not { } root) return;
        motor = root.Object.GetOrAdd<BattleUnitMotor>();
        motor.Init(root, this);
        motor.SetMoveSpeed(ResolveMoveSpeed());
    }

    private void SetMoveDirection(Vector2 direction)
    {
        if (!motor.Exists()) return;
        // Only shortens: (3, 4) becomes (0.6, 0.8), while (0.3, 0) stays as it is.
        if (direction.LengthSquared() > 1) direction = Vector2.Normalize(direction);
        bool moves = direction.LengthSquared() > SmallestDirection;
        if (IsStationary)
        {
            motor.SetAutoMove(Vector2.Zero);
            motor.SetMoving(false);
            moves = false;
        }
        else
        {
            // Who shoots cannot aim while he runs.
            if (moves && AttackType == UnitAttackType.Ranged) ClearPendingAnimationAttack();
            motor.SetAutoMove(direction);
            motor.SetMoving(moves && !IsBattleControlActive);
            ApplyFacing(direction.X);
        }
        ChangeMoving(moves);
    }

    private void ChangeMoving(bool moves)
    {
        if (isMoving == moves) return;
        isMoving = moves;
        OnMoveStateChanged(moves);
    }

    private void ApplyFacing(float directionX)
    {
        if (!FaceMoveDirection || VisualRoot is not { } visual || MathF.Abs(directionX) < FloatTolerance) return;
        Vector2 scale = visual.LocalScale;
        // Taking the absolute value first keeps the size and makes repeated calls harmless: -1.2
        // facing right becomes 1.2.
        visual.LocalScale = new Vector2(directionX < 0 ? -MathF.Abs(scale.X) : MathF.Abs(scale.X), scale.Y);
    }
}
