using System.Runtime.CompilerServices;

namespace HammerHatch.Game.Tests;

internal static class WorkAtOnce
{
    /// <summary>A test that ends while a worker still has something for the frame loop would wait for it for ever.</summary>
    [ModuleInitializer]
    internal static void Begin() => Worker.IsInline = true;
}
