/*
 * Looks up pet tricks by short name in the game's own tables, builds others from bare numbers, and
 * wraps either kind in a loadout for the battle tests.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Pets;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>The shipped tricks, and made-up ones.</summary>
internal static class TestPets
{
    /// <summary>
    /// Read at first use and then shared by all tests in the process.
    /// </summary>
    private static readonly Lazy<DataSet> Tables = new(() => GameTables.Read(Repository.Content));

    public static PetSkillData Trick(string name) => Tables.Value.Find<PetSkillData>("pet_skill_" + name)!;

    /// <summary>One trick, whether the pet uses it or always has it.</summary>
    public static BattlePetSkillLoadoutSnapshot Know(PetSkillData trick) => trick.mode == PetSkillMode.Active ? new(trick) : new(null, [trick]);

    /// <summary>
    /// The time modes follow from the numbers: above zero gives Seconds, zero gives None. A test
    /// that needs Unconfigured sets it on the result.
    /// </summary>
    public static PetSkillData Make(PetSkillMode mode, float cooldown, float duration, params PetSkillEffectData[] effects) => new()
    {
        Name = "pet_skill_test", skillId = "pet_skill_test", displayNameKey = "a:b", descriptionKey = "a:c", mode = mode, cooldownSeconds = cooldown, durationSeconds = duration, effects = [.. effects],
        cooldownMode = cooldown > 0 ? PetSkillTimeMode.Seconds : PetSkillTimeMode.None, durationMode = duration > 0 ? PetSkillTimeMode.Seconds : PetSkillTimeMode.None,
    };
}
