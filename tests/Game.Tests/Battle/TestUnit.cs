using HammerHatch.Battle;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>A unit without a picture whose attacks a test leads by hand.</summary>
public sealed class TestUnit : UnitBase
{
    /// <summary>Its attacks strike at a moment of their animation.</summary>
    public bool animated;

    /// <summary>Its attack animation plays.</summary>
    public bool isPlaying;
    public float timeout = 1;
    public float forward;

    /// <summary>Whom it attacked, in this order.</summary>
    public List<UnitBase> Attacked { get; } = [];

    /// <summary>When it shot, and at whom.</summary>
    public List<(float Time, UnitBase? Target)> Shots { get; } = [];

    public Vector2 Place => GroundPosition;

    protected override bool UsesAnimationAttackCommitEvent => animated;

    protected override bool IsAttackPresentationPlaying => isPlaying;

    protected override float AttackCommitTimeout => timeout;

    protected override float ForwardDirectionX => forward;

    protected override bool ShouldMoveWithoutTarget => forward != 0;

    protected override void OnAttack(UnitBase target) => Attacked.Add(target);

    protected override Vector3 ResolveBulletSpawnPosition(UnitBase? target)
    {
        Shots.Add(((float)Time.Now, target));
        return base.ResolveBulletSpawnPosition(target);
    }
}
