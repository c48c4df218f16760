using System.Runtime.CompilerServices;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Mounts;

namespace HammerHatch.Battle;

// How the hero is dressed, armed and mounted: in battle, in the lobby, and on pages. Only looks; what they are worth is elsewhere.
public static partial class BattleUnitControl
{
    /// <summary>The hero's hair; a helmet takes its place.</summary>
    public const string PlayerHairRootName = "hair";
    private const string MountNamePrefix = "BattleMount_";
    /// <summary>Below the node of a place: what carries its sprite.</summary>
    public const string SlotNodeName = "slot";

    /// <summary>Where weapons come from.</summary>
    public enum WeaponPrefabLoadScope
    {
        /// <summary>From what the running battle has loaded.</summary>
        BattleSession = 0,

        /// <summary>From the catalogue, by address.</summary>
        SharedAddressable = 1,
    }

    /// <summary>Where things stood when they were first looked at.</summary>
    private static readonly ConditionalWeakTable<Transform, DefaultLocalPose> defaultLocalPoses = [];

    private sealed class DefaultLocalPose(Vector3 position)
    {
        public readonly Vector3 position = position;
    }

    public static Task ApplyPlayerGearVisualsAsync(Transform? player, BattleGearLoadoutSnapshot? loadout) =>
        ApplyPlayerGearVisualsAsync(player, loadout, BattleData.gearSnapshot.mountId, WeaponPrefabLoadScope.SharedAddressable);

    public static Task<bool> ApplyPlayerGearVisualsAsync(Transform? player, BattleGearRuntimeSnapshot? snapshot) => player == null || snapshot == null
        ? Task.FromResult(false)
        : ApplyPlayerGearVisualsAsync(player, snapshot.unitLoadout, snapshot.mountId, WeaponPrefabLoadScope.SharedAddressable);

    /// <summary>Puts on everything: helmet, armour, weapon, mount. True when all that was asked for is there.</summary>
    public static async Task<bool> ApplyPlayerGearVisualsAsync(
        Transform? player, BattleGearLoadoutSnapshot? loadout, string? mountId, WeaponPrefabLoadScope weaponLoadScope)
    {
        if (player == null || !player.Object.Exists() || loadout == null) return false;
        GearEntry? helmet = ResolveGearEntry(GearSlot.Helmet, loadout.GetGearName(BattleGearType.Helmet));
        ApplyGear(player, GearSlot.Helmet, helmet);
        RefreshPlayerHairVisibility(player, helmet);
        ApplyGear(player, GearSlot.Clothes, ResolveGearEntry(GearSlot.Clothes, loadout.GetGearName(BattleGearType.Armor)));

        string weaponId = loadout.GetGearName(BattleGearType.Weapon);
        BattleWeaponView? weapon = await EquipPlayerWeaponAsync(player, weaponId, weaponLoadScope);
        if (!player.Object.Exists() || weaponId.Length > 0 && weapon == null) return false;

        bool wantsMount = !string.IsNullOrEmpty(mountId);
        if (wantsMount && ResolveMountData(mountId) is { battlePrefab.IsValid: true } ridden && FindMountTemplate(ridden.battlePrefab.Address!) == null)
        {
            await GameAsset.GetPrefabAsync(ridden.battlePrefab);
            if (!player.Object.Exists()) return false;
        }
        if (!BattleUnitVisualLayout.TryResolve(player, out BattleUnitVisualLayout? layout) && wantsMount && player.Object.Parent is { } parent)
            layout = BattleUnitVisualLayout.Create(parent.Transform, player, 1, createPixelSnapRoot: false);
        Transform pose = layout?.PlayerRoot ?? player;
        // Whoever only changes his clothes stays in the saddle.
        if (layout?.MountRoot.Object.Find<BattleMount>() is { } mount && mount.Carries(pose, mountId)) return true;
        pose.LocalPosition = layout != null ? Vector3.Zero : GetDefaultLocalPosition(player);
        NormalizeOffsetTransform(pose);
        ClearChildren(layout?.MountRoot);
        if (!wantsMount) return true;
        if (layout != null) return CreateMount(layout.MountRoot, pose, ResolveMountData(mountId), showDebugName: false);
        GLog.LogError("=== BattleUnitControl: 无法为 Player 创建安全的坐骑展示层级 - " + player.Object.Name + " ===");
        return false;
    }

