using System.Runtime.CompilerServices;
using HammerHatch.Engine.Desktop.Window;

namespace HammerHatch.Engine.Tests.Drawing;

/// <summary>A test that opens a window; left out where there is neither a display nor Xvfb.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DisplayFactAttribute : FactAttribute
{
    private static readonly Lazy<bool> HasDisplay = new(() => Task.Run(Display.EnsureAsync).Result);

    public DisplayFactAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1) : base(file, line)
    {
        if (!HasDisplay.Value) Skip = "There is neither a display nor Xvfb.";
    }
}
