namespace HammerHatch.Pets;

/// <summary>One thing that a trick does, as it goes into a battle.</summary>
public readonly record struct BattlePetSkillEffectSnapshot(
    PetSkillEffectType EffectType, PetSkillTrigger Trigger, PetSkillTarget Target, PetSkillStat Stat, float Value, float SecondaryValue,
    float IntervalSeconds, int HitCount, int MaxStacks, float ResetAfterSeconds, float HealthThreshold, float MaxAttackRatio)
{
    public BattlePetSkillEffectSnapshot(PetSkillEffectData data)
        : this(data.effectType, data.trigger, data.target, data.stat, data.value, data.secondaryValue,
            data.intervalSeconds, data.hitCount, data.maxStacks, data.resetAfterSeconds, data.healthThreshold, data.maxAttackRatio)
    {
    }
}

/// <summary>One trick as it goes into a battle. It never changes.</summary>
public sealed class BattlePetSkillSnapshot(PetSkillData data)
{
    public string SkillId { get; } = data.skillId;

    public PetSkillMode Mode { get; } = data.mode;

    public PetSkillTimeMode CooldownMode { get; } = data.cooldownMode;

    public float CooldownSeconds { get; } = data.cooldownSeconds;

    public PetSkillTimeMode DurationMode { get; } = data.durationMode;

    public float DurationSeconds { get; } = data.durationSeconds;

    public IReadOnlyList<BattlePetSkillEffectSnapshot> Effects { get; } =
        [.. data.effects.OfType<PetSkillEffectData>().Select(effect => new BattlePetSkillEffectSnapshot(effect))];
}

/// <summary>The tricks of one pet as it goes into a battle. They never change.</summary>
public sealed class BattlePetSkillLoadoutSnapshot(BattlePetSkillSnapshot? activeSkill = null, IEnumerable<BattlePetSkillSnapshot>? passiveSkills = null)
{
    public static BattlePetSkillLoadoutSnapshot Empty { get; } = new();

    public BattlePetSkillSnapshot? ActiveSkill { get; } = activeSkill;

    public IReadOnlyList<BattlePetSkillSnapshot> PassiveSkills { get; } = [.. passiveSkills ?? []];
}
