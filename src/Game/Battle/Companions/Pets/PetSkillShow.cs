using HammerHatch.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Lets the player see what a pet does with its tricks: which one it uses, whom it hurts, heals and protects. Effects that the battle has
/// not prepared are left out.
/// </summary>
internal sealed class PetSkillShow
{
    private const string HealEffect = "vfx_heal", ShieldEffect = "vfx_shield", TauntEffect = "vfx_target";

    /// <summary>Size of a shield around a pet beside one around its hero.</summary>
    private const float SmallShield = 0.65f;

    private UnitBase? pet, guarded;
    private string hitEffect = "";
    private PetSkillBubble? bubble;
    private SceneObject? shield, taunt;

    /// <summary>What the mark under the pet belongs to.</summary>
    private SceneObject?[] ground = [];

    /// <summary>The effects that a pet of an element needs, to be prepared with the battle.</summary>
    public static IEnumerable<string> KeysOf(UnitElement element) => [HitEffectOf(element), HealEffect, ShieldEffect, TauntEffect];

    public void Setup(UnitBase? unit)
    {
        Stop();
        pet = unit;
        hitEffect = HitEffectOf(unit?.Element ?? UnitElement.None);
        ground = unit?.RootTransform is { } root ? [root.Object] : [];
    }

    /// <summary>The pet strikes the air, and over its head one reads why.</summary>
    public void Cast(string skillId)
    {
        BattleAudio.PlayPetSkill();
        ShowBubble(skillId);
        // A blow that is on its way would never land.
        if (pet is { HasPendingAttackAnimation: false }) pet.Object.Get<UnitAnimationHandler>()?.PlayAttack();
    }

    public void Hit(Vector3 place) => Play(hitEffect, place);

    public void Heal(UnitBase target) => Play(HealEffect, target.GetCenterPosition());

    /// <summary>A shield around a unit until the cast ends.</summary>
    public void Protect(UnitBase? unit)
    {
        if (unit == null || shield.Exists()) return;
        guarded = unit;
        shield = Play(ShieldEffect, unit.GetCenterPosition(), unit.Role == UnitRole.Pet ? SmallShield : 1);
    }

    /// <summary>A mark under the pet until the cast ends.</summary>
    public void Taunt()
    {
        if (!taunt.Exists() && ground.Length > 0) taunt = Play(TauntEffect, Feet, 1, ground);
    }

    /// <summary>Keeps what lasts at whom it belongs to.</summary>
    public void Follow()
    {
        if (shield.Exists() && guarded.Exists()) shield.Transform.Position = guarded.GetCenterPosition();
        if (taunt.Exists()) taunt.Transform.Position = Feet;
    }

    public void EndCast()
    {
        Release(ref shield, ShieldEffect);
        Release(ref taunt, TauntEffect);
        guarded = null;
    }

    public void Stop()
    {
        EndCast();
        if (bubble.Exists()) bubble.Hide();
    }

    private Vector3 Feet => ground is [{ } root] && root.Exists() ? root.Transform.Position : Vector3.Zero;

    private static string HitEffectOf(UnitElement element) => element switch
    {
        UnitElement.Leaf => "vfx_hit_leaf",
        UnitElement.Water => "vfx_hit_water",
        UnitElement.Fire => "vfx_hit_fire",
        UnitElement.Wind => "vfx_hit_wind",
        _ => "vfx_hit_magic",
    };

    private void ShowBubble(string skillId)
    {
        // Where nobody shows effects, there are no drawings either.
        if (!VFXManager.TryGetInstance(out _) || pet?.RootTransform is not { } root) return;
        if (!bubble.Exists()) bubble = PetSkillBubble.AddTo(root.Object, pet.HudRoot);
        bubble.Show(skillId);
    }

    private static SceneObject? Play(string key, Vector3 place, float scale = 1, SceneObject?[]? belongsTo = null) =>
        VFXManager.TryGetInstance(out VFXManager? effects) && effects.IsBattleVFXPrepared(key)
            ? effects.PlayVFX(key, new Vector2(place.X, place.Y), scaleMultiplier: scale, controlObjects: belongsTo) : null;

    private static void Release(ref SceneObject? effect, string key)
    {
        if (effect.Exists() && VFXManager.TryGetInstance(out VFXManager? effects) && AllVFX.dictData.TryGetValue(key, out VFXData? data)) effects.ReleaseVFX(effect, data.manageMode);
        effect = null;
    }
}
