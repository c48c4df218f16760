using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>
/// The endless ground: a few chunks side by side around the camera. What falls behind is put in front again, so that nothing is made
/// while the hero marches.
/// </summary>
public sealed class TerrainGroup : Component, ILateUpdate
{
    public const int RuntimeChunkCount = 8;
    public const int ChunkCountBehindCamera = 2;
    private const float SmallestWidth = 0.01f;

    private readonly LinkedList<SceneObject> chunks = [];
    private readonly List<Template> chunkPrefabs = [];
    private Camera? targetCamera;
    private float chunkWidth;

    /// <summary>Chunk s stands at x = s times the width of a chunk.</summary>
    private int firstSlotIndex;

    /// <summary>What stands along the road makes way for things that a page puts up.</summary>
    private bool isWaysideShown = true;

    public LateGroup LateGroup => LateGroup.Terrain;

    /// <summary>The chunks from left to right.</summary>
    public IReadOnlyCollection<SceneObject> Chunks => chunks;

    /// <param name="prefabs">What the chunks are made from, in turn.</param>
    /// <param name="width">World units from one to the next.</param>
    /// <param name="camera">Around which they stand.</param>
    /// <param name="tint">The light of the hour.</param>
    public bool Initialize(IReadOnlyList<Template?>? prefabs, float width, Camera? camera, Rgba tint)
    {
        Clear();
        if (prefabs is not { Count: > 0 })
        {
            GLog.LogError("=== TerrainGroup: scene chunk prefab list is empty ===");
            return false;
        }
        for (int i = 0; i < prefabs.Count; i++)
        {
            if (prefabs[i] is { } prefab)
            {
                chunkPrefabs.Add(prefab);
                continue;
            }
            Clear();
            GLog.LogError(string.Create(CultureInfo.InvariantCulture, $"=== TerrainGroup: scene chunk prefab is null, index={i} ==="));
            return false;
        }
        chunkWidth = MathF.Max(width, SmallestWidth);
        targetCamera = camera;
        firstSlotIndex = ResolveFirstSlot();
        for (int i = 0; i < RuntimeChunkCount; i++) chunks.AddLast(CreateChunk(firstSlotIndex + i, tint));
        return true;
    }

    public void Clear()
    {
        for (LinkedListNode<SceneObject>? chunk = chunks.Last; chunk != null; chunk = chunk.Previous) chunk.Value.Destroy();
        chunks.Clear();
        chunkPrefabs.Clear();
        targetCamera = null;
        chunkWidth = firstSlotIndex = 0;
    }

    public void LateUpdate()
    {
        if (isWaysideShown == BattlePropControl.IsShowing) ShowWayside(!isWaysideShown);
        if (chunks.Count == 0 || !targetCamera.Exists()) return;
        int wanted = ResolveFirstSlot();
        for (; firstSlotIndex < wanted; firstSlotIndex++)
        {
            LinkedListNode<SceneObject> behind = chunks.First!;
            chunks.RemoveFirst();
            Place(behind.Value, firstSlotIndex + RuntimeChunkCount);
            chunks.AddLast(behind);
        }
        while (wanted < firstSlotIndex)
        {
            LinkedListNode<SceneObject> ahead = chunks.Last!;
            chunks.RemoveLast();
            Place(ahead.Value, --firstSlotIndex);
            chunks.AddFirst(ahead);
        }
    }

    private void ShowWayside(bool shown)
    {
        isWaysideShown = shown;
        foreach (SceneObject chunk in chunks)
            if (chunk.At(TerrainTemplates.WaysideName) is { } wayside) wayside.Active = shown;
    }

    private int ResolveFirstSlot() =>
        (targetCamera.Exists() ? (int)MathF.Floor(targetCamera.Transform.Position.X / chunkWidth) : 0) - ChunkCountBehindCamera;

    private SceneObject CreateChunk(int slot, Rgba tint)
    {
        int count = chunkPrefabs.Count;
        Template prefab = chunkPrefabs[(slot % count + count) % count];
        SceneObject chunk = prefab.Instantiate(Object);
        chunk.Name = prefab.Address;
        foreach (SpriteRenderer ground in chunk.FindAll<SpriteRenderer>(includeInactive: true))
        {
            if (ground.Light) ground.Enabled = tint != Rgba.White;
            else ground.Color *= tint;
        }
        Place(chunk, slot);
        return chunk;
    }

    private void Place(SceneObject chunk, int slot) => chunk.Transform.LocalPosition = new Vector3(chunkWidth * slot, 0, 0);
}
