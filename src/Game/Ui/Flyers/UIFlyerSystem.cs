/*
 * Starts flights and serves as their host. The Play methods hand this object to a flight's
 * RunAsync and return without waiting; the flight calls back SpawnFlyerAsync for icons and, on
 * arrival, PlayImpactAtAsync for the flash. Both are created as children of this object, which is
 * how Clear reaches them. Templates are loaded at first use and kept.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>
/// The layer on which icons fly to their counters. Its rectangle fills the screen; how icons move is told by the flights.
/// </summary>
public sealed class UIFlyerSystem : Singleton<UIFlyerSystem>, IUIFlyerFlightHost
{
    public const string FLYER_PREFAB_KEY = "ui_flyer_item", FLYER_PREFAB_KEY_LEGACY = "vfx_ui_flyer";
    public const string IMPACT_PREFAB_KEY = "ui_flyer_impact", IMPACT_PREFAB_KEY_LEGACY = "vfx_ui_shared_impact_generic_001";

    /// <summary>Seconds of game time that an arrival shows.</summary>
    private const float ImpactSeconds = 0.35f;

    /// <summary>
    /// A null entry means that loading gave nothing; the next request for that key tries again.
    /// </summary>
    private readonly Dictionary<string, Template?> dictCachedEffectPrefab = new(StringComparer.Ordinal);
    private Template? cachedFlyerPrefab;

    public void PlayBatch(UIFlyerBatchArgs args, IUIFlyerBatchFlight? effect = null) => (effect ?? new UIFlyerHandlerBatchFromCenter()).RunAsync(this, args).Forget();

    public void PlayToTarget(UIFlyerBatchArgs args, IUIFlyerBatchFlight? effect = null) => (effect ?? new UIFlyerHandlerFromSpawnToTarget()).RunAsync(this, args).Forget();

    public void PlaySingle(UIFlyerArgs args, IUIFlyerSingleFlight? effect = null) => (effect ?? new UIFlyerHandlerSinglePath()).RunAsync(this, args).Forget();

    /// <summary>Takes away what is still flying; its counters go on without it.</summary>
    public void Clear() => Object.ClearChildren();

    public async Task<UIFlyerView> SpawnFlyerAsync(Vector2 spawmPosition)
    {
        cachedFlyerPrefab ??= await LoadPrefabWithFallback(FLYER_PREFAB_KEY, FLYER_PREFAB_KEY_LEGACY);
        // The exception passes through the flight that awaits this icon and ends it, so no further
        // icons of that batch follow.
        if (cachedFlyerPrefab == null) throw new InvalidOperationException("There is no template for flying icons.");
        SceneObject flyer = cachedFlyerPrefab.Instantiate(Object);
        flyer.Rect.AnchoredPosition = spawmPosition;
        return flyer.Get<UIFlyerView>()!;
    }

    public async Task PlayImpactAtAsync(Vector3 targetPosition)
    {
        SceneObject impact = await SpawnEffectObjectByKey(GetResolvedImpactKey(), targetPosition);
        await Wait.Seconds(ImpactSeconds);
        // Clear may have removed the flash during the wait.
        if (impact.Exists()) impact.Destroy();
    }

    /// <summary>Where the counter of an item stands; the origin for what has none.</summary>
    public Vector3 GetRandomPosition(string rewardName) =>
        AllItem.dictData?.ContainsKey(rewardName) == true && UIDynamicControl.TryGetDynamicTarget(rewardName, out SceneObject? target) ? target.Transform.Position : default;

    private async Task<SceneObject> SpawnEffectObjectByKey(string effectKey, Vector3 spawmPosition)
    {
        if (!dictCachedEffectPrefab.TryGetValue(effectKey, out Template? template) || template == null)
            dictCachedEffectPrefab[effectKey] = template = await LoadPrefabWithFallback(effectKey, "");
        if (template == null) throw new InvalidOperationException($"There is no effect '{effectKey}'.");
        SceneObject effect = template.Instantiate(Object);
        // Depth is dropped. A world position fits here because FlyerTemplates.Impact anchors the
        // flash to the lower left corner, unlike icons, which count from the middle.
        effect.Rect.AnchoredPosition = new Vector2(spawmPosition.X, spawmPosition.Y);
        return effect;
    }

    private static string GetResolvedImpactKey() => GameAsset.AssetExists(IMPACT_PREFAB_KEY) ? IMPACT_PREFAB_KEY : IMPACT_PREFAB_KEY_LEGACY;

    /// <summary>
    /// The fallback is taken only if the primary key is missing and the fallback exists. With
    /// neither, the primary key is still requested, and callers have to deal with a null template.
    /// </summary>
    private static Task<Template?> LoadPrefabWithFallback(string primaryKey, string fallbackKey) =>
        GameAsset.GetPrefabAsync(!GameAsset.AssetExists(primaryKey) && GameAsset.AssetExists(fallbackKey) ? fallbackKey : primaryKey);
}
