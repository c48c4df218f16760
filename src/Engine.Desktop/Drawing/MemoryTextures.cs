using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Textures in plain memory, for drawing without a graphics card.</summary>
internal sealed class MemoryTextures : ITextureStore
{
    private readonly Dictionary<int, Texture> textures = [];
    private int last;

    public int LargestSide => 4096;

    /// <summary>Changing between textures costs nothing here, and a texture each leaves no gaps.</summary>
    public int PageSide { get; init; }

    public Texture this[int texture] => textures[texture];

    public int Create(int width, int height)
    {
        textures[++last] = new Texture(width, height, new NativeBuffer<uint>(width * height));
        return last;
    }

    public void Write(int texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        Texture target = textures[texture];
        for (int row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(target.Pixels.Span[((y + row) * target.Width + x)..]);
    }

    public void Delete(int texture)
    {
        if (textures.Remove(texture, out Texture? gone)) gone.Pixels.Dispose();
    }

    public sealed record Texture(int Width, int Height, NativeBuffer<uint> Pixels);
}
