using System.Runtime.CompilerServices;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Check;

/// <summary>What a content folder holds, read once for all checks, and put together as the game does it.</summary>
internal sealed class CheckedGame
{
    private static readonly ConditionalWeakTable<ContentFolder, CheckedGame> Known = [];
    private readonly Lazy<DataSet> tables;
    private readonly Lazy<(GameContent Content, AssetCatalog Assets)> game;

    private CheckedGame(ContentFolder folder)
    {
        tables = new(() => GameTables.Read(folder, checksValues: true));
        game = new(() =>
        {
            var runtime = new EngineRuntime();
            var art = new ArtLibrary(folder.PathOf("art"));
            KitArt.Library = art;
            return (GameAssetSources.AddTo(runtime, folder, art, tables.Value), runtime.Assets);
        });
    }

    public static CheckedGame Of(ContentFolder folder) => Known.GetValue(folder, static folder => new CheckedGame(folder));

    public DataSet Tables => tables.Value;

    public GameContent Content => game.Value.Content;

    /// <summary>Whether the game finds a drawing, a template, a sound or a row by that address.</summary>
    public bool Has(string address) => game.Value.Assets.Has(address);
}
