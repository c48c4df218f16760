using HammerHatch.Core;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;
using HammerHatch.Ui.Kit;

namespace HammerHatch.Assets;

/// <summary>Puts everything that lies in the content folder into the catalogue, by address.</summary>
public static class GameAssetSources
{
    /// <param name="contentFolder">Holds "art", "sounds", "music" and "text".</param>
    /// <returns>The drawings, for whoever needs their parts.</returns>
    public static ArtLibrary AddTo(EngineRuntime runtime, string contentFolder)
    {
        var art = new ArtLibrary(Path.Combine(contentFolder, "art"));
        KitArt.Library = art;
        var sprites = new SpriteSource(art);
        GameSprites.AddTo(sprites, art);
        runtime.Assets.AddSource(sprites);
        runtime.Assets.AddSource(new AudioClipSource(new SoundLibrary(contentFolder)));
        runtime.Assets.AddSource(new LanguagePackSource(Path.Combine(contentFolder, "text")));
        runtime.Assets.AddSource(new FontSource());
        return art;
    }
}
