/*
 * Keeps the registered cameras and renderers and, in the draw phase, makes the picture of one
 * camera after the other. Renderers that pass the camera's culling mask go into the root list or
 * the list of their nearest group; then the root is sorted, the background laid down and the root
 * drawn. Lists, view and stamp are shared by all passes, so passes must not overlap.
 */
using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.World;

/// <summary>Knows all cameras and renderers that are on, and draws the world once a frame, before the user interface.</summary>
internal sealed class WorldStage
{
    private readonly EngineRuntime runtime;
    private readonly List<Camera> cameras = [];
    private readonly List<WorldRenderer> renderers = [];
    private readonly SortList root = new();
    private readonly WorldView view = new();
    private uint sequence;
    private int stamp;

    public WorldStage(EngineRuntime runtime)
    {
        this.runtime = runtime;
        runtime.OnPhase(FramePhase.Draw, Draw);
    }

    public Camera? MainCamera
    {
        get
        {
            foreach (Camera camera in cameras)
                if (camera.IsMain) return camera;
            return null;
        }
    }

    /// <summary>
    /// Renderers and groups draw from this one counter, so they can be compared when layer and
    /// order are equal.
    /// </summary>
    public uint NextSequence() => ++sequence;

    public uint Add(WorldRenderer renderer)
    {
        renderers.Add(renderer);
        return NextSequence();
    }

    public void Remove(WorldRenderer renderer)
    {
        // Their order here means nothing.
        int at = renderers.IndexOf(renderer);
        if (at < 0) return;
        renderers[at] = renderers[^1];
        renderers.RemoveAt(renderers.Count - 1);
    }

    public void Add(Camera camera) => cameras.Add(camera);

    public void Remove(Camera camera) => cameras.Remove(camera);

    private void Draw()
    {
        // Few cameras, almost always in order: sorted by insertion, since depths may change at any time.
        for (int i = 1; i < cameras.Count; i++)
            for (int k = i; k > 0 && cameras[k - 1].Depth > cameras[k].Depth; k--) (cameras[k - 1], cameras[k]) = (cameras[k], cameras[k - 1]);

        // Every target is emptied before the first camera draws, so that cameras sharing one add
        // to the same picture.
        foreach (Camera camera in cameras) camera.Target?.List.Clear();
        foreach (Camera camera in cameras) Draw(camera, camera.Target?.List ?? runtime.Picture);
    }

    private void Draw(Camera camera, DrawList list)
    {
        stamp++;
        root.Clear();
        foreach (WorldRenderer renderer in renderers)
        {
            if ((camera.CullingMask & 1 << renderer.Object.Layer) == 0) continue;
            ListOf(SortingGroup.Above(renderer.Object)).Add(renderer, renderer.SortingLayer, renderer.SortingOrder, renderer.Sequence);
        }
        root.Sort();

        if (camera.Background.A > 0)
            list.Add(Picture.White.Id, Matrix3x2.Identity, 0, 0, list.Bounds.Right, list.Bounds.Bottom, Ink.Tint(camera.Background));
        view.Begin(camera, list);
        root.Draw(view);
    }

    /// <summary>
    /// The first renderer of a group in a pass empties the group's list and enters the group in the
    /// list above it, which may do the same further up; later ones find the stamp equal. So a group
    /// stands there once, and one of which nothing passed the mask not at all.
    /// </summary>
    private SortList ListOf(SortingGroup? group)
    {
        if (group == null) return root;
        if (group.Stamp == stamp) return group.Members;
        group.Stamp = stamp;
        group.Members.Clear();
        SortingGroup? above = group.SortAtRoot ? null : SortingGroup.Above(group.Object.Parent);
        ListOf(above).Add(group, group.SortingLayer, group.SortingOrder, group.Sequence);
        return group.Members;
    }
}
