/*
 * Puts the ground and the backdrop of a level into the level editor's scene. CreatePreviewAsync
 * checks the terrain root and the level's theme, loads the land for the level's hour, sets the
 * backdrop and then has TerrainControl build the ground. The terrain control and the backdrop are
 * made once and used again for the next level.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.DevTools;

/// <summary>Builds the land of a level before the editor's camera.</summary>
public sealed class LevelEditorWorldControl : Component
{
    private TerrainControl? terrainControl;
    private LandRenderer? backdrop;

    /// <returns>Whether it stands. A land without ground leaves nothing but a line in the log.</returns>
    public async Task<bool> CreatePreviewAsync(LevelData level)
    {
        if (!EnsureTerrainControl()) return false;
        if (LevelControl.ResolveThemeData(level) is not { HasBattleTerrain: true } theme)
        {
            GLog.LogError("=== 关卡编辑器: Theme 场景块未配置 ===");
            return false;
        }
        LandHour hour = MapControl.HourOf(level);
        LandTheme? land = await MapControl.LoadLandAsync(theme, hour);
        // The editor may be gone by now.
        if (!this.Exists()) return false;
        // Land may be null: the ground is then tinted white. The backdrop is set before the ground
        // is built, so it changes even if that returns false.
        ShowBackdrop(land, hour);
        return await terrainControl!.CreateThemeTerrainAsync(theme, LevelEditorSceneContext.Camera, theme.battlefield?.battlefieldOriginY ?? 0,
            land?.Tint(hour, LandLayer.Ground) ?? Rgba.White);
    }

    private bool EnsureTerrainControl()
    {
        if (LevelEditorSceneContext.TerrainRoot is not { } root)
        {
            GLog.LogError("=== LevelEditorWorldControl: TerrainRoot is null ===");
            return false;
        }
        // The component is made once, but Init runs for each preview with the root of that moment.
        terrainControl ??= Object.GetOrAdd<TerrainControl>();
        terrainControl.Init(root.Transform);
        return true;
    }

    private void ShowBackdrop(LandTheme? land, LandHour hour)
    {
        backdrop ??= LevelEditorSceneContext.BackgroundRoot!.Add<LandRenderer>();
        backdrop.Theme = land;
        backdrop.Hour = hour;
    }
}
