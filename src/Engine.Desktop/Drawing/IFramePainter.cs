using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Brings frames into an open window. Main thread only.</summary>
internal interface IFramePainter : IDisposable
{
    ITextureStore Textures { get; }

    /// <summary>Calls that the last frame took.</summary>
    int DrawCalls { get; }

    /// <param name="area">The virtual rectangle that is shown.</param>
    /// <param name="place">Where it stands in the window.</param>
    /// <param name="around">What fills the rest of the window.</param>
    void Draw(QuadMesh mesh, in Box area, in WindowFit place, Rgba around);

    /// <summary>What was drawn there since the last frame was shown.</summary>
    SKBitmap Read(in WindowFit place);

    /// <summary>Shows what was drawn.</summary>
    void Show();
}
