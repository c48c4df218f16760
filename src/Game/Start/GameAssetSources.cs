/*
 * Builds the game's content from a folder and hands each kind of asset to the runtime's catalogue
 * as a source. The short overload reads drawings and tables itself; GameProgram instead passes in
 * those that GameReading has loaded on other threads. Both end in the same method, which creates
 * the shared libraries first, then adds the sources and returns the content.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Start;

/// <summary>Puts everything that lies in the content folder into the catalogue, by address.</summary>
public static class GameAssetSources
{
    public static GameContent AddTo(EngineRuntime runtime, string contentFolder) =>
        AddTo(runtime, new ContentFolder(contentFolder), new ArtLibrary(Path.Combine(contentFolder, "art")), GameTables.Read(contentFolder));

    /// <summary>The same with drawings and tables that were read before.</summary>
    public static GameContent AddTo(EngineRuntime runtime, ContentFolder files, ArtLibrary art, DataSet tables)
    {
        string In(string subject) => files.PathOf(subject);
        var puppets = new PuppetLibrary(art, new ClipLibrary(In("anim")));
        GamePuppets.Library = puppets;
        var sprites = new SpriteSource(art);
        GameSprites.AddTo(sprites, art);
        var content = new GameContent(art, new EffectDrawings(art), puppets, tables, Modules.CreateShelf(), runtime.Assets);

        // EnterFirstScene adds the build's extra modules before it calls this method, so they are
        // already known when the shelf is created and Modules.AddContent runs.
        runtime.Assets.AddSource(content.Templates);
        Modules.AddContent(content);
        runtime.Assets.AddSource(sprites);
        runtime.Assets.AddSource(content.Tables);
        runtime.Assets.AddSource(puppets);
        runtime.Assets.AddSource(new AudioClipSource(new SoundLibrary(files.Root)));
        runtime.Assets.AddSource(new LanguagePackSource(In("text")));
        runtime.Assets.AddSource(new FontSource());
        runtime.Assets.AddSource(new TextFileSource(In("config"), "*.txt"));
        return content;
    }
}
