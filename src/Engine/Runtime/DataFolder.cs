namespace HammerHatch.Engine.Runtime;

/// <summary>The one folder into which the program writes what outlives it: saves, preferences, reports.</summary>
public static class DataFolder
{
    private const string Name = "HammerHatch";
    private static string? chosen;

    /// <summary>The folder, made when it is first asked for. Tests and tools set another one before anything is read.</summary>
    public static string Path
    {
        get => chosen ??= Directory.CreateDirectory(System.IO.Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), Name)).FullName;
        set => chosen = Directory.CreateDirectory(value).FullName;
    }

    /// <summary>A path below the folder; the name may hold subfolders.</summary>
    public static string File(string name) => System.IO.Path.Combine(Path, name);
}
