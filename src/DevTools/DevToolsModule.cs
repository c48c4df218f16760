using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Home;
using HammerHatch.Idle;
using HammerHatch.Mounts;
using HammerHatch.Rewards;
using HammerHatch.Shop;

namespace HammerHatch.DevTools;

/// <summary>What only those have who build the game: menus on its pages, editors. The program adds it where the tools are on.</summary>
/// <param name="files">The folder that the game is read from, for editors that write back.</param>
public sealed class DevToolsModule(ContentFolder files) : GameModule
{
    /// <summary>Where editors write what they changed.</summary>
    public ContentFolder Files { get; } = files;

    public override void Begin()
    {
        DebugGear.ResetRuntimeState();
        PopupGearComparison.AskWindowY = static () => DebugGear.ComparisonWindowY;
        GearOffsetStore.Saving = () => GearOffsetFile.Write(Files);
    }

    /// <summary>The pages hang on something that outlives a restart, whoever asked for it.</summary>
    public override void Reset()
    {
        if (EngineRuntime.IsRunning && DebuiggerSystem.TryGetInstance(out DebuiggerSystem? access)) access.ClosePages();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        DebuggerTemplates.AddTo(shelf);
        LevelEditorTemplates.AddTo(shelf);
        UIChestEditor.AddTo(shelf);
        shelf.Extend(UILobby.Address, LobbyDebugMenu.AddTo);
        shelf.Extend(UIGear.Address, DebugGear.AddTo);
        shelf.Extend(UIGrow.Address, GrowDebugMenu.AddTo);
        shelf.Extend(UIGrow.Address, GrowPetDebugMenu.AddTo);
        shelf.Extend(MountSystem.PopupMountInfo, DebugMount.AddTo);
        shelf.Extend("ui_" + RewardSystem.ChestOpenPageName, RewardChestDebugMenu.AddTo);
        shelf.Extend(FundSystem.PopupName, FundDebugMenu.AddTo);
        shelf.Extend(FightTemplate.Address, BattleDebugMenu.AddTo);
        shelf.Extend(AFKSystem.PopupName, AFKDebugMenu.AddTo);
    }

    public override void AddContent(GameContent content) => ToolScenes.Register(Scenes.Director);

    public override void Start(SceneObject systems)
    {
        systems.Add<LevelEditorSystem>().Init();
        // It outlives restarts: each would bring another.
        if (!DebuiggerSystem.IsInitialized) Scenes.Active.Add(DebuggerTemplates.Access());
    }
}
