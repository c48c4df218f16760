using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Builds the ground of a land below a root; there is one ground at a time.</summary>
public sealed class TerrainControl : Component
{
    public Transform? terrainRoot { get; private set; }

    public void Init(Transform? root) => terrainRoot = root;

    /// <param name="theme">The land.</param>
    /// <param name="camera">Around which the ground lies.</param>
    /// <param name="originY">Height of the middle of the fighters' floor.</param>
    /// <param name="tint">The light of the hour.</param>
    public async Task<bool> CreateThemeTerrainAsync(ThemeData? theme, Camera? camera, float originY, Rgba? tint = null)
    {
        if (terrainRoot is not { } root)
        {
            GLog.LogError("=== TerrainControl: terrainRoot is null ===");
            return false;
        }
        if (theme is not { HasBattleTerrain: true, battleTerrain: { } terrain })
        {
            GLog.LogError("=== TerrainControl: Theme battle terrain is not configured ===");
            return false;
        }

        ClearTerrain();
        var prefabs = new Template?[terrain.chunkPrefabs!.Count];
        for (int i = 0; i < prefabs.Length; i++)
        {
            prefabs[i] = await LoadPrefabAsync(terrain.GetPrefabKey(i), terrain.chunkPrefabs[i]);
            if (prefabs[i] != null) continue;
            GLog.LogError(string.Create(CultureInfo.InvariantCulture, $"=== TerrainControl: 场景块加载失败 theme={theme.themeName}, index={i} ==="));
            ClearTerrain();
            return false;
        }

        if (!root.Object.Exists()) return false;
        SceneObject strip = root.Object.AddChild(theme.themeName + "_terrain");
        strip.Transform.LocalPosition = new Vector3(0, originY, 0);
        if (strip.Add<TerrainGroup>().Initialize(prefabs, terrain.chunkWidth, camera, tint ?? Rgba.White)) return true;
        strip.Destroy();
        return false;
    }

    public void ClearTerrain()
    {
        if (terrainRoot?.Object is not { } root || !root.Exists()) return;
        for (int i = root.Children.Count - 1; i >= 0; i--) root.Children[i].Destroy();
    }

    /// <summary>While a battle has its own templates, only those count.</summary>
    public static Task<Template?> LoadPrefabAsync(string key, AssetReference reference)
    {
        if (!GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.HasActiveSession) return GameAsset.GetPrefabAsync(key, reference);
        return Task.FromResult(assets.TryGetBattlePrefab(key, out Template? prefab) ? prefab : null);
    }
}
