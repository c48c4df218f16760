using Raylib_cs;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Textures on the graphics card. Needs an open window; main thread only.</summary>
internal sealed unsafe class GpuTextures : ITextureStore
{
    /// <summary>All cards that offer the shader's language version have at least this.</summary>
    public int LargestSide => 4096;

    public int Create(int width, int height)
    {
        uint id = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        if (id == 0) throw new InvalidOperationException($"The graphics card gives no texture of {width} x {height}.");
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        return (int)id;
    }

    public void Write(int texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        fixed (uint* first = pixels) Rlgl.UpdateTexture((uint)texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, first);
    }

    public void Delete(int texture) => Rlgl.UnloadTexture((uint)texture);
}
