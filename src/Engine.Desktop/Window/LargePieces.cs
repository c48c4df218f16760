using System.Runtime.InteropServices;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// Has the C library give large pieces of memory back to the system as soon as they are free. Left alone it soon keeps them, apart for each
/// thread that paints: after an hour of play a hundred and fifty megabytes that nobody used.
/// </summary>
internal static partial class LargePieces
{
    private const int SetThreshold = -3, Threshold = 256 * 1024;

    public static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(SetThreshold, Threshold);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, without this habit.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
