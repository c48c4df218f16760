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

    /// <summary>Whether it does the same, numbers compared as far as single precision goes.</summary>
    public bool IsEquivalentTo(BattlePetSkillEffectSnapshot other) =>
        EffectType == other.EffectType && Trigger == other.Trigger && Target == other.Target && Stat == other.Stat
        && HitCount == other.HitCount && MaxStacks == other.MaxStacks
        && UtilityNumberRule.IsNearly(Value, other.Value) && UtilityNumberRule.IsNearly(SecondaryValue, other.SecondaryValue)
        && UtilityNumberRule.IsNearly(IntervalSeconds, other.IntervalSeconds) && UtilityNumberRule.IsNearly(ResetAfterSeconds, other.ResetAfterSeconds)
        && UtilityNumberRule.IsNearly(HealthThreshold, other.HealthThreshold) && UtilityNumberRule.IsNearly(MaxAttackRatio, other.MaxAttackRatio);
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

    public bool IsEquivalentTo(BattlePetSkillSnapshot? other)
    {
        if (other == this) return true;
        if (other == null || SkillId != other.SkillId || Mode != other.Mode || CooldownMode != other.CooldownMode || DurationMode != other.DurationMode
            || !UtilityNumberRule.IsNearly(CooldownSeconds, other.CooldownSeconds) || !UtilityNumberRule.IsNearly(DurationSeconds, other.DurationSeconds)
            || Effects.Count != other.Effects.Count) return false;
        for (int i = 0; i < Effects.Count; i++)
            if (!Effects[i].IsEquivalentTo(other.Effects[i])) return false;
        return true;
    }
}

/// <summary>The tricks of one pet as it goes into a battle. They never change; what is no sound trick of its kind is left out.</summary>
public sealed class BattlePetSkillLoadoutSnapshot
{
    /// <param name="activeSkill">The trick that it uses, or null.</param>
    /// <param name="passiveSkills">Those that are always at work; each counts once.</param>
    public BattlePetSkillLoadoutSnapshot(PetSkillData? activeSkill = null, IEnumerable<PetSkillData?>? passiveSkills = null)
    {
        if (Is(activeSkill, PetSkillMode.Active)) ActiveSkill = new BattlePetSkillSnapshot(activeSkill!);
        PassiveSkills = [.. (passiveSkills ?? []).Where(skill => Is(skill, PetSkillMode.Passive)).DistinctBy(skill => skill!.skillId).Select(skill => new BattlePetSkillSnapshot(skill!))];
    }

    public static BattlePetSkillLoadoutSnapshot Empty { get; } = new();

    public BattlePetSkillSnapshot? ActiveSkill { get; }

    public IReadOnlyList<BattlePetSkillSnapshot> PassiveSkills { get; }

    /// <param name="other">Null stands for no tricks.</param>
    public bool IsEquivalentTo(BattlePetSkillLoadoutSnapshot? other)
    {
        other ??= Empty;
        if (ActiveSkill == null ? other.ActiveSkill != null : !ActiveSkill.IsEquivalentTo(other.ActiveSkill)) return false;
        if (PassiveSkills.Count != other.PassiveSkills.Count) return false;
        for (int i = 0; i < PassiveSkills.Count; i++)
            if (!PassiveSkills[i].IsEquivalentTo(other.PassiveSkills[i])) return false;
        return true;
    }

    private static bool Is(PetSkillData? skill, PetSkillMode mode) => skill?.mode == mode && skill.TryValidate(out _);
}
