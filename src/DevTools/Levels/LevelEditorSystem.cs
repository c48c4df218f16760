using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>
/// The level editor: leaves the lobby, shows the land of any level, and leads back. It has a scene of its own beside the game's; it
/// changes nothing that the player owns and writes nothing.
/// </summary>
public sealed class LevelEditorSystem : Singleton<LevelEditorSystem>
{
    public const string PageName = "ui_level_editor";
    public const string DefaultLevelName = "level_campaign_001_01";

    private const float OpenCoverSeconds = 0.35f, CloseCoverSeconds = 0.25f;

    private UILevelEditor? currentPage;
    private LevelEditorWorldControl? worldControl;
    private bool isOpen, isOpening, isClosing, isSelectingLevel;
    private LevelData? pendingLevelSelection;

    public LevelData? CurrentLevelData { get; set; }

    /// <summary>What can be shown; null until the editor is opened.</summary>
    public LevelEditorLevels? Levels { get; private set; }

    /// <summary>Whether the editor has taken the lobby's place, or is about to.</summary>
    public bool IsBusy => isOpen || isOpening;

    public void Init()
    {
    }

    public void Open()
    {
        if (currentPage.Exists()) currentPage.Open();
        else if (!isOpening) OpenAsync().Forget();
    }

    public void Close()
    {
        if (IsBusy && !isClosing) CloseAsync().Forget(static exception => GLog.LogError("=== LevelEditorSystem: 关闭失败 ===\n" + exception));
    }

    /// <summary>Shows another level. Of several wishes while one is being built, the last counts.</summary>
    public void SelectLevel(LevelData? level)
    {
        if (Levels?.TryGetLevel(level?.levelName, out LevelData? known) != true) return;
        pendingLevelSelection = known;
        if (!isSelectingLevel) ProcessLevelSelectionsAsync().Forget();
    }

    public void NotifyClosed(UILevelEditor page)
    {
        if (currentPage == page) currentPage = null;
    }

    /// <summary>Name of the land in the player's language; empty without one.</summary>
    public string GetThemeDisplayName() => ResolveCurrentThemeData()?.GetLocalizedDisplayName() ?? "";

    public ThemeData? ResolveCurrentThemeData() => LevelControl.ResolveThemeData(CurrentLevelData);

    /// <summary>Nothing can be changed yet, so nothing is written.</summary>
    public bool SaveTerrain() => CurrentLevelData != null;

    protected override void OnDestroy()
    {
        Levels?.Dispose();
        base.OnDestroy();
    }

    private async Task OpenAsync()
    {
        isOpening = true;
        try
        {
            Levels?.Dispose();
            Levels = new LevelEditorLevels();
            CurrentLevelData = ResolveDefaultLevelData() is { } level ? await Levels.LoadAsync(level) : null;
            await TransitControl.OpenTransit(OpenCoverSeconds);
            await LeaveHomeAsync();
            if (!await LevelEditorSceneLoader.LoadAsync())
            {
                await RefuseAsync("关卡编辑场景初始化失败");
                return;
            }
            await CreateWorldPreview();
            if (LevelEditorSceneContext.UiRoot == null)
            {
                await RefuseAsync("LevelEditor scene UI root is missing");
                return;
            }
            Template? template = await GameAsset.GetPrefabAsync(PageName);
            if (template == null)
            {
                await RefuseAsync("there is no template " + PageName);
                return;
            }
            SceneObject page = template.Instantiate(LevelEditorSceneContext.UiRoot, static copy => copy.Name = PageName);
            currentPage = page.Get<UILevelEditor>();
            if (currentPage == null)
            {
                page.Destroy();
                await RefuseAsync("ui_level_editor 缺少 UILevelEditor");
                return;
            }
            currentPage.Init(this);
            isOpen = true;
            isOpening = false;
            await TransitControl.CloseTransit();
        }
        catch (Exception exception) { await RefuseAsync($"打开失败 ex={exception}"); }
    }

    private async Task CloseAsync()
    {
        isClosing = true;
        try
        {
            await TransitControl.OpenTransit(CloseCoverSeconds);
            await TearDownAsync();
        }
        finally { isClosing = false; }
    }

    private async Task RefuseAsync(string reason)
    {
        GLog.LogError("=== LevelEditorSystem: " + reason + " ===");
        await TearDownAsync();
    }

    /// <summary>Whatever happened, the player is in the lobby afterwards.</summary>
    private async Task TearDownAsync()
    {
        currentPage = null;
        worldControl = null;
        pendingLevelSelection = null;
        LevelEditorSceneLoader.Unload();
        isOpen = isOpening = false;
        UIMain.Instance.OnModeUI("home");
        SequenceHostControl.Activate();
        UIBackgroundControl.OnShowUIBackground();
        if (LobbySystem.TryGetInstance(out LobbySystem? lobby)) lobby.Open();
        SequenceHostControl.AdvancePhase(SequenceTriggerPhase.HomeUIReady);
        Start.Game.Instance.PrepareHomeWorld();
        await TransitControl.CloseTransit();
    }

    /// <summary>
    /// The lobby goes, and with it the world that lives behind it: only one land can stand at a time. Stories and lessons wait for both.
    /// </summary>
    private static async Task LeaveHomeAsync()
    {
        SequenceHostControl.Deactivate();
        UIMain.Instance.OnModeUI("");
        UIBackgroundControl.OnHideUIBackground();
        await BattleSystem.Instance.ClearAsync();
    }

    private LevelData? ResolveDefaultLevelData() =>
        Levels!.TryGetLevel(DefaultLevelName, out LevelData? level) ? level : Levels.Campaign.Count > 0 ? Levels.Campaign[0] : null;

    private async Task ProcessLevelSelectionsAsync()
    {
        isSelectingLevel = true;
        try
        {
            while (pendingLevelSelection is { } wanted && IsBusy)
            {
                pendingLevelSelection = null;
                CurrentLevelData = await Levels!.LoadAsync(wanted);
                if (currentPage.Exists()) currentPage.RefreshLevelInfo(CurrentLevelData);
                await CreateWorldPreview();
            }
        }
        catch (Exception exception) { GLog.LogError("=== 关卡编辑器: 切换关卡失败 ex=" + exception.Message + " ==="); }
        finally { isSelectingLevel = false; }
    }

    private async Task CreateWorldPreview()
    {
        if (CurrentLevelData is { } level && EnsureWorldControl()) await worldControl!.CreatePreviewAsync(level);
    }

    private bool EnsureWorldControl()
    {
        if (LevelEditorSceneContext.Root is not { } root)
        {
            GLog.LogError("=== LevelEditorSystem: LevelEditor scene root is missing ===");
            return false;
        }
        if (!worldControl.Exists()) worldControl = root.GetOrAdd<LevelEditorWorldControl>();
        return true;
    }
}
