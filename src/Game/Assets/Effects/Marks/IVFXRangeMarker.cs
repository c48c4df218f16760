namespace HammerHatch.Assets;

/// <summary>Shows on the ground where an attack will land, and fills up until it does.</summary>
public interface IVFXRangeMarker
{
    /// <param name="progress">0 to 1.</param>
    void SetChargeProgress(float progress);

    SceneObject gameObject { get; }
}
