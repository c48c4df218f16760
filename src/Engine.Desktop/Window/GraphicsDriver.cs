using System.Runtime.InteropServices;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>What draws the window, as its driver calls itself.</summary>
internal static unsafe class GraphicsDriver
{
    /// <summary>Drivers that let the processor do the work of a graphics card.</summary>
    private static readonly string[] WithoutCard = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "GDI Generic", "Software Renderer"];

    /// <summary>Tells <see cref="Device"/> about the open window's driver, and the log if there is no graphics card behind it.</summary>
    public static void Introduce(OpenGl gl)
    {
        Device.Graphics = Marshal.PtrToStringUTF8(gl.GetString(OpenGl.Renderer)) ?? Device.Graphics;
        Device.GraphicsInterface = Marshal.PtrToStringUTF8(gl.GetString(OpenGl.Version)) is { } version ? "OpenGL " + version : Device.GraphicsInterface;
        if (IsWithoutCard(Device.Graphics)) Log.Info($"No graphics card was found: the processor draws the game ({Device.Graphics}).");
    }

    private static bool IsWithoutCard(string renderer) => Array.Exists(WithoutCard, name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
}
