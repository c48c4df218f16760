using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Owns what is shown over the battle: signs at the units, and the texts that rise from them. This part: its life.</summary>
public sealed partial class HUDManager : Singleton<HUDManager>, IFrameUpdate
{
    private const string DAMAGE_TEXT_POOL_NAME = "HUD_DamageText";
    private const int MaxIdleDamageTexts = 50, PoolRetryFrames = 10;

    private readonly Dictionary<Type, IHUDComponent> dictHUDComponents = [];
    private readonly HashSet<string> poolHash = new(StringComparer.Ordinal);
    private Camera? mainCamera;
    private HUDDamageFacade? damageFacade;
    private bool isInitialized;

    /// <summary>Frames in which the texts' pool still waits for somebody who keeps pools.</summary>
    private int poolRetriesLeft;

    /// <summary>Parent of what stands at the units.</summary>
    public Canvas? hudCanvas { get; init; }

    /// <summary>Parent of the rising texts.</summary>
    public Canvas? damageTextCanvas { get; init; }

    /// <summary>A rising text: <see cref="HUDTextDamage"/>.</summary>
    public Template? hudTextDamagePrefab { get; init; }

    /// <summary>The texts' place among all canvases.</summary>
    public int damageTextCanvasSortOrder { get; init; } = 100;

    /// <summary>Height above an actor that has no point for signs, in world units.</summary>
    public float extraHeightOffset { get; init; } = 0.2f;

    /// <summary>Hits that come close together are shown as one number.</summary>
    public bool enableDamageAggregation { get; init; } = true;

    /// <summary>How close together, in unscaled seconds.</summary>
    public float damageAggregateWindow { get; init; } = 0.06f;

    public HUDDamageStyleRepository? damageStyleRepository { get; init; }

    public Canvas? HUDCanvas => hudCanvas.Exists() ? hudCanvas : null;

    public Canvas? DamageTextCanvas => damageTextCanvas.Exists() ? damageTextCanvas : null;

    public float ExtraHeightOffset => extraHeightOffset;

    /// <summary>The camera that shows the units, or null.</summary>
    public Camera? MainCamera => mainCamera.Exists() ? mainCamera : mainCamera = BattleSceneContext.Camera ?? Camera.Main;

    public void SetMainCamera(Camera? camera)
    {
        if (camera.Exists()) mainCamera = camera;
    }

    public void EnsureInitialized()
    {
        if (!isInitialized) Initialize();
    }

    /// <summary>Takes everything away that its parts show.</summary>
    public void ClearAllHUDs()
    {
        foreach (IHUDComponent component in dictHUDComponents.Values) CleanUp(component);
    }

    /// <summary>The part of exactly this type, or null after a line in the log.</summary>
    public T? GetHUDComponent<T>() where T : class, IHUDComponent
    {
        if (dictHUDComponents.TryGetValue(typeof(T), out IHUDComponent? component)) return (T)component;
        GLog.LogError($"HUD Component of type {typeof(T)} not found!");
        return null;
    }

    public bool TryGetHUDComponent<T>([NotNullWhen(true)] out T? component) where T : class, IHUDComponent
    {
        EnsureInitialized();
        component = dictHUDComponents.TryGetValue(typeof(T), out IHUDComponent? found) ? (T)found : null;
        return component != null;
    }

    public void FrameUpdate()
    {
        if (poolRetriesLeft > 0 && (--poolRetriesLeft == 0 || PoolManager.IsInitialized)) PrepareDamageTextPool();
        damageFacade?.Tick();
    }

    protected override void OnStart() => EnsureInitialized();

    protected override void OnDestroy()
    {
        try
        {
            damageFacade?.DisableEventListening();
            damageFacade?.Clear();
        }
        catch (Exception exception) { GLog.LogError("=== HUDManager: 跳字管线清理失败 ===\n" + exception); }
        ClearAllHUDs();
        if (PoolManager.TryGetInstance(out PoolManager? pools))
        {
            foreach (string pool in poolHash)
            {
                try { pools.Dispose(pool); }
                catch (Exception exception) { GLog.LogError($"=== HUDManager: HUD 对象池清理失败 pool={pool} ===\n{exception}"); }
            }
        }
        dictHUDComponents.Clear();
        poolHash.Clear();
        mainCamera = null;
        damageFacade = null;
        isInitialized = false;
        base.OnDestroy();
    }

    private static void CleanUp(IHUDComponent component)
    {
        if (component is Component part && !part.Exists() && part.Object.Exists()) return;
        try { component.CleanUp(); }
        catch (Exception exception) { GLog.LogError($"=== HUDManager: {component.GetType().Name} 清理失败 ===\n{exception}"); }
    }

    private void Initialize()
    {
        isInitialized = true;
        SetUpDamageTextCanvas();
        dictHUDComponents.Clear();
        for (int i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is not IHUDComponent component) continue;
            if (dictHUDComponents.TryAdd(component.GetType(), component)) component.Init();
            else GLog.LogError($"Duplicate HUD Component Type Detected : {component.GetType()}");
        }
        mainCamera = BattleSceneContext.Camera ?? Camera.Main;
        if (hudTextDamagePrefab != null)
        {
            if (PoolManager.IsInitialized) PrepareDamageTextPool();
            else poolRetriesLeft = PoolRetryFrames;
        }
        damageFacade = new HUDDamageFacade(this, damageStyleRepository, enableDamageAggregation, damageAggregateWindow);
        damageFacade.EnableEventListening();
    }
}
