using HammerHatch.Engine.Animation;

namespace HammerHatch.Assets;

/// <summary>The figures and clips of the program. Templates are built in one go, so they are at hand without waiting.</summary>
public static class GamePuppets
{
    private static PuppetLibrary? library;

    /// <summary>Set once when the content is found.</summary>
    public static PuppetLibrary Library
    {
        get => library ?? throw new InvalidOperationException("No figures yet: the asset sources are added first.");
        set => library = value;
    }

    /// <summary>A clip by its address; null where there is none, and while no content is there.</summary>
    public static AnimationClip? FindClip(string? address) => string.IsNullOrEmpty(address) ? null : library?.FindClip(address);

    /// <summary>Whether clips can be asked for.</summary>
    public static bool IsReady => library != null;
}
