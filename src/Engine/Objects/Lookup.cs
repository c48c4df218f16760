using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Objects;

/// <summary>Searches below and above an object: depth first, the object itself first.</summary>
public static class Lookup
{
    /// <summary>The first component of a type or interface on the object or below it.</summary>
    public static T? Find<T>(this SceneObject root, bool includeInactive = true) where T : class
    {
        if (!includeInactive && !root.ActiveInHierarchy) return null;
        if (root.Get<T>() is { } own) return own;
        for (int i = 0; i < root.Children.Count; i++)
            if (root.Children[i].Find<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Collects every component of a type or interface on the object and below it.</summary>
    public static List<T> FindAll<T>(this SceneObject root, bool includeInactive = true) where T : class
    {
        var found = new List<T>();
        root.FindAll(found, includeInactive);
        return found;
    }

    /// <summary>The same into a list of the caller's, which is not cleared.</summary>
    public static void FindAll<T>(this SceneObject root, List<T> into, bool includeInactive = true) where T : class
    {
        if (!includeInactive && !root.ActiveInHierarchy) return;
        for (int i = 0; i < root.Components.Count; i++)
            if (root.Components[i] is T found && root.Components[i].Exists()) into.Add(found);
        for (int i = 0; i < root.Children.Count; i++) root.Children[i].FindAll(into, includeInactive);
    }

    /// <summary>The nearest component of a type or interface on the object or above it.</summary>
    public static T? FindAbove<T>(this SceneObject from) where T : class
    {
        for (SceneObject? up = from; up != null; up = up.Parent)
            if (up.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first object of that name, the root itself included.</summary>
    public static SceneObject? FindObject(this SceneObject root, string name, StringComparison comparison = StringComparison.Ordinal) =>
        string.Equals(root.Name, name, comparison) ? root : root.FindBelow(name, comparison);

    /// <summary>The first object of that name below the root, whatever the root's own name.</summary>
    public static SceneObject? FindBelow(this SceneObject root, string name, StringComparison comparison = StringComparison.Ordinal)
    {
        for (int i = 0; i < root.Children.Count; i++)
            if (root.Children[i].FindObject(name, comparison) is { } found) return found;
        return null;
    }

    /// <summary>The object at a path of child names such as "main/title/text"; null where a step is missing.</summary>
    public static SceneObject? At(this SceneObject root, string path)
    {
        SceneObject? at = root;
        foreach (string name in path.Split('/'))
        {
            SceneObject? next = null;
            foreach (SceneObject child in at.Children)
                if (child.Name == name)
                {
                    next = child;
                    break;
                }
            if (next == null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>Below 0 if an object comes before another in the tree of all scenes: parents first, then by their order.</summary>
    public static int CompareOrder(this SceneObject a, SceneObject b)
    {
        if (a == b) return 0;
        int depthA = Depth(a), depthB = Depth(b);
        SceneObject x = a, y = b;
        for (int i = depthA; i > depthB; i--) x = x.Parent!;
        for (int i = depthB; i > depthA; i--) y = y.Parent!;
        if (x == y) return depthA - depthB;
        while (x.Parent != y.Parent) (x, y) = (x.Parent!, y.Parent!);
        if (x.Parent == null && x.Scene != y.Scene) return SceneNumber(x) - SceneNumber(y);
        return x.SiblingIndex - y.SiblingIndex;

        static int Depth(SceneObject from)
        {
            int depth = 0;
            for (SceneObject? up = from.Parent; up != null; up = up.Parent) depth++;
            return depth;
        }

        static int SceneNumber(SceneObject root) => root.Scene == null ? -1 : EngineRuntime.Current.Scenes.NumberOf(root.Scene);
    }
}
