/*
 * Clears the shared runtime state of assets, time, language, fonts and interface in Begin, and
 * there also hands out the callbacks through which restart requests and the terminal reach the
 * start code. Reset drops the game data and stops event listening, while AddContent adds effect
 * templates and tells SaveNames the name of each table row.
 */
using HammerHatch.Assets;
using HammerHatch.Home;

namespace HammerHatch.Start;

/// <summary>What everybody uses, and the start itself.</summary>
public sealed class CoreModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [SteadyTime.Saved, ItemSystem.Saved];

    public override void Begin()
    {
        GameAsset.ResetRuntimeState();
        ActionControl.ResetListeners();
        ItemValueTableData.ResetRuntime();
        GameConfig.ResetRuntimeState();
        RuntimeTimeStartupState.Reset();
        ServerTime.ResetRuntimeState();
        LocalizationControl.ResetRuntimeLanguageOverride();
        LocalizationResolver.ResetRuntimeState();
        FontManager.ResetRuntimeState();
        UILanding.ResetRuntimeState();
        GameReloader.ResetRuntimeState();
        GameRestart.Restart = GameReloader.Restart;
        GameRestart.RestartApplication = GameReloader.RestartApplication;
        // Looks the manager up at each call, so a question asked before it exists gets an empty
        // text.
        TerminalSystem.AskStartStage = static () => InitManager.TryGetInstance(out InitManager? start) ? start.initializationStage : "";
        StartupFailureOverlay.ResetRuntimeState();
    }

    public override void Reset()
    {
        GameData.Reset();
        EventManager.StopAllListening();
    }

    public override void AddContent(GameContent content)
    {
        EffectTemplates.AddTo(content);
        SaveNames.Know(content.Tables.All.Select(static row => row.Name));
    }
}
