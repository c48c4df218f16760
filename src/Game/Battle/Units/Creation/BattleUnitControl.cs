/*
 * Creates, refreshes and removes the units of a battle and holds on to the player's hero. The
 * creating methods fill a UnitRuntimeData and end in the long CreateUnit, which works out the
 * values, loads the template, builds the objects, dresses them and then registers the unit.
 * BattleSceneContext.UnitRoot must exist by then, as units are hung under it. Loading waits, and
 * the scene may be gone afterwards, so existence is checked again after each wait. PlayerUnit and
 * BattleUnitRegistry are the shared state, and removing units has to keep both in step with the
 * scene.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Player;
using HammerHatch.Rivals;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Makes every unit of a battle and knows the hero. This file builds and removes them; the others tell what they are worth and how
/// the hero is dressed. Every failure is one line in the log and a null.
/// </summary>
public static partial class BattleUnitControl
{
    /// <summary>Name of the hero's template and of his row.</summary>
    public const string PlayerPrefabName = "player";
    /// <summary>
    /// Serves as both prefab and row when a spawn names neither.
    /// </summary>
    public const string DefaultCommonUnitName = "unit_001_common_01_water";
    /// <summary>
    /// Clear finds units by this prefix, so a root renamed after creation would be left standing.
    /// </summary>
    public const string UnitRootNamePrefix = "Unit_";
    public const string PlayerUnitId = "player";
    private const string PlunderHeroUnitId = "plunder_opponent_hero";

    /// <summary>The player's hero in the battle world.</summary>
    public static UnitBase? PlayerUnit { get; set; }

    /// <summary>The hero in what he wears in this battle.</summary>
    public static Task<UnitBase?> CreatePlayerUnit()
    {
        BattleGearRuntimeSnapshot gear = BattleData.gearSnapshot;
        BattleGearLoadoutSnapshot worn = gear.unitLoadout;
        // Gives looks, weapon and mount. The gear's sums are not passed along; ApplyValues reads
        // them from BattleData.gearAttributes, so both must belong to the same gear.
        return CreatePlayerUnit(worn.GetGearName(BattleGearType.Helmet), worn.GetGearName(BattleGearType.Armor), worn.GetGearName(BattleGearType.Weapon),
            gear.mountId, !string.IsNullOrEmpty(gear.mountId));
    }

    /// <summary>Makes the hero anew; all units of his side go first.</summary>
    public static async Task<UnitBase?> CreatePlayerUnit(string? helmetId, string? clothesId, string? weaponId, string? mountId, bool hasMount)
    {
        // Takes the pets along with the hero, so pets have to be made after him.
        ClearCamp(UnitCamp.Ally);
        UnitRuntimeData data = PlayerData(new Vector3(BattlefieldControl.PlayerSpawnLocalPosition, 0));
        // A failed build stores null here, so no destroyed hero is left behind in PlayerUnit.
        return PlayerUnit = await CreateUnit(data, helmetId, clothesId, weaponId, mountId, hasMount);
    }

    public static Task<UnitBase?> CreateEnemyUnit(string? unitId, string? prefabName, Vector3 spawnPosition)
    {
        // Just an empty name falls back. An unknown one is kept, finds no row and goes on to the
        // template load under that name.
        string name = string.IsNullOrEmpty(prefabName) ? DefaultCommonUnitName : prefabName;
        return CreateUnit(new UnitRuntimeData
        {
            unitId = string.IsNullOrEmpty(unitId) ? "enemy" : unitId,
            prefabName = name,
            unitData = ResolveUnitData(name),
            camp = UnitCamp.Enemy,
            role = UnitRole.Monster,
            spawnPosition = spawnPosition,
        });
    }

    /// <summary>
    /// The role stays Monster, so the unit is scaled by level, difficulty and stage like any other
    /// enemy monster.
    /// </summary>
    public static Task<UnitBase?> CreateEnemyUnit(string? unitId, UnitData? unitData, Vector3 spawnPosition) =>
        CreateUnit(unitId, unitData, UnitCamp.Enemy, spawnPosition);

    /// <param name="unitId">Id of this spawn.</param>
    /// <param name="unitData">Its row; null for the usual enemy.</param>
    /// <param name="camp">Its side.</param>
    /// <param name="spawnPosition">Place among the battle's units.</param>
    /// <param name="configureRuntimeData">Changes its values before the hero's and the pets' bonuses count.</param>
    /// <param name="role">What it is on its side.</param>
    public static Task<UnitBase?> CreateUnit(string? unitId, UnitData? unitData, UnitCamp camp, Vector3 spawnPosition,
        Action<UnitRuntimeData>? configureRuntimeData = null, UnitRole role = UnitRole.Monster)
    {
        // With a null row the default name goes in, and ApplyUnitData finds the row by it later. A
        // row with an empty name keeps its own values and takes the default prefab.
        var data = new UnitRuntimeData
        {
            unitId = string.IsNullOrEmpty(unitId) ? "unit" : unitId,
            prefabName = string.IsNullOrEmpty(unitData?.unitName) ? DefaultCommonUnitName : unitData.unitName,
            unitData = unitData,
            camp = camp,
            role = role,
            spawnPosition = spawnPosition,
        };
        return CreateUnit(data, null, null, null, null, false, configureRuntimeData);
    }

    /// <summary>The hero of another player, as an enemy.</summary>
    /// <param name="person">Who he is; null for one who looks like the player's own hero.</param>
    public static async Task<UnitBase?> CreatePlunderHeroUnit(BattlePlunderHeroSnapshot? heroSnapshot, Vector3 spawnPosition, BattleParticipantDisplaySnapshot? person = null)
    {
        if (heroSnapshot == null)
        {
            GLog.LogError("=== BattleUnitControl: Plunder hero snapshot is null ===");
            return null;
        }
        BattleGearRuntimeSnapshot gear = heroSnapshot.GearSnapshot;
        BattleGearLoadoutSnapshot worn = gear.unitLoadout;
        // Enemy and Hero together keep him out of both the monster scaling and the player's own
        // bonuses; his strength comes from the snapshot through the callback below.
        var data = new UnitRuntimeData
        {
            unitId = PlunderHeroUnitId,
            prefabName = PlayerPrefabName,
            unitData = ResolveUnitData(PlayerPrefabName),
            camp = UnitCamp.Enemy,
            role = UnitRole.Hero,
            spawnPosition = spawnPosition,
        };
        UnitBase? hero = await CreateUnit(data, worn.GetGearName(BattleGearType.Helmet), worn.GetGearName(BattleGearType.Armor), worn.GetGearName(BattleGearType.Weapon),
            gear.mountId, !string.IsNullOrEmpty(gear.mountId), own => ApplyPlunderHeroAttributes(own, heroSnapshot));
        // The figure exists once the unit has been built, so body and colors are changed
        // afterwards and then drawn by Refresh. After a failed build hero is null and this is
        // skipped.
        if (person != null && hero?.Object.Find<HeroFigure>() is { } figure)
        {
            figure.gender = HeroLook.BodyOf(person.AvatarDynamic, person.Gender);
            figure.colors = HeroLook.ColorsOf(person.AvatarDynamic);
            figure.Refresh();
        }
        return hero;
    }

    public static Task<UnitBase?> CreateUnit(UnitRuntimeData? runtimeData) => CreateUnit(runtimeData, null, null, null, null, false);

    /// <summary>Makes a unit: its values, its objects, what it wears and rides. It is registered when this ends.</summary>
    public static async Task<UnitBase?> CreateUnit(UnitRuntimeData? runtimeData, string? helmetId, string? clothesId, string? weaponId, string? mountId,
        bool hasMount, Action<UnitRuntimeData>? configureRuntimeData = null)
    {
        if (runtimeData == null) return Fail("runtimeData is null");
        // Comes before the name is read, because the row may fill an empty prefabName. The
        // caller's object is changed even if building fails later.
        ApplyValues(runtimeData, weaponId, configureRuntimeData);

        if (BattleSceneContext.UnitRoot == null) return Fail("UnitRoot is null");
        string prefabName = string.IsNullOrEmpty(runtimeData.prefabName) ? PlayerPrefabName : runtimeData.prefabName;
        // While a battle session is active nothing is loaded on demand, so a unit that the battle
        // did not load beforehand fails here.
        if (await LoadUnitPrefabAsync(prefabName) is not { } template) return Fail("unit prefab load failed, prefabName=" + prefabName);
        // The battle may have been torn down during the load, so the root is fetched again.
        // Nothing has been built yet, and this null leaves no line in the log.
        if (BattleSceneContext.UnitRoot is not { } unitRoot || !unitRoot.Object.Exists()) return null;

        // Two objects from here on: the root carries place and movement, the view below it the
        // template's components. Failures now pass the root to Fail, so that no half-built unit
        // stays in the scene.
        SceneObject root = unitRoot.Object.AddChild(UnitRootNamePrefix + runtimeData.unitId);
        root.Transform.LocalPosition = runtimeData.spawnPosition;
        root.GetOrAdd<BattleUnitMotor>().Init(root.Transform, null);

        SceneObject view = template.Instantiate(root);
        view.Name = prefabName;
        BattleUnitVisualLayout.ResetLocalTransform(view.Transform);
        if (view.Get<UnitBase>() is not { } unit) return Fail("unit prefab missing UnitBase-derived component, prefabName=" + prefabName, root);
        // Has to be set before the scale is worked out in the next step; a template without a
        // scale handler counts as 1.
        runtimeData.sizeScale = view.Get<UnitRoleScaleHandler>()?.ResolveSizeScale(runtimeData.role) ?? 1;
        float scale = runtimeData.ResolvedSizeScale * BattleUnitVisualLayout.BattleScale;
        if (BattleUnitVisualLayout.Create(root.Transform, view.Transform, scale, createPixelSnapRoot: true) is not { } layout)
            return Fail("unit visual layout creation failed, prefabName=" + prefabName, root);

        // Kept in a variable because the hero's hair depends on the helmet as well.
        GearEntry? helmet = ResolveGearEntry(GearSlot.Helmet, helmetId);
        ApplyGear(view.Transform, GearSlot.Helmet, helmet);
        if (runtimeData.role == UnitRole.Hero) RefreshPlayerHairVisibility(view.Transform, helmet);
        ApplyGear(view.Transform, GearSlot.Clothes, ResolveGearEntry(GearSlot.Clothes, clothesId));
        await EquipPlayerWeaponAsync(view.Transform, weaponId, WeaponPrefabLoadScope.BattleSession);
        // Loading the weapon is a second wait, in which Clear may have destroyed the unit; going
        // on would register a dead one.
        if (!view.Exists()) return null;
        // The flag decides, not the id: with hasMount false a given mountId is ignored.
        if (hasMount) CreateMount(layout.MountRoot, layout.PlayerRoot, ResolveMountData(mountId), showDebugName: false);

        unit.Init(runtimeData, root.Transform, layout.VisualRoot, view.Transform);
        // Dressed and initialized first, registered after, so the registry does not hand out a
        // unit that is still being built.
        BattleUnitRegistry.Register(unit);
        // Without a CameraControl the engine's main camera is used.
        Camera? camera = CameraControl.TryGetInstance(out CameraControl? control) ? control.mainCamera : Camera.Main;
        layout.PixelSnapRoot?.Object.GetOrAdd<BattleUnitVisualPixelSnap>().Setup(camera);
        return unit;
    }

    /// <summary>The template of a unit: during a battle only what the battle has loaded.</summary>
    public static Task<Template?> LoadUnitPrefabAsync(string prefabName) =>
        GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) && assets.HasActiveSession
            ? Task.FromResult(assets.TryGetBattlePrefab(prefabName, out Template? loaded) ? loaded : null)
            : GameAsset.GetPrefabAsync(prefabName);

    /// <summary>
    /// Null for an empty or unknown name and for a table that is not loaded; ApplyUnitData tries
    /// once more if the row is still missing.
    /// </summary>
    public static UnitData? ResolveUnitData(string? unitName) =>
        string.IsNullOrEmpty(unitName) ? null : AllUnit.dictData?.GetValueOrDefault(unitName);

    /// <summary>Gives the hero his present values and looks; false where he has to be made anew.</summary>
    public static async Task<bool> RefreshPlayerPreviewAsync()
    {
        if (PlayerUnit is not { ViewRoot: { } view } hero || !hero.Exists()) return false;
        BattleGearRuntimeSnapshot gear = BattleData.gearSnapshot;
        // Values first: if the unit refuses them, its looks stay untouched. The last check is for
        // a hero destroyed while the visuals were loading.
        return RefreshValues(hero, gear.unitLoadout.GetGearName(BattleGearType.Weapon))
            && await ApplyPlayerGearVisualsAsync(view, gear.unitLoadout, gear.mountId, WeaponPrefabLoadScope.BattleSession) && hero.Exists();
    }

    /// <summary>Works out once more what a living unit is worth, before it fights.</summary>
    /// <inheritdoc cref="ApplyValues"/>
    internal static bool RefreshValues(UnitBase unit, string? weaponId, Action<UnitRuntimeData>? configureRuntimeData = null)
    {
        if (unit is not { RuntimeData: { } present, RootTransform: { } root }) return false;
        // Starts from fresh data and copies identity, place and size alone, since bonuses applied
        // again to the present values would pile up: a factor of 1.2 would become 1.44.
        var data = new UnitRuntimeData
        {
            unitId = present.unitId, prefabName = present.prefabName, unitData = present.unitData, camp = present.camp, role = present.role,
            spawnPosition = root.LocalPosition, sizeScale = present.sizeScale,
        };
        // The callback from creation is not remembered, so a unit made with one needs it passed
        // again or loses those changes.
        ApplyValues(data, weaponId, configureRuntimeData);
        return unit.TryRefreshPreviewRuntimeData(data);
    }

    /// <summary>
    /// Drops the reference alone; the unit stays in the scene and in the registry.
    /// </summary>
    public static void ForgetPlayer() => PlayerUnit = null;

    /// <summary>Removes all units.</summary>
    public static void Clear(bool notifyBattleEnd)
    {
        // Goes out while the units are still registered, as the registry is emptied at the end.
        if (notifyBattleEnd) NotifyBattleEnd();
        if (BattleSceneContext.UnitRoot is { } root)
        {
            // Backwards, because destroying a child can shorten the list: going forwards, the one
            // after it would move into its place and be skipped. Children without the prefix stay.
            for (int i = root.Object.Children.Count - 1; i >= 0; i--)
                if (root.Object.Children[i].Name.StartsWith(UnitRootNamePrefix, StringComparison.Ordinal)) root.Object.Children[i].Destroy();
        }
        PlayerUnit = null;
        BattleUnitRegistry.Clear();
    }

    /// <summary>Removes the units of one side.</summary>
    public static void ClearCamp(UnitCamp camp)
    {
        if (BattleSceneContext.UnitRoot is not { } root) return;
        for (int i = root.Object.Children.Count - 1; i >= 0; i--)
        {
            SceneObject child = root.Object.Children[i];
            // Goes by the unit and its camp, not by the root's name as Clear does, so children
            // without a unit are left alone.
            if (child.Find<UnitBase>() is not { } unit || unit.Camp != camp) continue;
            child.Destroy();
            // Keeps PlayerUnit from pointing at a destroyed hero when his side is cleared.
            if (unit == PlayerUnit) PlayerUnit = null;
            BattleUnitRegistry.Unregister(unit);
        }
    }

    public static void NotifyBattleStart() => BattleUnitRegistry.NotifyBattleStart();

    public static void NotifyBattleEnd() => BattleUnitRegistry.NotifyBattleEnd();

    public static UnitBase? FindNearestOpponent(UnitBase? seeker, float targetSearchRange) => BattleUnitRegistry.FindNearestOpponent(seeker, targetSearchRange);

    public static void PlayPlayerVictoryOutro()
    {
        if (PlayerUnit.Exists()) PlayerUnit.PlayVictoryOutro();
    }

    /// <summary>
    /// Ally and Hero together are what lets the player's gear, practice and mounts count in
    /// ApplyValues.
    /// </summary>
    private static UnitRuntimeData PlayerData(Vector3 spawnPosition) => new()
    {
        unitId = PlayerUnitId,
        prefabName = PlayerPrefabName,
        unitData = ResolveUnitData(PlayerPrefabName),
        camp = UnitCamp.Ally,
        role = UnitRole.Hero,
        spawnPosition = spawnPosition,
    };

    /// <summary>
    /// Returns null as a UnitBase so that callers can log, clean up and leave in one statement.
    /// Destroying the root takes the view below it along; before a root exists there is nothing to
    /// remove.
    /// </summary>
    private static UnitBase? Fail(string reason, SceneObject? root = null)
    {
        GLog.LogError("=== BattleUnitControl: " + reason + " ===");
        root?.Destroy();
        return null;
    }
}