    /// <summary>Gives a hero a weapon to hold; null where that fails. An empty id changes nothing.</summary>
    public static async Task<BattleWeaponView?> EquipPlayerWeaponAsync(Transform? player, string? weaponId, WeaponPrefabLoadScope loadScope)
    {
        if (player == null || !player.Object.Exists() || string.IsNullOrEmpty(weaponId)) return null;
        if (FindWeapon(weaponId) is not { } weapon)
        {
            GLog.LogError("=== BattleUnitControl: 武器数据不存在 - " + weaponId + " ===");
            return null;
        }
        if (player.Object.Get<UnitEquipmentRig>() is not { } rig)
        {
            GLog.LogError("=== BattleUnitControl: Player 缺少 UnitEquipmentRig - " + player.Object.Name + " ===");
            return null;
        }
        Template? template = await LoadWeaponPrefabAsync(weapon, loadScope);
        if (!player.Object.Exists()) return null;
        if (template == null)
        {
            GLog.LogError($"=== BattleUnitControl: 武器 Prefab 加载失败 - gear={weaponId}, key={weapon.weaponPrefabName}, scope={loadScope} ===");
            return null;
        }
        if (!rig.TryEquipWeapon(template, weapon, out BattleWeaponView? view)) return null;
        ApplyRelativeOffset(view.VisualRoot, view.VisualRoot.LocalPosition, weapon.playerVisualOffset);
        if (player.Object.Get<UnitObjectPlayer>() is { } hero)
        {
            hero.BindWeaponView(view);
            hero.BindWeaponAnimation(weapon.playerAnimationData);
        }
        return view;
    }

