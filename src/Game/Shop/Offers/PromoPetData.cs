/*
 * Offers one configured pet with an active and a passive skill. FindThingFault checks pet and
 * skills against their registries, Describe turns them into display texts, and PlanThing prepares
 * the pet that PromoRewardPlan.Commit later takes in. The two skill helpers serve both modes, so a
 * rule changed in one holds for active and passive alike.
 */
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Shop;

/// <summary>A pet on offer, with the tricks that it knows.</summary>
public sealed class PromoPetData : PromoData
{
    public const string Popup = "popup_promo_pet";

    public BattlePetData? rewardPet { get; set; }

    public PetSkillData? rewardActiveSkill { get; set; }

    public PetSkillData? rewardPassiveSkill { get; set; }

    public override PromoSeriesType SeriesType => PromoSeriesType.Pet;

    public override bool ShowInLobbyEntrance => false;

    public override string PopupAddress => Popup;

    /// <summary>
    /// Owned pets do not matter here, so PromoSystem.TryGetActive never hides this offer for being
    /// useless.
    /// </summary>
    public override bool IsUseful => true;

    public override PromoSpecificDisplayData? Describe(out string error)
    {
        // As each step begins, error already holds the reason for its failure; it is emptied only
        // once all texts are built.
        error = Fault("宠物礼包没有配置奖励宠物。", "has no rewardPet");
        if (rewardPet?.unitData == null) return null;
        int damage = GrowPetFormula.CalculatePetAttribute(rewardPet.unitData, AttributeType.Damage, 1, rewardPet.rarity, GrowPetConfig.Current);
        error = Fault("奖励宠物主属性展示不完整：" + rewardPet.PetId + "。", $"has a pet whose damage and health cannot be shown: {rewardPet.PetId}");
        if (!PromoTexts.TryFormat(AttributeType.Damage, damage, out string main)) return null;
        // This is only the start of the message: TryBuildSkillText appends what is wrong with the
        // skill. The active skill is tried first, and a failure there stops before the passive
        // one.
        error = Fault("奖励宠物技能展示无效：" + rewardPet.PetId + "，", $"has a pet whose tricks cannot be shown: {rewardPet.PetId}, ");
        if (!TryBuildSkillText(rewardActiveSkill, PetSkillMode.Active, out string active, ref error)
            || !TryBuildSkillText(rewardPassiveSkill, PetSkillMode.Passive, out string passive, ref error))
            return null;
        error = "";
        return new PromoSpecificDisplayData(rewardPet.Icon, rewardPet.rarity, main, active, passive);
    }

    protected override string? PlanThing(PromoRewardPlan plan)
    {
        // The pet is made here but not yet given to the player. Failure returns a reason, which
        // makes PromoSystem.Sell stop before a sale is run.
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? system)
            || !system.TryPrepareFixedPetReward(rewardPet, rewardActiveSkill, rewardPassiveSkill, out GrowPetEntry? pet))
            return Fault("宠物礼包奖励实例创建失败。", "has a pet that cannot be made");
        plan.Add(pet, rewardPet!);
        return null;
    }

    protected override string? FindThingFault()
    {
        // The negated pattern covers a null pet as well, so PetId can be read below.
        if (rewardPet is not { IsValid: true, Icon.IsValid: true }) return Fault("宠物礼包必须选择一个具有图标的有效宠物。", "needs a valid rewardPet with an icon");
        if (!AllBattlePet.TryGet(rewardPet.PetId, out BattlePetData? known) || known != rewardPet)
            return Fault("宠物礼包的奖励宠物未注册或配置无效。", "has a rewardPet that is not among the pets or not valid");
        // The passive skill is looked at only when the active one has no fault, so one reason is
        // reported at a time.
        return FindSkillFault(Fault("主动", "used"), rewardActiveSkill, PetSkillMode.Active) ?? FindSkillFault(Fault("被动", "passive"), rewardPassiveSkill, PetSkillMode.Passive);
    }

    private static string? FindSkillFault(string label, PetSkillData? skill, PetSkillMode mode)
    {
        // The checks go from missing to wrong mode, invalid and unregistered. Null must come first
        // because the rest read the skill.
        if (skill == null) return Fault("宠物礼包必须选择一个" + label + "技能。", $"needs a {label} trick");
        if (skill.mode != mode) return Fault("宠物礼包的" + label + "技能类型错误。", $"has a {label} trick that is of the other kind");
        if (!skill.TryValidate(out string fault)) return Fault("宠物礼包的" + label + "技能配置无效：" + fault, $"has no valid {label} trick: {fault}");
        return AllPetSkill.TryGet(skill.skillId, out PetSkillData? known) && known == skill ? null
            : Fault("宠物礼包的" + label + "技能未注册、类型错误或配置无效。", $"has a {label} trick that is not among the tricks");
    }

    private static bool TryBuildSkillText(PetSkillData? skill, PetSkillMode mode, out string text, ref string error)
    {
        text = "";
        // Checked again here because Describe does not call FindThingFault. The registry is not
        // asked, so a valid skill that is unregistered still gets its text.
        if (skill == null || skill.mode != mode || !skill.TryValidate(out _))
        {
            error += mode == PetSkillMode.Active ? Fault("主动技能配置无效。", "the used trick is not valid") : Fault("被动技能配置无效。", "the passive trick is not valid");
            return false;
        }
        text = LocalizationResolver.GetLocalization(skill.displayNameKey);
        // A blank name counts as missing, so an offer is not described with an empty skill line.
        if (!string.IsNullOrWhiteSpace(text)) return true;
        error += Fault("技能名称本地化缺失：" + skill.skillId + "。", $"the trick's name has no text: {skill.skillId}");
        return false;
    }
}
