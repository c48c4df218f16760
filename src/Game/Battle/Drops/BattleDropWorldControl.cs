/*
 * Keeps the loot of a battle and the template from which it is made. The static methods work
 * through one current layer, which TryGet finds or adds to the scene's root. Prepare has to
 * succeed before Spawn yields anything. Spawn lists each item and the item unregisters itself when
 * destroyed, while clearing cancels those still listed and also drops the template, so Prepare is
 * needed again afterwards.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>The layer of the battle's scene on which loot lies and flies. It stands on the layer's root and is made when it is needed.</summary>
public sealed class BattleDropWorldControl : Component
{
    private static BattleDropWorldControl? current;

    private readonly List<BattleDropItem> activeItems = [];
    private Template? prefab;
    private bool isClearing;

    public static bool IsReady => TryGet(out BattleDropWorldControl? layer) && layer.prefab != null && BattleSceneContext.BattleDropRoot != null;

    /// <summary>Takes the template from the battle's assets; false, after a line in the log, where it is not there.</summary>
    public static bool Prepare(string key)
    {
        if (!TryGet(out BattleDropWorldControl? layer))
        {
            GLog.LogError("=== BattleDropWorldControl: 世界掉落层尚未创建 ===");
            return false;
        }
        // Done before the checks, so a failed Prepare leaves no template of an earlier battle
        // behind.
        layer.ClearItems();
        if (string.IsNullOrEmpty(key) || !GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.IsReady
            || !assets.TryGetBattlePrefab(key, out Template? template))
        {
            GLog.LogError("=== BattleDropWorldControl: 世界掉落物资源未准备 key=" + key + " ===");
            return false;
        }
        if (template.Prototype.Get<BattleDropItem>() == null)
        {
            GLog.LogError("=== BattleDropWorldControl: 世界掉落物缺少 BattleDropItem prefab=" + template.Address + " ===");
            return false;
        }
        layer.prefab = template;
        return true;
    }

    /// <summary>A new thing that waits for its orders, or null.</summary>
    public static BattleDropItem? Spawn()
    {
        if (!TryGet(out BattleDropWorldControl? layer) || layer.prefab == null || BattleSceneContext.BattleDropRoot is not { } root) return null;
        SceneObject made = layer.prefab.Instantiate(root.Object);
        if (made.Get<BattleDropItem>() is not { } item)
        {
            // Without the component nothing would move or remove the object, so it goes at once.
            made.Destroy();
            return null;
        }
        layer.activeItems.Add(item);
        return item;
    }

    public static void Clear()
    {
        // Asks for the current layer directly, as TryGet could add one just to empty it.
        if (current.Exists()) current.ClearItems();
    }

    public static void Unregister(BattleDropItem item)
    {
        // During clearing the loop walks this list and empties it afterwards, so removals are
        // ignored until then.
        if (current is { isClearing: false }) current.activeItems.Remove(item);
    }

    protected override void OnCreate() => current = this;

    protected override void OnDestroy()
    {
        ClearItems();
        // A layer destroyed late must not unset a newer one that has taken its place.
        if (current == this) current = null;
    }

    private static bool TryGet([NotNullWhen(true)] out BattleDropWorldControl? layer)
    {
        layer = current.Exists() ? current : BattleSceneContext.BattleDropRoot is { } root && root.Object.Exists() ? root.Object.GetOrAdd<BattleDropWorldControl>() : null;
        return layer != null;
    }

    private void ClearItems()
    {
        isClearing = true;
        try
        {
            // CancelPickup settles each reservation as given up and destroys the object, without
            // reporting a pickup.
            for (int i = activeItems.Count - 1; i >= 0; i--) activeItems[i].CancelPickup();
        }
        finally { isClearing = false; }
        activeItems.Clear();
        prefab = null;
    }
}
