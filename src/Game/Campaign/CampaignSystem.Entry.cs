/*
 * Leads the player into the next campaign level or shows its info popup. OnStartCampaign makes
 * sure that the stage is loaded, then enters directly or behind a cover, depending on whether the
 * battle world is already built for it. Both entering and preparing pass through
 * TryResolveCurrentCampaignEntry, which lets through only the object that CampaignSystem gives for
 * CurrentLevelIndex. The stage must therefore be loaded before either is called.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Campaign;

// The way into the level that comes next. No other can be entered, so none is played again before the road ends.
public partial class CampaignSystem
{
    private const float CoverSeconds = 0.35f;

    /// <summary>
    /// Returns at once; the loading and the cover run on without the caller.
    /// </summary>
    public void OnStartCampaign() => StartCurrentCampaignAsync().Forget();

    public void OpenCampaignInfo() => OpenCampaignInfoAsync().Forget();

    /// <summary>Begins the battle of a level, if it is the one that comes next.</summary>
    public void EnterCampaignLevel(LevelData? levelData) => TryEnterCampaignLevel(levelData, BattleEntryCoverType.None);

    /// <summary>Makes the next battle ready while the last one still stands.</summary>
    public bool TryPrepareCurrentCampaignEntry(LevelData? levelData) =>
        TryResolveCurrentCampaignEntry(levelData, out LevelData? level, out int number, out BattleEncounterProgressionSnapshot? progression)
        && BattleEntryService.Prepare(level, BattleEntrySource.Campaign, BuildCampaignSourceId(number, level), null, null, null, progression, BattleReturnDestination.Lobby);

    /// <summary>Whether a level is the very one that comes next; an equal copy is refused too.</summary>
    public static bool TryResolveCurrentCampaignEntry(LevelData? levelData, [NotNullWhen(true)] out LevelData? canonicalLevel, out int logicalLevelNumber,
        [NotNullWhen(true)] out BattleEncounterProgressionSnapshot? encounterProgression)
    {
        // Set first, so that each refusal leaves null, 0 and null behind.
        canonicalLevel = null;
        logicalLevelNumber = 0;
        encounterProgression = null;
        // A null level fails this pattern too and is logged like one of the wrong kind.
        if (levelData is not { isRuntimeCampaignStage: true, levelType: LevelType.Campaign })
        {
            GLog.LogError("=== CampaignSystem: cannot enter invalid campaign level ===");
            return false;
        }
        if (GetTotalLevelCount() < 1) return false;
        int index = CurrentLevelIndex;
        // Looked up afresh from progress. If the level held by the caller is from before the last
        // win, the objects differ and it is refused.
        LevelData? expected = GetCampaignLevelData(index);
        if (expected != levelData)
        {
            GLog.LogError(Format("=== CampaignSystem: reject locked or mismatched level target={0}, expected={1}, logicalIndex={2} ===", levelData.levelName, expected?.levelName, index));
            return false;
        }
        canonicalLevel = levelData;
        logicalLevelNumber = index + 1;
        encounterProgression = CreateCampaignEncounterProgression(logicalLevelNumber, levelData);
        return true;
    }

    /// <summary>
    /// Uses the running number, not chapter and level: number 27 gives "campaign:27:" and the
    /// level's name. BuildLogicalLevelId makes the other form.
    /// </summary>
    public static string BuildCampaignSourceId(int logicalLevelNumber, LevelData sourceLevel) => Format("campaign:{0}:{1}", logicalLevelNumber, sourceLevel.levelName);

    /// <summary>Enemies grow by a level with each stage.</summary>
    public static BattleEncounterProgressionSnapshot CreateCampaignEncounterProgression(int logicalLevelNumber, LevelData sourceLevel)
    {
        // The level's own strength with the offset of its difficulty; without difficulty data the
        // offset is 0, and the sum is at least 1.
        int ownLevel = Math.Max(1, sourceLevel.unitLevel + (sourceLevel.difficultyData?.enemyLevelOffset ?? 0));
        // Shifts that strength from the level's own place to the given number. Strength 12 at
        // levelIndex 6 and number 27 gives 12 - 7 + 27 = 32. For a runtime stage the index is the
        // number less 1, so the two cancel out and the strength stays.
        return new BattleEncounterProgressionSnapshot
        {
            progressionLevel = Math.Max(1, logicalLevelNumber),
            enemyUnitLevel = Math.Max(1, ownLevel - Math.Max(1, sourceLevel.levelIndex + 1) + logicalLevelNumber),
        };
    }

    /// <summary>
    /// Returns false when the level is refused or when the battle service does not take it; the
    /// caller that opened a cover relies on this to close it again.
    /// </summary>
    private static bool TryEnterCampaignLevel(LevelData? levelData, BattleEntryCoverType cover)
    {
        if (!TryResolveCurrentCampaignEntry(levelData, out LevelData? level, out int number, out BattleEncounterProgressionSnapshot? progression)) return false;
        bool isEntered = BattleEntryService.TryEnter(level, BattleEntrySource.Campaign, BuildCampaignSourceId(number, level), new BattleLaunchOptions { entryCoverType = cover },
            null, null, progression, BattleReturnDestination.Lobby);
        BattleAudio.PlayBattleStart();
        return isEntered;
    }

    /// <summary>A lobby that shows another land has to build this one first: the cover hides that.</summary>
    private async Task StartCurrentCampaignAsync()
    {
        // A stage that cannot be loaded ends the attempt here; the runtime has logged the cause of
        // a failed load.
        if (!await EnsureCurrentStageAsync()) return;
        LevelData? level = GetCurrentCampaignLevelData();
        // Without a battle system, or with the right world standing, there is nothing to hide and
        // no cover is opened.
        if (!BattleSystem.TryGetInstance(out BattleSystem? battle) || battle.IsWorldPreparedFor(level))
        {
            EnterCampaignLevel(level);
            return;
        }
        TransitHandle cover = await TransitControl.OpenTransitScope(CoverSeconds);
        // Closed here only if the entry fails, since the player would otherwise stay behind it. On
        // success the entry is told through Transit that a cover is up.
        if (!TryEnterCampaignLevel(level, BattleEntryCoverType.Transit)) await cover.CloseAsync();
    }

    private static async Task OpenCampaignInfoAsync()
    {
        // The result is not read, because the lookup below finds out whether there is a level to
        // show.
        await EnsureCurrentStageAsync();
        if (GetCurrentCampaignLevelData() is not { } level)
        {
            GLog.LogError("=== CampaignSystem: current campaign level not found ===");
            return;
        }
        // Shows the first-clear rewards while levels are left, and the repeat rewards once the
        // whole road is completed.
        PopupControl.TryOnPlayerPopup(new PopupCampaignInfoArgs
        {
            levelData = level,
            rewards = GetCompletedLevelCount() < GetTotalLevelCount() ? level.firstClearRewards : level.repeatClearRewards,
        });
    }

    private static async Task<bool> EnsureCurrentStageAsync()
    {
        int index = CurrentLevelIndex;
        // With the right stage present this returns without starting any load; otherwise
        // PreloadWindowAsync gets it and sends for the one after.
        return CampaignStageRuntime.Current?.GlobalLevelNumber == index + 1 || await CampaignStageRuntime.PreloadWindowAsync(index);
    }
}
