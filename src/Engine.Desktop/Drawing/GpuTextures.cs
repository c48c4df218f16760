namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Textures on the graphics card. Needs an open window; main thread only.</summary>
internal sealed unsafe class GpuTextures(OpenGl gl) : ITextureStore
{
    /// <summary>All cards that offer the shader's language version have at least this.</summary>
    public int LargestSide => 4096;

    /// <summary>Changing from one texture to another costs as much as drawing dozens of quads.</summary>
    public int PageSide => 2048;

    public int Create(int width, int height)
    {
        uint id;
        gl.GenerateTextures(1, &id);
        if (id == 0) throw new InvalidOperationException($"The graphics card gives no texture of {width} x {height}.");
        gl.BindTexture(OpenGl.Texture2D, id);
        gl.LoadTexture(OpenGl.Texture2D, 0, (int)OpenGl.Rgba8, width, height, 0, OpenGl.Bgra, OpenGl.UnsignedByte, null);
        gl.SetTexture(OpenGl.Texture2D, OpenGl.MinFilter, (int)OpenGl.Linear);
        gl.SetTexture(OpenGl.Texture2D, OpenGl.MagFilter, (int)OpenGl.Linear);
        gl.SetTexture(OpenGl.Texture2D, OpenGl.WrapS, (int)OpenGl.ClampToEdge);
        gl.SetTexture(OpenGl.Texture2D, OpenGl.WrapT, (int)OpenGl.ClampToEdge);
        return (int)id;
    }

    public void Write(int texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        gl.BindTexture(OpenGl.Texture2D, (uint)texture);
        fixed (uint* first = pixels) gl.UpdateTexture(OpenGl.Texture2D, 0, x, y, width, height, OpenGl.Bgra, OpenGl.UnsignedByte, first);
    }

    public void Delete(int texture)
    {
        uint id = (uint)texture;
        gl.DeleteTextures(1, &id);
    }
}
