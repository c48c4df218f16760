namespace HammerHatch.Battle;

/// <summary>Takes the things of one layout away again.</summary>
public sealed class BattlePropHandle : IDisposable
{
    private readonly long sessionId;
    private bool isDisposed;

    internal BattlePropHandle(long sessionId) => this.sessionId = sessionId;

    /// <summary>Whether nothing more will come.</summary>
    internal bool IsComplete => BattlePropControl.IsComplete(sessionId);

    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        BattlePropControl.Release(sessionId);
    }
}

/// <summary>Puts layouts of things into the battle world.</summary>
public static class BattlePropControl
{
    private static readonly Dictionary<long, PropSession> sessions = [];
    private static long nextSessionId;

    /// <summary>Whether anything is put up. The land then keeps its own things back, which would stand in the way.</summary>
    public static bool IsShowing => sessions.Count > 0;

    /// <summary>Whether things are on their way.</summary>
    public static bool IsBuilding => sessions.Values.Any(session => session.IsBuilding);

    /// <summary>Shows a layout where the anchor stands now; null where there is nothing to show. Its things follow as they are loaded.</summary>
    public static BattlePropHandle? Show(BattlePropLayoutData? layout, Transform? anchor)
    {
        if (layout == null || anchor == null) return null;
        if (!layout.TryValidate(out string error))
        {
            GLog.LogError("=== BattlePropControl: invalid layout - " + error + " ===");
            return null;
        }
        if (BattleSceneContext.UnitRoot is not { } units)
        {
            GLog.LogError("=== BattlePropControl: BattleSceneContext.UnitRoot is null ===");
            return null;
        }
        SceneObject root = units.Object.AddChild("BattleProp_" + layout.Name);
        root.Transform.Position = anchor.Position;
        var session = new PropSession(++nextSessionId, root);
        sessions.Add(session.Id, session);
        session.BuildAsync(layout).Forget(exception => GLog.LogError("=== BattlePropControl: create layout failed ===\n" + exception));
        return new BattlePropHandle(session.Id);
    }

    /// <summary>Takes everything away.</summary>
    public static void Clear()
    {
        PropSession[] open = [.. sessions.Values];
        sessions.Clear();
        foreach (PropSession session in open) session.Dispose();
    }

    internal static bool IsComplete(long sessionId) => sessions.GetValueOrDefault(sessionId) is not { IsBuilding: true };

    internal static void Release(long sessionId)
    {
        if (sessions.Remove(sessionId, out PropSession? session)) session.Dispose();
    }
}
