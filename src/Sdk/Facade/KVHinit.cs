using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Sdk;

/// <summary>Short hints of the SDK. Rows are used again; there are as many as were ever seen at once.</summary>
public sealed class KVHinit : Component
{
    /// <summary>Rows that are seen together stand below each other.</summary>
    private const float RowStep = 112;

    private readonly List<SceneObject> m_Rows = [];

    public required Func<SceneObject> Template { get; init; }

    /// <summary>A plate with a line of text.</summary>
    public static SceneObject Row()
    {
        SceneObject row = SceneObject.Ui(KVDText.ToastRow);
        row.Rect.Place(120, 1180, 840, 100);
        row.Add(new CanvasGroup { BlocksInput = false });
        row.Plate("plate", "plate_dark", 0, 0, 840, 100).CatchesTouches = false;
        row.Title(KVDText.ToastText, Words.Plain(), 420, 50, 780, 34);
        return row;
    }

    public void ShowUI(string text)
    {
        Object.Active = true;
        SceneObject? row = m_Rows.Find(free => !free.Active);
        if (row == null)
        {
            row = Template();
            row.Active = false;
            row.Rect.AnchoredPosition -= new Vector2(0, RowStep * m_Rows.Count);
            row.Add(new KVToastAnimation());
            Object.AddChild(row);
            m_Rows.Add(row);
        }
        row.At(KVDText.ToastText)!.Get<Label>()!.Text = text;
        row.Active = true;
    }
}

/// <summary>Lets a hint rise and fade, also while the game stands still.</summary>
public sealed class KVToastAnimation : Component
{
    private Vector2 m_StartPosition;
    private Routine? playing;

    public float m_MoveDistance { get; init; } = 120;

    public float m_Duration { get; init; } = 2;

    protected override void OnEnable()
    {
        m_StartPosition = Rect.AnchoredPosition;
        Object.Get<CanvasGroup>()!.Alpha = 1;
        playing?.Stop();
        playing = StartRoutine(Play());
    }

    public IEnumerator<RoutineWait> Play()
    {
        float elapsed = 0;
        while (elapsed < m_Duration)
        {
            elapsed += Time.UnscaledDelta;
            float t = EaseCurves.SmoothStep(Math.Clamp(elapsed / m_Duration, 0, 1));
            Rect.AnchoredPosition = m_StartPosition + new Vector2(0, t * m_MoveDistance);
            Object.Get<CanvasGroup>()!.Alpha = 1 - t;
            yield return RoutineWait.NextFrame;
        }
        Rect.AnchoredPosition = m_StartPosition;
        Object.Active = false;
    }
}
