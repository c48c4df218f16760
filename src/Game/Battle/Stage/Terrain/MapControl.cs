using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>The land in which a battle takes place: the ground under the fighters, and everything behind it.</summary>
public sealed class MapControl : Singleton<MapControl>
{
    /// <summary>World units above the middle of the picture from where snow and leaves fall.</summary>
    private const float WeatherHeight = 4;

    /// <summary>Pixels that a unit of the drawings takes as the battle camera sees them.</summary>
    private const float BattleScale = 1.13f;

    private TerrainControl? terrainControl;
    private LandRenderer? backdrop;
    private SceneObject? weather;

    /// <summary>Rises with each land, so that one that took longer to load does not cover a later one.</summary>
    private int version;

    public void Init() => terrainControl = Object.Get<TerrainControl>() ?? Object.Add<TerrainControl>();

    /// <summary>Shows the land of a level. False after a line in the log.</summary>
    public async Task<bool> OpenLevel(LevelData? levelData)
    {
        if (levelData == null || BattleSceneContext.TerrainRoot == null)
        {
            GLog.LogError("=== MapControl: 关卡或 TerrainRoot 为空 ===");
            return false;
        }
        if (LevelControl.ResolveThemeData(levelData) is not { } theme)
        {
            GLog.LogError("=== MapControl: 无法解析 Theme level=" + levelData.levelName + " ===");
            return false;
        }
        if (terrainControl == null) Init();
        terrainControl!.Init(BattleSceneContext.TerrainRoot);
        LandHour hour = HourOf(levelData);
        LandTheme? land = await ShowBackdropAsync(theme, hour);
        if (land != null) await ShowWeatherAsync(theme);
        float originY = theme.battlefield?.battlefieldOriginY ?? 0;
        bool isThere = await terrainControl.CreateThemeTerrainAsync(theme, BattleSceneContext.Camera, originY, land?.Tint(hour, LandLayer.Ground) ?? Rgba.White);
        if (backdrop.Exists()) backdrop.IsGroundHiding = isThere && originY >= 0;
        return isThere;
    }

    /// <summary>The hour of day at which a level's land is shown.</summary>
    public static LandHour HourOf(LevelData level) => level.levelType == LevelType.Campaign ? CampaignSchedule.HourOf(level.chapterID) : LandHour.Day;

    /// <summary>Readies the drawings of a land. One without any, as in a simulation, gives null.</summary>
    /// <param name="zoom">How near the camera will be; 1 as in a fight.</param>
    public static async Task<LandTheme?> LoadLandAsync(ThemeData theme, LandHour hour, float zoom = 1)
    {
        if (!GamePuppets.IsReady) return null;
        ArtLibrary art = GamePuppets.Library.Art;
        string landName = theme.LandName;
        if (!art.Has($"land/{landName}/sky")) return null;
        LandTheme land = await Worker.Run(() => new LandTheme(art, landName));
        IEnumerable<Picture> wayside = (theme.battleTerrain?.wayside ?? []).Select(thing => art.Find(thing.drawing)!.Picture());
        await Task.WhenAll(LandPainter.Prepare(land, hour, BattleScale * zoom), Pictures.Prepare(wayside, BattleScale));
        return land;
    }

    public void Clear()
    {
        version++;
        terrainControl?.ClearTerrain();
        backdrop?.Object.Destroy();
        backdrop = null;
        weather?.Destroy();
        weather = null;
    }

    /// <summary>Lets it snow wherever the camera goes. A land whose weather cannot be had stays clear.</summary>
    private async Task ShowWeatherAsync(ThemeData theme)
    {
        int own = version;
        weather?.Destroy();
        weather = null;
        if (theme.weather is not { } wanted || BattleSceneContext.Camera is not { } camera) return;
        Template? template = await TerrainControl.LoadPrefabAsync(wanted.vfxKey, new AssetReference(wanted.vfxKey));
        if (own != version || template == null || !camera.Exists()) return;
        weather = template.Instantiate(camera.Object);
        weather.Transform.LocalPosition = new Vector3(0, WeatherHeight, 0);
    }

    /// <summary>Puts sky and distance behind the ground.</summary>
    private async Task<LandTheme?> ShowBackdropAsync(ThemeData theme, LandHour hour)
    {
        int own = ++version;
        if (BattleSceneContext.BackgroundRoot is not { } root || await LoadLandAsync(theme, hour) is not { } land) return null;
        if (own != version || !root.Object.Exists()) return land;
        if (!backdrop.Exists()) backdrop = root.Object.AddChild("land").Add<LandRenderer>();
        backdrop.Theme = land;
        backdrop.Hour = hour;
        backdrop.IsGroundHiding = false;
        return land;
    }
}
