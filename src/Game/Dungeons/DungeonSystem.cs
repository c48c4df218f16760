using System.Globalization;
using HammerHatch.Guide;

namespace HammerHatch.Dungeons;

/// <summary>
/// Dungeons behind locked doors. Each has a level of its own that rises with every victory; a key is spent on a victory alone. The other
/// files hold the way in, the settlement, and what comes without a fight.
/// </summary>
public sealed partial class DungeonSystem : GameSystem<DungeonSystem>
{
    public const string UserDataKey = "Dungeon";
    public const string SaveActionSettlement = "dungeon_settlement", SaveActionSettlementRetry = "dungeon_settlement_retry";
    public const string SaveActionSweep = "dungeon_sweep", SaveActionAdKey = "dungeon_ad_key";

    internal static readonly GameRecord<UserDungeon> Saved = new(UserDataKey, static record => record.EnsureValid());

    public static UserDungeon userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserDungeon? value) => Saved.Set(value);

    public void Init() => userdata.EnsureValid();

    /// <summary>What a dungeon brings at a level, for a victory: valid rules pay also beside faulty ones.</summary>
    public static List<RewardArgs> GetDungeonReward(string? dungeonName, int level) =>
        TryFind(dungeonName, out DungeonData? dungeon) ? BuildDungeonRewards(dungeon, level, out _) : [];

    /// <summary>The same for those who need to know that nothing is missing.</summary>
    public static bool TryGetConfiguredDungeonRewards(string? dungeonName, int level, out List<RewardArgs> rewards)
    {
        rewards = [];
        if (!TryFind(dungeonName, out DungeonData? dungeon)) return false;
        rewards = BuildDungeonRewards(dungeon, level, out bool isConfigValid);
        if (isConfigValid && rewards.Count > 0) return true;
        GLog.LogError(Format("=== DungeonSystem: Dungeon 奖励配置不完整 dungeon={0}, level={1} ===", dungeonName, level));
        return false;
    }

    /// <inheritdoc cref="DungeonRules.BuildRewards"/>
    public static List<RewardArgs> BuildDungeonRewards(DungeonData? dungeon, int level, out bool isConfigValid) =>
        DungeonRules.BuildRewards(dungeon, level, AllItem.dictData, out isConfigValid);

    private static bool TryFind(string? dungeonName, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out DungeonData? dungeon)
    {
        if (AllDungeon.TryGet(dungeonName, out dungeon)) return true;
        GLog.LogError("=== DungeonSystem: 找不到 Dungeon 奖励配置 dungeon=" + dungeonName + " ===");
        return false;
    }

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
