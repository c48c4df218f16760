using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>
/// A picture that can paint itself. The atlas asks it at the scale at which it is shown; painting may happen on any thread.
/// </summary>
internal interface IPaintable
{
    /// <summary>
    /// The area that painting stays within, in the picture's own units (0,0 to its width and height), strokes included.
    /// It may reach beyond the frame. Need not be tight: the atlas trims what stayed empty.
    /// </summary>
    SKRect Bounds { get; }

    /// <summary>
    /// Whether it is only sharp at exactly the size at which it is shown, as letters are. Once its size rests it is then made
    /// anew for the smallest difference, and while it stands upright its frame's upper left corner is moved to a whole pixel of the window.
    /// Letters of one line stay on one base line if their frames have the same upper edge.
    /// </summary>
    bool ExactScale => false;

    /// <summary>
    /// Whether it is cut off at its frame and may fill it up to the edge, so that neighbours join without a seam.
    /// </summary>
    bool FillsFrame => false;

    /// <summary>Paints in the picture's own units; the canvas is scaled already.</summary>
    void Paint(SKCanvas canvas);
}
