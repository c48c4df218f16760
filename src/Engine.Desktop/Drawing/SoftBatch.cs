using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>
/// Draws a mesh into memory, with a few threads that share the rows. Pictures lie in memory too. Main thread only; allocates nothing once its
/// threads run.
/// </summary>
internal sealed unsafe class SoftBatch : IDisposable
{
    private const int RowsPerBand = 48;

    /// <summary>More threads cost more to wake than they save.</summary>
    private const int MostHelpers = 3;

    /// <summary>Stands for the next row while there is nothing to draw.</summary>
    private const int Idle = 1 << 30;

    private readonly int helpers = Math.Clamp(Environment.ProcessorCount - 1, 0, MostHelpers);
    private readonly Semaphore begin = new(0, int.MaxValue), end = new(0, int.MaxValue);
    private QuadMesh? mesh;
    private Vector2 origin;
    private uint* pixels;
    private int stride, width, height, next = Idle, left;
    private float scale;
    private uint ground;
    private bool isOver;

    public SoftBatch()
    {
        for (int i = 0; i < helpers; i++) new Thread(Help, 256 * 1024) { IsBackground = true, Name = "drawing" }.Start();
    }

    public MemoryTextures Textures { get; } = new();

    /// <param name="area">The virtual rectangle that fills the picture.</param>
    /// <param name="target">Blue, green, red and a byte that becomes 255, row after row.</param>
    /// <param name="stride">Pixels from one row to the next.</param>
    /// <param name="ground">Colour on which everything stands.</param>
    public void Draw(QuadMesh mesh, in Box area, uint* target, int stride, int width, int height, uint ground)
    {
        pixels = target;
        (this.mesh, this.stride, this.width, this.height, this.ground) = (mesh, stride, width, height, ground);
        (scale, origin, left) = (width / area.Width, new Vector2(area.Left, area.Top), (height + RowsPerBand - 1) / RowsPerBand);
        // From here on helpers take rows, also one that woke up late for the last picture.
        Volatile.Write(ref next, 0);
        if (helpers > 0) begin.Release(helpers);
        if (!DrawBands()) end.WaitOne();
        Volatile.Write(ref next, Idle);
    }

    public void Dispose()
    {
        isOver = true;
        if (helpers > 0) begin.Release(helpers);
    }

    private void Help()
    {
        PixelBand.Warm();
        while (begin.WaitOne() && !isOver)
            if (DrawBands()) end.Release();
    }

    /// <returns>Whether it finished the picture: just one of the threads does.</returns>
    private bool DrawBands()
    {
        bool isLast = false;
        int top;
        while ((top = Interlocked.Add(ref next, RowsPerBand) - RowsPerBand) < height)
        {
            var band = new PixelBand(pixels, stride, width, top, Math.Min(height, top + RowsPerBand), scale, origin);
            band.Fill(ground);
            band.Draw(mesh!, Textures);
            isLast = Interlocked.Decrement(ref left) == 0;
        }
        return isLast;
    }
}
