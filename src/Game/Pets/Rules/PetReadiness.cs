using System.Globalization;

namespace HammerHatch.Pets;

/// <summary>What the record is brought into order with.</summary>
/// <param name="Tables">What is up of them.</param>
/// <param name="OpenPlaces">How many pets may fight; null while nobody can tell, since then none may be sent away.</param>
/// <param name="Now">Unix seconds; 0 without a clock.</param>
public readonly record struct PetSurroundings(PetTables Tables, int? OpenPlaces, long Now);

/// <summary>Brings the record into order before anything asks it: what the tables no longer know goes, and what they have changed follows.</summary>
public static class PetReadiness
{
    /// <summary>Value of <see cref="UserPet.starterVersion"/> once the first pets were handed out.</summary>
    public const int CurrentStarterVersion = 8;

    /// <summary>Value of <see cref="UserPetInstance.skillRollVersion"/> of a pet that knows tricks.</summary>
    public const int CurrentSkillRollVersion = 1;

    /// <summary>Whether anything changed that must be saved.</summary>
    /// <param name="starters">The pets that everyone begins with.</param>
    public static bool Prepare(UserPet record, in PetSurroundings around, IReadOnlyList<BattlePetData?> starters, PetWarnings warnings)
    {
        PetTables tables = around.Tables;
        bool changed = record.EnsureValid();
        changed |= FoldExperience(record, tables.Config);
        if (tables.Eggs != null) changed |= FollowEggTable(record, tables, around.Now);
        foreach (UserPetInstance pet in record.petInstances)
        {
            if (pet.gender != PetGender.Unknown) continue;
            pet.gender = UserPetInstance.RollGender(null);
            changed = true;
        }
        if (tables.Pets == null) return changed;

        changed |= record.equippedPetInstanceIds.RemoveAll(id => tables.FindPet(record.Find(id)?.petId) == null) > 0;
        if (tables.Skills != null)
        {
            changed |= GiveStarters(record, tables, starters);
            foreach (UserPetInstance pet in record.petInstances) changed |= TeachTricks(pet, tables, warnings);
        }
        if (around.OpenPlaces is { } places && record.equippedPetInstanceIds.Count > places)
        {
            record.equippedPetInstanceIds.RemoveRange(places, record.equippedPetInstanceIds.Count - places);
            changed = true;
        }
        record.SyncLegacyEquippedPet();
        return changed;
    }

    /// <summary>A seed that stays the same for a pet, so that it always learns the same.</summary>
    public static int CreateStablePetSkillSeed(string? instanceId) => (int)(TextHash.Of(instanceId) & int.MaxValue);

    /// <summary>Whether a pet knows as many sound tricks as it should.</summary>
    public static bool HasValidPetSkillAffixes(UserPetInstance pet, Rarity rarity, PetTables tables) =>
        tables.FindSkill(pet.activeSkillId, PetSkillMode.Active) != null
        && pet.passiveSkillIds.Count == PetRules.PassiveCountOf(pet, rarity)
        && pet.passiveSkillIds.Distinct(StringComparer.Ordinal).Count() == pet.passiveSkillIds.Count
        && pet.passiveSkillIds.TrueForAll(id => tables.FindSkill(id, PetSkillMode.Passive) != null);

    /// <summary>Turns more food than a level holds into levels.</summary>
    private static bool FoldExperience(UserPet record, GrowPetConfig? config)
    {
        if (config == null) return false;
        bool changed = false;
        foreach (UserPetInstance pet in record.petInstances)
        {
            if (!GrowPetFormula.TryCalculatePetLevelResult(pet.level, pet.experience, 0, out int level, out int experience, config) || (level, experience) == (pet.level, pet.experience)) continue;
            (pet.level, pet.experience) = (level, experience);
            changed = true;
        }
        if (GrowPetFormula.TryCalculateGachaProgress(record.gachaLevel, record.gachaExperience, 0, out GachaProgressResult search, config)
            && (search.level, search.experience) != (record.gachaLevel, record.gachaExperience))
        {
            (record.gachaLevel, record.gachaExperience) = (search.level, search.experience);
            changed = true;
        }
        return changed;
    }

