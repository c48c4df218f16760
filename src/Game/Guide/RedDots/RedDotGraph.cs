namespace HammerHatch.Guide;

/// <summary>
/// Marks and what lights them: one is lit when its own condition holds or one below it is lit. Only a key and those above it are
/// looked at again, since some keys are refreshed every second.
/// </summary>
/// <param name="changed">Told of every mark that went on or off.</param>
/// <param name="log">Told of faults, once each.</param>
public sealed class RedDotGraph(Action<string, bool> changed, Action<string> log)
{
    private readonly Dictionary<string, Node> nodes = new(StringComparer.Ordinal);

    private sealed class Node(string key)
    {
        public readonly string Key = key;
        public readonly List<Node> Parents = [], Children = [];
        public Func<bool>? Condition;
        public Registration? Owner;
        public bool Holds, IsLit, HasFailed;
    }

    /// <summary>Builds the marks of a table. An edge that would close a circle is left out.</summary>
    public void Build(IEnumerable<RedDotData> rows)
    {
        foreach (RedDotData row in rows)
        {
            Node node = GetOrAdd(row.redDotKey);
            foreach (string parentKey in row.listParent)
            {
                Node parent = GetOrAdd(parentKey);
                if (IsAbove(node, parent)) log($"=== RedDotSystem: 红点父级存在循环 {row.redDotKey} -> {parentKey} ===");
                else if (!node.Parents.Contains(parent))
                {
                    node.Parents.Add(parent);
                    parent.Children.Add(node);
                }
            }
        }
    }

    /// <summary>Sets what lights a mark, in place of what did before, and asks it at once. Disposing an overtaken registration does nothing.</summary>
    public IDisposable Register(string key, Func<bool> condition)
    {
        if (!nodes.ContainsKey(key))
        {
            log("=== RedDotSystem: 红点未配置 - " + key + " ===");
            GetOrAdd(key);
        }
        Node node = nodes[key];
        node.Condition = condition;
        node.Owner = new Registration(this, node);
        Refresh(key);
        return node.Owner;
    }

    public bool IsLit(string key) => nodes.TryGetValue(key, out Node? node) && node.IsLit;

    /// <summary>Asks a mark's condition again.</summary>
    public void Refresh(string key)
    {
        if (!nodes.TryGetValue(key, out Node? node)) return;
        node.Holds = Ask(node);
        Settle(node);
    }

    public void RefreshAll()
    {
        foreach (string key in nodes.Keys.ToArray()) Refresh(key);
    }

    private Node GetOrAdd(string key) => nodes.TryGetValue(key, out Node? node) ? node : nodes[key] = new Node(key);

    private bool Ask(Node node)
    {
        try { return node.Condition?.Invoke() == true; }
        catch (Exception exception)
        {
            if (!node.HasFailed) log($"=== RedDotSystem: 红点条件异常 - {node.Key} ===\n{exception}");
            node.HasFailed = true;
            return false;
        }
    }

    private void Settle(Node node)
    {
        bool lit = node.Holds;
        foreach (Node child in node.Children) lit |= child.IsLit;
        if (lit == node.IsLit) return;
        node.IsLit = lit;
        changed(node.Key, lit);
        foreach (Node parent in node.Parents) Settle(parent);
    }

    /// <summary>Whether a mark is another one or stands above it.</summary>
    private static bool IsAbove(Node upper, Node lower) => upper == lower || lower.Parents.Exists(parent => IsAbove(upper, parent));

    private sealed class Registration(RedDotGraph graph, Node node) : IDisposable
    {
        public void Dispose()
        {
            if (node.Owner != this) return;
            node.Condition = null;
            node.Owner = null;
            graph.Refresh(node.Key);
        }
    }
}
