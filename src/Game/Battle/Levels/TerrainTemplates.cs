using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>The chunks of ground that themes name. Their address is that of the drawing: "land/hay_hills/ground_1".</summary>
public static class TerrainTemplates
{
    /// <summary>In front of the land's far layers, which lie on the same layer.</summary>
    private const int Order = 10;

    /// <summary>Height at which the road's far edge runs.</summary>
    private const float RoadEdge = 1.7f;

    /// <summary>Name of the object that holds what stands along the road.</summary>
    public const string WaysideName = "wayside";

    public static void AddTo(GameContent content)
    {
        foreach (ThemeData theme in content.Tables.Rows<ThemeData>())
        {
            if (theme.battleTerrain is not { chunkPrefabs: { } chunks } terrain) continue;
            for (int i = 0; i < chunks.Count; i++)
            {
                string address = terrain.GetPrefabKey(i);
                if (!content.Art.Has(address) || content.Templates.Has(address, typeof(Template))) continue;
                WaysideThing[] things = [.. terrain.wayside.Where(thing => thing.chunk == i)];
                content.Templates.Add(address, () => Build(address, things, content.Art));
            }
        }
    }

    private static SceneObject Build(string address, WaysideThing[] things, ArtLibrary art)
    {
        Picture ground = art.Find(address)!.Picture();
        var chunk = new SceneObject(address);
        chunk.Add(new SpriteRenderer
        {
            Sprite = new Sprite(address, ground, new Vector2(0, 1 - LandTheme.GroundPivot / ground.Height)),
            SortingLayer = SortingLayers.IdOf("Background"),
            SortingOrder = Order,
            JoinEdge = 1,
        });

        SceneObject wayside = chunk.AddChild(WaysideName);
        foreach (WaysideThing thing in things)
        {
            SceneObject place = wayside.AddChild(thing.drawing);
            place.Transform.LocalPosition = new Vector3(thing.x, RoadEdge, 0);
            place.Add(Show(thing.drawing, 1));
            // Some shine at dusk; the ground switches that on.
            string light = "fx/fx_glow_" + thing.drawing[(thing.drawing.LastIndexOf('/') + 1)..];
            if (!art.Has(light)) continue;
            SpriteRenderer shine = place.AddChild("light").Add(Show(light, 2));
            shine.Light = true;
            shine.Enabled = false;

            SpriteRenderer Show(string drawing, int order) => new()
            {
                Sprite = new Sprite(drawing, art.Find(drawing)!.Picture(), new Vector2(0.5f, 0)),
                Unit = thing.unit,
                SortingLayer = SortingLayers.IdOf("Background"),
                SortingOrder = Order + order,
            };
        }
        return chunk;
    }
}
