using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Tests.Animation;

/// <summary>The game's own drawings and clips, read once for all tests.</summary>
internal static class Figures
{
    public static readonly ArtLibrary Art = new(Path.Combine(Content(), "art"));
    public static readonly ClipLibrary Clips = new(Path.Combine(Content(), "anim"));
    public static readonly PuppetLibrary Puppets = new(Art, Clips);
    public static readonly EffectDrawings Effects = new(Art);

    private static string Content()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder != null && !Directory.Exists(Path.Combine(folder, "content", "anim"))) folder = Path.GetDirectoryName(folder);
        return Path.Combine(folder ?? throw new DirectoryNotFoundException("no folder 'content' above the tests"), "content");
    }
}
