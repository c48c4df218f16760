using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>
/// What a second camera sees, for a widget that shows it inside a page. The camera whose <see cref="Camera.Target"/> it is
/// refills <see cref="List"/> in each drawn frame, before the user interface is drawn.
/// </summary>
/// <param name="width">Width of the picture in pixels of its own.</param>
/// <param name="height">Height of the picture in pixels of its own.</param>
public sealed class ViewPicture(int width, int height)
{
    /// <summary>For look-ups and messages.</summary>
    public string Name { get; set; } = "";

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>The quads, in pixels from 0,0 to <see cref="Width"/>,<see cref="Height"/>, y down.</summary>
    public DrawList List { get; } = new(width, height);
}
