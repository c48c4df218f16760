using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Tests.Drawing;

/// <summary>A test that opens a window; left out where there is neither a display nor Xvfb.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DisplayFactAttribute : FactAttribute
{
    // Tests are found and run in different processes: the one that runs them must start the display.
    private static readonly Lazy<bool> Display = new(() => Task.Run(Desktop.Window.Display.EnsureAsync).Result);

    public DisplayFactAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1) : base(file, line)
    {
        Skip = "There is neither a display nor Xvfb.";
        SkipType = typeof(DisplayFactAttribute);
        SkipUnless = nameof(HasDisplay);
    }

    public static bool HasDisplay => Display.Value;
}
