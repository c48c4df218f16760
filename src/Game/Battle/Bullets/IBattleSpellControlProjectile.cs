using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>A projectile that holds its target for a while, and tells whoever fired it when that is over.</summary>
public interface IBattleSpellControlProjectile
{
    /// <summary>Call it once, right after the launch.</summary>
    /// <param name="flightDuration">Seconds.</param>
    /// <param name="controlDuration">Seconds that the target is held.</param>
    void ConfigureControlSequence(float flightDuration, SpellControlType controlType, float controlDuration);

    /// <summary>Ends when the projectile is gone, however that came about. Await it once.</summary>
    /// <returns>The damage that it dealt.</returns>
    ValueTask<float> WaitForControlSequenceCompletionAsync();
}
