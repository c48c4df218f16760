namespace HammerHatch.Ui;

/// <summary>Keeps a plate as wide as the words on it need, about the same middle, in every language. Words beyond the most shrink.</summary>
public sealed class TextPlate : Component, ILateUpdate
{
    private float placed = -1;

    /// <summary>Its rectangle spans the plate, less a border.</summary>
    public required Label Text { get; init; }

    /// <summary>Pixels of the plate beside the words, both sides together.</summary>
    public required float Around { get; init; }

    public float Least { get; set; }

    public float Most { get; set; } = float.MaxValue;

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        float words = Text.PreferredWidth;
        if (placed == words) return;
        placed = words;
        Rect.SetSize(Rect.Size with { X = Math.Clamp(words + Around, Least, MathF.Max(Least, Most)) });
    }
}
