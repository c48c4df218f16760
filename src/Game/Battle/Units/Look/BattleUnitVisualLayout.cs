namespace HammerHatch.Battle;

/// <summary>
/// The objects between a unit's root and its view: one that snaps to pixels, one that carries size and facing, and below that one
/// for the unit and one for its mount.
/// </summary>
public sealed class BattleUnitVisualLayout
{
    public const string VisualRootName = "BattleVisualRoot";
    public const string PlayerRootName = "PlayerRoot";
    public const string MountRootName = "MountRoot";
    public const string PixelSnapRootName = "VisualPixelSnapRoot";

    /// <summary>Size of every battle unit beside its template.</summary>
    public const float BattleScale = 0.8f;

    private const float SmallestScale = 0.0001f;

    private BattleUnitVisualLayout(Transform visualRoot, Transform playerRoot, Transform mountRoot, Transform? pixelSnapRoot)
    {
        VisualRoot = visualRoot;
        PlayerRoot = playerRoot;
        MountRoot = mountRoot;
        PixelSnapRoot = pixelSnapRoot;
    }

    public Transform VisualRoot { get; }

    public Transform PlayerRoot { get; }

    public Transform MountRoot { get; }

    public Transform? PixelSnapRoot { get; }

    /// <summary>Builds the objects around a view, or finds those that are there; null without a root or a view.</summary>
    public static BattleUnitVisualLayout? Create(Transform? unitRoot, Transform? player, float visualScale, bool createPixelSnapRoot)
    {
        if (unitRoot == null || player == null) return null;
        if (TryResolve(player, out BattleUnitVisualLayout? known)) return known;

        (Vector3 position, float rotation, Vector2 scale) = (player.LocalPosition, player.LocalRotation, player.LocalScale);
        Transform? snapRoot = createPixelSnapRoot ? CreateRoot(PixelSnapRootName, unitRoot) : null;
        Transform visualRoot = CreateRoot(VisualRootName, snapRoot ?? unitRoot);
        visualRoot.LocalPosition = position;
        visualRoot.LocalRotation = rotation;
        visualRoot.LocalScale = scale * MathF.Max(SmallestScale, visualScale);
        Transform playerRoot = CreateRoot(PlayerRootName, visualRoot), mountRoot = CreateRoot(MountRootName, visualRoot);
        player.Object.SetParent(playerRoot.Object);
        ResetLocalTransform(player);
        return new BattleUnitVisualLayout(visualRoot, playerRoot, mountRoot, snapRoot);
    }

    /// <summary>Recognises the objects around a view by their names.</summary>
    public static bool TryResolve(Transform? player, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out BattleUnitVisualLayout? layout)
    {
        layout = null;
        if (player?.Object.Parent is not { Name: PlayerRootName } playerRoot || playerRoot.Parent is not { Name: VisualRootName } visualRoot) return false;
        foreach (SceneObject child in visualRoot.Children)
        {
            if (child.Name != MountRootName) continue;
            Transform? snapRoot = visualRoot.Parent is { Name: PixelSnapRootName } snap ? snap.Transform : null;
            layout = new BattleUnitVisualLayout(visualRoot.Transform, playerRoot.Transform, child.Transform, snapRoot);
            return true;
        }
        return false;
    }

    public static Transform CreateRoot(string rootName, Transform parent) => parent.Object.AddChild(rootName).Transform;

    public static void ResetLocalTransform(Transform target)
    {
        target.LocalPosition = Vector3.Zero;
        target.LocalRotation = 0;
        target.LocalScale = Vector2.One;
    }
}
