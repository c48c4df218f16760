namespace HammerHatch.Engine.Drawing;

/// <summary>The virtual screen: everything is laid out for this size, and the window shows it scaled, with bars at the sides or top.</summary>
public static class Screen
{
    public const int Width = 1080;
    public const int Height = 1920;

    /// <summary>Dots per inch that the game is told: those of a phone, whatever the monitor.</summary>
    public const float Dpi = 400;
}
