namespace HammerHatch.Battle;

// Its way to its place beside the hero.
public sealed partial class BattlePetBrain
{
    /// <summary>How hard it makes up for its distance: world units a second for each one that is missing.</summary>
    private const float FormationFollowCorrection = 4;

    /// <summary>So near to its place it is there.</summary>
    private const float FormationAnchorTolerance = 0.06f;

    private const float SmallestMultiplier = 0.01f;

    private Vector2 formationOffset;
    private bool facePlayerAtFormationAnchor;
    private float formationMoveSpeedMultiplier = 1;
    private BattlePetFormationMoveMode formationMoveMode;

    /// <summary>Whether it has arrived; who cannot walk is not waited for.</summary>
    public bool IsAtFormationAnchor => !CanPetRun() || IsNear(Anchor - owner.GroundPosition);

    private Vector2 Anchor => BattlePetControl.ResolveFormationPosition(player, owner, formationOffset);

    /// <param name="offset">From the hero to its place.</param>
    /// <param name="facesPlayer">Looks at him there, instead of where he looks.</param>
    /// <param name="moveSpeedMultiplier">How much it hurries between fights.</param>
    /// <param name="moveMode">How it goes there.</param>
    public void SetFormationOffset(Vector2 offset, bool facesPlayer, float moveSpeedMultiplier, BattlePetFormationMoveMode moveMode)
    {
        formationOffset = offset;
        facePlayerAtFormationAnchor = facesPlayer;
        formationMoveSpeedMultiplier = MathF.Max(SmallestMultiplier, moveSpeedMultiplier);
        formationMoveMode = moveMode;
    }

    /// <summary>Stands in its place at once.</summary>
    public void TakePlace()
    {
        if (!player.Exists() || !owner.Exists()) return;
        owner.SnapToBattlePosition(Anchor);
        Rest();
    }

    /// <returns>Whether it is there.</returns>
    private bool FollowFormationAnchor(float maxMoveSpeed, float deltaTime)
    {
        maxMoveSpeed = MathF.Max(0, maxMoveSpeed);
        Vector2 anchor = Anchor, way = anchor - owner.GroundPosition, heroVelocity = player!.BattleMoveVelocity;
        bool isHeroMoving = heroVelocity.LengthSquared() > UnitBase.SmallestDirection;
        if (phase == PetPhase.Formation && formationMoveMode == BattlePetFormationMoveMode.FastSettle && !isHeroMoving)
            return SettleAt(anchor, way, maxMoveSpeed, deltaTime);

        // It keeps up with its hero, however fast he is.
        Vector2 velocity = way * FormationFollowCorrection + heroVelocity;
        float speed = velocity.Length(), most = MathF.Max(maxMoveSpeed, heroVelocity.Length());
        bool isThere = IsNear(way);
        if ((isHeroMoving || !isThere) && MathF.Min(speed, most) is > 0.01f and var pace)
        {
            owner.SetBattleMoveSpeed(pace);
            owner.SetBattleMoveDirection(velocity / speed);
        }
        else Rest();
        return isThere;
    }

    private bool SettleAt(Vector2 anchor, Vector2 way, float speed, float deltaTime)
    {
        float distance = way.Length();
        if (distance <= MathF.Max(speed * MathF.Max(0, deltaTime), FormationAnchorTolerance))
        {
            owner.SetBattleMoveDirection(Vector2.Zero);
            owner.SnapToBattlePosition(anchor);
            Rest();
            return true;
        }
        owner.SetBattleMoveSpeed(speed);
        owner.SetBattleMoveDirection(way / distance);
        return false;
    }

    private void Rest()
    {
        owner.SetBattleMoveDirection(Vector2.Zero);
        float forward = player!.BattleForwardDirectionX, toHero = player.GroundPosition.X - owner.GroundPosition.X;
        owner.SetBattleFacingDirection(!facePlayerAtFormationAnchor ? forward : UtilityNumberRule.IsNearly(toHero, 0) ? -forward : toHero);
    }

    private static bool IsNear(Vector2 way) => way.LengthSquared() <= FormationAnchorTolerance * FormationAnchorTolerance;
}
