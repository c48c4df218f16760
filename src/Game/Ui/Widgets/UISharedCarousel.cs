using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>
/// Views side by side, of which one is chosen by dragging. Drags up or down go to the list around it. With two views and more data,
/// the two take turns: each asks for the data that it has to show.
/// </summary>
public sealed partial class UISharedCarousel : Component
{
    private readonly List<RectTransform> listItem = [];
    private readonly List<float> listItemY = [];
    private readonly List<int> listItemDataIndex = [];
    private int dataCount, currentIndex, currentVirtualSlot;
    private float position;
    private bool useExternalDataCount;
    private Tween? snapTween;
    private VirtualTransition virtualTransition;

    private readonly record struct VirtualTransition(bool isActive, int fromIndex, int toIndex, int direction, int fromSlot, int toSlot);

    /// <summary>Holds the views.</summary>
    public required RectTransform itemRoot { get; init; }

    /// <summary>Pixels from one view to the next; 0 for the carousel's width.</summary>
    public float itemStep { get; set; }

    /// <summary>Pixels that a pointer travels before the drag belongs to somebody.</summary>
    public float dragStartThreshold { get; init; } = 20;

    /// <summary>Share of a step after which letting go moves on.</summary>
    public float switchThresholdRatio { get; init; } = 0.25f;

    /// <summary>Share of a drag that remains beyond the first and the last view.</summary>
    public float edgeResistance { get; init; } = 0.35f;

    public float snapDuration { get; init; } = 0.25f;

    public Ease snapEase { get; init; } = Ease.OutCubic;

    /// <summary>The first follows the last.</summary>
    public bool isLoop { get; init; }

    /// <summary>Takes drags up and down; the nearest one above unless it is set.</summary>
    public ScrollView? parentScrollRect { get; set; }

    public int CurrentIndex => currentIndex;

    /// <summary>Where it stands, between two entries while it moves.</summary>
    public float Position => position;

    public int Count => dataCount;

    /// <summary>Two views serve more data.</summary>
    private bool IsVirtualMode => useExternalDataCount && listItem.Count == 2 && dataCount > 2;

    public event Action<int>? OnSelectedIndexChanged;

    /// <summary>A view (0 or 1) has to show an entry of the data.</summary>
    public event Action<int, int>? OnItemNeedRefresh;

    /// <summary>Takes the views as they are now.</summary>
    /// <param name="itemCount">Entries of the data; below 1 for one a view.</param>
    public void Init(int selectedIndex, int itemCount)
    {
        listItem.Clear();
        listItemY.Clear();
        listItemDataIndex.Clear();
        Layout.UpdateAllNow();
        foreach (SceneObject item in itemRoot.Object.Children)
        {
            if (!item.Active || !item.Exists()) continue;
            listItem.Add(item.Rect);
            listItemY.Add(item.Rect.AnchoredPosition.Y);
            listItemDataIndex.Add(-1);
        }
        useExternalDataCount = itemCount > 0;
        dataCount = useExternalDataCount ? itemCount : listItem.Count;
        ResetVirtualState();
        SetIndex(selectedIndex, true, false);
    }

    public void SetIndex(int index, bool instant, bool notify)
    {
        if (!instant) FinishSnap();
        int target = ClampIndex(index);
        snapTween?.Kill();
        virtualTransition = default;
        if (!instant)
        {
            SnapTo(target, notify && target != currentIndex);
            return;
        }
        bool changed = target != currentIndex;
        currentIndex = target;
        position = target;
        ResetVirtualState();
        ApplyLayout();
        if (changed && notify) OnSelectedIndexChanged?.Invoke(currentIndex);
    }

    public void SetItemStep(float value)
    {
        itemStep = MathF.Max(0, value);
        if (listItem.Count > 0) ApplyLayout();
    }

    public void ResetVirtualState()
    {
        currentVirtualSlot = 0;
        virtualTransition = default;
        for (int i = 0; i < listItemDataIndex.Count; i++) listItemDataIndex[i] = -1;
    }

    protected override void OnDestroy() => snapTween?.Kill();

