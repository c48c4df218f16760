using HammerHatch.Engine.Assets;

namespace HammerHatch.Pets;

public enum PetSkillMode
{
    /// <summary>Used whenever it is ready.</summary>
    Active = 0,

    /// <summary>At work all the time.</summary>
    Passive = 1,
}

/// <summary>Whether a cooldown or duration is counted.</summary>
public enum PetSkillTimeMode
{
    /// <summary>Not decided: such a trick is never used.</summary>
    Unconfigured = 0,
    None = 1,
    Seconds = 2,
}

public enum PetSkillTrigger
{
    OnCast = 0,
    Always = 1,
    OnNormalAttack = 2,
    OnKill = 3,
    OnDeath = 4,
    OnOwnerDamaged = 5,
    OnDurationEnd = 6,
    AgainstLowHealthTarget = 7,
}

public enum PetSkillEffectType
{
    StatModifier = 0,
    AttackSequence = 1,
    DamageByAttack = 2,
    HealMaxHealth = 3,
    PeriodicHealMaxHealth = 4,
    Taunt = 5,
    DamageReduction = 6,
    StoredDamageRelease = 7,
    ConditionalDamageBonus = 8,
    DamageRedirect = 9,
    DamageTakenModifier = 10,
}

public enum PetSkillTarget
{
    Self = 0,
    Owner = 1,
    CurrentTarget = 2,
    AllEnemies = 3,
    EnemiesInRange = 4,
}

/// <summary>Values that a trick changes. The numbers stand in tables.</summary>
public enum PetSkillStat
{
    Damage = 0,
    AttackSpeed = 2,
    Dodge = 4,
    MaxHealth = 5,
}

/// <summary>One trick that a pet can know.</summary>
public sealed partial class PetSkillData : DataAsset
{
    /// <summary>Its key: the row's name.</summary>
    public string skillId { get; set; } = "";

    /// <summary>Text key of its name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayNameKey { get; set; } = "";

    /// <summary>Text key of what it does.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string descriptionKey { get; set; } = "";

    public PetSkillMode mode { get; set; }

    public PetSkillTimeMode cooldownMode { get; set; }

    public float cooldownSeconds { get; set; }

    public PetSkillTimeMode durationMode { get; set; }

    public float durationSeconds { get; set; }

    /// <summary>What happens, in this order.</summary>
    public List<PetSkillEffectData?> effects { get; set; } = [];

    /// <summary>Copies that may be changed without changing the row.</summary>
    public List<PetSkillEffectData> CloneEffects() => [.. (effects ?? []).OfType<PetSkillEffectData>().Select(effect => effect.Clone())];
}

/// <summary>One thing that a trick does. Which numbers count depends on its type.</summary>
public sealed partial class PetSkillEffectData
{
    public PetSkillEffectType effectType { get; set; }

    public PetSkillTrigger trigger { get; set; }

    public PetSkillTarget target { get; set; }

    public PetSkillStat stat { get; set; }

    /// <summary>The main number, a share or a multiplier.</summary>
    public float value { get; set; }

    /// <summary>How much surer or less sure the hits of an attack sequence are.</summary>
    public float secondaryValue { get; set; }

    /// <summary>Seconds between two turns of a periodic heal.</summary>
    public float intervalSeconds { get; set; }

    /// <summary>Hits of an attack sequence.</summary>
    public int hitCount { get; set; }

    /// <summary>How often the effect adds up at most.</summary>
    public int maxStacks { get; set; } = 1;

    /// <summary>Seconds without an attack after which nothing is left of what added up.</summary>
    public float resetAfterSeconds { get; set; }

    /// <summary>Share of health below which a target takes more.</summary>
    public float healthThreshold { get; set; }

    /// <summary>Most damage of a release, in attacks.</summary>
    public float maxAttackRatio { get; set; }

    public PetSkillEffectData Clone() => (PetSkillEffectData)MemberwiseClone();
}
