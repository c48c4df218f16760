using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>
/// Layout happens once a frame, after the late updates, and only where something changed. Who needs sizes earlier asks here.
/// </summary>
public static class Layout
{
    /// <summary>Arranges a rectangle and everything below it inside this call.</summary>
    public static void RebuildNow(RectTransform rect) => UiSystem.Current.Layouts.Rebuild(rect.Object);

    /// <summary>A routine that arranges a rectangle once more in the next frame: texts may have been written in this one.</summary>
    public static IEnumerator<RoutineWait> RebuildNextFrame(RectTransform rect)
    {
        yield return RoutineWait.NextFrame;
        RebuildNow(rect);
    }

    /// <summary>Does inside this call all layout that waits for the end of the frame.</summary>
    public static void UpdateAllNow() => UiSystem.Current.Layouts.Run();

    /// <summary>Says that an object wants another size than before, so that the layout around it is done again.</summary>
    public static void MarkChanged(SceneObject thing)
    {
        if (!thing.ActiveInHierarchy) return;
        Mark(thing);
        if (thing.Parent != null) Mark(thing.Parent);

        static void Mark(SceneObject place)
        {
            for (int i = 0; i < place.Components.Count; i++)
                if (place.Components[i] is LayoutDriver driver) driver.MarkChanged();
        }
    }
}

/// <summary>A component that sets sizes or places of rectangles.</summary>
public abstract class LayoutDriver : Component
{
    private int seen;

    /// <summary>Has the layout done again with the end of the frame.</summary>
    public void MarkChanged()
    {
        if (Changed) return;
        Changed = true;
        if (IsActiveAndEnabled) UiSystem.Current.Layouts.HasMarks = true;
    }

    internal bool Changed { get; private set; } = true;

    /// <summary>Whether anything that it depends on differs from when it was last arranged.</summary>
    internal bool NeedsLayout => Changed || seen != Fingerprint();

    internal void Settle()
    {
        Changed = false;
        seen = Fingerprint();
    }

    /// <summary>Takes in what the children want; they have been measured already.</summary>
    internal virtual void Measure(int axis) { }

    /// <summary>Sets sizes and places along an axis.</summary>
    internal abstract void Arrange(int axis);

    /// <summary>A number that differs when sizes or members do.</summary>
    private protected abstract int Fingerprint();

    protected internal override void OnEnable()
    {
        UiSystem.Current.Layouts.Drivers.Add(this);
        Changed = false;
        MarkChanged();
    }

    protected internal override void OnDisable()
    {
        UiSystem.Current.Layouts.Drivers.Remove(this);
        if (Object.Parent is { } parent) Layout.MarkChanged(parent);
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }
}

/// <summary>Finds out what has to be arranged anew, and does it from the outermost rectangle inwards.</summary>
internal sealed class LayoutQueue
{
    /// <summary>Fitting contents can change what is around them; after so many rounds it waits for the next frame.</summary>
    private const int MostRounds = 4;

    private readonly List<SceneObject> roots = [];
    private int seenTree = -1, seenPlaces = -1;

    public List<LayoutDriver> Drivers { get; } = [];

    public bool HasMarks { get; set; }

    public void MarkAll()
    {
        foreach (LayoutDriver driver in Drivers) driver.MarkChanged();
    }

    public void Run()
    {
        for (int round = 0; round < MostRounds; round++)
        {
            if (!HasMarks && seenTree == UiChanges.Tree && seenPlaces == UiChanges.Places) return;
            HasMarks = false;
            (seenTree, seenPlaces) = (UiChanges.Tree, UiChanges.Places);
            roots.Clear();
            for (int i = 0; i < Drivers.Count; i++)
                if (Drivers[i].Object.Exists() && Drivers[i].NeedsLayout && Outermost(Drivers[i].Object) is var root && !roots.Contains(root)) roots.Add(root);
            if (roots.Count == 0) return;
            foreach (SceneObject root in roots) Rebuild(root);
        }
    }

    public void Rebuild(SceneObject root)
    {
        for (int axis = 0; axis < 2; axis++)
        {
            Measure(root, axis);
            Arrange(root, axis);
        }
        Settle(root);
    }

    /// <summary>A change inside an unbroken chain of layouts may reach up to its first link.</summary>
    private static SceneObject Outermost(SceneObject from)
    {
        while (from.Parent is { } parent && parent.Get<LayoutDriver>() is { Enabled: true }) from = parent;
        return from;
    }

    private static bool Counts(SceneObject thing) => thing.Active && thing.Exists() && thing.Transform is RectTransform;

    private static void Measure(SceneObject node, int axis)
    {
        for (int i = 0; i < node.Children.Count; i++)
            if (Counts(node.Children[i])) Measure(node.Children[i], axis);
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is LayoutDriver { Enabled: true } driver) driver.Measure(axis);
    }

    private static void Arrange(SceneObject node, int axis)
    {
        // An object fits itself to its content before it arranges that content.
        for (int pass = 0; pass < 2; pass++)
            for (int i = 0; i < node.Components.Count; i++)
                if (node.Components[i] is LayoutDriver { Enabled: true } driver && driver is ContentFitter == (pass == 0))
                    driver.Arrange(axis);
        for (int i = 0; i < node.Children.Count; i++)
            if (Counts(node.Children[i])) Arrange(node.Children[i], axis);
    }

    private static void Settle(SceneObject node)
    {
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is LayoutDriver { Enabled: true } driver) driver.Settle();
        for (int i = 0; i < node.Children.Count; i++)
            if (Counts(node.Children[i])) Settle(node.Children[i]);
    }
}