    private float ResolveItemStep() =>
        itemStep > 0 ? itemStep : Rect.Size.X > 0 ? Rect.Size.X : itemRoot.Size.X > 0 ? itemRoot.Size.X : Screen.Width;

    private int ClampIndex(int index) => Math.Clamp(index, 0, Math.Max(0, dataCount - 1));

    /// <summary>An index beyond the ends: of a loop the other end, else none (-1).</summary>
    private int Wrapped(int index) => isLoop && dataCount > 0 ? (index % dataCount + dataCount) % dataCount : index >= 0 && index < dataCount ? index : -1;

    /// <summary>Where a neighbour is looked for while nothing moves.</summary>
    private int DefaultDirection => isLoop || currentIndex < dataCount - 1 ? 1 : -1;

    private void ApplyLayout()
    {
        float step = ResolveItemStep();
        if (!IsVirtualMode)
        {
            for (int i = 0; i < listItem.Count; i++) Place(i, step * (i - position));
            return;
        }
        if (virtualTransition.isActive)
        {
            ApplyTransition(step);
            return;
        }
        float away = position - currentIndex;
        int direction = MathF.Abs(away) < 0.001f ? DefaultDirection : MathF.Sign(away), other = 1 - currentVirtualSlot;
        RefreshItemData(currentVirtualSlot, currentIndex);
        RefreshItemData(other, Wrapped(currentIndex + direction));
        Place(currentVirtualSlot, -away * step);
        Place(other, direction * step * 10);
    }

    private void ApplyTransition(float step)
    {
        VirtualTransition move = virtualTransition;
        float away = position - move.fromIndex;
        Place(move.fromSlot, -away * step);
        Place(move.toSlot, Wrapped(currentIndex + move.direction) < 0 ? move.direction * step * 10 : (move.direction - away) * step);
    }

    private void Place(int slot, float x) => listItem[slot].AnchoredPosition = new Vector2(x, listItemY[slot]);

    private void RefreshItemData(int slot, int dataIndex)
    {
        if (listItemDataIndex[slot] == dataIndex) return;
        listItemDataIndex[slot] = dataIndex;
        if (dataIndex >= 0) OnItemNeedRefresh?.Invoke(slot, dataIndex);
    }

    /// <summary>Lets the second view come in from the side on which the target lies.</summary>
    private bool TryPrepareVirtualTransition(int target)
    {
        bool rests = MathF.Abs(position - currentIndex) <= 1e-6f * MathF.Max(MathF.Abs(position), MathF.Abs(currentIndex));
        if (!IsVirtualMode || target == currentIndex && rests) return false;
        int direction = !rests ? MathF.Sign(position - currentIndex)
            : target == currentIndex ? DefaultDirection
            : isLoop && currentIndex == dataCount - 1 && target == 0 ? 1
            : isLoop && currentIndex == 0 && target == dataCount - 1 ? -1
            : Math.Sign(target - currentIndex);
        if (virtualTransition is { isActive: true } now && now.fromIndex == currentIndex && now.toIndex == target && now.direction == direction) return true;
        virtualTransition = new VirtualTransition(true, currentIndex, target, direction, currentVirtualSlot, 1 - currentVirtualSlot);
        RefreshItemData(virtualTransition.fromSlot, currentIndex);
        RefreshItemData(virtualTransition.toSlot, Wrapped(currentIndex + direction));
        return true;
    }

    private void SnapTo(int target, bool notify)
    {
        target = ClampIndex(target);
        bool moves = TryPrepareVirtualTransition(target) && target != currentIndex;
        // A loop runs on over its end instead of back through all.
        float end = moves ? virtualTransition.fromIndex + virtualTransition.direction : target;
        snapTween?.Kill();
        snapTween = Tween.Value(position, end, snapDuration, value =>
        {
            position = value;
            ApplyLayout();
        }).WithEase(snapEase).WithTarget(this).OnComplete(() =>
        {
            if (moves) currentVirtualSlot = virtualTransition.toSlot;
            currentIndex = target;
            position = target;
            virtualTransition = default;
            ApplyLayout();
            if (notify) OnSelectedIndexChanged?.Invoke(currentIndex);
        });
    }

    private void FinishSnap() => snapTween?.Complete();
}
