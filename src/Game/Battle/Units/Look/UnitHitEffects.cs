using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// What flies off a unit when it is struck, stunned or thrown. Effects that the battle has not prepared are left out. Shots bring
/// their own.
/// </summary>
public sealed class UnitHitEffects(UnitBase unit)
{
    private const string Blunt = "vfx_hit_blunt", Cut = "vfx_hit_cut", Critical = "vfx_critical", Dust = "vfx_dust", Stun = "vfx_stun", Arrival = "vfx_unit_entry";

    /// <summary>How far from the middle of the body towards the attacker a blow lands, as a share of the body's radius.</summary>
    private const float BlowDepth = 0.6f;

    private SceneObject? stunStars;

    /// <summary>Effects of every battle, to be prepared with it.</summary>
    public static IReadOnlyList<string> Keys { get; } = [Blunt, Cut, Critical, Dust, Stun, Arrival];

    public void PlayHit(UnitBase? source, BattleDamageKind kind, bool isCritical)
    {
        if (kind != BattleDamageKind.NormalAttack || !source.Exists()) return;
        Vector3 middle = unit.GetCenterPosition();
        float side = MathF.Sign(source.GetCenterPosition().X - middle.X);
        var place = new Vector2(middle.X + side * unit.BodyRadius * BlowDepth, middle.Y + 0.2f);
        if (source.AttackType == UnitAttackType.Melee) Play(CutsThrough(source) ? Cut : Blunt, place);
        if (isCritical) Play(Critical, place);
    }

    /// <summary>It comes down after a throw.</summary>
    public void PlayLanding() => Play(Dust, Feet);

    /// <summary>Someone important has arrived.</summary>
    public void PlayArrival()
    {
        if (unit.UnitData is { enemyRank: not EnemyRank.Normal }) Play(Arrival, Feet);
    }

    /// <summary>Stars over the head for as long as it is stunned.</summary>
    public void ShowStun(bool stunned)
    {
        if (stunned)
        {
            if (!stunStars.Exists()) stunStars = Play(Stun, Head);
            return;
        }
        if (stunStars.Exists() && VFXManager.TryGetInstance(out VFXManager? effects)) effects.ReleaseVFX(stunStars, ModeOf(Stun));
        stunStars = null;
    }

    /// <summary>Keeps the stars over a head that is thrown about.</summary>
    public void Follow()
    {
        if (stunStars.Exists()) stunStars.Transform.Position = new Vector3(Head, 0);
    }

    private Vector2 Feet => Flat((unit.RootTransform ?? unit.Transform).Position);

    private Vector2 Head => Flat(unit.HudRoot?.Position ?? unit.GetCenterPosition() + new Vector3(0, 0.7f, 0));

    private static bool CutsThrough(UnitBase source) => source.RuntimeData is { hasWeaponCategory: true, weaponCategory: not BattleWeaponCategory.Heavy };

    private static SceneObject? Play(string key, Vector2 place) =>
        VFXManager.TryGetInstance(out VFXManager? effects) && effects.IsBattleVFXPrepared(key) ? effects.PlayVFX(key, place) : null;

    private static VFXManageMode ModeOf(string key) => AllVFX.dictData.TryGetValue(key, out VFXData? data) ? data.manageMode : VFXManageMode.Pooled;

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
