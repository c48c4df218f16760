using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>
/// Owns the templates of the present battle. The newest preparation or release counts: an older one that still waits gives up
/// and answers false.
/// </summary>
public sealed class GameAssetManagerBattle : Singleton<GameAssetManagerBattle>
{
    private readonly List<string> legacyPreloadPrefabNames = [];
    private BattleAssetSession? currentSession;
    private int nextSessionId, operationVersion;

    /// <summary>What the session holds, for the developer's tools; empty without one.</summary>
    public IReadOnlyDictionary<string, Template> battlePrefabDict { get; private set; } = new Dictionary<string, Template>();

    /// <inheritdoc cref="battlePrefabDict"/>
    public IReadOnlyDictionary<string, AssetHandle<Template>> battlePrefabHandles { get; private set; } = new Dictionary<string, AssetHandle<Template>>();

    public bool HasActiveSession => currentSession != null;

    public bool IsReady => CurrentState == BattleAssetSessionState.Ready;

    public BattleAssetSessionState CurrentState => currentSession?.State ?? BattleAssetSessionState.Idle;

    public BattleAssetManifest? CurrentManifest => currentSession?.Manifest;

    /// <summary>0 to 1.</summary>
    public float Progress => currentSession?.Progress ?? 0;

    public void Init() => Show(null);

    /// <summary>Lets go what the last battle held and loads what the next one needs.</summary>
    /// <inheritdoc cref="BattleAssetSession.LoadAsync"/>
    public async Task<bool> PrepareAsync(BattleAssetManifest manifest, Func<bool>? isRequestActive = null)
    {
        int requestVersion = ++operationVersion;
        await ReleaseSessionAsync();
        if (operationVersion != requestVersion) return false;

        var session = currentSession = new BattleAssetSession(++nextSessionId, manifest);
        Show(session);
        bool loaded = await session.LoadAsync(isRequestActive);
        if (currentSession != session) return false;
        if (!loaded) await ReleaseSessionAsync();
        return loaded;
    }

    /// <inheritdoc cref="BattleAssetSession.EnsureLoadedAsync"/>
    public async Task<bool> EnsureAssetsAsync(BattleAssetManifest manifest, Func<bool>? isRequestActive = null)
    {
        if (currentSession is not { } session) return false;
        return await session.EnsureLoadedAsync(manifest, isRequestActive) && currentSession == session;
    }

    public Task ReleaseCurrentAsync()
    {
        operationVersion++;
        return ReleaseSessionAsync();
    }

    public bool TryGetBattlePrefab(string prefabName, [NotNullWhen(true)] out Template? prefab)
    {
        prefab = null;
        return currentSession != null && !string.IsNullOrEmpty(prefabName) && currentSession.Prefabs.TryGetValue(prefabName, out prefab);
    }

    /// <summary>The template, or null after a line in the log.</summary>
    public Template? GetBattlePrefab(string prefabName)
    {
        if (TryGetBattlePrefab(prefabName, out Template? prefab)) return prefab;
        GLog.LogError($"=== GameAssetManagerBattle: battle prefab not found, key={prefabName}, state={CurrentState} ===");
        return null;
    }

    /// <inheritdoc cref="GetBattlePrefab"/>
    public Template? GetPrefab(string prefabName) => GetBattlePrefab(prefabName);

    /// <summary>Has the pictures of loaded templates painted, in the size in which a camera shows them. Nobody has to wait for it.</summary>
    public void PaintAhead(BattleAssetManifest manifest, Camera? camera)
    {
        if (!Pictures.CanPrepare || camera == null) return;
        foreach (BattleAssetManifestEntry entry in manifest.Entries)
        {
            if (!TryGetBattlePrefab(entry.Key, out Template? template)) continue;
            foreach (WorldRenderer renderer in template.Prototype.FindAll<WorldRenderer>())
                if (renderer.Palette is { Unit: > 0 } palette) Pictures.Prepare(palette.Pictures, palette.Unit * camera.PixelsPerUnit).Forget();
        }
    }

    /// <summary>Puts a template on the list that the developer's tools load.</summary>
    public void RegisterBattlePrefabForPreload(string prefabName)
    {
        if (!string.IsNullOrEmpty(prefabName) && !legacyPreloadPrefabNames.Contains(prefabName)) legacyPreloadPrefabNames.Add(prefabName);
    }

    public async Task OnLoadBattleAsset()
    {
        var manifest = new BattleAssetManifest();
        foreach (string name in legacyPreloadPrefabNames) manifest.AddPrefab(name, BattleAssetUsage.Other, true, "Legacy preload");
        await PrepareAsync(manifest);
    }

    public void OnReleaseBattleAsset() => ReleaseCurrentAsync().Forget();

    public void OnReleaseBattlePrefabAsset() => ReleaseCurrentAsync().Forget();

    private async Task ReleaseSessionAsync()
    {
        if (currentSession is not { } session) return;
        currentSession = null;
        session.RequestRelease();
        Show(null);
        await session.ReleaseAsync();
    }

    private void Show(BattleAssetSession? session)
    {
        battlePrefabDict = session?.Prefabs ?? new Dictionary<string, Template>();
        battlePrefabHandles = session?.Handles ?? new Dictionary<string, AssetHandle<Template>>();
    }
}
