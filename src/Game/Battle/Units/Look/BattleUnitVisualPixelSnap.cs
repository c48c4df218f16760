using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Keeps a unit's picture on the camera's pixels, so that its edges do not crawl while it walks.</summary>
public sealed class BattleUnitVisualPixelSnap : Component, ILateUpdate
{
    private Camera? renderCamera;
    private Vector3 baseLocalPosition;
    private bool isInitialized;

    public LateGroup LateGroup => LateGroup.PixelSnap;

    public void Setup(Camera? camera)
    {
        renderCamera = camera;
        baseLocalPosition = Transform.LocalPosition;
        isInitialized = true;
    }

    public void LateUpdate()
    {
        if (!isInitialized || !renderCamera.Exists() || renderCamera.PixelHeight <= 0) return;
        // The last frame's snap goes first, else it would add up.
        Transform.LocalPosition = baseLocalPosition;
        float unit = 2 * renderCamera.OrthographicSize / renderCamera.PixelHeight;
        if (!(unit > 0)) return;
        Vector3 at = Transform.Position, camera = renderCamera.Transform.Position;
        Transform.Position = new Vector3(Snap(at.X, camera.X, unit), Snap(at.Y, camera.Y, unit), at.Z);
    }

    protected override void OnDisable()
    {
        if (isInitialized) Transform.LocalPosition = baseLocalPosition;
    }

    private static float Snap(float value, float origin, float unit) =>
        origin + unit * MathF.Round((value - origin) / unit, MidpointRounding.ToEven);
}