    public static async Task<Template?> LoadWeaponPrefabAsync(BattleGearData? weaponData, WeaponPrefabLoadScope loadScope)
    {
        if (weaponData == null) return null;
        if (loadScope == WeaponPrefabLoadScope.BattleSession && GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) && assets.HasActiveSession)
            return assets.TryGetBattlePrefab(weaponData.weaponPrefabName, out Template? loaded) ? loaded : null;
        return weaponData.weaponPrefab.IsValid ? await GameAsset.GetPrefabAsync(weaponData.weaponPrefabName, weaponData.weaponPrefab) : null;
    }

    /// <summary>Puts a rider on a new mount.</summary>
    /// <param name="mountRoot">Where the mount stands.</param>
    /// <param name="player">The rider.</param>
    /// <param name="mountData">Which mount.</param>
    /// <param name="showDebugName">Shows its name for a moment.</param>
    public static bool CreateMount(Transform? mountRoot, Transform? player, BattleMountData? mountData, bool showDebugName)
    {
        if (mountData == null || mountRoot == null || player == null) return false;
        if (!mountData.battlePrefab.IsValid)
        {
            GLog.LogError("=== BattleUnitControl: 坐骑 Prefab 未配置 - " + mountData.battleMountName + " ===");
            return false;
        }
        SceneObject? thing = FindMountTemplate(mountData.battlePrefab.Address!)?.Instantiate(mountRoot.Object);
        if (thing?.Get<BattleMount>() is not { } mount)
        {
            thing?.Destroy();
            return false;
        }
        thing.Name = MountNamePrefix + mountData.battleMountName;
        // On a page only its own camera sees him and what he rides.
        thing.SetLayerOfAll(mountRoot.Object.Layer);
        BattleUnitVisualLayout.ResetLocalTransform(thing.Transform);
        mount.Init(mountData);
        if (!mount.BindRider(player))
        {
            GLog.LogError("=== BattleUnitControl: 坐骑绑定骑手失败 - " + mountData.battleMountName + " ===");
            thing.Destroy();
            return false;
        }
        if (showDebugName) mount.ShowDebugName(mountData);
        return true;
    }

    /// <summary>What the battle has loaded; on pages, what the catalogue has without waiting.</summary>
    private static Template? FindMountTemplate(string address)
    {
        if (GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) && assets.TryGetBattlePrefab(address, out Template? loaded)) return loaded;
        AssetHandle<Template> handle = Catalog.Load<Template>(address);
        Template? template = handle.Result;
        handle.Release();
        return template;
    }

    /// <summary>Gives the hero of the battle world another mount, and tells its name.</summary>
    public static bool TrySetPlayerMountVisual(BattleMountData? mountData)
    {
        if (!PlayerUnit.Exists() || mountData is not { battlePrefab.IsValid: true }
            || !BattleUnitVisualLayout.TryResolve(PlayerUnit.ViewRoot, out BattleUnitVisualLayout? layout)) return false;
        layout.PlayerRoot.LocalPosition = Vector3.Zero;
        NormalizeOffsetTransform(layout.PlayerRoot);
        ClearChildren(layout.MountRoot);
        return CreateMount(layout.MountRoot, layout.PlayerRoot, mountData, showDebugName: true);
    }

    /// <summary>Removes everything below a node; a mount lets its rider down first.</summary>
    public static void ClearChildren(Transform? root)
    {
        if (root == null) return;
        for (int i = root.Object.Children.Count - 1; i >= 0; i--)
        {
            SceneObject child = root.Object.Children[i];
            child.Get<BattleMount>()?.UnbindRider(resetLocalPose: false);
            child.Active = false;
            child.Destroy();
        }
    }

    /// <summary>Shows a piece of gear in its place, or nothing.</summary>
    public static void ApplyGear(Transform? player, GearSlot slot, GearEntry? entry)
    {
        if (FindChild(FindChild(player, SlotRootName(slot)), SlotNodeName) is not { } node || node.Object.Get<SpriteRenderer>() is not { } renderer) return;
        renderer.Sprite = entry?.sprite;
        if (entry != null) renderer.SortingOrder = entry.sortingOrder;
        ApplyRelativeOffset(node, Vector3.Zero, entry?.playerVisualOffset ?? Vector2.Zero);
        player!.Object.Get<HeroFigure>()?.Refresh();
    }

    public static GearEntry? ResolveGearEntry(GearSlot slot, string? gearId) => string.IsNullOrEmpty(gearId) ? null : GearCatalog.GetEntry(slot, gearId);

    public static BattleMountData? ResolveMountData(string? mountId) => AllBattleMount.TryGet(mountId, out BattleMountData? data) ? data : null;

    /// <summary>Hair shows where no helmet does.</summary>
    public static void RefreshPlayerHairVisibility(Transform? player, GearEntry? helmetEntry)
    {
        if (FindChild(player, PlayerHairRootName) is { } hair) hair.Object.Active = helmetEntry?.sprite == null;
    }

    public static string SlotRootName(GearSlot slot) => slot switch
    {
        GearSlot.Helmet => "helmet",
        GearSlot.Clothes => "armor",
        _ => "weapon",
    };

    /// <summary>The first node of that name, depth first, the root itself included.</summary>
    public static Transform? FindChild(Transform? root, string childName) => root?.Object.FindObject(childName)?.Transform;

    public static void ApplyRelativeOffset(Transform target, Vector3 defaultPosition, Vector2 visualOffset)
    {
        target.LocalPosition = defaultPosition + new Vector3(visualOffset, 0);
        NormalizeOffsetTransform(target);
    }

    public static void NormalizeOffsetTransform(Transform target)
    {
        target.LocalRotation = 0;
        target.LocalScale = Vector2.One;
    }

    /// <summary>Where it stood when it was first asked about.</summary>
    public static Vector3 GetDefaultLocalPosition(Transform? target) =>
        target == null ? Vector3.Zero : defaultLocalPoses.GetValue(target, static at => new DefaultLocalPose(at.LocalPosition)).position;
}
