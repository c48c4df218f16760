/*
 * Plays the sounds of spells, pet skills and pick-ups through AudioManager. A spell's own clip
 * comes first; where it gives no key, a constant steps in: SpellCast for the cast, and for the
 * effect SpellDamage if the spell uses enemy targets, otherwise SpellHeal. Spell volumes are
 * clamped to the range 0 to 1.
 */
using HammerHatch.Assets;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>This part: tunes, tricks of pets and what the hero picks up.</summary>
public static partial class BattleAudio
{
    public const string SpellCast = "sfx_battle_spell_cast";
    public const string SpellHeal = "sfx_battle_spell_heal";
    public const string PetSkill = "sfx_battle_pet_skill";
    public const string DropCollect = "sfx_battle_drop_collect";
    public const string DropRareReveal = "sfx_battle_drop_rare_reveal";

    /// <summary>A tune begins.</summary>
    public static void PlaySpellCast(BattleSpellData spell) =>
        AudioManager.PlayEffect(spell.castSFX?.GetClipKey() ?? SpellCast, AudioSFXChannel.Player, Math.Clamp(spell.castSFXVolume, 0, 1));

    /// <summary>A tune acts.</summary>
    public static void PlaySpellEffect(BattleSpellData spell) => AudioManager.PlayEffect(
        spell.effectSFX?.GetClipKey() ?? (spell.UsesEnemyTargets ? SpellDamage : SpellHeal), AudioSFXChannel.Player, Math.Clamp(spell.effectSFXVolume, 0, 1));

    public static void PlayPetSkill() => AudioManager.PlayEffect(PetSkill, AudioSFXChannel.Player, 0.72f);

    /// <summary>
    /// Key and volume are the caller's choice and are passed on unchanged.
    /// </summary>
    public static void PlayCollect(string key, float volume) => AudioManager.PlayEffect(key, AudioSFXChannel.Player, volume);
}
