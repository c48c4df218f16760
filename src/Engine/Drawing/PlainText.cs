namespace HammerHatch.Engine.Drawing;

/// <summary>One line of <see cref="PlainText"/>.</summary>
/// <param name="Text">A single line; what does not fit is broken.</param>
/// <param name="Size">Height of the letters in units.</param>
/// <param name="Color">Their colour.</param>
public readonly record struct PlainLine(string Text, float Size, Rgba Color);

/// <summary>
/// Lines of text in whatever font the system has, as one picture: for messages that must appear when fonts and assets cannot be had.
/// </summary>
public sealed class PlainText(float width, float height, float lineHeight, IReadOnlyList<PlainLine> lines) : Picture(width, height)
{
    public IReadOnlyList<PlainLine> Lines { get; } = lines;

    /// <summary>Distance of two lines in units.</summary>
    public float LineHeight { get; } = lineHeight;
}
