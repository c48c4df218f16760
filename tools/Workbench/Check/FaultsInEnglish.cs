/*
 * Turns a fault told in Chinese into a bracketed English text that can be set beside it. Beside is
 * the way in: it returns an empty string for a text without Chinese characters, cuts off a quoted
 * name at the front, and runs the rest through the phrase table, each phrase working on what the
 * ones before have left. Fill puts the values caught by a phrase into its English words. If
 * Chinese is left at the end, the result is empty again. The table is built once and only read
 * afterwards, and its order is part of how it works.
 */
using System.Text.RegularExpressions;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// The game tells faults of its tables in Chinese, as its log does. Who writes the tables finds the English beside them. "_" stands
/// for whatever the fault names there.
/// </summary>
public static partial class FaultsInEnglish
{
    /// <summary>
    /// Each Chinese phrase becomes a pattern. It is escaped first, so that nothing in it is read as
    /// pattern syntax, and only then does each "_" become a lazy group that takes anything but
    /// Chinese characters, "，" and "。", and so stays within its clause. The order matters: "第 _
    /// 波为空" stands before "第 _ 波", which would otherwise turn "第 3 波为空" into "wave 3 为空" and leave
    /// Chinese behind. Where a phrase ends in "_", that group takes nothing and the value stays
    /// behind the English: "美元价格非法：-1" gives "priceUSD must be above 0, not -1".
    /// </summary>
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
        ("battleSpellData 未配置", "names no tune"),
        ("BattleSpellData _ 配置无效：", "its tune _ is not valid: "),
        ("资源名必须与战斗技能编号一致：期望 _，当前为 _", "must have the number of its tune: _, not _"),
        ("maxLevel 必须大于等于 1", "needs a maxLevel of 1 or more"),
        ("升级所需碎片必须大于等于 1", "needs at least one copy for each level"),
        ("封顶升级所需碎片不能小于首级", "must not need fewer copies for its last levels than for the second"),
        ("升级加成不能小于 0", "must not get weaker with its level"),
        ("满级主要数值不能小于 1 级主要数值", "must not be weaker at its highest level than at the first"),
        ("装备槽解锁必须配置 _ 项", "needs what opens each of the _ places"),
        ("装备槽 _ 的解锁配置为空", "says nothing about place _"),
        ("第1技能槽必须初始开放", "the first place must be open from the start"),
        ("第_技能槽必须配置解锁关卡", "place _ needs a level that opens it"),
        ("第_技能槽的解锁关卡无效", "the level that opens place _ does not exist"),
        ("技能槽解锁关卡必须严格递增", "each place must open later than the one before"),
        ("召唤最高等级必须为 _", "summonMaxLevel must be _"),
        ("稀有度解锁等级必须配置 _ 项", "needs the levels from which _ rarities turn up"),
        ("稀有度解锁等级超出范围", "a rarity turns up at a level that does not exist"),
        ("稀有度解锁等级必须递增", "each rarity must turn up later than the one before"),
        ("Common 必须在 1 级解锁", "Common tunes must turn up from level 1"),
        ("召唤成长参数无效", "has no valid chances or steps of drawing"),

        // tricks
        ("技能 ID 必须与资源名一致，以 pet_skill_ 开头，且只包含小写字母、数字和下划线。", "must be called like its row: pet_skill_ and small letters, digits and underscores"),
        ("名称本地化 Key 无效。", "has no valid displayNameKey"),
        ("描述本地化 Key 无效。", "has no valid descriptionKey"),
        ("主被动或时间模式无效。", "has no valid mode"),
        ("冷却时间和持续时间必须是非负有限数字。", "needs a cooldown and a duration from 0 up"),
        ("冷却模式为 Seconds 时，冷却时间必须大于 0。", "counts its cooldown, which must be above 0"),
        ("持续模式为 Seconds 时，持续时间必须大于 0。", "counts its duration, which must be above 0"),
        ("被动技能的冷却和持续模式必须为 None。", "is always at work, so it has neither cooldown nor duration"),
        ("至少需要配置一条结构化效果。", "does nothing"),
        ("冷却时间和持续时间尚未配置。", "is never used: nobody has decided on its cooldown and duration"),
        ("冷却时间尚未配置。", "is never used: nobody has decided on its cooldown"),
        ("持续时间尚未配置。", "is never used: nobody has decided on its duration"),
        ("包含未定义枚举。", " has no valid type, trigger, target or stat"),
        ("包含无效数字。", " holds what is no number"),
        ("的次数、层数或时间不能为负数。", " needs numbers and times from 0 up, and at least one stack"),
        ("的属性百分比必须大于 -100%。", " cannot take more than everything"),
        ("必须配置正数攻击倍率、攻击次数，命中修正必须大于 -100%。", " needs a strength and a number of blows above 0"),
        ("的倍率必须大于 0。", " needs a value above 0"),
        ("必须配置正数恢复比例和触发间隔。", " needs a value and an interval above 0"),
        ("的比例必须处于 0 到 1 之间。", " needs a value from 0 to 1"),
        ("必须配置 0 到 1 的储伤比例和正数伤害上限。", " needs a value from 0 to 1 and a limit above 0"),
        ("必须配置非负增伤和 0 到 1 的生命阈值。", " needs a value from 0 up and a threshold from 0 to 1"),
        ("的承伤增幅不能为负数。", " needs a value from 0 up"),
        ("的效果类型尚未支持。", " has no valid type"),
        ("效果 _ 为空。", "effect _ is missing"),
        ("效果 ", "effect "),

