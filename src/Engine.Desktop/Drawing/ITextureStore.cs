namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Where the atlas keeps its pixels: on the graphics card, or in memory. Premultiplied blue, green, red and alpha, a byte each.</summary>
internal interface ITextureStore
{
    /// <summary>Longest side of a texture.</summary>
    int LargestSide { get; }

    /// <summary>Side of the textures that small pictures share; 0 where each has its own.</summary>
    int PageSide { get; }

    /// <summary>Makes a texture whose content is undefined; returns its number, which is never 0.</summary>
    int Create(int width, int height);

    /// <summary>Replaces a rectangle; the pixels lie row after row without gaps.</summary>
    void Write(int texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels);

    void Delete(int texture);
}
