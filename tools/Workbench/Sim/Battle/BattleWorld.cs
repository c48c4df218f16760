/*
 * Builds enough of the game to run battles frame by frame without a window. The constructor seeds
 * chance and sets up content, data, managers and scene. After that the caller adds units with Add
 * and AddPets, calls Begin once they are all there, and then Step for each frame. Loading is
 * asynchronous, so Complete runs frames of zero length until a task ends, which leaves the battle
 * clock where it was. Much of the state is static in the game's own classes, so Dispose has to
 * clear it before another world is made.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Pets;
using HammerHatch.Spells;
using HammerHatch.Start;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>The game's battle world without a window: its tables, templates, a camera and room for units. One at a time.</summary>
internal sealed class BattleWorld : IDisposable
{
    /// <summary>Seconds of a frame.</summary>
    public const float FrameSeconds = 1 / 60f;

    /// <summary>
    /// Holds pets as well as fighters. Its length numbers the next unit, and Begin reads from it
    /// which projectiles to load.
    /// </summary>
    private readonly List<UnitBase> units = [];
    /// <summary>
    /// Kept from AddPets until Begin, where PrepareShots adds what these pets need to the list of
    /// assets.
    /// </summary>
    private BattlePetLoadoutSnapshot pets = BattlePetLoadoutSnapshot.Empty;

    /// <param name="seed">The same seed gives the same battle.</param>
    public BattleWorld(int seed)
    {
        // Comes before all else, so that whatever draws from GameRandom during the setup repeats
        // too.
        GameRandom.Seed(seed);
        Runtime = new EngineRuntime();
        Modules.Begin();
        GameContent content = GameAssetSources.AddTo(Runtime, ContentFolder.Find().Root);
        Scenes.Create("bus").Add<EventManager>();
        var data = new GameDataControl { gameDataCollection = content.Tables.Find<GameDataCollection>(GameDataCollection.AssetName) };
        Scenes.Create("data").Add(data);
        // The data control keeps a load error in Failure, so it is thrown here, before anything is
        // built on missing tables.
        if (data.Failure != null) throw data.Failure;

        SceneObject managers = Scenes.Create("managers");
        managers.Add<PoolManager>();
        managers.Add<GameAssetManagerBattle>().Init();
        managers.Add<VFXManager>();
        BattleSceneContext.Setup(Scenes.Active, null, null, null, Scenes.Create("units").Transform, null, Scenes.Create("effects").Transform);
        SceneObject eye = Scenes.Create("camera");
        eye.Transform.Position = new Vector3(1, 2.5f, -10);
        eye.Add<CameraControl>().BindMainCamera(eye.Add(new Camera { IsMain = true }));
        Scenes.Create("land").Add(new LandRenderer { Theme = new LandTheme(content.Art, "hay_hills"), ShowGround = true });
        // A frame without time lets the new objects take part in the runtime before the first unit
        // is added.
        Runtime.Step(0, draw: false);
    }

    public EngineRuntime Runtime { get; }

    public UnitBase Add(Fighter fighter)
    {
        UnitData row = AllUnit.dictData![fighter.Unit];
        var data = new UnitRuntimeData
        {
            unitId = $"{units.Count + 1:00}_{fighter.Unit}",
            prefabName = row.unitName,
            unitData = row,
            camp = fighter.Camp,
            role = row.IsPlayerCharacter ? UnitRole.Hero : UnitRole.Monster,
            spawnPosition = new Vector3(fighter.Place, 0),
        };
        // The callback scales the unit's own attributes and then sets its current health from the
        // result, so it starts with full health. With nothing else acting on it, a base of 100 and
        // a factor of 3 start at 300.
        Task<UnitBase?> creation = BattleUnitControl.CreateUnit(data, null, null, fighter.Weapon, fighter.Mount, fighter.Mount != null, own =>
        {
            own.attributes!.ScaleBase(AttributeType.Damage, fighter.Damage);
            own.attributes.ScaleBase(AttributeType.Health, fighter.Health);
            own.currentHealth = own.GetAttribute(AttributeType.Health);
        });
        Complete(creation);
        // GetResult also rethrows what went wrong inside the creation, and a null unit becomes an
        // error that names the row.
        UnitBase unit = creation.GetAwaiter().GetResult() ?? throw new InvalidOperationException($"'{fighter.Unit}' cannot be created.");
        units.Add(unit);
        return unit;
    }

    /// <summary>Lets pets stand beside a hero.</summary>
    public IReadOnlyList<UnitBase> AddPets(UnitBase hero, BattlePetLoadoutSnapshot loadout)
    {
        pets = loadout;
        Task<IReadOnlyList<UnitBase>> creation = BattlePetControl.CreatePreviewPetsAsync(hero, loadout);
        Complete(creation);
        // Fewer pets than asked for is an error here, as the fight would otherwise go on with a
        // weaker side and give misleading results.
        if (creation.GetAwaiter().GetResult().Count != loadout.Count) throw new InvalidOperationException("These pets cannot be created.");
        units.AddRange(BattlePetControl.CurrentPets);
        return BattlePetControl.CurrentPets;
    }

    /// <summary>Makes the place where a hero stands the battlefield, and lets everybody fight.</summary>
    /// <param name="shots">Projectiles beside those of the units that will fly.</param>
    /// <param name="tunes">What will be played.</param>
    public void Begin(UnitBase hero, IEnumerable<BulletData>? shots = null, IReadOnlyList<BattleSpellLoadoutEntry>? tunes = null)
    {
        // The order matters: the hero is known and the projectiles are loaded before the
        // battlefield becomes active, and the pets leave their preview and take their formation
        // before the battle is announced. Units added after this call are missing from the assets
        // gathered here.
        BattleUnitControl.PlayerUnit = hero;
        PrepareShots(units.Select(unit => unit.BulletData).OfType<BulletData>().Concat(shots ?? []), BattleAssetCollector.BuildSpellAssets(tunes));
        Complete(BattlefieldFlowControl.ActivateSingleBattlefieldAsync(0, null, default));
        BattlePetControl.EndPreview();
        BattlePetControl.RestoreCombatFormation();
        BattleUnitRegistry.NotifyBattleStart();
        BattlePetControl.BeginWaveCombat();
    }

    public void Step() => Runtime.Step(FrameSeconds, draw: false);

    /// <summary>Saves what the camera sees now as a PNG file.</summary>
    public void Photograph(string path)
    {
        // Draws a frame of zero length, so taking a picture does not move the battle clock.
        Runtime.Step(0);
        PictureShot.Save(Runtime.Picture, path);
    }

    public void Dispose()
    {
        // These calls reach static state that would outlive the world. A run makes many worlds in
        // one process, and the next must not find spells, projectiles, decals or a hero of this
        // one.
        BattleSpellSystem.Clear();
        BattleOpponentSpellSystem.Clear();
        BattleUnitRegistry.NotifyBattleEnd();
        BattlePetControl.ClearTracking();
        BulletControl.Clear();
        BattleDecalControl.Clear();
        BattleUnitControl.PlayerUnit = null;
        Runtime.Quit();
        BattleSceneContext.Clear();
    }

    /// <summary>Loads what will fly, and all that is seen of a hit.</summary>
    private void PrepareShots(IEnumerable<BulletData> shots, BattleAssetManifest tunes)
    {
        var list = new BattleAssetManifest();
        list.MergeFrom(tunes);
        list.MergeFrom(BattleAssetCollector.BuildPetAssets(pets));
        // Hit effects are loaded whatever the units shoot, since any blow may show them.
        foreach (string key in UnitHitEffects.Keys) list.AddPrefab(key, BattleAssetUsage.VFX, true, "sim", 1);
        // Many units share a projectile, so each distinct one is collected once.
        foreach (BulletData bullet in shots.Distinct()) BattleAssetCollector.CollectBullet(list, bullet, "sim", 1);
        Task<bool> loading = GameAssetManagerBattle.Instance.PrepareAsync(list);
        Complete(loading);
        // The steps run from left to right and stop at the first that fails, so pools are only
        // prepared once the assets are loaded.
        if (!loading.GetAwaiter().GetResult() || !VFXManager.Instance.PrepareBattleAssets(list) || !BulletControl.PreparePools() || !BattleDecalControl.PreparePools())
            throw new InvalidOperationException("What these units shoot cannot be loaded.");
    }

    /// <summary>Runs frames in which no time passes until a task has ended.</summary>
    private void Complete(Task task)
    {
        while (!task.IsCompleted) Runtime.Step(0, draw: false);
    }
}