        // eggs
        ("蛋元素必须是叶、水、火、风之一", "must be of leaf, water, fire or wind"),
        ("当前蛋稀有度只支持 Common 到 Mythic", "must have a rarity from Common to Mythic"),
        ("未配置蛋图标", "has no icon"),
        ("元素与稀有度对应的资源名应为 ", "must be called "),
        ("当前分类下还没有可孵化单位", "has nobody inside"),
        ("第 _ 个可孵化单位无效", "place _ of its pool holds no valid pet"),
        ("的元素与蛋不一致", "is of another element"),
        ("的稀有度必须与蛋一致", "is of another rarity"),
        ("的权重必须大于0", "needs a weight above 0"),
        ("重复配置", "is in it twice"),
        ("宠物 ", "the pet "),

        // the nest
        ("资产名必须为 ", "must be called "),
        ("宠物功能解锁奖励必须配置有效的普通品质蛋", "needs a sound Common egg as its present"),
        ("宠物功能解锁奖励数量必须大于0", "must give at least one egg"),
        ("宠物功能解锁免费立即孵化次数必须大于0", "must let at least one egg hatch for nothing"),
        ("首次战败奖励版本必须大于0", "needs a version of its present above 0"),
        ("鸟巢解锁价格必须配置 _ 项", "needs _ prices of nests"),
        ("第一个鸟巢必须免费解锁", "must give the first nest for nothing"),
        ("鸟巢 _ 的解锁价格不能为负数", "has a price below 0 for nest _"),
        ("宠物基础升级经验必须大于0", "needs a petExperiencePerLevel above 0"),
        ("宠物每级经验增量不能小于0", "needs a petExperienceGrowthPerLevel from 0 up"),
        ("远程宠物基础模板必须为 ", "needs as rangedPetBaseUnit "),
        ("近战宠物基础模板必须为 ", "needs as meleePetBaseUnit "),
        ("宠物基础模板必须配置有效的攻击、生命和攻击间隔", " base unit of pets needs damage, health and an attack interval"),
        ("远程", "the ranged"),
        ("近战", "the melee"),
        ("宠物稀有度系数必须配置 _ 项", "needs _ multipliers of rarities"),
        ("宠物稀有度系数索引 _ 必须是大于等于1的有限数", "multiplier _ of rarities must be a number from 1 up"),
        ("宠物稀有度系数必须严格递增", "needs multipliers that rise from rarity to rarity"),
        ("扭蛋最高等级必须固定为 ", "needs a gachaMaxLevel of "),
        ("扭蛋品阶解锁等级必须配置 _ 项", "needs _ gachaRarityUnlockLevels"),
        ("扭蛋品阶索引 _ 的解锁等级必须在 1 至 ", "level _ of gachaRarityUnlockLevels must lie between 1 and "),
        (" 之间", ""),
        ("扭蛋品阶解锁等级必须严格递增", "needs gachaRarityUnlockLevels that rise"),
        ("Common 蛋必须在扭蛋1级解锁", "must let Common eggs turn up from level 1"),
        ("满级品阶概率必须配置 _ 项", "needs _ gachaMaxLevelRarityRates"),
        ("满级品阶索引 _ 的概率必须大于0且小于100%", "rate _ of gachaMaxLevelRarityRates must lie between 0 and 1"),
        ("满级品阶概率总和必须为100%，当前为 ", "has gachaMaxLevelRarityRates that do not add up to 1, but to "),
        ("新稀有度初始概率必须大于0且小于1%", "needs a gachaNewRarityInitialRate between 0 and 0.01"),
        ("稀有度快速成长目标必须大于初始概率且小于100%", "needs a gachaRarityGrowthTargetRate between the initial rate and 1"),
        ("稀有度快速成长阶段占比必须在0至1之间", "needs a gachaRarityGrowthPhaseRatio between 0 and 1"),
        ("单次抽取经验必须大于0", "needs a gachaExperiencePerDraw above 0"),
        ("扭蛋首级所需抽取必须大于0", "needs a gachaBaseRequiredDrawCount above 0"),
        ("扭蛋每级抽取增量不能小于0", "needs a gachaRequiredDrawCountGrowth from 0 up"),
        ("扭蛋后期加速平滑度必须大于0", "needs a gachaRequiredDrawCountAccelerationDivisor above 0"),
        ("扭蛋升级经验公式溢出或无效", "asks for more draws than can be counted"),

