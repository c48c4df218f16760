namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Textures in plain memory, for drawing without a display.</summary>
internal sealed class MemoryTextures : ITextureStore
{
    private readonly Dictionary<int, Texture> textures = [];
    private int last;

    public int LargestSide => 4096;

    public Texture this[int texture] => textures[texture];

    public int Create(int width, int height)
    {
        textures[++last] = new Texture(width, height, new uint[width * height]);
        return last;
    }

    public void Write(int texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        Texture target = textures[texture];
        for (int row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(target.Pixels.AsSpan((y + row) * target.Width + x));
    }

    public void Delete(int texture) => textures.Remove(texture);

    public sealed record Texture(int Width, int Height, uint[] Pixels);
}
