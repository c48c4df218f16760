/*
 * Cleans a unit row for storage and checks that it holds what its kind needs. InitData changes the
 * row in place, dropping or resetting values that its usage and attack type rule out.
 * TryValidateBaseAttributes changes nothing: it goes through the three attribute groups, then
 * single values, then the movement effect, and stops at the first fault. AllUnit.Initialize calls
 * it for each row and leaves out those that fail. Both halves depend on unitUsage and attackType,
 * so a new kind of unit needs its rules in both.
 */
using HammerHatch.Assets;

namespace HammerHatch.Stats;

// What a row must hold for its kind of unit.
public partial class UnitData
{
    /// <summary>
    /// FindGroupFault reads these lists both ways: a listed type that is missing is a fault, and so
    /// is a type that is not listed. Adding a type here therefore makes older rows without it fail.
    /// </summary>
    public static readonly IReadOnlyList<AttributeType> RequiredBaseAttributeTypes = [AttributeType.Damage, AttributeType.Health];
    public static readonly IReadOnlyList<AttributeType> RequiredUnitAttributeTypes = [AttributeType.AttackSpeed, AttributeType.MoveSpeed];
    public static readonly IReadOnlyList<AttributeType> RequiredRangedUnitAttributeTypes =
        [AttributeType.AttackSpeed, AttributeType.MoveSpeed, AttributeType.AttackRange];
    public static readonly IReadOnlyList<AttributeType> RequiredPlayerUnitAttributeTypes = [AttributeType.AttackSpeed, AttributeType.MoveSpeed];
    public static readonly IReadOnlyList<AttributeType> RequiredAdvancedAttributeTypes =
        [AttributeType.CritRate, AttributeType.Dodge, AttributeType.Lifesteal];

    /// <summary>
    /// A ranged enemy must have AttackRange, while a melee enemy or the hero must not have it.
    /// </summary>
    public IReadOnlyList<AttributeType> RequiredUnitAttributes =>
        IsPlayerCharacter ? RequiredPlayerUnitAttributeTypes : IsRangedAttack ? RequiredRangedUnitAttributeTypes : RequiredUnitAttributeTypes;

    /// <summary>Brings the row into the form in which tables store it: what does not suit its kind goes.</summary>
    public void InitData()
    {
        unitName = Name;
        growthRate = ResolvedGrowthRate;
        if (unitUsage is UnitUsage.PetOnly or UnitUsage.Player) enemyRank = EnemyRank.Normal;
        // These writes store what ResolvedElement and ResolvedAttackType report for the hero
        // anyway; FindMovementFault reads the raw element and rejects a hero with any other than
        // None.
        if (IsPlayerCharacter)
        {
            element = UnitElement.None;
            attackType = UnitAttackType.Melee;
        }
        if (IsRangedAttack || IsPlayerCharacter || meleeReach < 0 || !float.IsFinite(meleeReach)) meleeReach = 0;
        if (!IsRangedAttack)
        {
            bulletData = null;
            // A row switched from ranged to melee may still carry AttackRange, which validation
            // would reject as foreign to its group.
            unitAttributes?.RemoveAll(entry => entry?.attributeData?.attributeType == AttributeType.AttackRange);
        }
        foreach (UnitAdvancedAttributeValue? entry in advancedAttributes ?? [])
        {
            if (entry != null) entry.value = entry.ResolvedValue;
        }
    }

    /// <summary>False with the first fault.</summary>
    public bool TryValidateBaseAttributes(out string error)
    {
        // Shared by the three group checks, which fill it as they go.
        HashSet<AttributeType> configured = [];
        // Each ?? runs the next check only while the result is still null. The value check comes
        // after the groups, so by then Health is known to be present and a low number is what it
        // reports.
        error = FindGroupFault(Entries(baseAttributes), RequiredBaseAttributeTypes, Fault("基础属性", "its baseAttributes "), configured)
            ?? FindGroupFault(Entries(unitAttributes), RequiredUnitAttributes, Fault("Unit 单独数值", "its unitAttributes "), configured)
            ?? FindGroupFault(Entries(advancedAttributes), RequiredAdvancedAttributeTypes, Fault("进阶属性", "its advancedAttributes "), configured)
            ?? FindValueFault()
            ?? FindMovementFault()
            ?? "";
        return error.Length == 0;
    }