        // mounts
        ("坐骑资源名称不能为空。", "has no name"),
        ("battleMountName 必须与资源名一致：", "must have as battleMountName "),
        ("坐骑显示名称 Key 不能为空。", "has no displayKey"),
        ("坐骑品阶无效：", "has no valid rarity: "),
        ("坐骑解锁星级不能小于0：", "needs an unlockStar from 0 up, not "),
        ("坐骑每级收藏加成必须在 0%～100%：", "needs a bonusRatePerLevel from 0 to 1, not "),
        ("坐骑图标未配置。", "has no icon"),
        ("坐骑碎片 Item 未配置。", "has no part"),
        ("坐骑碎片 Item ID 为空：", "has a part without a name: "),
        ("坐骑碎片 Item 类型必须为 Shard：", "has a part that is no Shard: "),
        ("坐骑碎片 Item 未注册到 all_item：", "has a part that is not among the items: "),
        ("坐骑战斗 Prefab 未配置。", "has no battlePrefab"),
        ("移动烟雾配置无效：", "has no valid moveVFX: "),
        ("移动 VFX 未配置。", "there is none"),
        ("移动 VFX 必须使用 Manual 管理且生命周期为 -1。", "it must be managed by hand, with a life of -1"),
        ("坐骑收藏被动品质无效：", "has a bonus without a valid rarity: "),
        ("的坐骑收藏加成必须在0%～100%之间。", "needs bonuses from 0 to 1"),
        ("的坐骑收藏被动默认值。", "among the bonuses of rarities"),
        ("缺少 ", "lacks "),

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

        // platform
        ("美元价格非法：_", "priceUSD must be above 0, not _"),
        ("Velomire: Server URL 必须是完整的 HTTPS 地址。", "serverUrl must be a whole address that begins with https://"),
    }.Select(phrase => (new Regex(Regex.Escape(phrase.Chinese).Replace("_", @"([^\u3400-\u9fff，。]*?)")), phrase.English))];

    /// <summary>" (in English)" for a fault that is told in Chinese, else "".</summary>
    public static string Beside(string fault)
    {
        // Only characters of the Chinese range count here, so a fault told in English, and an
        // empty one too, gets nothing beside it and is spared the run through the phrases. A
        // caller can thus append the result to a fault without asking first, since the bracketed
        // text brings its own leading space.
        if (!Chinese().IsMatch(fault)) return "";
        // A quoted name at the front is cut off, since it already stands in the fault beside which
        // the English goes, and Chinese inside it would otherwise count as untranslated. In
        // "'wave_07' 没有波次" the closing quote is at 8, so the text from 9 on is kept and trimmed to
        // "没有波次", which ends as " (has no waves)". Without a closing quote IndexOf gives -1, and
        // -1 + 1 = 0 keeps the whole text. A fault that does not begin with a quote is kept whole
        // as well.
        string english = fault[(fault.StartsWith('\'') ? fault.IndexOf('\'', 1) + 1 : 0)..].Trim();
        // Phrases are replaced wherever they occur, so one fault can be put together from several:
        // in "效果 2的倍率必须大于 0。" the ending becomes " needs a value above 0" first, and later "效果 "
        // becomes "effect ", which makes "effect 2 needs a value above 0". A later phrase sees the
        // English already put in, and its groups may take that in too. Through the lambda a "$" in
        // the words or values stays as it is, whereas in a replacement string it could be read as
        // a reference to a group.
        foreach ((Regex phrase, string words) in Phrases) english = phrase.Replace(english, match => Fill(words, match));
        // A sentence that nobody has translated says more in one language than in two.
        return Chinese().IsMatch(english) ? "" : $" ({english.Trim()})";
    }

    /// <summary>
    /// Gives the English words with the values of one match in the places of their "_", first value
    /// to first place. The words cannot change the order of the values, only leave some out:
    /// "all_item" in a phrase about mounts holds a "_" that becomes a group like the others, and
    /// its English has no place for it. Names spelled alike on both sides come out whole, as with
    /// "pet_skill_": the groups catch the underscores themselves, and these are put back.
    /// </summary>
    private static string Fill(string words, Match match)
    {
        // Part 0 stands before the first "_" and gets no value; each later part is led by the
        // group of its own index, which fits because group 0 is the whole match and caught values
        // count from 1. "稀有度必须连续：Common 后不能直接配置 Epic。" catches "Common" and "Epic", and the parts
        // "rarities must follow one another: ", " cannot be followed by " and "" give "rarities
        // must follow one another: Common cannot be followed by Epic". Only the words are split,
        // so underscores inside a value stay. Words without "_" come back unchanged.
        string[] parts = words.Split('_');
        return string.Concat(parts.Select((part, i) => i == 0 ? part : match.Groups[i].Value + part));
    }

    /// <summary>
    /// Finds a single character from U+3400 to U+9FFF, which holds the common Chinese characters
    /// but not full-width punctuation such as "，", "。" or "：". A mark of that kind left over in the
    /// English therefore does not make Beside throw the translation away. The groups in Phrases
    /// shut out the same range, so no caught value holds a character that this would find; whoever
    /// changes one range must look at the other.
    /// </summary>
    [GeneratedRegex(@"[\u3400-\u9fff]")]
    private static partial Regex Chinese();
}
