namespace HammerHatch.Battle;

/// <summary>
/// Moves a unit's root over the battlefield: where its brain wants to go or where it is made to go, and out of the way of others.
/// </summary>
public sealed class BattleUnitMotor : Component, IFrameUpdate, ILateUpdate
{
    /// <summary>Squared length of the smallest push that counts.</summary>
    private const float SmallestCorrection = 0.000001f;

    /// <summary>How fast a walking unit gives way, as a share of its pace.</summary>
    private const float SidestepRatio = 0.4f;

    private Transform? moveRoot;
    private UnitBase? owner;
    private Vector2 moveOverride, autoMoveInput;
    private bool hasMoveOverride;

    /// <summary>World units a second.</summary>
    public float MoveSpeed { get; private set; } = 1.5f;

    public bool IsMoving { get; private set; }

    /// <summary>World units a second along and across the battlefield.</summary>
    public Vector2 CurrentVelocity =>
        IsMoving && MoveSpeed > 0 && Direction.LengthSquared() > UnitBase.SmallestDirection ? Direction * MoveSpeed : Vector2.Zero;

    public LateGroup LateGroup => LateGroup.Units;

    private Vector2 Direction => hasMoveOverride ? moveOverride : autoMoveInput;

    private float Radius => owner.Exists() ? owner.BodyRadius : 0;

    public void Init(Transform? root, UnitBase? unit)
    {
        moveRoot = root ?? Transform;
        owner = unit;
        Stop();
    }

    public void SetMoveSpeed(float speed) => MoveSpeed = MathF.Max(0, speed);

    public void SetAutoMove(Vector2 input) => autoMoveInput = AtMostOne(input);

    /// <summary>Makes it go somewhere, whatever its brain wants.</summary>
    public void SetMoveOverride(Vector2 input)
    {
        moveOverride = AtMostOne(input);
        hasMoveOverride = true;
    }

    public void ClearMoveOverride()
    {
        hasMoveOverride = false;
        moveOverride = Vector2.Zero;
    }

    public void SetMoving(bool moving) => IsMoving = moving;

    public void Stop()
    {
        IsMoving = false;
        autoMoveInput = Vector2.Zero;
        ClearMoveOverride();
    }

    public void FrameUpdate()
    {
        if (CurrentVelocity == Vector2.Zero) return;
        // In a fight nobody moves before all have thought.
        if (BattlefieldFlowControl.IsCombatActive) BattleTurn.Add(this);
        else Step();
    }

    /// <summary>Goes as far as it does in a frame.</summary>
    internal void Step()
    {
        if (moveRoot != null) Move(moveRoot, CurrentVelocity * Time.Delta);
    }

    public void LateUpdate()
    {
        BattleTurn.End();
        if (moveRoot == null || !owner.Exists() || owner.isDead || owner.IsBattleKnockbackActive) return;
        Vector2 correction = BattleUnitRegistry.ResolveOverlapCorrection(owner);
        float speed = BattlefieldControl.OverlapCorrectionSpeed;
        if (owner.IsBattleMoving) speed = MathF.Min(speed, MoveSpeed * SidestepRatio);
        float most = speed * Time.Delta, length = correction.LengthSquared();
        if (most <= 0 || length <= SmallestCorrection) return;
        Move(moveRoot, owner.KeepTargetInRange(length > most * most ? correction * (most / MathF.Sqrt(length)) : correction));
    }

    private void Move(Transform root, Vector2 way) =>
        root.Position = BattlefieldControl.ClampWorldPosition(root.Position + new Vector3(way, 0), Radius);

    private static Vector2 AtMostOne(Vector2 input) => input.LengthSquared() > 1 ? Vector2.Normalize(input) : input;
}
