using HammerHatch.Assets;

namespace HammerHatch.Battle;

/// <summary>This part: tunes, tricks of pets and what the hero picks up.</summary>
public static partial class BattleAudio
{
    public const string SpellCast = "sfx_battle_spell_cast";
    public const string SpellHeal = "sfx_battle_spell_heal";
    public const string PetSkill = "sfx_battle_pet_skill";
    public const string DropCollect = "sfx_battle_drop_collect";
    public const string DropRareReveal = "sfx_battle_drop_rare_reveal";

    /// <param name="own">The tune's own sound, or null.</param>
    public static void PlaySpellCast(AudioData? own, float volume) => AudioManager.PlayEffect(own?.GetClipKey() ?? SpellCast, AudioSFXChannel.Player, Math.Clamp(volume, 0, 1));

    /// <param name="own">The tune's own sound, or null.</param>
    /// <param name="isForSelf">It heals or strengthens the hero instead of hurting somebody.</param>
    public static void PlaySpellEffect(AudioData? own, float volume, bool isForSelf) =>
        AudioManager.PlayEffect(own?.GetClipKey() ?? (isForSelf ? SpellHeal : SpellDamage), AudioSFXChannel.Player, Math.Clamp(volume, 0, 1));

    public static void PlayPetSkill() => AudioManager.PlayEffect(PetSkill, AudioSFXChannel.Player, 0.72f);

    public static void PlayCollect(string key, float volume) => AudioManager.PlayEffect(key, AudioSFXChannel.Player, volume);
}
