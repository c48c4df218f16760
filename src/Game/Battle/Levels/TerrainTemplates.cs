using System.Numerics;
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle.Levels;

/// <summary>The chunks of ground that themes name. Their address is that of the drawing: "land/hay_hills/ground_1".</summary>
public static class TerrainTemplates
{
    /// <summary>In front of the land's far layers, which lie on the same layer.</summary>
    private const int Order = 10;

    public static void AddTo(GameContent content)
    {
        IEnumerable<string> addresses = content.Tables.Rows<ThemeData>().SelectMany(theme => theme.battleTerrain?.chunkPrefabs ?? [])
            .Where(chunk => chunk.IsValid).Select(chunk => chunk.Address!).Distinct();
        foreach (string address in addresses)
            if (content.Art.Has(address)) content.Templates.Add(address, () => Build(address, content.Art));
    }

    private static SceneObject Build(string address, ArtLibrary art)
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
        return chunk;
    }
}
