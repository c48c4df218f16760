using System.Numerics;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Ui;

/// <summary>
/// Moves a larger content behind a window: by dragging, with the wheel, or by code. It glides on after a drag and springs back
/// from beyond its ends, in unscaled time. It needs a graphic that catches touches, and a <see cref="RectMask"/> to cut the content off.
/// </summary>
/// <remarks>A child that takes a drag first can hand it over by calling the drag methods itself.</remarks>
public sealed class ScrollView : Component, IPointerDrag, IPointerWheel, IFrameUpdate
{
    /// <summary>Speed in pixels a second below which it stands.</summary>
    private const float Standing = 2;

    /// <summary>Share of its speed that is left after a second of gliding.</summary>
    private const float Deceleration = 0.135f;

    private Vector2 dragFrom, contentFrom, lastPosition, glide;
    private bool isDragging, positionKnown;

    /// <summary>What is moved.</summary>
    public RectTransform? Content { get; set; }

    /// <summary>The window; the view's own rectangle unless set.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Can be dragged beyond its ends, with growing resistance, and springs back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Pixels for each step of the wheel.</summary>
    public float WheelStep { get; set; } = 180;

    /// <summary>Speed of the content in pixels a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Raised with <see cref="NormalizedPosition"/> in each frame in which the content moved.</summary>
    public event Action<Vector2>? ValueChanged;

    /// <summary>Where the window stands on its content: 0,0 at the lower left end, 1,1 at the upper right one.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (Content == null) return new Vector2(0, 1);
            (Area window, Area content) = Areas();
            return new Vector2(
                content.Width > window.Width ? (window.X - content.X) / (content.Width - window.Width) : 0,
                content.Height > window.Height ? (window.Y - content.Y) / (content.Height - window.Height) : 1);
        }
        set
        {
            if (Content == null) return;
            (Area window, Area content) = Areas();
            Vector2 room = Vector2.Max(Vector2.Zero, new Vector2(content.Width - window.Width, content.Height - window.Height));
            Vector2 to = new Vector2(window.X, window.Y) - room * value, move = to - new Vector2(content.X, content.Y);
            // A content without room to move rests at its left and upper end.
            if (room.Y == 0) move.Y = window.Top - content.Top;
            Move(move);
            glide = default;
        }
    }

    /// <summary>Place along the height: 1 is the top.</summary>
    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    private RectTransform Window => Viewport ?? Rect;

    /// <summary>Ends all movement, also that of tweens whose target is this view: a finger always wins.</summary>
    public void StopMovement()
    {
        EngineRuntime.Current.Tweens.Kill(this, complete: false);
        Velocity = glide = default;
    }

    public void OnPrepareDrag(PointerEvent e) => StopMovement();

    public void OnBeginDrag(PointerEvent e)
    {
        if (Content == null) return;
        isDragging = true;
        StopMovement();
        dragFrom = Window.ToLocal(e.Position);
        contentFrom = Content.AnchoredPosition;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragging || Content == null) return;
        Vector2 way = Window.ToLocal(e.Position) - dragFrom;
        Move(contentFrom + way - Content.AnchoredPosition);
        Vector2 beyond = Beyond();
        if (beyond == default) return;
        (Area window, _) = Areas();
        Move(Elastic ? beyond - new Vector2(Resist(beyond.X, window.Width), Resist(beyond.Y, window.Height)) : beyond);
    }

    public void OnEndDrag(PointerEvent e) => isDragging = false;

    public void OnWheel(PointerEvent e)
    {
        Vector2 goal = glide + (Vertical ? new Vector2(0, -e.Wheel * WheelStep) : new Vector2(e.Wheel * WheelStep, 0));
        StopMovement();
        glide = goal;
    }

    public void FrameUpdate()
    {
        if (Content == null) return;
        float seconds = Time.UnscaledDelta;
        if (seconds > 0 && !isDragging) Glide(seconds);

        Vector2 now = Content.AnchoredPosition;
        if (isDragging && seconds > 0)
            Velocity = Vector2.Lerp(Velocity, (now - lastPosition) / seconds, 1 - MathF.Exp(-seconds * 25));
        bool moved = positionKnown && now != lastPosition;
        lastPosition = now;
        positionKnown = true;
        if (moved) ValueChanged?.Invoke(NormalizedPosition);
    }

    protected internal override void OnDisable()
    {
        isDragging = positionKnown = false;
        StopMovement();
    }

    private void Glide(float seconds)
    {
        Vector2 beyond = Beyond();
        if (Velocity == default && glide == default && beyond == default) return;
        if (glide != default)
        {
            Vector2 step = glide * (1 - MathF.Exp(-seconds * 18));
            if (glide.LengthSquared() < 1) step = glide;
            glide -= step;
            Move(step);
            // The wheel stops at the ends; only fingers stretch them.
            Vector2 over = Beyond();
            if (over != default && beyond == default)
            {
                Move(over);
                glide = default;
            }
            return;
        }

        if (Velocity != default)
        {
            Velocity *= MathF.Pow(beyond == default ? Deceleration : 1e-8f, seconds);
            if (Velocity.LengthSquared() < Standing * Standing) Velocity = default;
            Move(Velocity * seconds);
            beyond = Beyond();
        }
        if (beyond == default) return;
        if (!Elastic || beyond.LengthSquared() < 0.25f)
        {
            Move(beyond);
            Velocity = default;
        }
        else Move(beyond * (1 - MathF.Exp(-seconds * 14)));
    }

    private void Move(Vector2 by)
    {
        if (!Horizontal) by.X = 0;
        if (!Vertical) by.Y = 0;
        if (by != default) Content!.AnchoredPosition += by;
    }

    /// <summary>The way back to the nearest place at which the content fills the window, or rests at its upper left corner.</summary>
    private Vector2 Beyond()
    {
        (Area window, Area content) = Areas();
        float x = content.Width <= window.Width || content.X > window.X ? window.X - content.X : MathF.Max(0, window.Right - content.Right);
        float y = content.Height <= window.Height || content.Top < window.Top ? window.Top - content.Top : MathF.Min(0, window.Y - content.Y);
        // Sizes are sums of many numbers: a hair's breadth is no distance.
        return new Vector2(Horizontal && MathF.Abs(x) > 0.01f ? x : 0, Vertical && MathF.Abs(y) > 0.01f ? y : 0);
    }

    /// <summary>Window and content, both in the window's local pixels.</summary>
    private (Area Window, Area Content) Areas()
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        Content!.GetWorldCorners(corners);
        Matrix3x2.Invert(Window.WorldMatrix, out Matrix3x2 toWindow);
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        foreach (Vector2 corner in corners)
        {
            Vector2 local = Vector2.Transform(corner, toWindow);
            low = Vector2.Min(low, local);
            high = Vector2.Max(high, local);
        }
        return (Window.LocalRect, new Area(low.X, low.Y, high.X - low.X, high.Y - low.Y));
    }

    /// <summary>How much of a way beyond the end is really gone: ever less, and never as much as the window is long.</summary>
    private static float Resist(float way, float length) => way == 0 ? 0 : way / (1 + MathF.Abs(way) / (0.55f * MathF.Max(length, 1))) * 0.55f;
}
