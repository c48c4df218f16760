using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Tests.Animation;

/// <summary>The game's own drawings and clips, read once for all tests.</summary>
internal static class Figures
{
    public static readonly ArtLibrary Art = new(ContentFolder.Find().PathOf("art"));
    public static readonly ClipLibrary Clips = new(ContentFolder.Find().PathOf("anim"));
    public static readonly PuppetLibrary Puppets = new(Art, Clips);
    public static readonly EffectDrawings Effects = new(Art);
}
