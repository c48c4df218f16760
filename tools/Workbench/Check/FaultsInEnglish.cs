using System.Text.RegularExpressions;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// The game tells faults of its tables in Chinese, as its log does. Who writes the tables finds the English beside them. "_" stands
/// for whatever the fault names there.
/// </summary>
public static partial class FaultsInEnglish
{
    private static readonly (Regex Chinese, string English)[] Phrases = [.. new (string Chinese, string English)[]
    {
        // gear
        ("未配置有效的武器 Prefab。", "has no valid look of the weapon"),
        ("远程攻击范围必须大于 0。", "the range of its shots must be above 0"),
        ("近战延伸距离不能小于 0。", "its reach must not be below 0"),
        ("未配置攻击音效。", "has no sound of attack"),
        ("未配置玩家动画套装。", "has no set of the hero's clips"),
        ("玩家动画套装无效：", "its set of the hero's clips is not valid: "),
        ("远程武器未配置 BulletData。", "shoots, but has no projectile"),
        ("九个动画片段必须全部配置。", "all nine clips must be there"),
        ("待机和移动动画必须开启 Loop Time。", "the clips of standing and walking must loop"),
        ("攻击动画缺少 OnAnimationAttackCommit 事件。", "the clip of the attack lacks its event OnAnimationAttackCommit"),
        ("至少需要配置一个稀有度。", "needs at least one rarity"),
        ("无效稀有度：_。", "there is no rarity _"),
        ("稀有度 _ 重复配置。", "names the rarity _ twice"),
        ("稀有度必须连续：_ 后不能直接配置 _。", "rarities must follow one another: _ cannot be followed by _"),
        ("Gear 集合为空，无法校验核心部位稀有度覆盖。", "there is no gear"),
        ("配装部位缺少精确稀有度模板：_ / _。禁止回退到其他稀有度。", "no gear of this type and rarity: _ / _"),
        ("锻造武器池没有可用于校验的有效 DPS。", "no weapon that can be forged does any damage"),
        ("武器战力基线发生漂移：有效 DPS 范围 _～_，所有可锻造武器应保持一致。", "weapons that can be forged must do the same damage a second, not _ to _"),

        // affixes
        ("词条配置版本必须升级到_。", "configurationVersion must be _"),
        ("词条池不能为空。", "the pool of affixes is empty"),
        ("词条池第_项为空、重复或不属于词条白名单。", "affix _ of the pool is empty, doubled or not allowed"),
        ("启用词条 _ 的权重必须大于0。", "the weight of the affix _ must be above 0"),
        ("词条 _ 的权重不能小于0。", "the weight of the affix _ must not be below 0"),
        ("词条 _ 的数值范围必须为正整数，且最小值不能大于最大值。", "the affix _ needs whole numbers above 0, the lower one first"),
        ("装备和坐骑必须完整配置七档稀有度词条数量。", "gear and mounts need their number of affixes for all seven rarities"),
        ("稀有度词条数量包含缺失、重复或超出0～2的配置。", "a rarity's number of affixes is missing, doubled or not 0 to 2"),
        ("有效词条只有_种，无法满足最多_条的不重复抽取。", "only _ affixes can be drawn, but up to _ different ones are needed"),

        // campaign
        ("编排资产为空", "there is no schedule"),
        ("模板目录为空", "the list of templates is empty"),
        ("模板目录第 _ 项 ID 为空", "template _ of the list has no id"),
        ("模板 ID 重复: ", "two templates have the id "),
        ("章节槽必须正好 _ 个", "there must be exactly _ chapters"),
        ("章节槽不连续，索引 _ 应为章节 _", "chapters must follow one another: place _ is for chapter _"),
        ("章节 _ 引用了不存在的模板 _", "chapter _ names the template _, which does not exist"),
        ("模板 ", "the template "),
        ("地址无效", "has no valid address"),

        // tunes
        ("spellName 必须与资源名一致，并使用 battle_spell_0001 格式", "must be called like its row, in the form battle_spell_0001"),
        ("spellName 编号无效：_", "has no valid number in its name: _"),
        ("spellName 稀有度代号不匹配：_ 应使用 _，当前为 _", "has a number that does not fit its rarity: _ takes _, not _"),
        ("伤害技能的固定伤害必须大于 0", "needs a damage above 0"),
        ("治疗技能主要数值必须大于 0", "needs an effectValue above 0"),
        ("分段治疗的持续时间和跳字间隔必须大于 0", "needs a duration and an interval of its healing above 0"),
        ("范围技能 effectRadius 必须大于 0", "needs an effectRadius above 0"),
        ("穿透技能 lineWidth 必须大于 0", "needs a lineWidth above 0"),
        ("多段技能重复次数或间隔无效", "has no valid number or interval of repeats"),
        ("投射物雨技能必须配置 BulletData", "rains, but has no projectile"),
        ("投射物雨配置无效；入射偏移必须位于落点左上方", "has no valid rain: its projectiles must come from the upper left"),
        ("伤害·控制·二段伤害模板必须配置一段投射物 BulletData", "holds its targets, but has no projectile"),
        ("伤害·控制·二段伤害模板必须配置二段效果 VFX", "has no effect for its second blow"),
        ("伤害·控制·二段伤害模板的目标、投射物、控制或二段伤害配置无效", "has no valid targets, flight, hold or second damage"),
        ("持续技能需要有效持续时间和至少一种持续效果", "needs a duration and something that lasts"),
        ("周期治疗开启时主要数值必须大于 0", "heals, so it needs an effectValue above 0"),
        ("攻击速度提升开启时主要数值必须大于 0", "quickens attacks, so it needs an effectValue above 0"),
        ("周期治疗间隔必须大于 0", "needs an interval of its healing above 0"),

        // levels and waves
        ("关卡列表为 null", "the list of levels is missing"),
        ("关卡列表存在空引用 index=", "the list of levels has a hole at place "),
        ("Campaign 列表包含非 Campaign 关卡 ", "the campaign's list holds a level of another mode: "),
        ("Campaign 关卡必须连续，期望 _，实际 _", "the campaign's levels must follow one another: expected _, found _"),
        ("重复 levelName=", "two levels have the name "),
        ("字段与资源名不一致", "has a name that does not fit its fields:"),
        ("Encounter 无效：", "its enemies are not valid: "),
        ("无法解析 Theme", "has no land"),
        ("Theme 未配置战斗场景块", "has a land without ground"),
        ("Theme 未配置 BattlefieldData", "has a land without battlefield"),
        ("LevelData 为空", "there is no level"),
        ("ResolvedEncounterData 为空", "there are no enemies"),
        ("未配置场景 Theme", "has no land"),
        ("未配置难度数值", "has no difficulty"),
        ("未配置 WavePattern", "has no waves"),
        ("使用单战场清场模式时必须且只能配置一个波次", "must have exactly one wave, since one field is cleared"),
        ("没有波次", "has no waves"),
        ("没有敌人", ": no enemy"),
        ("第 _ 波为空", "wave _ is empty"),
        ("第 _ 波", "wave _ "),
        ("预生成敌人 ", "enemy "),
        ("增援 ", "reinforcement "),
        ("未选择敌人", "names no enemy"),
        ("名称为空", "has no name"),
        ("时间或数量无效", "has no valid time or number"),
        ("数量无效", "has no valid number"),
        ("出生站位无效", "has no valid place"),
        ("是固定单位，不能使用场外入场", "stands still, so it cannot come from outside"),
        ("配置无效", "has no valid time or number"),
    }.Select(phrase => (new Regex(Regex.Escape(phrase.Chinese).Replace("_", @"([^\u3400-\u9fff，。]*?)")), phrase.English))];

    /// <summary>" (in English)" for a fault that is told in Chinese, else "".</summary>
    public static string Beside(string fault)
    {
        if (!Chinese().IsMatch(fault)) return "";
        string english = fault[(fault.StartsWith('\'') ? fault.IndexOf('\'', 1) + 1 : 0)..].Trim();
        foreach ((Regex phrase, string words) in Phrases) english = phrase.Replace(english, match => Fill(words, match));
        // A sentence that nobody has translated says more in one language than in two.
        return Chinese().IsMatch(english) ? "" : $" ({english.Trim()})";
    }

    private static string Fill(string words, Match match)
    {
        string[] parts = words.Split('_');
        return string.Concat(parts.Select((part, i) => i == 0 ? part : match.Groups[i].Value + part));
    }

    [GeneratedRegex(@"[\u3400-\u9fff]")]
    private static partial Regex Chinese();
}
