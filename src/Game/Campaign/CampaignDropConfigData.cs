using System.Globalization;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Campaign;

/// <summary>What enemies of the campaign leave, and how many hammers a day brings.</summary>
public sealed class CampaignDropConfigData : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_campaign_drop";
    public const string CoinCarrierRule = "所有敌人等概率选择，并按单敌人金币范围分散";

    /// <summary>Coins of the first level.</summary>
    [OrZero]
    public int baseCoinAmount { get; set; } = 20;

    /// <summary>More coins with each level.</summary>
    [OrZero]
    public int coinPerLevel { get; set; } = 2;

    /// <summary>Share by which a roll differs, 0 to 1.</summary>
    [OrZero]
    public float coinVariance { get; set; } = 0.15f;

    /// <summary>The least that one enemy carries.</summary>
    public int minCoinPerEnemy { get; set; } = 1;

    /// <summary>The most that one enemy carries while others could.</summary>
    public int preferredMaxCoinPerEnemy { get; set; } = 3;

    /// <summary>Know-how of a normal enemy.</summary>
    [OrZero]
    public int normalEnemyExperience { get; set; } = 2;

    /// <summary>Know-how of an elite.</summary>
    [OrZero]
    public int eliteEnemyExperience { get; set; } = 5;

    /// <summary>Know-how of a boss.</summary>
    [OrZero]
    public int bossEnemyExperience { get; set; } = 10;

    /// <summary>Biscuits of a normal enemy.</summary>
    [OrZero]
    public int normalEnemyPetFood { get; set; } = 2;

    /// <summary>Biscuits of an elite.</summary>
    [OrZero]
    public int eliteEnemyPetFood { get; set; } = 10;

    /// <summary>Biscuits of a boss.</summary>
    [OrZero]
    public int bossEnemyPetFood { get; set; } = 50;

    /// <summary>Chapter from which hammers are limited.</summary>
    public int hammerDailyLimitStartChapter { get; set; } = 2;

    /// <summary>Level in that chapter.</summary>
    public int hammerDailyLimitStartLevel { get; set; } = 1;

    /// <summary>Hammers of a day from there on.</summary>
    public int dailyHammerDropLimit { get; set; } = 50;

    /// <summary>How often a normal enemy leaves hammers; others always do.</summary>
    [OrZero]
    public float normalEnemyHammerDropChance { get; set; } = 0.1f;

    /// <summary>How many it leaves then.</summary>
    public int hammerPerDrop { get; set; } = 1;

    /// <exception cref="InvalidOperationException">A value is out of its range.</exception>
    public override void InitializeRuntime() => CampaignDropRuntime.Initialize(this);

    /// <summary>False with every fault on a line of its own.</summary>
    public bool TryValidate(out string error)
    {
        (bool IsFault, string Text)[] rules =
        [
            (baseCoinAmount < 0 || coinPerLevel < 0, Fault("金币基础数量和每关增量不能小于 0", "needs a baseCoinAmount and a coinPerLevel from 0 up")),
            (!(coinVariance is >= 0 and <= 1), Fault("金币波动比例越界：" + coinVariance.ToString(CultureInfo.InvariantCulture),
                $"needs a coinVariance from 0 to 1, not {coinVariance.ToString(CultureInfo.InvariantCulture)}")),
            (minCoinPerEnemy < 1, Fault("单个敌人最少金币数量必须大于等于 1", "needs a minCoinPerEnemy from 1 up")),
            (preferredMaxCoinPerEnemy < minCoinPerEnemy, Fault("单个敌人金币上限不能小于下限", "needs a preferredMaxCoinPerEnemy that is not below minCoinPerEnemy")),
            (Math.Min(normalEnemyExperience, Math.Min(eliteEnemyExperience, bossEnemyExperience)) < 0, Fault("敌人提供的角色成长经验不能小于 0", "must not let enemies take know-how away")),
            (Math.Min(normalEnemyPetFood, Math.Min(eliteEnemyPetFood, bossEnemyPetFood)) < 0, Fault("敌人掉落的兽粮数量不能小于 0", "must not let enemies take food away")),
            (hammerDailyLimitStartChapter is < 1 or > CampaignSystem.CampaignChapterCount, Fault("锤子每日上限开始章节超出主线范围", "has a hammerDailyLimitStartChapter that does not exist")),
            (hammerDailyLimitStartLevel is < 1 or > CampaignSystem.CampaignLevelsPerChapter, Fault("锤子每日上限开始关卡超出章节范围", "has a hammerDailyLimitStartLevel that does not exist")),
            (dailyHammerDropLimit < 1, Fault("锤子每日掉落上限必须大于等于 1", "needs a dailyHammerDropLimit from 1 up")),
            (!(normalEnemyHammerDropChance is >= 0 and <= 1), Fault("普通敌人锤子掉落概率必须在 0 到 1 之间", "needs a normalEnemyHammerDropChance from 0 to 1")),
            (hammerPerDrop < 1, Fault("锤子单次掉落数量必须大于等于 1", "needs a hammerPerDrop from 1 up")),
        ];
        error = string.Join('\n', rules.Where(rule => rule.IsFault).Select(rule => rule.Text));
        return error.Length == 0;
    }
}

/// <summary>The installed drop configuration.</summary>
public static class CampaignDropRuntime
{
    public static CampaignDropConfigData? Config { get; private set; }

    public static bool IsInitialized => Config != null;

    /// <exception cref="InvalidOperationException">A value is out of its range; the installed one stays.</exception>
    public static void Initialize(CampaignDropConfigData? config)
    {
        ArgumentNullException.ThrowIfNull(config);
        if (!config.TryValidate(out string error)) throw new InvalidOperationException("CampaignDropConfigData 配置无效：\n" + error);
        Config = config;
    }

    /// <exception cref="InvalidOperationException">There is none.</exception>
    public static CampaignDropConfigData RequireConfig() => Config ?? throw new InvalidOperationException("CampaignDropRuntime 尚未初始化");

    public static void Reset() => Config = null;
}
