using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>
/// A picture that can paint itself. The atlas asks it at the scale at which it is shown; painting may happen on any thread.
/// </summary>
internal interface IPaintable
{
    /// <summary>What is really painted, in the picture's own units (0,0 to its width and height), strokes included.</summary>
    SKRect Bounds { get; }

    /// <summary>Paints in the picture's own units; the canvas is scaled already.</summary>
    void Paint(SKCanvas canvas);
}
