/*
 * Turns the tree of canvases into ranges of graphics that can be drawn or searched for the
 * pointer. Rebuild walks each outermost canvas and each one lifted out of another, and fills
 * items, stretches, groups and masks, which refer to each other by index. Draw and Hit both begin
 * with Refresh, which rebuilds when UiChanges.Tree has moved and then works out opacity, input
 * blocking and clips from the present values. Index 0 in groups and masks stands for none.
 */
using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Ui;

/// <summary>
/// All visible graphics as a flat list in drawing order, made anew only when objects came, went or changed places in the tree.
/// Drawing walks it forwards, the search for what lies under the pointer backwards.
/// </summary>
internal sealed class DrawOrder(List<Canvas> canvases)
{
    private readonly List<Item> items = [];
    private readonly List<Stretch> stretches = [];
    private readonly List<SceneObject> roots = [];
    private GroupState[] groups = new GroupState[16];
    private MaskState[] masks = new MaskState[16];
    private int groupCount, maskCount;
    private int seenTree = -1;

    /// <summary>
    /// List.Sort may swap equal elements, so Sequence, the order of discovery, decides between
    /// equal orders. Outermost canvases are found first: A (order 0), B (5) and C (0, lifted out of
    /// A) get 0, 1, 2 and end up as A, C, B.
    /// </summary>
    private static readonly Comparison<Stretch> ByOrder =
        static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Sequence.CompareTo(b.Sequence);

    private static readonly Comparison<SceneObject> ByTree = static (a, b) => a.CompareOrder(b);

    public void Draw(DrawList list)
    {
        Refresh();
        int mask = 0;
        foreach (Stretch stretch in stretches)
            for (int i = stretch.From; i < stretch.To; i++)
            {
                Item item = items[i];
                float alpha = groups[item.Group].Alpha;
                if (alpha <= 0) continue;
                // At most one clip is pushed here at a time, as a mask's Clip is already cut to
                // the masks around it.
                if (item.Mask != mask)
                {
                    if (mask != 0) list.PopClip();
                    mask = item.Mask;
                    if (mask != 0) list.PushClip(masks[mask].Clip);
                }
                try { item.Graphic.Show(list, alpha); }
                catch (Exception exception) { Log.Exception(exception, item.Graphic.Object); }
            }
        if (mask != 0) list.PopClip();
    }

    /// <summary>The topmost graphic at a point of the world that catches touches, or null.</summary>
    public Graphic? Hit(Vector2 point)
    {
        Refresh();
        for (int s = stretches.Count - 1; s >= 0; s--)
            for (int i = stretches[s].To - 1; i >= stretches[s].From; i--)
            {
                Item item = items[i];
                // Opacity is not asked for: a graphic faded to 0 is not drawn but can still be
                // hit.
                if (!item.Graphic.CatchesTouches || !groups[item.Group].BlocksInput || !item.Graphic.Hits(point)) continue;
                if (IsInside(item.Mask, point)) return item.Graphic;
            }
        return null;
    }

    private bool IsInside(int mask, Vector2 point)
    {
        // Asks the rectangles and not Clip, because the point is in world coordinates and Clip in
        // pixels of the drawing.
        for (; mask != 0; mask = masks[mask].Parent)
            if (!masks[mask].Source!.Rect.Contains(point)) return false;
        return true;
    }

    private void Refresh()
    {
        if (seenTree != UiChanges.Tree) Rebuild();
        for (int i = 1; i < groupCount; i++)
        {
            // A parent has a lower index than its children, so one forward pass is enough: 0.5
            // inside 0.8 gives 0.4. With IgnoreParents, slot 0, opaque and blocking, takes the
            // parent's place.
            ref GroupState group = ref groups[i];
            CanvasGroup source = group.Source!;
            ref readonly GroupState above = ref groups[source.IgnoreParents ? 0 : group.Parent];
            group.Alpha = above.Alpha * Math.Clamp(source.Alpha, 0, 1);
            group.BlocksInput = above.BlocksInput && source.BlocksInput;
        }
        for (int i = 1; i < maskCount; i++)
        {
            ref MaskState mask = ref masks[i];
            mask.Clip = mask.Source!.Rect.DrawingBox();
            if (mask.Parent != 0) mask.Clip = masks[mask.Parent].Clip.Intersect(mask.Clip);
        }
    }

