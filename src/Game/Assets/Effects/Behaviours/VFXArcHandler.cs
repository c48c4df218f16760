using HammerHatch.Engine.Tweens;

namespace HammerHatch.Assets;

/// <summary>Flies in an arc to the first control point, or to the first control object.</summary>
public sealed class VFXArcHandler : VFXBattleMonoBase
{
    /// <summary>Seconds of game time.</summary>
    public float travelDuration = 0.5f;

    /// <summary>Height of the arc in world units, and how much of the distance is added to it.</summary>
    public float arcHeight = 1.2f, arcHeightMultiplierByDistance;

    /// <summary>Share of the height over the way from 0 to 1.</summary>
    public Curve arcCurve = Curve.EaseInOut(0, 0, 1, 0);

    /// <summary>The end moves with the control object.</summary>
    public bool followTargetDuringFlight;

    /// <summary>What flies; the effect itself where it is left out.</summary>
    public Transform? movingRoot;

    /// <summary>What turns about itself on the way.</summary>
    public Transform? rotationRoot;

    /// <summary>Degrees a second, turned round for flights to the left.</summary>
    public float rotationSpeed;

    private Vector3 startPos, endPos;
    private float elapsedTime, resolvedArcHeight;
    private int rotationDirection = 1;
    private SceneObject? target;
    private Action? onArrived;

    public bool HasArrived { get; private set; }

    /// <summary>Calls back on arrival; at once where it has arrived already.</summary>
    public void RegisterOnArrived(Action callback)
    {
        if (HasArrived) callback();
        else onArrived += callback;
    }

    protected override void VFXBegin()
    {
        HasArrived = false;
        onArrived = null; // of a flight that was taken back before its end
        movingRoot ??= Transform;
        startPos = movingRoot.Position;
        target = controlPoints.Count > 0 ? null : ControlObject(0);
        if (controlPoints.Count == 0 && target == null)
        {
            VFXEnd();
            return;
        }
        endPos = target != null ? target.Transform.Position : new Vector3(controlPoints[0], 0);
        elapsedTime = 0;
        resolvedArcHeight = MathF.Max(0, arcHeight + Vector3.Distance(startPos, endPos) * arcHeightMultiplierByDistance);
        rotationDirection = endPos.X < startPos.X ? -1 : 1;
        if (travelDuration > 0) return;
        movingRoot.Position = endPos with { Z = 0 };
        Arrive();
    }

    protected override void VFXUpdate()
    {
        if (movingRoot is not { } root || !root.Object.Exists())
        {
            VFXEnd();
            return;
        }
        if (followTargetDuringFlight && target.Exists()) endPos = target.Transform.Position;
        elapsedTime += Time.Delta;
        float t = Math.Clamp(elapsedTime / MathF.Max(travelDuration, 0.001f), 0, 1);
        Vector3 at = Vector3.Lerp(startPos, endPos, t);
        root.Position = new Vector3(at.X, at.Y + arcCurve.Evaluate(t) * resolvedArcHeight, root.Position.Z);
        if (rotationRoot != null && rotationSpeed != 0) rotationRoot.LocalRotation += rotationSpeed * rotationDirection * Time.Delta;
        if (t >= 1) Arrive();
    }

    private void Arrive()
    {
        HasArrived = true;
        Action? callbacks = onArrived;
        onArrived = null;
        callbacks?.Invoke();
        VFXEnd();
    }
}
