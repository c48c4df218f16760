using HammerHatch.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>This part: projectiles that strike.</summary>
public static partial class BattleAudio
{
    /// <summary>Heard where a skill's projectile has no sound of its own.</summary>
    public const string SpellDamage = "sfx_battle_spell_damage";

    /// <summary>When each kind of projectile was last heard, in unscaled seconds.</summary>
    private static readonly Dictionary<string, double> bulletImpactTimes = new(StringComparer.Ordinal);

    /// <summary>Many that strike at once are heard as one.</summary>
    public static void PlayBulletImpact(BulletData? bulletData, BattleDamageKind damageKind)
    {
        if (bulletData == null || bulletData.impactSFX == null && damageKind is not (BattleDamageKind.SkillAttack or BattleDamageKind.SkillDirect)) return;
        double now = Time.UnscaledNow;
        float interval = MathF.Max(bulletData.impactSFXMinInterval, 0);
        if (interval > 0 && bulletImpactTimes.TryGetValue(bulletData.RuntimeKey, out double last) && now >= last && now - last < interval) return;
        bulletImpactTimes[bulletData.RuntimeKey] = now;
        AudioManager.PlayEffect(bulletData.impactSFX?.Name ?? SpellDamage, AudioSFXChannel.Player, Math.Clamp(bulletData.impactSFXVolume, 0, 1));
    }

    internal static void ResetRuntimeState() => bulletImpactTimes.Clear();
}