    private void Rebuild()
    {
        // Noted before the walk, so that a change of the tree during it leads to another rebuild
        // at the next call.
        seenTree = UiChanges.Tree;
        items.Clear();
        stretches.Clear();
        roots.Clear();
        groupCount = maskCount = 1;
        groups[0] = new GroupState { Alpha = 1, BlocksInput = true };

        foreach (Canvas canvas in canvases)
            if (canvas.Object.Exists() && !HasCanvasAbove(canvas)) roots.Add(canvas.Object);
        roots.Sort(ByTree);
        foreach (SceneObject root in roots) stretches.Add(new Stretch { Root = root, Order = root.Get<Canvas>()!.SortingOrder });

        // Canvases with an order of their own are found on the way and appended.
        for (int i = 0; i < stretches.Count; i++)
        {
            // A copy of the struct, written back below. Walk may append to the list meanwhile, so
            // the loop goes by index up to a growing Count.
            Stretch stretch = stretches[i];
            stretch.Sequence = i;
            stretch.From = items.Count;
            Walk(stretch.Root, stretch.Group, 0, stretch.Root);
            stretch.To = items.Count;
            stretches[i] = stretch;
        }
        // Moves only the ranges; the items stay where From and To point.
        stretches.Sort(ByOrder);
    }

    private static bool HasCanvasAbove(Canvas canvas)
    {
        for (SceneObject? up = canvas.Object.Parent; up != null; up = up.Parent)
            if (up.Get<Canvas>() is { Enabled: true }) return true;
        return false;
    }

    private void Walk(SceneObject node, int group, int mask, SceneObject root)
    {
        if (!node.ActiveInHierarchy || !node.Exists()) return;
        // Without the comparison with root, a lifted canvas would append itself again whenever its
        // own stretch is walked, without end.
        if (node != root && node.Get<Canvas>() is { Enabled: true, OverrideSorting: true } raised)
        {
            // The group goes along, so fading from above still applies; the mask does not, as
            // Rebuild starts each stretch with mask 0.
            stretches.Add(new Stretch { Root = node, Order = raised.SortingOrder, Group = group });
            return;
        }

        // Masks found on this object hold for its children only.
        int inside = mask;
        for (int i = 0; i < node.Components.Count; i++)
        {
            Component component = node.Components[i];
            if (!component.Enabled || !component.Exists()) continue;
            switch (component)
            {
                case CanvasGroup found:
                    if (groupCount == groups.Length) Array.Resize(ref groups, groupCount * 2);
                    groups[groupCount] = new GroupState { Source = found, Parent = group };
                    group = groupCount++;
                    break;
                case RectMask found:
                    if (maskCount == masks.Length) Array.Resize(ref masks, maskCount * 2);
                    masks[maskCount] = new MaskState { Source = found, Parent = mask };
                    inside = maskCount++;
                    break;
            }
        }

        // A second pass, so that a group also counts for graphics that stand before it in the
        // component list.
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Graphic { Enabled: true } graphic && graphic.Exists()) items.Add(new Item(graphic, group, mask));
        for (int i = 0; i < node.Children.Count; i++) Walk(node.Children[i], group, inside, root);
    }

    private readonly record struct Item(Graphic Graphic, int Group, int Mask);

    /// <summary>The graphics of one canvas that is sorted for itself.</summary>
    private struct Stretch
    {
        public SceneObject Root;
        public int Order, Sequence, From, To, Group;
    }

    private struct GroupState
    {
        public CanvasGroup? Source;
        public int Parent;
        public float Alpha;
        public bool BlocksInput;
    }

    private struct MaskState
    {
        public RectMask? Source;
        public int Parent;
        public Box Clip;
    }
}

internal static class DrawingBoxes
{
    /// <summary>The upright box around a rectangle, in pixels of the drawing.</summary>
    public static Box DrawingBox(this RectTransform rect)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        rect.GetWorldCorners(corners);
        Vector2 low = Vector2.Min(Vector2.Min(corners[0], corners[1]), Vector2.Min(corners[2], corners[3]));
        Vector2 high = Vector2.Max(Vector2.Max(corners[0], corners[1]), Vector2.Max(corners[2], corners[3]));
        // World y grows upwards, drawing y downwards: with a screen height of 720, y from 100 to
        // 300 becomes 420 to 620.
        return new Box(low.X, Screen.Height - high.Y, high.X, Screen.Height - low.Y);
    }
}
