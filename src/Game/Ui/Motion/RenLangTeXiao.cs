using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>
/// Lets the rows of a list come in one after the other. What moves is the first child of each row, so that the layout of the rows is
/// not disturbed; it always ends at its place, upright, at full size and opaque.
/// </summary>
public class RenLangTeXiao : Component
{
    private readonly List<SceneObject> cache = [];
    private Routine? playRoutine;
    private CanvasGroup? startMaskCanvasGroup;
    private float startMaskOriginalAlpha = 1;
    private bool isInit, startMaskApplied;

    /// <summary>Holds the rows; the object itself unless it is set.</summary>
    public SceneObject? parent { get; set; }

    public bool playOnEnable { get; init; } = true;

    /// <summary>Where a row comes from, and the seconds of the way.</summary>
    public Vector3 Posvector { get; init; }

    public float Poduration { get; init; } = 0.1f;

    public bool controlPosition { get; init; } = true;

    /// <summary>Degrees by which a row is turned at first.</summary>
    public float Rotvector { get; init; }

    public float Rotduration { get; init; } = 0.25f;

    public bool controlRotation { get; init; } = true;

    public Vector2 Scalvector { get; init; } = Vector2.One;

    public float Sacleduration { get; init; } = 0.25f;

    public bool controlScale { get; init; } = true;

    public bool useCanvasGroupAlpha { get; init; } = true;

    public float alphaStartValue { get; init; }

    public float alphaDuration { get; init; } = 0.25f;

    /// <summary>Seconds before the first row.</summary>
    public float startDelay { get; init; }

    /// <summary>Seconds from one row to the next.</summary>
    public float rowDuration { get; init; } = 0.02f;

    /// <summary>Rows that are switched off come in too.</summary>
    public bool includeinactive { get; init; }

    /// <summary>Uses <see cref="animationCurve"/> instead of the usual one.</summary>
    public bool QuXian { get; init; }

    public Curve? animationCurve { get; set; }

    /// <summary>Rows are hidden until it is their turn, and all of them until the first picture.</summary>
    public bool StarHide { get; init; } = true;

    /// <summary>Leaves out rows that the list around them does not show.</summary>
    public bool scrollViewVisibilityCheck { get; init; }

    /// <summary>Called once, when the last row has come in.</summary>
    public Action? OnFinishCallback { get; set; }

    /// <summary>Plays from the next frame on; until then the list is hidden.</summary>
    public void DoPlayGogo()
    {
        if (!IsActiveAndEnabled) return;
        DoInit();
        KillTeXiao(clearCallback: false);
        ApplyStartMask();
        StartPlay();
    }

    /// <summary>Plays at once, for rows that were just made.</summary>
    public void DoPlayGogoWithoutMask()
    {
        if (!IsActiveAndEnabled) return;
        DoInit();
        KillTeXiao(clearCallback: false);
        Layout.UpdateAllNow();
        CollectAndPrepareTargets();
        playRoutine = StartRoutine(PlayPreparedTargets());
    }

    /// <summary>Shows all rows as they end, and calls nobody.</summary>
    public void DoPlayEnd() => KillTeXiao(clearCallback: true);

    /// <summary>Plays from start to end.</summary>
    public virtual IEnumerator<RoutineWait> DoPlay()
    {
        DoInit();
        yield return RoutineWait.NextFrame;
        if (!IsActiveAndEnabled || !parent.Exists())
        {
            RestoreStartMask();
            yield break;
        }
        Layout.UpdateAllNow();
        CollectAndPrepareTargets();
        RestoreStartMask();
        using IEnumerator<RoutineWait> rows = PlayPreparedTargets();
        while (rows.MoveNext()) yield return rows.Current;
    }

    protected override void OnCreate() => DoInit();

    protected override void OnEnable()
    {
        DoInit();
        if (!playOnEnable) return;
        ApplyStartMask();
        StartPlay();
    }

    protected override void OnDisable() => KillTeXiao(clearCallback: true);

    private void DoInit()
    {
        if (isInit) return;
        isInit = true;
        parent ??= Object;
        if (!QuXian || animationCurve is not { Count: > 0 }) animationCurve = new Curve(new CurveKey(0, 0, 0, 1), new CurveKey(1, 1));
    }

    private void StartPlay()
    {
        if (!IsActiveAndEnabled)
        {
            RestoreStartMask();
            return;
        }
        playRoutine?.Stop();
        playRoutine = StartRoutine(DoPlay());
    }

