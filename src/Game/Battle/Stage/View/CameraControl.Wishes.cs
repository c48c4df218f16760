/*
 * Keeps the wishes of several owners for a shifted or zoomed view and turns the winning one into
 * what the camera shows. Each setter or clearer changes the wishes first, then starts a transition
 * from the present value to the winner, or takes the winner at once where none can run. LateUpdate
 * advances a running zoom itself, while a running offset moves on only through MoveToTarget, so
 * only while a target is followed.
 */
namespace HammerHatch.Battle;

/// <summary>This part: owners who wish for another view, nearer or from elsewhere.</summary>
public sealed partial class CameraControl
{
    /// <summary>
    /// With no wish left the winner is a zero offset, or a zoom of 1, which leaves the base size as
    /// it is.
    /// </summary>
    private readonly ViewWishes<Vector3> viewOffsetRequests = new(Vector3.Zero);
    private readonly ViewWishes<float> viewZoomRequests = new(1);
    private ViewTransition viewOffsetTransition, viewZoomTransition;
    private Vector3 viewOffset;
    private float viewZoom = 1;

    public Vector3 CurrentViewOffset => viewOffset;

    public float CurrentViewZoom => viewZoom;

    /// <summary>Wishes for a view from elsewhere. The highest priority holds, among equal ones the latest.</summary>
    /// <param name="seconds">How long the change takes.</param>
    /// <returns>False without an owner's name.</returns>
    public bool SetViewOffset(string? owner, Vector3 offset, float seconds, int priority)
    {
        if (string.IsNullOrWhiteSpace(owner))
        {
            GLog.LogError("=== CameraControl: View Offset owner is empty ===");
            return false;
        }
        viewOffsetRequests.Set(owner, offset, priority);
        ChangeViewOffset(seconds);
        return true;
    }

    /// <summary>False where the owner had no wish.</summary>
    public bool ClearViewOffset(string? owner, float seconds)
    {
        // Removing a wish that did not hold still restarts the transition, from the present offset
        // to the same winner over the new seconds.
        if (string.IsNullOrWhiteSpace(owner) || !viewOffsetRequests.Remove(owner)) return false;
        ChangeViewOffset(seconds);
        return true;
    }

    public void ClearAllViewOffsets(float seconds)
    {
        viewOffsetRequests.Clear();
        ChangeViewOffset(seconds);
    }

    /// <summary>Wishes to see things larger (above 1) or smaller.</summary>
    /// <inheritdoc cref="SetViewOffset"/>
    public bool SetViewZoom(string? owner, float zoom, float seconds, int priority)
    {
        if (string.IsNullOrWhiteSpace(owner))
        {
            GLog.LogError("=== CameraControl: View Zoom owner is empty ===");
            return false;
        }
        // NaN is not caught by the comparison with 0, hence the test for finite numbers. A refused
        // zoom leaves the owner's earlier wish in force.
        if (!float.IsFinite(zoom) || zoom <= 0)
        {
            GLog.LogError("=== CameraControl: View Zoom must be positive ===");
            return false;
        }
        viewZoomRequests.Set(owner, zoom, priority);
        ChangeViewZoom(seconds);
        return true;
    }

    /// <inheritdoc cref="ClearViewOffset"/>
    public bool ClearViewZoom(string? owner, float seconds)
    {
        if (string.IsNullOrWhiteSpace(owner) || !viewZoomRequests.Remove(owner)) return false;
        ChangeViewZoom(seconds);
        return true;
    }

    public void ClearAllViewZooms(float seconds)
    {
        viewZoomRequests.Clear();
        ChangeViewZoom(seconds);
    }

    /// <summary>Drops all wishes for another view.</summary>
    /// <param name="seconds">How long the change takes.</param>
    public void ClearAllViewAdjustments(float seconds)
    {
        ClearAllViewOffsets(seconds);
        ClearAllViewZooms(seconds);
    }

    private void ChangeViewOffset(float seconds)
    {
        // Without a live follow target nothing would advance the transition, so the default one,
        // which never runs, lets the winner be taken at once.
        viewOffsetTransition = ActiveCamera != null && IsAlive(followTarget)
            ? new ViewTransition(viewOffset, viewOffsetRequests.Winner, seconds) : default;
        if (viewOffsetTransition.IsRunning) return;
        viewOffset = viewOffsetRequests.Winner;
        SnapToTarget();
    }

    /// <summary>
    /// Ends the change without moving the camera; StopFollow needs this because nobody advances the
    /// offset afterwards.
    /// </summary>
    private void CompleteViewOffset()
    {
        viewOffset = viewOffsetRequests.Winner;
        viewOffsetTransition = default;
    }

    private void ChangeViewZoom(float seconds)
    {
        // Needs no target, unlike the offset. The zoom fills all three components of the vector,
        // and X is read back.
        viewZoomTransition = ActiveCamera != null
            ? new ViewTransition(new Vector3(viewZoom), new Vector3(viewZoomRequests.Winner), seconds) : default;
        if (viewZoomTransition.IsRunning) return;
        viewZoom = viewZoomRequests.Winner;
        ApplyViewZoom();
    }

    private void AdvanceViewZoom(float seconds)
    {
        if (!viewZoomTransition.IsRunning) return;
        viewZoom = viewZoomTransition.Advance(new Vector3(viewZoom), seconds).X;
        ApplyViewZoom();
    }

    /// <summary>Shows what is wished for at once.</summary>
    private void TakeWishedView()
    {
        // Sets the fields only: the callers run ApplyConfig afterwards, which brings the zoom to a
        // bound camera.
        viewOffsetTransition = viewZoomTransition = default;
        viewOffset = viewOffsetRequests.Winner;
        viewZoom = viewZoomRequests.Winner;
    }

    private void ApplyViewZoom()
    {
        // A larger zoom shows less height: base size 8.5 at zoom 1.25 gives 6.8. The floor of 0.01
        // keeps the divisor above zero.
        if (ActiveCamera is { } camera) camera.OrthographicSize = baseOrthographicSize / MathF.Max(viewZoom, 0.01f);
    }
}
