using System.Globalization;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

/// <summary>
/// The ladder of the arena: three days in a room with 49 others, who are not there at once, fight on their own and are climbed past by
/// beating them. This file holds the record and the way in; the others its days, the room, the fights and what they bring.
/// </summary>
public sealed partial class ArenaSystem : GameSystem<ArenaSystem>, IFrameUpdate, IProgramEvents
{
    public const string FeatureName = "feature_arena", UIName = "arena", UserDataKey = "Arena";
    public const string SaveActionSettlement = "arena_settlement", SaveActionSettlementRetry = "arena_settlement_retry";
    public const string SaveActionCompetitionStart = "arena_competition_start", SaveActionCompetitionClaim = "arena_competition_claim";
    public const string SaveActionChallengeEnter = "arena_challenge_enter";
    public const string RedDotName = "red_dot_arena";

    private const string SaveActionEarlyUnlock = "arena_early_unlock";

    internal static readonly GameRecord<UserArena> Saved = new(UserDataKey, static record => record.EnsureValid());

    public static UserArena userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserArena? value) => Saved.Set(value);

    /// <exception cref="InvalidOperationException">The table of the room is missing.</exception>
    public void Init()
    {
        if (ArenaRoomConfig.Current == null) throw new InvalidOperationException("config_arena_room 尚未初始化");
        TakeBackEarlyUnlock();
        userdata.EnsureValid();
        MendCompetitionTimes();
        RefreshCompetitionState();
        EnsureRobotSeed();
        InitializeRoomForCurrentSession();
        FeatureUtility.OnAddFeature(FeatureName, Open);
        Mark(RedDotName, ShouldShowArenaRedDot);
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        Listen<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, OnFeatures);
    }

    public static bool IsUnlocked() => AllFeature.Find(FeatureName) != null && FeatureUtility.CheckIsUnlock(FeatureName);

    /// <summary>Shows its page, or says what opens it.</summary>
    public void Open()
    {
        if (IsUnlocked()) UIScreen.Open(UIName);
        else FeatureUtility.ShowLockedToast(FeatureName);
    }

    void IProgramEvents.ProgramPaused(bool paused)
    {
        if (!paused) RefreshAfterForeground();
    }

    void IProgramEvents.ProgramFocused(bool focused)
    {
        if (focused) RefreshAfterForeground();
    }

    /// <summary>Something waits: three days to begin, their pay, or a ribbon to fight for.</summary>
    private static bool ShouldShowArenaRedDot() =>
        IsUnlocked() && (userdata.competitionState != ArenaCompetitionState.Active || ItemControl.CountOwned(ItemConstant.KEY_ARENA) > 0);

    private void RefreshAfterForeground()
    {
        RefreshCompetitionState();
        RefreshArenaRedDot();
    }

    private static void RefreshArenaRedDot() => RedDotControl.Refresh(RedDotName);

    /// <summary>Older versions opened the arena earlier: who has not come so far yet sees it open when he does.</summary>
    private static void TakeBackEarlyUnlock()
    {
        if (AllFeature.Find(FeatureName) is not { unlockConditionType: FeatureUnlockConditionType.Level } feature || !FeatureUtility.CheckIsSavedUnlock(FeatureName)
            || CampaignProgress.Current.HasReached(feature.unlockChapterID, feature.unlockLevelID)) return;
        // A full disk must not stop the start: the next save writes it.
        if (GameData.userData!.userProgress!.listUnlockedFeatureName!.RemoveAll(static name => name == FeatureName) > 0)
            SaveCompetitionAsync(SaveActionEarlyUnlock).Forget();
    }

    private void OnItemChanged(ItemChangeArgs args)
    {
        if (args.itemName == ItemConstant.KEY_ARENA) RefreshArenaRedDot();
    }

    private void OnFeatures(UIFeatureEntranceArgs args) => RefreshArenaRedDot();

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
