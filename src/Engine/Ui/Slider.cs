using System.Numerics;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>The way in which a slider's value rises.</summary>
public enum SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

/// <summary>
/// A value between two ends, set by dragging or by code. It moves its handle, and shows how far it is by its fill: an image that
/// is uncovered or grows (<see cref="Image.FillAmount"/>), or any other rectangle by its size.
/// </summary>
public sealed class Slider : Control, IPointerDrag
{
    private float min, max = 1, value;
    private bool wholeNumbers;
    private SliderDirection direction;
    private RectTransform? fill, handle;

    public float Min { get => min; set => Change(ref min, value); }

    public float Max { get => max; set => Change(ref max, value); }

    public bool WholeNumbers { get => wholeNumbers; set => Change(ref wholeNumbers, value); }

    public SliderDirection Direction { get => direction; set => Change(ref direction, value); }

    /// <summary>Shows the value by its length. Its anchors are set inside its parent.</summary>
    public RectTransform? Fill { get => fill; set => Change(ref fill, value); }

    /// <summary>Stands at the value, on its parent's length.</summary>
    public RectTransform? Handle { get => handle; set => Change(ref handle, value); }

    /// <summary>Kept between the ends. Setting another value calls <see cref="ValueChanged"/>.</summary>
    public float Value { get => value; set => SetValue(value, true); }

    /// <summary>The value as a share of the way between the ends.</summary>
    public float Share => max > min ? Math.Clamp((value - min) / (max - min), 0, 1) : 0;

    public event Action<float>? ValueChanged;

    public void SetWithoutNotify(float to) => SetValue(to, false);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (IsPressed) Follow(e.Position);
    }

    void IPointerDrag.OnDrag(PointerEvent e)
    {
        if (IsPressed && CanInteract) Follow(e.Position);
    }

    protected internal override void OnCreate() => Place();

    private void Follow(Vector2 pointer)
    {
        RectTransform track = handle?.Object.Parent?.Rect ?? Rect;
        Area room = track.LocalRect;
        Vector2 at = track.ToLocal(pointer);
        float share = direction < SliderDirection.BottomToTop ? (at.X - room.X) / MathF.Max(room.Width, 1) : (at.Y - room.Y) / MathF.Max(room.Height, 1);
        if (IsReversed) share = 1 - share;
        Value = min + Math.Clamp(share, 0, 1) * (max - min);
    }

    private bool IsReversed => direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    private void SetValue(float to, bool notify)
    {
        if (float.IsNaN(to)) to = min;
        if (wholeNumbers) to = MathF.Round(to);
        to = Math.Clamp(to, min, MathF.Max(min, max));
        if (to == value) return;
        value = to;
        Place();
        if (notify) ValueChanged?.Invoke(value);
    }

    private void Change<T>(ref T field, T to)
    {
        field = to;
        SetValue(value, true);
        Place();
    }

    private void Place()
    {
        float share = Share, from = IsReversed ? 1 - share : 0, to = IsReversed ? 1 : share;
        bool flat = direction < SliderDirection.BottomToTop;
        if (fill != null)
        {
            if (fill.Object.Get<Image>() is { } image)
            {
                image.FillFrom = direction switch
                {
                    SliderDirection.LeftToRight => FillFrom.Left,
                    SliderDirection.RightToLeft => FillFrom.Right,
                    SliderDirection.BottomToTop => FillFrom.Bottom,
                    _ => FillFrom.Top,
                };
                image.FillAmount = share;
            }
            else
            {
                fill.AnchorMin = flat ? new Vector2(from, 0) : new Vector2(0, from);
                fill.AnchorMax = flat ? new Vector2(to, 1) : new Vector2(1, to);
            }
        }
        if (handle != null)
        {
            float at = IsReversed ? 1 - share : share;
            handle.AnchorMin = flat ? handle.AnchorMin with { X = at } : handle.AnchorMin with { Y = at };
            handle.AnchorMax = flat ? handle.AnchorMax with { X = at } : handle.AnchorMax with { Y = at };
        }
    }
}
