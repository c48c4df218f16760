namespace HammerHatch.Assets;

/// <summary>A component that moves or shapes an effect from the moment when it is played.</summary>
public interface IVFX
{
    VFXManageMode vfxManagedMode { get; }

    SceneObject gameObject { get; }

    /// <param name="mode">Who owns the instance.</param>
    /// <param name="points">Places in the world that the effect refers to.</param>
    /// <param name="controlObjects">Things that it refers to, in an order of its own.</param>
    void InitVFX(VFXManageMode mode, IReadOnlyList<Vector2>? points, IReadOnlyList<SceneObject?>? controlObjects);
}
