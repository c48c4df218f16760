using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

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
        KitArt.Library = art;
        var clips = new ClipLibrary(In("anim"));
        MotionKit.Library = clips;
        var puppets = new PuppetLibrary(art, clips);
        GamePuppets.Library = puppets;
        var content = new GameContent(art, new EffectDrawings(art), puppets, tables, Modules.CreateShelf());
        Modules.AddContent(content);
        var sprites = new SpriteSource(art);
        GameSprites.AddTo(sprites, art);

        runtime.Assets.AddSource(content.Templates);
        runtime.Assets.AddSource(new UnitTemplates());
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
