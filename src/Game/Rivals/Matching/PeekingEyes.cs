namespace HammerHatch.Rivals;

/// <summary>Eyes that follow something, and blink now and then.</summary>
public sealed class PeekingEyes : Component, IFrameUpdate
{
    /// <summary>How far the pupils can roll, in pixels, and how quickly they do.</summary>
    private const float Reach = 9, Quickness = 14;

    private const float BlinkEvery = 2.3f, BlinkSeconds = 0.14f;

    private Vector2 goal, look;
    private Vector2? home;
    private float time;

    public required RectTransform Pupils { get; init; }

    public void LookAt(SceneObject thing)
    {
        Vector3 way = thing.Transform.Position - Transform.Position;
        goal = Reach * Vector2.Normalize(new Vector2(way.X, way.Y));
    }

    public void FrameUpdate()
    {
        time = (time + Time.UnscaledDelta) % BlinkEvery;
        home ??= Pupils.AnchoredPosition;
        look += (goal - look) * MathF.Min(1, Quickness * Time.UnscaledDelta);
        Pupils.AnchoredPosition = home.Value + look;
        Transform.LocalScale = new Vector2(1, time < BlinkSeconds ? 0.12f : 1);
    }
}
