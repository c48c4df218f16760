using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>How much room something wants along one axis, in pixels.</summary>
/// <param name="Min">It is never made smaller.</param>
/// <param name="Preferred">What it takes where there is room.</param>
/// <param name="Flexible">Share of the room that is left over, in proportion to its neighbours'.</param>
public readonly record struct LayoutWish(float Min, float Preferred, float Flexible)
{
    /// <summary>The larger of each.</summary>
    public LayoutWish Join(in LayoutWish o) => new(MathF.Max(Min, o.Min), MathF.Max(Preferred, o.Preferred), MathF.Max(Flexible, o.Flexible));

    /// <summary>
    /// What an object wants along an axis: the numbers of its <see cref="LayoutElement"/>, and for those that are not set, the
    /// most that any of its other components wants. Pictures want nothing.
    /// </summary>
    internal static LayoutWish Of(SceneObject thing, int axis)
    {
        LayoutWish wish = default;
        LayoutElement? element = null;
        for (int i = 0; i < thing.Components.Count; i++)
        {
            if (!thing.Components[i].Enabled) continue;
            if (thing.Components[i] is LayoutElement found) element = found;
            else if (thing.Components[i] is ILayoutWish wishing) wish = wish.Join(wishing.Wish(axis));
        }
        if (element != null) wish = element.Over(wish, axis);
        return wish with { Preferred = MathF.Max(wish.Min, wish.Preferred) };
    }
}

/// <summary>A component that knows how much room it needs.</summary>
public interface ILayoutWish
{
    /// <param name="axis">0 for the width, 1 for the height; the width is settled when the height is asked for.</param>
    LayoutWish Wish(int axis);
}

/// <summary>Tells the layout around an object how large it should be. What is null is left to the object's other components.</summary>
public sealed class LayoutElement : Component
{
    private float? minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight;
    private bool ignore;

    public float? MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float? MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float? PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float? PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public float? FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float? FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    /// <summary>The layout around it neither moves it nor leaves room for it.</summary>
    public bool Ignore { get => ignore; set => Set(ref ignore, value); }

    internal LayoutWish Over(in LayoutWish others, int axis) => axis == 0
        ? new LayoutWish(minWidth ?? others.Min, preferredWidth ?? others.Preferred, flexibleWidth ?? others.Flexible)
        : new LayoutWish(minHeight ?? others.Min, preferredHeight ?? others.Preferred, flexibleHeight ?? others.Flexible);

    protected internal override void OnEnable() => Layout.MarkChanged(Object);

    protected internal override void OnDisable() => Layout.MarkChanged(Object);

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Object != null) Layout.MarkChanged(Object);
    }
}
