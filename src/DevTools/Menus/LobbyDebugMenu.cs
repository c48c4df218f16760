/*
 * Runs the developer's panel in the lobby. AddTo builds it and hands the menu its fields; buttons
 * with an action id reach the methods tied to it in RegisterDebugActions, while unlocking, the SDK
 * panel and the level editor are called directly. OnEnable refills the feature list and sets the
 * SDK button's state. Jumping, granting resources and switching the language run in async methods,
 * and the plain methods that start them log their exceptions.
 */
using System.Globalization;
using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>For those who build the game: any level, any feature, everything one could need.</summary>
public sealed class LobbyDebugMenu : DebugMenuBase
{
    /// <summary>Action ids. That of the language still tells what stood there first.</summary>
    public const string JumpCampaignLevelAction = "complete_current_level", ResetPlayerDataAction = "reset_player_data", OpenAFKAction = "open_afk",
        AddMainKillsAction = "add_main_kills", GrantDevelopmentResourcesAction = "grant_development_resources";

    public const string DebugJumpSaveAction = "debug_campaign_level_jump", DebugResourceSaveAction = "debug_grant_development_resources";
    public const string MainKillsAchievementType = "mainKills";

    /// <summary>
    /// Both the amount that resources are topped up to and the number named in the toast.
    /// </summary>
    private const int ResourceCount = 99999;

    /// <summary>
    /// Holds the features in the same order as the dropdown's options, since the chosen position is
    /// used as an index into this list.
    /// </summary>
    private readonly List<FeatureData> debugUnlockFeatures = [];
    /// <summary>
    /// True from the moment a jump has changed the level until its save and restart are over, so
    /// that a second press can't start another.
    /// </summary>
    private bool isJumpingLevel;

    public ToolField? inputCampaignLevel { get; set; }

    public ToolField? inputMainKillsIncrement { get; set; }

    public ToolDropdown? featureUnlockDropdown { get; set; }

    /// <summary>Opens the publisher's panel; locked where there is none.</summary>
    public Button? SdkButton { get; set; }

    /// <summary>Hangs the menu onto the lobby, and the way into the level editor beside it.</summary>
    internal static void AddTo(SceneObject page)
    {
        // The fields span 16 to 508 and the buttons 520 to 764, which leaves a gap of 12 between
        // the columns.
        const float row = ToolButtons.Height + ToolButtons.Gap, left = 16, wide = 492, right = 520, narrow = 244;
        page.DebugMenu<LobbyDebugMenu>("debug_menu", 640, 168, 3 * row, (panel, menu) =>
        {
            menu.inputCampaignLevel = panel.ToolField("level", "", left, 20, wide, example: "level, from 1");
            menu.inputMainKillsIncrement = panel.ToolField("kills", "", left, 20 + row, wide, example: "kills to report");
            menu.featureUnlockDropdown = panel.ToolDropdown("feature", left, 20 + 2 * row, wide, []);
            panel.ToolButton("btn_jump", "Jump there", right, 16, narrow, () => menu.OnButtonDebugAction(JumpCampaignLevelAction), ToolLook.Main);
            panel.ToolButton("btn_kills", "Report", right, 16 + row, narrow, () => menu.OnButtonDebugAction(AddMainKillsAction));
            panel.ToolButton("btn_unlock", "Unlock", right, 16 + 2 * row, narrow, menu.OnButtonUnlockFeature);
        },
            (GrantDevelopmentResourcesAction, "Fill the purse"), (OpenAFKAction, "简体中文"), (ResetPlayerDataAction, "Delete save"), ("sdk", "SDK panel"));
        LobbyDebugMenu menu = page.At("debug_menu")!.Get<LobbyDebugMenu>()!;
        menu.SdkButton = menu.Object.At(MainPanelPath + "/btn_sdk")!.Get<Button>()!;
        // "sdk" has no registered action, so handlers the button got with the others are dropped
        // and the panel is opened directly.
        menu.SdkButton.ClearHandlers();
        menu.SdkButton.Clicked += menu.OnButtonOpenSdkGM;
        // On the menu, so that it goes with debug mode too.
        const float half = ToolButtons.Height / 2;
        // Taking off half the height centres a sign of that size on 740, 168.
        menu.Object.ToolSign("btn_level_editor", "icon_glyph_arrow", 740 - half, 168 - half, ToolEntrances.LevelEditor);
    }

