namespace HammerHatch.Engine.Runtime;

/// <summary>The one folder into which the program writes what outlives it: saves, preferences, reports.</summary>
public static class DataFolder
{
    private const string Name = "HammerHatch";
    private static string? chosen, made;
    private static FileStream? hold;

    /// <summary>The folder, made when it is first asked for. Tests and tools set another one before anything is read.</summary>
    public static string Path
    {
        get => made ??= Directory.CreateDirectory(chosen ?? System.IO.Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), Name)).FullName;
        set => (chosen, made) = (value, null);
    }

    /// <summary>Whether another program holds the folder: what this one wrote would undo the other's work.</summary>
    public static bool IsTaken { get; private set; }

    /// <summary>Keeps other programs away until <see cref="Release"/>. The system lets go of the folder too when the program dies.</summary>
    public static void Hold()
    {
        Release();
        try { hold = new FileStream(File("lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException exception) when (IsSharingViolation(exception)) { IsTaken = true; }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The data folder cannot be kept from other programs: {exception.Message}");
        }
    }

    public static void Release()
    {
        hold?.Dispose();
        hold = null;
        IsTaken = false;
    }

    /// <summary>The system's own numbers: Windows, Linux, macOS.</summary>
    private static bool IsSharingViolation(IOException exception) => exception.HResult is unchecked((int)0x80070020) or 11 or 35;

    /// <summary>A path below the folder; the name may hold subfolders.</summary>
    public static string File(string name) => System.IO.Path.Combine(Path, name);
}
