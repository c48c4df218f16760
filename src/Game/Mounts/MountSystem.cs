using HammerHatch.Stats;

namespace HammerHatch.Mounts;

/// <summary>What all owned mounts together add: fractions of damage and health.</summary>
public readonly record struct MountGlobalAttributeBonus(int totalLevel, float damageRate, float healthRate);

/// <summary>The player's mounts. Nobody can own one yet.</summary>
public partial class MountSystem : Singleton<MountSystem>
{
    public void Init()
    {
    }

    public MountGlobalAttributeBonus GetGlobalAttributeBonus() => default;

    /// <summary>The affixes of the mount that the hero rides.</summary>
    public List<UserAttributeValue> GetEquippedAttributeValues() => [];
}
