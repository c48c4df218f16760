using System.Runtime.InteropServices;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>What draws the window, as its driver calls itself.</summary>
internal static unsafe class GraphicsDriver
{
    /// <summary>Drivers that let the processor do the work of a graphics card.</summary>
    private static readonly string[] WithoutCard = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "GDI Generic", "Software Renderer"];

    /// <summary>
    /// Whether the system knows of something that may be a graphics card. Only its driver could say for sure, and where there is no card that
    /// driver takes long to load.
    /// </summary>
    public static bool MayHaveCard =>
        !OperatingSystem.IsLinux() || File.Exists("/dev/nvidiactl") || File.Exists("/dev/dxg") || Directory.Exists("/dev/dri") && Directory.EnumerateFiles("/dev/dri", "renderD*").Any();

    /// <summary>Tells <see cref="Device"/> about the open window's driver.</summary>
    /// <returns>Whether there is a graphics card behind it.</returns>
    public static bool Introduce(OpenGl gl)
    {
        Device.Graphics = Marshal.PtrToStringUTF8(gl.GetString(OpenGl.Renderer)) ?? Device.Graphics;
        Device.GraphicsInterface = Marshal.PtrToStringUTF8(gl.GetString(OpenGl.Version)) is { } version ? "OpenGL " + version : Device.GraphicsInterface;
        return !Array.Exists(WithoutCard, static name => Device.Graphics.Contains(name, StringComparison.OrdinalIgnoreCase));
    }
}
