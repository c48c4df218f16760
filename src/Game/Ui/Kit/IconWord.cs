namespace HammerHatch.Ui;

/// <summary>Keeps an icon and the word behind it centred together on a button, in every language.</summary>
public sealed class IconWord : Component, ILateUpdate
{
    private string? placed;

    public required Image Icon { get; init; }

    public required Label Word { get; init; }

    /// <summary>Pixels between the two.</summary>
    public float Gap { get; init; } = 16;

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        if (placed == Word.Text) return;
        placed = Word.Text;
        float icon = Icon.Rect.Size.X, word = MathF.Min(Word.PreferredWidth, Word.Rect.Size.X);
        float left = MathF.Max(20, (Rect.Size.X - icon - Gap - word) / 2);
        Icon.Rect.AnchoredPosition = new Vector2(left + icon / 2, Icon.Rect.AnchoredPosition.Y);
        Word.Rect.AnchoredPosition = new Vector2(left + icon + Gap + word / 2, Word.Rect.AnchoredPosition.Y);
    }
}
