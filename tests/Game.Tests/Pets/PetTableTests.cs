/*
 * Checks egg and skill rows, the ids they are found by, and the random draws made from them.
 * AllPetSkill, AllBattlePet and EggControl keep static state, so the constructor fills them from
 * the tables and Dispose clears them around each test. Rows are edited freely to provoke faults,
 * which works because every test case has its own copy of the tables.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>Eggs and tricks: which rows can be used, and what is drawn from them.</summary>
public sealed class PetTableTests : IDisposable
{
    /// <summary>
    /// Kept per instance, not static: xUnit creates a new instance for each case, so a spoiled row
    /// does not reach the next one.
    /// </summary>
    private readonly DataSet tables = GameTables.Read(Repository.Content);

    public PetTableTests()
    {
        // Looks the tables up by name; Single throws if one is missing or there twice.
        foreach (string name in new[] { "all_pet_skill", "all_battle_pet", "all_egg" }) tables.All.Single(row => row.Name == name).InitializeRuntime();
    }

    /// <summary>
    /// The registries outlive this object, so without the reset later tests would still find these
    /// rows.
    /// </summary>
    public void Dispose()
    {
        AllPetSkill.ResetRuntime();
        AllBattlePet.ResetRuntime();
        EggControl.ResetRuntime();
    }

    /// <summary>
    /// A numbered name without an element becomes the leaf egg of its rarity, and a name with just
    /// an element becomes that element's common egg. Without a known element the name is returned
    /// unchanged, and null becomes an empty string.
    /// </summary>
    [Theory]
    [InlineData("egg_common_01", "egg_leaf_common")]
    [InlineData("pet_egg_legendary_01", "egg_leaf_legendary")]
    [InlineData("egg_of_old_fire", "egg_fire_common")]
    [InlineData("egg_of_old", "egg_of_old")]
    [InlineData(null, "")]
    public void Old_names_of_eggs_are_known(string? old, string now) => Assert.Equal(now, EggControl.GetCanonicalId(old));

    [Fact]
    public void There_is_an_egg_for_each_element_and_rarity()
    {
        // Four elements times six rarities. Arcane is not among those six, so asking for it below
        // finds nothing.
        Assert.Equal(24, EggControl.GetAll().Count);
        Assert.True(EggControl.TryGetCategoryEgg(UnitElement.Wind, Rarity.Mythic, out EggData? egg));
        Assert.Equal(("egg_wind_mythic", 86400, "24 小时", "icon_egg_wind_mythic"), (egg.EggId, egg.HatchDurationSeconds, egg.HatchDurationText, egg.Shell.Address));
        Assert.False(EggControl.TryGetCategoryEgg(UnitElement.Fire, Rarity.Arcane, out _));
    }

    [Fact]
    public void An_egg_with_a_fault_is_left_out()
    {
        EggData egg = tables.Find<EggData>("egg_fire_rare")!;
        (Action Spoil, string Fault)[] faults =
        [
            (() => egg.petPool!.Add(egg.petPool[0]), "宠物 pet_fire_rare_01 重复配置"),
            (() => egg.petPool![0]!.weight = 0, "宠物 pet_fire_rare_01 的权重必须大于0"),
            (() => egg.rarity = Rarity.Epic, "元素与稀有度对应的资源名应为 egg_fire_epic"),
            (() => egg.icon = default, "未配置蛋图标"),
        ];
        // The faults pile up, as nothing is mended between the rounds, and the newest one must be
        // reported each time. The list therefore runs against the order of validation: icon, then
        // name, then the weight of a pool entry, then repeats.
        foreach ((Action spoil, string fault) in faults)
        {
            spoil();
            Assert.False(egg.TryValidate(out string error));
            Assert.Equal(fault, error);
        }
        egg.icon = new AssetReference("icon");
        // The egg has its icon back but is still invalid, so it is skipped along with the null
        // entry, and the epic egg alone is registered.
        EggControl.Initialize(new EggDataCollection { listEggData = [egg, tables.Find<EggData>("egg_fire_epic"), null] });
        Assert.Equal("egg_fire_epic", EggControl.GetAll().Single().EggId);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.25f, 0)]
    [InlineData(0.26f, 1)]
    [InlineData(0.51f, 2)]
    [InlineData(1, 2)]
    public void Who_hatches_follows_the_weights(float chance, int index)
    {
        // Weights of 1, 1 and 2 put the borders at 0.25, 0.5 and 1. A roll exactly on a border
        // goes to the earlier pet: 0.25 gives the first, 0.26 the second.
        EggPetPoolEntry[] pool = [new() { petData = new() }, new() { petData = new() }, new() { petData = new(), weight = 2 }];
        Assert.Same(pool[index].petData, EggControl.Pick(pool, chance));
    }

    [Fact]
    public void A_trick_with_a_fault_is_refused()
    {
        // Builds a copy with cloned effects, so spoiling it leaves the table row alone and every
        // case starts from a sound skill. The row is spoiled before its first effect.
        PetSkillData Trick(Action<PetSkillData>? spoil = null, Action<PetSkillEffectData>? spoilEffect = null)
        {
            PetSkillData source = tables.Find<PetSkillData>("pet_skill_brave")!;
            var copy = new PetSkillData
            {
                Name = source.Name, skillId = source.skillId, displayNameKey = source.displayNameKey, descriptionKey = source.descriptionKey,
                mode = source.mode, cooldownMode = source.cooldownMode, durationMode = source.durationMode, effects = [.. source.CloneEffects()],
            };
            spoil?.Invoke(copy);
            spoilEffect?.Invoke(copy.effects[0]!);
            return copy;
        }
        (PetSkillData Row, string Fault)[] rows =
        [
            (Trick(), ""),
            (Trick(row => row.Name = row.skillId = "pet_skill_"), "技能 ID 必须与资源名一致，以 pet_skill_ 开头，且只包含小写字母、数字和下划线。"),
            (Trick(row => row.Name = row.skillId = "pet_skill_Loud"), "技能 ID 必须与资源名一致，以 pet_skill_ 开头，且只包含小写字母、数字和下划线。"),
            (Trick(row => row.displayNameKey = "a:b:c"), "名称本地化 Key 无效。"),
            (Trick(row => row.descriptionKey = "a:"), "描述本地化 Key 无效。"),
            (Trick(row => (row.cooldownMode, row.cooldownSeconds) = (PetSkillTimeMode.Seconds, 3)), "被动技能的冷却和持续模式必须为 None。"),
            (Trick(row => row.effects.Add(null)), "效果 2 为空。"),
            (Trick(null, effect => effect.maxStacks = 0), "效果 1的次数、层数或时间不能为负数。"),
            (Trick(null, effect => (effect.effectType, effect.healthThreshold) = (PetSkillEffectType.ConditionalDamageBonus, 1.5f)), "效果 1必须配置非负增伤和 0 到 1 的生命阈值。"),
            (Trick(null, effect => (effect.effectType, effect.healthThreshold) = (PetSkillEffectType.ConditionalDamageBonus, 1)), ""),
        ];
        foreach ((PetSkillData row, string fault) in rows)
        {
            // Valid exactly when no fault text is expected, so a refusal without a message fails
            // too.
            Assert.Equal(fault.Length == 0, row.TryValidate(out string error));
            Assert.Equal(fault, error);
        }
    }

    [Fact]
    public void Rare_pets_know_more_and_a_seed_always_teaches_the_same()
    {
        // Both methods must draw from the random source in the same order, or equal seeds would
        // give different skills.
        Assert.True(PetSkillRollUtility.TryRollIds(Rarity.Legendary, new Random(5), out string active, out List<string> passives));
        Assert.True(PetSkillRollUtility.TryRollSnapshot(Rarity.Legendary, new Random(5), out BattlePetSkillLoadoutSnapshot skills));
        Assert.Equal([active, .. passives], [skills.ActiveSkill!.SkillId, .. skills.PassiveSkills.Select(skill => skill.SkillId)]);
        Assert.Equal(2, passives.Distinct().Count());
        Assert.True(PetSkillRollUtility.TryRollIds(Rarity.Epic, null, out _, out passives));
        Assert.Single(passives);

        // One active and one passive skill are enough for an epic pet but not for a mythic one.
        // The failed roll leaves an empty id and an empty list, not a half-filled result.
        AllPetSkill.Initialize(new PetSkillDataCollection { listPetSkillData = [tables.Find<PetSkillData>(active), tables.Find<PetSkillData>(passives[0])] });
        Assert.True(PetSkillRollUtility.TryRollIds(Rarity.Epic, null, out _, out _));
        Assert.False(PetSkillRollUtility.TryRollIds(Rarity.Mythic, null, out active, out passives));
        Assert.Equal(("", 0), (active, passives.Count));
    }

    /// <summary>Fighters are only made anew when something that counts has changed.</summary>
    [Fact]
    public void Equal_tricks_are_recognised()
    {
        PetSkillData stout = tables.Find<PetSkillData>("pet_skill_stout")!, pounce = tables.Find<PetSkillData>("pet_skill_pounce")!;
        // The null, the repeated stout and the pounce that is already active are dropped, leaving
        // one passive.
        var skills = new BattlePetSkillLoadoutSnapshot(pounce, [stout, null, pounce, stout]);
        Assert.Equal("pet_skill_stout", skills.PassiveSkills.Single().SkillId);
        Assert.True(skills.IsEquivalentTo(new BattlePetSkillLoadoutSnapshot(pounce, [stout])));
        // So small a difference still counts as equal, while 0.01 does not. The last comparison
        // also shows that a snapshot keeps the values it was made with: otherwise both sides would
        // have changed together.
        stout.effects[0]!.value += 0.00000001f;
        Assert.True(skills.IsEquivalentTo(new BattlePetSkillLoadoutSnapshot(pounce, [stout])));
        stout.effects[0]!.value += 0.01f;
        Assert.False(skills.IsEquivalentTo(new BattlePetSkillLoadoutSnapshot(pounce, [stout])));
        Assert.False(skills.IsEquivalentTo(null));
        // No loadout at all equals the empty one, though not a filled one.
        Assert.True(BattlePetSkillLoadoutSnapshot.Empty.IsEquivalentTo(null));
    }
}
