/*
 * Orders renderers and groups for one camera's pass by a packed number and draws them from back to
 * front. A pass clears the list, adds to it, sorts and then draws. Each group holds such a list of
 * its own, so sorting and drawing go down through nested groups.
 */
namespace HammerHatch.Engine.World;

/// <summary>Renderers and groups of one level, sorted by one number each. Allocates nothing once it has grown.</summary>
internal sealed class SortList
{
    private ulong[] keys = new ulong[16];
    private object[] items = new object[16];
    private int count;

    public void Clear()
    {
        // Drops the references, so that the list does not keep removed renderers alive; old keys
        // may stay, since only the first count entries are read.
        Array.Clear(items, 0, count);
        count = 0;
    }

    /// <summary>
    /// Flipping the top bit of the order puts negative ones first: -1 becomes 0x7FFFFFFF and 0
    /// becomes 0x80000000.
    /// </summary>
    public void Add(object item, int layer, int order, uint sequence)
    {
        if (count == keys.Length)
        {
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref items, count * 2);
        }
        // Layer, then order, then who came first: 8, 32 and 24 bits.
        keys[count] = (ulong)SortingLayers.PlaceOf(layer) << 56 | (ulong)((uint)order ^ 0x80000000) << 24 | sequence & 0xFFFFFF;
        items[count++] = item;
    }

    public void Sort()
    {
        Array.Sort(keys, items, 0, count);
        for (int i = 0; i < count; i++) (items[i] as SortingGroup)?.Members.Sort();
    }

    public void Draw(WorldView view)
    {
        for (int i = 0; i < count; i++)
        {
            if (items[i] is SortingGroup group)
            {
                // The glows of the group, nested ones included, come before its first renderer; a
                // lone renderer's glow comes just before itself.
                group.Members.DrawGlow(view);
                group.Members.DrawInside(view);
                continue;
            }
            var renderer = (WorldRenderer)items[i];
            if (renderer.Glows) renderer.DrawGlow(view);
            renderer.Draw(view);
        }
    }

    /// <summary>Light around a figure lies behind all of its parts.</summary>
    private void DrawGlow(WorldView view)
    {
        for (int i = 0; i < count; i++)
        {
            if (items[i] is SortingGroup group) group.Members.DrawGlow(view);
            else if (((WorldRenderer)items[i]).Glows) ((WorldRenderer)items[i]).DrawGlow(view);
        }
    }

    private void DrawInside(WorldView view)
    {
        for (int i = 0; i < count; i++)
        {
            if (items[i] is SortingGroup group) group.Members.DrawInside(view);
            else ((WorldRenderer)items[i]).Draw(view);
        }
    }
}
