/*
 * Offers one configured mount: it checks the configuration, describes the mount by its level 1
 * bonus and affixes, and prepares an instance for the plan of a purchase. The prepared mount
 * reaches the player only through PromoRewardPlan.Commit. IsUseful looks through the owned mounts,
 * and PromoSystem.TryGetActive hides the offer when it answers false.
 */
using HammerHatch.Mounts;
using HammerHatch.Stats;

namespace HammerHatch.Shop;

/// <summary>A mount on offer, for those who have not put it together themselves.</summary>
public sealed class PromoMountData : PromoData
{
    public const string Popup = "popup_promo_mount";

    public BattleMountData? rewardMount { get; set; }

    /// <summary>Its affixes; none for those of chance.</summary>
    public List<PromoAffixValue?>? rewardAttributes { get; set; } = [];

    public override PromoSeriesType SeriesType => PromoSeriesType.Mount;

    public override bool ShowInLobbyEntrance => false;

    public override string PopupAddress => Popup;

    /// <summary>
    /// Ownership is judged by name: one owned instance whose mountId equals battleMountName is
    /// enough to make this half false.
    /// </summary>
    public override bool IsUseful =>
        base.IsUseful || !MountSystem.userdata.mountInstances.Exists(mount => mount.mountId == rewardMount?.battleMountName);

    public override PromoSpecificDisplayData? Describe(out string error)
    {
        // The reason is set before the step that may fail, so a bare return null carries the one
        // set last. Only success empties it.
        error = Fault("坐骑礼包没有配置奖励坐骑。", "has no rewardMount");
        if (rewardMount == null) return null;
        float rate = MountPassiveFormula.ResolveBonusRate(rewardMount, 1);
        error = Fault("奖励坐骑的当前收藏属性无法展示：" + rewardMount.battleMountName + "。", $"has a mount whose bonus cannot be shown: {rewardMount.battleMountName}");
        // Written as !(rate > 0) so that NaN is refused along with zero and negative rates. The
        // one rate serves for both damage and health.
        if (!(rate > 0) || !PromoTexts.TryFormat(AttributeType.DamagePercent, rate, out string damage)
            || !PromoTexts.TryFormat(AttributeType.HealthPercent, rate, out string health))
            return null;
        if (!PromoTexts.TryFormat(rewardAttributes, AffixOwnerKind.Mount, rewardMount.rarity, out string first, out string second, out string fault))
        {
            error = Fault("奖励坐骑词条展示无效：" + rewardMount.battleMountName + "，" + fault, $"has a mount whose affixes cannot be shown: {rewardMount.battleMountName}, {fault}");
            return null;
        }
        error = "";
        return new PromoSpecificDisplayData(rewardMount.icon, rewardMount.rarity, damage + " / " + health, first, second);
    }

    protected override string? PlanThing(PromoRewardPlan plan)
    {
        // This only prepares the instance. A null mount with a true answer is let through: Add
        // then leaves the plan as it is, with nothing to commit or show.
        if (!MountSystem.TryGetInstance(out MountSystem? system)
            || !system.TryPrepareFixedMountReward(rewardMount, out UserMountInstance? mount, PromoAffixUtility.CreateUserValues(rewardAttributes)))
            return Fault("坐骑礼包奖励实例创建失败。", "has a mount that cannot be made");
        plan.Add(mount, rewardMount!);
        return null;
    }

    protected override string? FindThingFault()
    {
        // Null goes first because the later checks read the mount. The first fault found is the
        // one reported.
        if (rewardMount == null) return Fault("坐骑礼包必须选择一个有效坐骑。", "needs a rewardMount");
        if (!rewardMount.TryValidate(out string fault, AllItem.dictData)) return Fault("奖励坐骑配置无效：" + fault, $"has no valid rewardMount: {fault}");
        if (!(MountPassiveFormula.ResolveBonusRate(rewardMount, 1) > 0)) return Fault("奖励坐骑的1级收藏加成无效。", "has a rewardMount without a bonus at level 1");
        // The mount registered under this name must equal rewardMount, so an unregistered copy
        // with a known name does not pass by its name alone.
        if (!AllBattleMount.TryGet(rewardMount.battleMountName, out BattleMountData? known) || known != rewardMount)
            return Fault("坐骑礼包的奖励坐骑未注册或配置无效。", "has a rewardMount that is not among the mounts");
        return PromoAffixUtility.FindFault(rewardAttributes, AffixOwnerKind.Mount, rewardMount.rarity);
    }
}
