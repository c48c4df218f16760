/*
 * Turns presses, drags, the wheel and arrow keys into moves of the carousel. A press settles any
 * running snap and notes where it began; the first drag beyond the threshold decides whether the
 * carousel or the list around it owns the gesture, and this holds until release. The carousel's
 * own drags move position directly, and the release snaps to an entry. currentIndex changes only
 * when that snap completes.
 */
namespace HammerHatch.Ui;

public sealed partial class UISharedCarousel : IPointerPress, IPointerDrag, IPointerWheel, IFrameUpdate
{
    private DragOwner dragOwner;
    private int dragStartIndex;
    private Vector2 pointerStartPosition;
    private bool isPointerDown, isDragging;

    /// <summary>To whom a drag belongs.</summary>
    public enum DragOwner { None = 0, Carousel = 1, ScrollRect = 2 }

    public void OnPointerDown(PointerEvent e)
    {
        // Has to come before dragStartIndex is taken, so that the drag starts from the entry at
        // which the snap was aimed.
        FinishSnap();
        isPointerDown = true;
        isDragging = false;
        dragOwner = DragOwner.None;
        pointerStartPosition = e.Position;
        dragStartIndex = currentIndex;
        FindParentScroll()?.OnPrepareDrag(e);
    }

    /// <summary>The wheel belongs to the list around it, as drags up and down do; without one it turns the views.</summary>
    public void OnWheel(PointerEvent e)
    {
        if (FindParentScroll() is { } list) list.OnWheel(e);
        else StepBy(e.Wheel > 0 ? -1 : 1);
    }

    /// <summary>The arrow keys turn the views, while nothing lies over them.</summary>
    public void FrameUpdate()
    {
        InputKeys keys = EngineRuntime.Current.Input.Keys & (InputKeys.Left | InputKeys.Right);
        if (keys != InputKeys.None && !UiSystem.KeysTaken && Object.IsInReach()) StepBy(keys == InputKeys.Left ? -1 : 1);
    }

    /// <summary>Turns the views on or back; while they still move, from where they will come to rest.</summary>
    public void StepBy(int step)
    {
        if (isPointerDown) return;
        FinishSnap();
        // With five entries, a step on from index 4 gives 0 in a loop and -1 otherwise, which
        // leaves the views where they are.
        int target = Wrapped(currentIndex + step);
        if (target >= 0 && target != currentIndex) SnapTo(target, true);
    }

    private ScrollView? FindParentScroll() => parentScrollRect ??= Object.Parent?.FindAbove<ScrollView>();

    /// <summary>A drag may begin on a button in a view, which has the press for itself.</summary>
    public void OnPrepareDrag(PointerEvent e) => OnPointerDown(e);

    /// <summary>
    /// If both this and OnPointerUp arrive for one release, the second finds isPointerDown false
    /// and does nothing.
    /// </summary>
    public void OnEndDrag(PointerEvent e) => OnPointerUp(e);

    public void OnDrag(PointerEvent e)
    {
        if (!isPointerDown) return;
        Vector2 way = e.Position - pointerStartPosition;
        if (dragOwner == DragOwner.None)
        {
            // With a threshold of 20, a way of (12, 15) is about 19 long and still undecided; (12,
            // 18) is about 22 and goes to the list, or to the carousel where there is no list.
            if (way.Length() < dragStartThreshold) return;
            bool upright = MathF.Abs(way.Y) > MathF.Abs(way.X) && parentScrollRect != null;
            dragOwner = upright ? DragOwner.ScrollRect : DragOwner.Carousel;
            if (upright) parentScrollRect!.OnBeginDrag(e);
        }
        if (dragOwner == DragOwner.ScrollRect)
        {
            parentScrollRect!.OnDrag(e);
            return;
        }
        if (dataCount < 2) return;

        isDragging = true;
        float x = way.X;
        // Pulling the first entry 100 pixels to the right moves it by only 35 at the default
        // resistance.
        if (!isLoop && (x > 0 && dragStartIndex == 0 || x < 0 && dragStartIndex == dataCount - 1)) x *= edgeResistance;
        position = dragStartIndex - x / ResolveItemStep();
        if (IsVirtualMode && position != currentIndex)
        {
            int next = Wrapped(currentIndex + MathF.Sign(position - currentIndex));
            // Must precede ApplyLayout, which places both views by this transition. Past an end
            // the target is the current entry itself, and no neighbour comes in.
            TryPrepareVirtualTransition(next < 0 ? currentIndex : next);
        }
        ApplyLayout();
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!isPointerDown) return;
        isPointerDown = false;
        DragOwner owner = dragOwner;
        dragOwner = DragOwner.None;
        if (owner == DragOwner.ScrollRect)
        {
            parentScrollRect?.OnEndDrag(e);
            return;
        }
        if (!isDragging)
        {
            SnapTo(currentIndex, false);
            return;
        }
        isDragging = false;
        float away = position - currentIndex;
        // One entry at most, however long the drag: at the default ratio 0.3 or 1.6 steps move on
        // by one, while 0.25 goes back.
        int target = Wrapped(currentIndex + (away > switchThresholdRatio ? 1 : away < -switchThresholdRatio ? -1 : 0));
        if (target < 0) target = currentIndex;
        SnapTo(target, target != currentIndex);
    }
}
