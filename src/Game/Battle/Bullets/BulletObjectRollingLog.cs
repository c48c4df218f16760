namespace HammerHatch.Battle;

/// <summary>Rolls along the battlefield and out of it, and bowls over everybody near its lane once.</summary>
public sealed class BulletObjectRollingLog : BulletBase
{
    /// <summary>World units that it rolls where there is no battlefield.</summary>
    public float fallbackTravelDistance = 8;

    /// <summary>World units that it rolls beyond the edge.</summary>
    public float battlefieldExitPadding = 1;

    /// <summary>World units before and behind the middle of the battlefield in which it hits.</summary>
    public float hitDepthHalfRange = 1.35f;

    /// <summary>World units that it throws a body.</summary>
    public float knockbackDistance = 0.5f;

    /// <summary>Seconds that the body is in the air.</summary>
    public float knockbackAirTime = 0.28f;

    /// <summary>World units that the body rises.</summary>
    public float knockbackLiftHeight = 0.9f;

    public BattleKnockbackMode knockbackMode = BattleKnockbackMode.VisualOnly;

    private readonly List<UnitBase> candidateBuffer = [];
    private readonly HashSet<UnitBase> hitUnits = [];
    private float forwardSign = 1, endPositionX;

    protected override void OnInit()
    {
        Forget();
        forwardSign = ResolveForwardSign(NoDirection);
        endPositionX = RootTransform.Position.X + forwardSign * ResolveTravelDistance();
    }

    protected override void OnTick(float deltaTime)
    {
        Vector3 place = RootTransform.Position;
        float from = place.X, to = from + MathF.Max(deltaTime, 0) * forwardSign * MathF.Max(MoveSpeed, 0);
        bool ends = (to - endPositionX) * forwardSign >= 0;
        if (ends) to = endPositionX;
        RootTransform.Position = place with { X = to };
        HitBetween(MathF.Min(from, to), MathF.Max(from, to));
        if (ends) Dispose();
    }

    protected override void OnDispose() => Forget();

    private float ResolveTravelDistance()
    {
        if (!BattlefieldControl.TryGetActiveBattlefieldWorldHorizontalRange(out Vector2 range)) return MathF.Max(fallbackTravelDistance, 0.1f);
        float edge = forwardSign > 0 ? range.Y : range.X;
        return MathF.Max(forwardSign * (edge - RootTransform.Position.X) + MathF.Max(battlefieldExitPadding, 0), 0.1f);
    }

    private void HitBetween(float left, float right)
    {
        BattleUnitRegistry.FillOpponents(Caster, candidateBuffer);
        float middle = BattlefieldControl.WorldDepthCenter, reach = MathF.Max(hitDepthHalfRange, 0);
        foreach (UnitBase unit in candidateBuffer)
        {
            if (hitUnits.Contains(unit) || !IsValidHitTarget(unit)) continue;
            Vector2 place = unit.GroundPosition;
            float radius = MathF.Max(unit.BodyRadius, 0);
            if (place.X + radius < left || place.X - radius > right || MathF.Abs(place.Y - middle) > reach) continue;
            if (!BattlefieldControl.IsInsideActiveBattlefield(new Vector3(place, 0))) continue;
            hitUnits.Add(unit);
            BattleDamageApplyResult result = ApplyDamage(unit, false);
            if (result.AppliedDamage > 0 && unit.IsAlive)
                unit.TryApplyBattleKnockback(new Vector2(forwardSign, 0), knockbackDistance, knockbackAirTime, knockbackLiftHeight, knockbackMode);
            PlayImpactVFX(unit.GetCenterPosition());
            PlayImpactSFX();
        }
    }

    private void Forget()
    {
        candidateBuffer.Clear();
        hitUnits.Clear();
        forwardSign = 1;
        endPositionX = 0;
    }
}
