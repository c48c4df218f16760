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

    public override bool IsUseful => true;

    public override PromoSpecificDisplayData? Describe(out string error)
    {
        error = "宠物礼包没有配置奖励宠物。";
        if (rewardPet?.unitData == null) return null;
        int damage = GrowPetFormula.CalculatePetAttribute(rewardPet.unitData, AttributeType.Damage, 1, rewardPet.rarity, GrowPetConfig.Current);
        error = "奖励宠物主属性展示不完整：" + rewardPet.PetId + "。";
        if (!PromoTexts.TryFormat(AttributeType.Damage, damage, out string main)) return null;
        error = "奖励宠物技能展示无效：" + rewardPet.PetId + "，";
        if (!TryBuildSkillText(rewardActiveSkill, PetSkillMode.Active, out string active, ref error)
            || !TryBuildSkillText(rewardPassiveSkill, PetSkillMode.Passive, out string passive, ref error))
            return null;
        error = "";
        return new PromoSpecificDisplayData(rewardPet.Icon, rewardPet.rarity, main, active, passive);
    }

    protected override string? PlanThing(PromoRewardPlan plan)
    {
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? system)
            || !system.TryPrepareFixedPetReward(rewardPet, rewardActiveSkill, rewardPassiveSkill, out GrowPetEntry? pet))
            return "宠物礼包奖励实例创建失败。";
        plan.Add(pet, rewardPet!);
        return null;
    }

    protected override string? FindThingFault()
    {
        if (rewardPet is not { IsValid: true, Icon.IsValid: true }) return "宠物礼包必须选择一个具有图标的有效宠物。";
        if (!AllBattlePet.TryGet(rewardPet.PetId, out BattlePetData? known) || known != rewardPet) return "宠物礼包的奖励宠物未注册或配置无效。";
        return FindSkillFault("主动", rewardActiveSkill, PetSkillMode.Active) ?? FindSkillFault("被动", rewardPassiveSkill, PetSkillMode.Passive);
    }

    private static string? FindSkillFault(string label, PetSkillData? skill, PetSkillMode mode)
    {
        if (skill == null) return "宠物礼包必须选择一个" + label + "技能。";
        if (skill.mode != mode) return "宠物礼包的" + label + "技能类型错误。";
        if (!skill.TryValidate(out string fault)) return "宠物礼包的" + label + "技能配置无效：" + fault;
        return AllPetSkill.TryGet(skill.skillId, out PetSkillData? known) && known == skill ? null : "宠物礼包的" + label + "技能未注册、类型错误或配置无效。";
    }

    private static bool TryBuildSkillText(PetSkillData? skill, PetSkillMode mode, out string text, ref string error)
    {
        text = "";
        if (skill == null || skill.mode != mode || !skill.TryValidate(out _))
        {
            error += mode == PetSkillMode.Active ? "主动技能配置无效。" : "被动技能配置无效。";
            return false;
        }
        text = LocalizationResolver.GetLocalization(skill.displayNameKey);
        if (!string.IsNullOrWhiteSpace(text)) return true;
        error += "技能名称本地化缺失：" + skill.skillId + "。";
        return false;
    }
}
