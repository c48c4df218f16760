using HammerHatch.Battle.Units;
using HammerHatch.Core;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;
using HammerHatch.Ui.Kit;

namespace HammerHatch.Assets;

/// <summary>Puts everything that lies in the content folder into the catalogue, by address.</summary>
public static class GameAssetSources
{
    /// <param name="contentFolder">Holds "art", "anim", "sounds", "music" and "text".</param>
    /// <returns>The drawings, for whoever needs their parts.</returns>
    public static ArtLibrary AddTo(EngineRuntime runtime, string contentFolder)
    {
        var art = new ArtLibrary(Path.Combine(contentFolder, "art"));
        KitArt.Library = art;
        var clips = new ClipLibrary(Path.Combine(contentFolder, "anim"));
        MotionKit.Library = clips;
        GamePuppets.Library = new PuppetLibrary(art, clips);
        var sprites = new SpriteSource(art);
        GameSprites.AddTo(sprites, art);
        runtime.Assets.AddSource(sprites);
        runtime.Assets.AddSource(new AudioClipSource(new SoundLibrary(contentFolder)));
        runtime.Assets.AddSource(new LanguagePackSource(Path.Combine(contentFolder, "text")));
        runtime.Assets.AddSource(new FontSource());
        runtime.Assets.AddSource(GameTemplates.CreateShelf());
        runtime.Assets.AddSource(new UnitTemplates());
        return art;
    }
}