    public void RefreshFeatureUnlockDropdown()
    {
        // Cleared before the checks, so that after a failed refresh there is no old feature left
        // to unlock.
        debugUnlockFeatures.Clear();
        if (!featureUnlockDropdown.Exists())
        {
            GLog.LogError("=== LobbyDebugMenu: 未绑定功能解锁Dropdown ===");
            return;
        }
        featureUnlockDropdown.Options = [];
        if (AllFeature.dictData == null)
        {
            featureUnlockDropdown.Interactable = false;
            GLog.LogError("=== LobbyDebugMenu: AllFeature尚未初始化 ===");
            return;
        }
        // Sorted by the place where a feature unlocks: chapter 1 level 5 comes before chapter 2
        // level 1. Features of the same place go by name, compared ordinally so that the order
        // doesn't depend on the language.
        debugUnlockFeatures.AddRange(AllFeature.dictData.Values.Where(FeatureSystem.IsSupportedDebugUnlockFeature)
            .OrderBy(static feature => feature.unlockChapterID)
            .ThenBy(static feature => feature.unlockLevelID)
            .ThenBy(static feature => feature.featureName, StringComparer.Ordinal));
        featureUnlockDropdown.Options = [.. debugUnlockFeatures.Select(static feature => feature.featureName)];
        featureUnlockDropdown.Interactable = debugUnlockFeatures.Count > 0;
        // Goes back to the first entry without raising a change. In an empty list the value 0 is
        // not below the count, and OnButtonUnlockFeature stops there.
        featureUnlockDropdown.SetWithoutNotify(0);
    }

    public void JumpCampaignLevel() =>
        JumpToCampaignLevelAsync().Forget(static exception => GLog.LogError("=== LobbyDebugMenu: 跳关执行异常 ===\n" + exception));

    /// <summary>Saves the level as the present one, then starts the game anew. Where it cannot be saved, nothing has changed.</summary>
    public async Task JumpToCampaignLevelAsync()
    {
        if (isJumpingLevel) return;
        if (!inputCampaignLevel.Exists())
        {
            GLog.LogError("=== LobbyDebugMenu: 未绑定跳关输入框 ===");
            return;
        }
        // Text that isn't a whole number ends the jump silently, before anything has changed.
        if (!TryRead(inputCampaignLevel, out int level)) return;
        // Has to be read before the level is set, as it is what a failed save puts back.
        int before = CampaignSystem.GetCompletedLevelCount();
        if (!CampaignSystem.TrySetDebugCurrentLevelNumber(level, out _)) return;
        // Set only once the level is accepted, so the early returns above need not clear it. There
        // is no await between the first check and this line.
        isJumpingLevel = true;
        try
        {
            if (!GameSaver.TryGetInstance(out GameSaver? saver))
            {
                CampaignSystem.RestoreDebugCompletedLevelCount(before);
                GLog.LogError("=== LobbyDebugMenu: GameSaver未初始化，跳关已取消 ===");
                return;
            }
            // The save must succeed before the restart. If it reports false, the old count is
            // restored and the game goes on without a restart.
            if (!await saver.SaveNowAsync(DebugJumpSaveAction))
            {
                CampaignSystem.RestoreDebugCompletedLevelCount(before);
                GLog.LogError("=== LobbyDebugMenu: 跳关存档失败，已恢复原关卡 ===");
                return;
            }
            // The flag stays set during the restart, and finally clears it even if this throws.
            await GameReloader.RestartAsync();
        }
        finally { isJumpingLevel = false; }
    }

    public void ResetPlayerData() => GameReloader.ResetUserData();

    public void SwitchToSimplifiedChinese() =>
        ApplySimplifiedChineseAsync().Forget(static exception => GLog.LogError("=== LobbyDebugMenu: 切换简体中文失败 ===\n" + exception));

    /// <summary>For this run; the language that the player chose stays.</summary>
    public static async Task ApplySimplifiedChineseAsync() => await LocalizationControl.ApplyRuntimeLanguageOverride(LanguageType.zhs);

