/*
 * Calls one action on each listed item in the order of adding. Remove only blanks a slot, so
 * indices stay valid for a run in progress, and the next Run closes the gaps before it loops.
 */
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Objects;

/// <summary>Keeps its order, tolerates changes during a run, allocates nothing once grown.</summary>
internal sealed class StepList<T>(Action<T> step) where T : class
{
    private T?[] items = new T?[64];
    private int count;
    private bool holes;

    public void Add(T item)
    {
        if (count == items.Length) Array.Resize(ref items, count * 2);
        items[count++] = item;
    }

    public void Remove(T item)
    {
        int at = Array.IndexOf(items, item, 0, count);
        if (at < 0) return;
        items[at] = null;
        holes = true;
    }

    public void Run()
    {
        if (holes) Close();
        // Items added by a step land beyond this bound and wait for the next run.
        int round = count;
        for (int i = 0; i < round; i++)
        {
            if (items[i] is not { } item) continue;
            // Who has not started yet waits for the next frame.
            if (item is Component { started: false }) continue;
            try { step(item); }
            catch (Exception exception) { Log.Exception(exception, (item as Component)?.Object); }
        }
    }

    private void Close()
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
            if (items[i] is { } item) items[kept++] = item;
        // Drops leftover references behind the kept items: A, null, C becomes A, C, null with
        // count 2.
        Array.Clear(items, kept, count - kept);
        count = kept;
        holes = false;
    }
}
