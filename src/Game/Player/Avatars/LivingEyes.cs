namespace HammerHatch.Player;

/// <summary>Lets a face look at the pointer, and blink now and then.</summary>
public sealed class LivingEyes : Component, IFrameUpdate
{
    private const float Blink = 0.14f, LookSeconds = 0.12f, FullLookAt = 400;

    private Vector2 look;
    private double nextBlink;
    private int blinks;

    /// <summary>Each stands where it was drawn while it rests.</summary>
    public required RectTransform[] Eyes { get; init; }

    /// <summary>Pixels by which they move at most.</summary>
    public required float Reach { get; init; }

    protected override void OnEnable() => nextBlink = Time.UnscaledNow + 1;

    public void FrameUpdate()
    {
        Vector2 way = (UiSystem.PointerPosition - Rect.ToWorld(Rect.LocalRect.Center)) / FullLookAt;
        Vector2 wanted = Reach * (way.LengthSquared() > 1 ? Vector2.Normalize(way) : way);
        look = Vector2.Lerp(look, wanted, MathF.Min(1, Time.UnscaledDelta / LookSeconds));

        double since = Time.UnscaledNow - nextBlink;
        float open = since is > 0 and < Blink ? MathF.Abs((float)since / Blink * 2 - 1) : 1;
        // Uneven pauses, without a draw from the game's own random source.
        if (since >= Blink) nextBlink = Time.UnscaledNow + 2 + ++blinks * 1.9 % 3;
        foreach (RectTransform eye in Eyes)
        {
            eye.AnchoredPosition = look;
            eye.LocalScale = new Vector2(1, MathF.Max(0.1f, open));
        }
    }
}
