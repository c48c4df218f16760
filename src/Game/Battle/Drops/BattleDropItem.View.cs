/*
 * Gives a dropped item its picture, shadow, rarity effect and drawing order. PrepareWorldRendering
 * has to run first: it finds the parts and notes the default colour and scale from which
 * ShowReward then dresses the item for each reward. MoveTo places the item and its shadow during
 * the flight. The drawing order follows the ground position among the units until
 * ApplyPickupSorting lifts the item into the effects layer, if the pickup mode asks for that.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>This part: what it looks like, and what it lies behind.</summary>
public sealed partial class BattleDropItem
{
    private const string WorldSortingLayerName = BattleUnitDepthSorter.UnitSortingLayerName, VFXSortingLayerName = "VFX";

    /// <summary>How flat the shadow lies on the ground.</summary>
    private const float ShadowFlatness = 0.3f;

    /// <summary>
    /// Static, so a missing layer is logged once for all items together.
    /// </summary>
    private static bool hasLoggedMissingWorldLayer, hasLoggedMissingVFXLayer;

    private SortingGroup? sortingGroup;
    private Vector2 defaultRenderLocalScale = Vector2.One;
    private Rgba defaultColor = Rgba.White;
    private bool isUsingPickupVFXSorting, shouldShowRarityFX, isRarityFXVisible;

    /// <summary>Height of the point over which it bounces; it decides what it lies behind.</summary>
    private float sortingWorldY;

    /// <summary>Sized for the kind of thing; the icon's own object unless it is set.</summary>
    public SceneObject? renderRoot { get; set; }

    public SpriteRenderer? spriteIcon { get; set; }

    /// <summary>Stays on the ground while the icon is in the air.</summary>
    public SpriteRenderer? spriteShadow { get; set; }

    public BattleDropItemFXHandler? fxHandler { get; set; }

    public float gearRenderScale { get; init; } = 1;

    public float nonGearRenderScale { get; init; } = 0.5f;

    public float worldScale { get; init; } = 1;

    public int sortingOrderOffset { get; init; } = 1;

    public int pickupVFXSortingOrder { get; init; } = 1;

    /// <summary>Finds its parts and puts it into the world of the units.</summary>
    private void PrepareWorldRendering()
    {
        sortingGroup = Object.GetOrAdd<SortingGroup>();
        // A renderer that was set beforehand wins, then the one on the object named "render", then
        // the first one found.
        spriteIcon ??= Object.FindObject("render")?.Get<SpriteRenderer>() ?? Object.Find<SpriteRenderer>();
        if (spriteIcon == null) GLog.LogError("=== BattleDropItem: 缺少图标 SpriteRenderer prefab=" + Object.Name + " ===");
        // Has to follow the search for the icon, whose object it falls back on.
        renderRoot ??= spriteIcon?.Object;
        fxHandler ??= Object.Find<BattleDropItemFXHandler>();
        defaultColor = spriteIcon?.Color ?? Rgba.White;
        // Noted once so that ShowReward can scale from it. Scaling from the current size would
        // shrink a reused item further each time, at a factor of 0.5 to 0.5, then 0.25.
        defaultRenderLocalScale = renderRoot?.Transform.LocalScale ?? Vector2.One;
        defaultLocalScale = MathF.Max(0.01f, worldScale);
        SetScale(1);
        Object.SetLayerOfAll(0);
        ApplyWorldSorting();
    }

    private void ShowReward(BattleDropReward? reward)
    {
        Rarity rarity = reward?.Rarity ?? Rarity.None;
        // Only notes that the effect is due. Its object is switched off below even for such a
        // reward, and stays off until ShowRarityFX.
        shouldShowRarityFX = rarity > Rarity.Rare;
        isRarityFXVisible = false;
        if (fxHandler != null)
        {
            fxHandler.SetRarity(rarity);
            fxHandler.Object.Active = false;
        }
        // A missing reward is sized like one that is no gear.
        if (renderRoot != null)
            renderRoot.Transform.LocalScale = defaultRenderLocalScale * MathF.Max(0.01f, reward is { IsGear: true } ? gearRenderScale : nonGearRenderScale);
        if (spriteIcon != null) spriteIcon.Color = defaultColor;
        // Not awaited, so the item can already be moving while its picture loads.
        if (IconOf(reward) is { IsValid: true } icon) ShowIcon(icon).Forget();
    }

    private async Task ShowIcon(AssetReference icon)
    {
        Sprite? sprite = await GameAsset.GetSpriteAsync(icon.Address!);
        // The item may have been destroyed during the load. Without a sprite the present picture
        // stays.
        if (!this.Exists() || sprite == null) return;
        if (spriteIcon != null) spriteIcon.Sprite = sprite;
        if (spriteShadow != null) spriteShadow.Sprite = sprite;
    }

    /// <summary>Nothing, after a line in the log, for what has no picture.</summary>
    private static AssetReference IconOf(BattleDropReward? reward)
    {
        if (reward == null) return Missing("掉落数据为空");
        // An empty id becomes the text "null", so that the lookup and the log line have a name to
        // work with.
        string name = reward.RewardId is { Length: > 0 } id ? id : "null";
        if (reward.IsGear)
            return AllBattleGear.dictData?.GetValueOrDefault(name)?.icon is { IsValid: true } gear ? gear : Missing("无法取得装备图片 gear=" + name);
        if (AllItem.dictData?.GetValueOrDefault(name) is not { } item) return Missing("无法取得物品图片 item=" + name);
        return item.icon.IsValid ? item.icon : Missing("物品没有可用图标 item=" + name);
    }

    private static AssetReference Missing(string reason)
    {
        GLog.LogError("=== BattleDropItem: " + reason + " ===");
        return default;
    }

    private void ShowRarityFX()
    {
        if (!shouldShowRarityFX || isRarityFXVisible || fxHandler == null) return;
        isRarityFXVisible = true;
        fxHandler.Object.Active = true;
    }

    /// <summary>Moves it through the air; its shadow stays on the ground.</summary>
    /// <param name="groundY">Height of the ground below it.</param>
    private void MoveTo(Vector3 place, float groundY)
    {
        Transform.Position = place;
        if (spriteShadow == null) return;
        // The shadow shrinks with height: 1 on the ground, 0.625 at height 1. An item below the
        // ground counts as height 0.
        float height = MathF.Max(0, place.Y - groundY), scale = MathF.Max(0.01f, Transform.LocalScale.Y), away = 1 / (1 + 0.6f * height);
        // Local units are stretched by the item's own scale, so the drop is divided by it: height
        // 1 at scale 0.5 needs an offset of -2.
        spriteShadow.Transform.LocalPosition = new Vector3(0, -height / scale, 0);
        spriteShadow.Transform.LocalScale = new Vector2(away, away * ShadowFlatness) * (renderRoot?.Transform.LocalScale.Y ?? 1);
    }

    private void ApplyWorldSorting()
    {
        // Cleared first, because RefreshSortingOrder leaves the order alone while it is set.
        isUsingPickupVFXSorting = false;
        int layer = SortingLayers.IdOf(WorldSortingLayerName);
        // Getting the default layer is taken to mean that the name is unknown; the group then
        // keeps its layer, but its order is still refreshed.
        if (layer != SortingLayers.Default) sortingGroup!.SortingLayer = layer;
        else LogOnce(ref hasLoggedMissingWorldLayer, WorldSortingLayerName);
        RefreshSortingOrder();
    }

    private void ApplyPickupSorting()
    {
        // Applied first as the fallback: without the overlay mode or the effects layer, the item
        // stays sorted among the units.
        ApplyWorldSorting();
        if (pickupSortingMode != BattleDropPickupSortingMode.VFXOverlay) return;
        int layer = SortingLayers.IdOf(VFXSortingLayerName);
        if (layer == SortingLayers.Default)
        {
            LogOnce(ref hasLoggedMissingVFXLayer, VFXSortingLayerName);
            return;
        }
        // Keeps later refreshes from overwriting the fixed order set below.
        isUsingPickupVFXSorting = true;
        sortingGroup!.SortingLayer = layer;
        sortingGroup.SortingOrder = pickupVFXSortingOrder;
    }

    private static void LogOnce(ref bool hasLogged, string layer)
    {
        if (hasLogged) return;
        hasLogged = true;
        GLog.LogError("=== BattleDropItem: 缺少 Sorting Layer - " + layer + " ===");
    }

    private void RefreshSortingOrder()
    {
        if (isUsingPickupVFXSorting || sortingGroup == null) return;
        // Uses the ground height instead of the item's own, so that bouncing up does not move it
        // behind units farther back.
        sortingGroup.SortingOrder = BattleUnitDepthSorter.ResolveSortingOrder(new Vector2(Transform.Position.X, sortingWorldY), sortingOrderOffset);
    }
}
