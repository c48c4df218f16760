/*
 * Offers one configured piece of gear: it checks that the piece can be sold, describes it for
 * display and adds it to the plan of a purchase. FindThingFault holds the rules that PlanThing
 * leans on, which takes rewardGear as present. Describe and IsUseful look for a missing piece
 * themselves. Both build the piece with Shown, so the comparison with worn gear and the displayed
 * value rest on the same level, rarity and quality.
 */
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Shop;

/// <summary>A piece of gear on offer. It comes as it is shown: with its affixes, and of full quality.</summary>
public sealed class PromoGearData : PromoData
{
    public const string Popup = "popup_promo_gear";

    public BattleGearData? rewardGear { get; set; }

    public Rarity rewardRarity { get; set; } = Rarity.Common;

    /// <summary>Its affixes; none for those of chance.</summary>
    public List<PromoAffixValue?>? rewardAttributes { get; set; } = [];

    public override PromoSeriesType SeriesType => PromoSeriesType.Gear;

    /// <summary>
    /// Keeps it out of PromoSystem.GetLobbyActiveSeries; GetActiveSeries can still list it.
    /// </summary>
    public override bool ShowInLobbyEntrance => false;

    public override string PopupAddress => Popup;

    /// <summary>What is worn already may be better.</summary>
    public override bool IsUseful => base.IsUseful || rewardGear == null || !GearSystem.TryGetInstance(out GearSystem? gear)
        || gear.ShouldShowGearUp(GearTab.Unit, new GearStorageEntry { gearData = rewardGear, userGear = Shown(rewardGear) });

    public override PromoSpecificDisplayData? Describe(out string error)
    {
        // Fail replaces this with a reason and returns null, so a result that is not null comes
        // with an empty error.
        error = "";
        if (rewardGear == null) return Fail(Fault("装备礼包没有配置奖励装备。", "has no rewardGear"), out error);
        // The main value is worked out for the piece at level 1, as Shown builds it. Both the
        // calculation and its text must succeed.
        if (!GearFormula.TryCalculate(rewardGear, Shown(rewardGear), out GearFormulaResult result)
            || !PromoTexts.TryFormat(result.attributeData, result.finalValue, out string main))
            return Fail(Fault("奖励装备主属性展示不完整：" + rewardGear.Name + "。", $"has gear whose main value cannot be shown: {rewardGear.Name}"), out error);
        if (!PromoTexts.TryFormat(rewardAttributes, AffixOwnerKind.Gear, rewardRarity, out string first, out string second, out string fault))
            return Fail(Fault("奖励装备词条展示无效：" + rewardGear.Name + "，" + fault, $"has gear whose affixes cannot be shown: {rewardGear.Name}, {fault}"), out error);
        return new PromoSpecificDisplayData(rewardGear.icon, rewardRarity, main, first, second);
    }

    protected override string? PlanThing(PromoRewardPlan plan)
    {
        // Quality is the same constant as in Shown, so the piece handed out matches the one
        // displayed. A null rewardGear would throw here; FindThingFault turns it away.
        var piece = new GearRewardArgs(rewardGear!.Name, rewardRarity, PromoAffixUtility.CreateUserValues(rewardAttributes))
        {
            qualityPercent = UserGearArgs.DefaultQualityPercent,
        };
        plan.Add(piece, rewardGear.icon);
        return null;
    }

    protected override string? FindThingFault()
    {
        // The negated pattern also catches null, so the checks below may use rewardGear freely.
        if (rewardGear is not { gearType: not BattleGearType.Mount, icon.IsValid: true } || !rewardGear.TryGetMainAttribute(out _))
            return Fault("装备礼包必须选择一个具有图标和主属性的有效普通装备。", "needs a valid rewardGear with an icon and a main value");
        if (!rewardGear.SupportsRarity(rewardRarity)) return Fault("奖励装备不支持稀有度：" + rewardRarity + "。", $"has a rewardGear that is never {rewardRarity}");
        if (rewardGear.IsWeapon && !CanFight(rewardGear)) return Fault("奖励武器必须配置攻击速度和对应的攻击距离。", "has a weapon without a speed or a range of its attack");
        // A known name is not enough: the entry under it must equal rewardGear. A missing
        // dictionary or name gives null and fails too.
        if (AllBattleGear.dictData?.GetValueOrDefault(rewardGear.Name) != rewardGear) return Fault("装备礼包的奖励装备未注册、类型错误或不支持所选稀有度。", "has a rewardGear that is not among the gear");
        return PromoAffixUtility.FindFault(rewardAttributes, AffixOwnerKind.Gear, rewardRarity);
    }

    /// <summary>The piece as it will come.</summary>
    private UserGearArgs Shown(BattleGearData gear) => new()
    {
        gearName = gear.Name,
        rarity = rewardRarity,
        level = 1,
        qualityPercent = UserGearArgs.DefaultQualityPercent,
    };

    /// <summary>
    /// Either kind needs an attack speed among its fixed attributes. A ranged weapon with range 0
    /// fails, while a melee reach of 0 passes and only a negative one fails.
    /// </summary>
    private static bool CanFight(BattleGearData weapon) =>
        weapon.FixedAttributes.Any(static value => value.attributeData?.attributeType == AttributeType.AttackSpeed)
            && (weapon.IsRangedWeapon ? weapon.weaponRangedAttackRange > 0 : weapon.weaponMeleeReach >= 0);

    private static PromoSpecificDisplayData? Fail(string reason, out string error)
    {
        error = reason;
        return null;
    }
}
