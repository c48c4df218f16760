namespace HammerHatch.Ui;

/// <summary>Keeps an icon and the word behind it centred together, in every language and whatever is set. A word too long for the rest shrinks.</summary>
public sealed class IconWord : Component, ILateUpdate
{
    private string? placed;
    private bool hadIcon;
    private float placedIn;

    public required Image Icon { get; init; }

    public required Label Word { get; init; }

    /// <summary>Pixels between the two.</summary>
    public float Gap { get; init; } = 16;

    /// <summary>Pixels that stay free at both ends.</summary>
    public float Margin { get; init; } = 30;

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        float width = Rect.Size.X;
        if (placed == Word.Text && hadIcon == Icon.Enabled && placedIn == width) return;
        (placed, hadIcon, placedIn) = (Word.Text, Icon.Enabled, width);
        float icon = Icon.Enabled ? Icon.Rect.Size.X + Gap : 0, room = width - 2 * Margin - icon, word = MathF.Min(Word.PreferredWidth, room);
        float left = (width - icon - word) / 2;
        Icon.Rect.AnchoredPosition = Icon.Rect.AnchoredPosition with { X = left + Icon.Rect.Size.X / 2 };
        Word.Rect.SetSize(Word.Rect.Size with { X = room });
        Word.Rect.AnchoredPosition = Word.Rect.AnchoredPosition with { X = left + icon + word / 2 };
    }
}
