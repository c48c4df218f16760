namespace HammerHatch.Engine.Drawing;

/// <summary>A picture that is made of pixels while the program runs, and may change. Larger than its pixels it is shown smoothly. Main thread only.</summary>
public sealed class PixelPicture : Picture, IDisposable
{
    private readonly int width;
    private uint[] pixels;

    public PixelPicture(int width, int height) : base(width, height)
    {
        this.width = width;
        pixels = new uint[width * height];
    }

    /// <summary>Raised with the number of a picture whose pixels are others now.</summary>
    public static event Action<int>? Changed;

    /// <summary>Premultiplied, red in the lowest byte, from the upper left corner row after row. Never written again: a change brings new ones.</summary>
    public ReadOnlyMemory<uint> Pixels => pixels;

    /// <summary>Gives every pixel its colour.</summary>
    /// <param name="colorAt">Called with its place; origin lower left, y up.</param>
    public void Draw(Func<int, int, Rgba> colorAt)
    {
        uint[] drawn = new uint[pixels.Length];
        int height = drawn.Length / width;
        for (int i = 0; i < drawn.Length; i++) drawn[i] = colorAt(i % width, height - 1 - i / width).Premultiplied();
        Replace(drawn);
    }

    /// <summary>Lets the pixels go. Its number lives on, and shows nothing.</summary>
    public void Dispose() => Replace([]);

    private void Replace(uint[] by)
    {
        pixels = by;
        Changed?.Invoke(Id);
    }
}