    private void ApplyStartMask()
    {
        if (!StarHide || !parent.Exists() || startMaskApplied) return;
        startMaskCanvasGroup = parent.GetOrAdd<CanvasGroup>();
        startMaskOriginalAlpha = startMaskCanvasGroup.Alpha;
        startMaskCanvasGroup.Alpha = 0;
        startMaskApplied = true;
    }

    private void RestoreStartMask()
    {
        if (startMaskApplied && startMaskCanvasGroup.Exists()) startMaskCanvasGroup.Alpha = startMaskOriginalAlpha;
        startMaskApplied = false;
    }

    private void CollectAndPrepareTargets()
    {
        cache.Clear();
        if (!parent.Exists()) return;
        ScrollView? list = scrollViewVisibilityCheck ? Object.FindAbove<ScrollView>() : null;
        RectTransform? viewport = list?.Viewport ?? list?.Rect;
        foreach (SceneObject row in parent.Children)
        {
            if (!row.Exists() || row.Children.Count == 0 || viewport != null && !IsInside(row.Rect, viewport)) continue;
            SceneObject target = row.Children[0];
            if (!target.Active && !includeinactive) continue;
            cache.Add(target);
            SetPos(target);
        }
    }

    /// <summary>Whether any of a row shows in a window; one that only touches its edge does not.</summary>
    private static bool IsInside(RectTransform row, RectTransform viewport)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        row.GetWorldCorners(corners);
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        foreach (Vector2 corner in corners)
        {
            Vector2 at = viewport.ToLocal(corner);
            low = Vector2.Min(low, at);
            high = Vector2.Max(high, at);
        }
        Area window = viewport.LocalRect;
        return low.X < window.Right && high.X > window.X && low.Y < window.Top && high.Y > window.Y;
    }

    private void SetPos(SceneObject target)
    {
        Tween.KillAll(target);
        if (controlPosition) target.Transform.LocalPosition = Posvector;
        if (controlRotation) target.Transform.LocalRotation = Rotvector;
        if (controlScale) target.Transform.LocalScale = Scalvector;
        if (useCanvasGroupAlpha) target.GetOrAdd<CanvasGroup>().Alpha = alphaStartValue;
        if (StarHide) target.Active = false;
    }

    private IEnumerator<RoutineWait> PlayPreparedTargets()
    {
        if (startDelay > 0) yield return RoutineWait.ForSeconds(startDelay);
        int last = cache.FindLastIndex(target => target.Exists());
        if (last < 0)
        {
            InvokeFinishCallback();
            yield break;
        }
        for (int i = 0; i < cache.Count && IsActiveAndEnabled; i++)
        {
            if (!cache[i].Exists()) continue;
            MoveY(cache[i], i == last);
            if (i != last && rowDuration > 0) yield return RoutineWait.ForSeconds(rowDuration);
        }
    }

    private void MoveY(SceneObject target, bool needAddFinishCallback)
    {
        Tween.KillAll(target);
        if (StarHide) target.Active = true;
        if (!controlPosition && !controlRotation && !controlScale && !useCanvasGroupAlpha)
        {
            if (needAddFinishCallback) InvokeFinishCallback();
            return;
        }
        Sequence way = Tween.Sequence().WithTarget(target);
        if (controlPosition) way.Insert(0, target.Transform.TweenLocalPosition(Vector3.Zero, Poduration).WithEase(animationCurve));
        if (controlRotation) way.Insert(0, target.Transform.TweenRotation(0, Rotduration).WithEase(animationCurve));
        if (controlScale) way.Insert(0, target.Transform.TweenScale(1, Sacleduration).WithEase(animationCurve));
        if (useCanvasGroupAlpha) way.Insert(0, target.GetOrAdd<CanvasGroup>().TweenAlpha(1, alphaDuration).WithEase(animationCurve));
        if (needAddFinishCallback) way.OnComplete(InvokeFinishCallback);
    }

    private void InvokeFinishCallback()
    {
        Action? callback = OnFinishCallback;
        OnFinishCallback = null;
        callback?.Invoke();
    }

    private void KillTeXiao(bool clearCallback)
    {
        RestoreStartMask();
        playRoutine?.Stop();
        playRoutine = null;
        foreach (SceneObject target in cache)
        {
            if (!target.Exists()) continue;
            Tween.KillAll(target);
            if (controlPosition) target.Transform.LocalPosition = Vector3.Zero;
            if (controlRotation) target.Transform.LocalRotation = 0;
            if (controlScale) target.Transform.LocalScale = Vector2.One;
            if (useCanvasGroupAlpha && target.Get<CanvasGroup>() is { } group) group.Alpha = 1;
            if (StarHide) target.Active = true;
        }
        cache.Clear();
        if (clearCallback) OnFinishCallback = null;
    }
}