    /// <summary>Whether an effect can stay with a walking carrier for as long as it walks.</summary>
    public static bool TryValidatePersistentVFX(VFXData? data, out string error)
    {
        // Only a lifeTime below 0 passes, together with Manual; at 0 or more the effect would have
        // an end of its own while its carrier still walks.
        error = data == null ? Fault("移动 VFX 未配置。", "there is none")
            : data.manageMode != VFXManageMode.Manual || data.lifeTime >= 0 ? Fault("移动 VFX 必须使用 Manual 管理且生命周期为 -1。", "it must be managed by hand, with a life of -1")
            : "";
        return error.Length == 0;
    }

    private string? FindValueFault()
    {
        // GetBaseAttribute raises negative values to 0, so a Health of -5 or 0.5 fails here alike.
        if (GetBaseAttribute(AttributeType.Health) < 1) return Fault("生命值必须大于或等于 1", "needs a Health of 1 or more");
        if (growthRate < 0) return Fault("成长倍率不能小于 0", "needs a growthRate from 0 up");
        return meleeReach < 0 || !float.IsFinite(meleeReach) ? Fault("近战延伸距离不能小于 0", "needs a meleeReach from 0 up") : null;
    }

    private string? FindMovementFault()
    {
        // The rule splits by kind: other units must leave moveVFX empty, whereas the hero must
        // have one that passes TryValidatePersistentVFX.
        if (!IsPlayerCharacter) return moveVFX == null ? null : Fault("非 Player 单位不能配置 Player 移动烟雾", "has a moveVFX, which only the hero may have");
        if (element != UnitElement.None) return Fault("玩家角色必须配置为无属性", "is the hero, who has no element");
        return TryValidatePersistentVFX(moveVFX, out string fault) ? null : Fault("Player 移动烟雾配置无效：" + fault, $"has no valid moveVFX: {fault}");
    }

    // One attribute may stand in one group only, so the groups share what was found so far.
    private static string? FindGroupFault(
        IEnumerable<(AttributeData? data, bool isInRange)>? entries, IReadOnlyList<AttributeType> required, string group, HashSet<AttributeType> configured)
    {
        // A missing list is a fault of its own; an empty one gets past the loop and fails below
        // for its first required type.
        if (entries == null) return Fault(group + "列表为空", $"{group}are missing");
        foreach ((AttributeData? data, bool isInRange) in entries)
        {
            if (data == null) return Fault(group + "存在未引用 AttributeData 的属性", $"{group}hold a line that names no attribute");
            if (!required.Contains(data.attributeType)) return Fault($"{group}包含不属于该分组的属性：{data.attributeType}", $"{group}hold an attribute of another list: {data.attributeType}");
            if (!isInRange) return Fault($"{group}超出 0-1：{data.attributeType}", $"{group}must lie between 0 and 1: {data.attributeType}");
            // Types of another group were turned away above, so this catches a repeat within one
            // list, such as two lines of Damage.
            if (!configured.Add(data.attributeType)) return Fault($"属性重复：{data.attributeType}", $"has an attribute twice: {data.attributeType}");
        }
        foreach (AttributeType type in required)
        {
            if (!configured.Contains(type)) return Fault($"{group}缺少：{type}", $"{group}lack {type}");
        }
        return null;
    }

    private static IEnumerable<(AttributeData?, bool)>? Entries(List<UnitAttributeValue?>? entries) =>
        entries?.Select(entry => (entry?.attributeData, true));

    /// <summary>
    /// The raw value is tested, not ResolvedValue, so 1.2 is reported instead of being brought into
    /// range unseen. NaN fails the pattern too.
    /// </summary>
    private static IEnumerable<(AttributeData?, bool)>? Entries(List<UnitAdvancedAttributeValue?>? entries) =>
        entries?.Select(entry => (entry?.attributeData, entry?.value is >= 0 and <= 1));
}
