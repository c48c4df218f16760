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
}
