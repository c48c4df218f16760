using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Idle;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Plunder;
using HammerHatch.Rewards;
using HammerHatch.Rivals;
using HammerHatch.Shop;
using HammerHatch.Spells;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>
/// The systems that wait for each other, in the order in which they come up. It runs across the subjects, back and forth, so that no
/// module could keep it. A new subject needs no line here: its module starts its system, when all of these stand.
/// </summary>
public sealed partial class InitManager
{
    /// <summary>By feature: ends when it can be opened.</summary>
    private readonly Dictionary<string, TaskCompletionSource> deferredFeatureInitializations = new(StringComparer.Ordinal);

    /// <summary>Carries all systems; none before they are created.</summary>
    private SceneObject? systemRoot;

    private async Task InitRequiredGameSystemsAsync()
    {
        GLog.Log("=== InitManager: setup required game systems ===");
        SceneObject root = systemRoot = Scenes.Create("[System]");
        await root.Add<ActingSystem>().Init();
        root.Add<FeatureSystem>().Init();
        root.Add<AvatarSystem>().Init();
        root.Add<ProfileSystem>().Init();
        root.Add<PlotSystem>().Init();
        root.Add<TutSystem>().Init();
        root.Add<PlotSequenceSystem>().Init();
        root.Add<SequenceTaskSystem>().Init();
        root.Add<StatsSystem>().Init();
        DefaultUserConfig starter = DefaultUserConfig.Current ?? throw new InvalidOperationException("default_user_config 尚未初始化");
        root.Add<ItemSystem>().Init(starter.starterCoinCount, starter.starterGemCount, 0);
        root.Add<RewardSystem>().Init();
        root.Add<MatchingSystem>().Init();
        root.Add<RedDotSystem>().Init();
        root.Add<AFKSystem>().Init();
        root.Add<EndSystem>().Init();
        await root.Add<GearSystem>().Init();
        root.Add<MountSystem>().Init();
        root.Add<GrowSpellSystem>().Init();
        root.Add<GrowPetSystem>().Init();
        await root.Add<GrowSystem>().Init();
        root.Add<PowerSystem>().Init();
        root.Add<CameraControl>().Init();
        await root.Add<BattleSystem>().Init();
        await root.Add<CampaignSystem>().Init();
        root.Add<FundSystem>().Init();
        root.Add<DungeonSystem>().Init();
        root.Add<PlunderSystem>().Init();
        root.Add<ArenaSystem>().Init();
        root.Add<PromoSystem>().Init();
        await root.Add<UIShowcaseSystem>().Init();
        await root.Add<LobbySystem>().Init();
        root.Add<TerminalSystem>().Init();
        Modules.Start(root);
    }

    /// <summary>Systems that the lobby does not need: it opens without waiting for them.</summary>
    private void StartDeferredGameSystems()
    {
        if (!systemRoot.Exists()) throw new InvalidOperationException("必要系统根节点尚未创建");
        SceneObject root = systemRoot;
        ScheduleDeferredFeature("shop", () => root.Add<ShopSystem>().Init());
        ScheduleDeferredFeature("grow", () => root.Add<GrowNavigationSystem>().Init());
        ScheduleDeferredFeature("feature_talent", () => root.Add<TalentSystem>().Init());
        ScheduleDeferredFeature("rush", () => root.Add<RushSystem>().Init());
    }

    /// <summary>Whether all deferred features are up, or have failed.</summary>
    public bool AreDeferredFeaturesUp => deferredFeatureInitializations.Values.All(completion => completion.Task.IsCompleted);

    /// <summary>
    /// Brings a feature up in the background: one a frame, while the loading screen goes. Who opens it earlier waits.
    /// </summary>
    public void ScheduleDeferredFeature(string featureName, Func<Task> initializer)
    {
        if (string.IsNullOrEmpty(featureName)) throw new ArgumentException("延迟功能名称不能为空", nameof(featureName));
        ArgumentNullException.ThrowIfNull(initializer);
        var completion = new TaskCompletionSource();
        deferredFeatureInitializations[featureName] = completion;
        void Open() => OpenDeferredFeatureAsync(featureName, Open, completion).Forget(OnDeferredSystemFailed);
        FeatureUtility.OnAddFeature(featureName, Open);
        RunDeferredFeatureInitializationAsync(deferredFeatureInitializations.Count, initializer, completion).Forget(OnDeferredSystemFailed);
    }

    /// <summary>Opens a feature as soon as it is up. By then its system has registered the true way to open it.</summary>
    private static async Task OpenDeferredFeatureAsync(string featureName, Action waitingAction, TaskCompletionSource completion)
    {
        await completion.Task;
        // A system that cannot be opened has registered nothing: this action would call itself for ever.
        FeatureUtility.RemoveFeature(featureName, waitingAction);
        FeatureUtility.OnFeature(featureName);
    }

    private async Task RunDeferredFeatureInitializationAsync(int frames, Func<Task> initializer, TaskCompletionSource completion)
    {
        for (int i = 0; i < frames; i++) await Wait.NextFrame();
        if (!systemRoot.Exists()) return; // the game starts again
        try { await initializer(); }
        catch (Exception exception)
        {
            completion.SetException(exception);
            throw;
        }
        completion.SetResult();
    }

    private static void OnDeferredSystemFailed(Exception exception) =>
        GLog.LogError("=== InitManager: 延迟系统初始化失败，不阻塞 Lobby ===\n" + exception);
}