    public void AddMainKillsAchievement()
    {
        if (!inputMainKillsIncrement.Exists())
        {
            GLog.LogError("=== LobbyDebugMenu: 未绑定mainKills增量输入框 ===");
            return;
        }
        // "abc", "0" and "-3" all end here with the same toast; nothing is reported.
        if (!TryRead(inputMainKillsIncrement, out int kills) || kills < 1)
        {
            Say("请输入大于0的成就击杀增量");
            return;
        }
        // The service says whether it took the number, and the toast tells the tester which it
        // was.
        bool isTaken = OperationsAchievementRuntime.Service.ReportIncrement(MainKillsAchievementType, kills);
        Say(isTaken ? $"已提交成就击杀数 +{kills}" : "成就SDK未初始化，击杀数未上传");
    }

    public void GrantDevelopmentResources() =>
        GrantDevelopmentResourcesAsync().Forget(static exception => GLog.LogError("=== LobbyDebugMenu: 补足开发资源失败 ===\n" + exception));

    public static async Task GrantDevelopmentResourcesAsync()
    {
        if (!ItemSystem.TryGetInstance(out ItemSystem? items))
        {
            GLog.LogError("=== LobbyDebugMenu: ItemSystem未初始化，无法补足开发资源 ===");
            return;
        }
        // False when nothing had to be raised: the save is then skipped and the toast says that
        // the amount was already there.
        bool raised = items.TopUpDevelopmentResources(ResourceCount) > 0;
        // Gains show when icons reach the header, and none fly here.
        foreach (string item in HeaderControl.GetAllHeaderHubItemNames()) HeaderControl.RefreshNumber(item, items.GetItemNum(item), isPlayAnimation: true);
        if (raised && GameSaver.TryGetInstance(out GameSaver? saver)) await saver.SaveNowAsync(DebugResourceSaveAction);
        Say((raised ? "关键资源已补到 " : "关键资源已是 ") + ResourceCount);
    }

    public void OnButtonUnlockFeature()
    {
        if (!featureUnlockDropdown.Exists())
        {
            GLog.LogError("=== LobbyDebugMenu: 未绑定功能解锁Dropdown ===");
            return;
        }
        // Also covers a list that is empty because the features weren't ready at the last refresh.
        if (featureUnlockDropdown.Value >= debugUnlockFeatures.Count) return;
        string feature = debugUnlockFeatures[featureUnlockDropdown.Value].featureName;
        if (FeatureSystem.TryGetInstance(out FeatureSystem? features)) features.TryDebugUnlockFeature(feature, out _);
        else GLog.LogError("=== LobbyDebugMenu: FeatureSystem未初始化 ===");
    }

    public void OnButtonOpenSdkGM() => OperationsGmPageProvider.Open();

    /// <summary>
    /// An id that AddTo gives to a button needs its entry here, except "sdk", whose handler is
    /// replaced there. The jump and kill buttons come through OnButtonDebugAction with these same
    /// ids.
    /// </summary>
    protected override void RegisterDebugActions()
    {
        RegisterDebugAction(JumpCampaignLevelAction, JumpCampaignLevel);
        RegisterDebugAction(ResetPlayerDataAction, ResetPlayerData);
        RegisterDebugAction(OpenAFKAction, SwitchToSimplifiedChinese);
        RegisterDebugAction(AddMainKillsAction, AddMainKillsAchievement);
        RegisterDebugAction(GrantDevelopmentResourcesAction, GrantDevelopmentResources);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        RefreshFeatureUnlockDropdown();
        // The state is read when the menu comes on, so an SDK that gets ready later unlocks the
        // button the next time. The button is set after the menu is made and may be missing before
        // that.
        if (SdkButton.Exists()) SdkButton.Interactable = OperationsSdkRuntime.State == OperationsSdkInitState.Initialized;
    }

    /// <summary>
    /// Spaces around the number and a leading sign are accepted, so " -3 " gives -3, while "1.5"
    /// and "1,000" fail. The range is left to the callers.
    /// </summary>
    private static bool TryRead(ToolField field, out int number) =>
        int.TryParse(field.Text.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    private static void Say(string text) => ToastManager.Instance.Show(text);
}
