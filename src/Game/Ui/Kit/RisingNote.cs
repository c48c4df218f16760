namespace HammerHatch.Ui;

/// <summary>Lets a note rise from where it was made, sway and fade, again and again.</summary>
public sealed class RisingNote : Component, IFrameUpdate
{
    private const float Round = 2.8f, Way = 110, Sway = 16;

    private float time;

    public required Image Note { get; init; }

    public required Vector2 From { get; init; }

    /// <summary>Share of a round by which it comes later than others.</summary>
    public float Delay { get; init; }

    public void FrameUpdate()
    {
        time += Time.UnscaledDelta;
        float way = (time / Round + 1 - Delay) % 1;
        Rect.AnchoredPosition = From + new Vector2(Sway * MathF.Sin(way * MathF.Tau), Way * way);
        Note.Color = Note.Color.WithAlpha(MathF.Min(1, 4 * MathF.Min(way, 1 - way)));
    }

    public static void AddTo(SceneObject parent, float x, float y, float size, float delay)
    {
        Image note = parent.Icon("note", "bullet_0010_note", x, y, size);
        note.Object.Add(new RisingNote { Note = note, From = note.Rect.AnchoredPosition, Delay = delay });
    }
}