    /// <summary>Gives eggs their present names. One in a nest that exists no longer would block the nest for ever: it goes.</summary>
    private static bool FollowEggTable(UserPet record, PetTables tables, long now)
    {
        bool renamed = false, changed = false;
        foreach (UserPetEgg egg in record.eggs)
        {
            string id = EggIds.GetCanonicalId(tables.Eggs, egg.eggId);
            renamed |= id != egg.eggId;
            egg.eggId = id;
        }
        foreach (UserPetEggHatchTask task in record.eggHatchTasks)
        {
            string id = EggIds.GetCanonicalId(tables.Eggs, task.eggId);
            renamed |= id != task.eggId;
            task.eggId = id;
        }
        if (renamed) record.EnsureValid();

        for (int i = record.eggHatchTasks.Count - 1; i >= 0; i--)
        {
            UserPetEggHatchTask task = record.eggHatchTasks[i];
            if (tables.FindEgg(task.eggId) is not { } egg)
            {
                PetWarnings.Say("hatch task egg config is invalid [" + task.eggId + "]");
                record.eggHatchTasks.RemoveAt(i);
                changed = true;
            }
            else if (now > 0 && task.finishTimestamp > now + egg.HatchDurationSeconds)
            {
                // The clock was ahead when it was laid in.
                task.finishTimestamp = now + egg.HatchDurationSeconds;
                changed = true;
            }
        }
        return changed | renamed;
    }

    private static bool GiveStarters(UserPet record, PetTables tables, IReadOnlyList<BattlePetData?> starters)
    {
        if (record.starterVersion >= CurrentStarterVersion) return false;
        List<UserPetInstance> given = [];
        for (int i = 0; i < Math.Min(starters.Count, GrowPetConfig.SlotCount); i++)
        {
            if (starters[i] is not { } starter) continue;
            if (tables.FindPet(starter.PetId) != starter)
            {
                PetWarnings.Say(string.Create(CultureInfo.InvariantCulture, $"默认宠物未注册到 all_battle_pet slot={i + 1}"));
                return false;
            }
            if (record.petInstances.Count > 0) continue;
            if (PetRules.Build(starter, null, out _) is not { } pet)
            {
                PetWarnings.Say(string.Create(CultureInfo.InvariantCulture, $"无法生成默认宠物技能 slot={i + 1}"));
                return false;
            }
            given.Add(pet.userPet);
        }
        foreach (UserPetInstance pet in given) PetRules.TakeIn(record, pet);
        record.starterVersion = CurrentStarterVersion;
        return true;
    }

    /// <summary>Pets from before there were tricks learn some. Tricks that are gone stay in the record: they may come back.</summary>
    private static bool TeachTricks(UserPetInstance pet, PetTables tables, PetWarnings warnings)
    {
        if (tables.FindPet(pet.petId) is not { IsValid: true } data) return false;
        bool changed = false;
        if (pet.skillRollVersion < CurrentSkillRollVersion)
        {
            changed = PetSkillRollUtility.TryRollIds(data.rarity, new Random(CreateStablePetSkillSeed(pet.instanceId)), out string active, out List<string> passives);
            if (changed) (pet.activeSkillId, pet.passiveSkillIds, pet.skillRollVersion) = (active, passives, CurrentSkillRollVersion);
            else warnings.Once("migration:" + pet.instanceId, "旧宠物技能迁移失败 instanceId=" + pet.instanceId + ", rarity=" + data.rarity);
        }
        if (pet.skillRollVersion == CurrentSkillRollVersion && !HasValidPetSkillAffixes(pet, data.rarity, tables))
            warnings.Once(pet.instanceId, "宠物技能配置无效 instanceId=" + pet.instanceId);
        return changed;
    }
}
