using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Objects;

/// <summary>The components that get frame steps. They may come and go while a step runs.</summary>
internal sealed class UpdateLists
{
    private readonly StepList<IFrameUpdate> updates = new(static u => u.FrameUpdate());
    private readonly StepList<ILateUpdate>[] late;
    private List<Component> starting = [], waiting = [];

    public UpdateLists()
    {
        late = new StepList<ILateUpdate>[Enum.GetValues<LateGroup>().Length];
        for (int i = 0; i < late.Length; i++) late[i] = new StepList<ILateUpdate>(static u => u.LateUpdate());
    }

    public void Add(Component component)
    {
        if (!component.started) waiting.Add(component);
        if (component is IFrameUpdate update) updates.Add(update);
        if (component is ILateUpdate follower) late[(int)follower.LateGroup].Add(follower);
    }

    public void Remove(Component component)
    {
        if (component is IFrameUpdate update) updates.Remove(update);
        if (component is ILateUpdate follower) late[(int)follower.LateGroup].Remove(follower);
    }

    /// <summary>First-frame hooks, those of components that such a hook brings forth included.</summary>
    public void RunStarts()
    {
        while (waiting.Count > 0)
        {
            (starting, waiting) = (waiting, starting);
            foreach (Component component in starting)
            {
                // One that was switched off again meanwhile starts when it comes back.
                if (component.started || !component.running) continue;
                component.started = true;
                try { component.OnStart(); }
                catch (Exception exception) { Log.Exception(exception, component.Object); }
            }
            starting.Clear();
        }
    }

    public void RunUpdates() => updates.Run();

    public void RunLateUpdates()
    {
        foreach (StepList<ILateUpdate> group in late) group.Run();
    }

    /// <summary>Keeps its order, tolerates changes during a run, allocates nothing once grown.</summary>
    private sealed class StepList<T>(Action<T> step) where T : class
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
            Array.Clear(items, kept, count - kept);
            count = kept;
            holes = false;
        }
    }
}
