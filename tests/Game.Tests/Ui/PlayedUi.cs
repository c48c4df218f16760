/*
 * Builds the interface from the repository's real content for tests that act as a player does. The
 * constructor registers the assets, prepares the tables and the language, creates the managers,
 * and only then builds the root and starts UIMain and the header. Derived tests work through Root
 * and Hand.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>The game's own interface, with its drawings, items and texts, in the hand of a player.</summary>
public class PlayedUi : TestGame
{
    /// <summary>
    /// Static, so the drawings and tables are read once and shared by the tests; changes to them
    /// would carry over.
    /// </summary>
    private static readonly ArtLibrary Art = new(Path.Combine(Repository.Content, "art"));
    private static readonly DataSet Tables = GameTables.Read(Repository.Content);

    public PlayedUi()
    {
        GameAssetSources.AddTo(Runtime, new ContentFolder(Repository.Content), Art, Tables);
        // Single throws if a table is missing or there twice, so a wrong name shows here and not
        // later in a test.
        foreach (string table in new[] { "all_rarity", "all_item", "all_header", "all_ui_dynamic_target", "config_game_button" })
            Tables.All.OfType<GameDataBootstrapAsset>().Single(row => row.Name == table).InitializeRuntime();
        // The items are static state and would otherwise come along from an earlier test.
        ItemSystem.userdata.userItemDict.Clear();
        LocalizationControl.SetRuntimeLanguageOverride(LanguageType.en);
        Complete(LocalizationResolver.ReloadAsync());
        SceneObject managers = Scenes.Create("managers");
        managers.Add<ItemSystem>();
        managers.Add<ToastManager>();
        managers.Add<TooltipManager>();

        Root = UiRoot.Build();
        Scenes.Active.Add(Root);
        Root.Get<UIMain>()!.OnInit();
        Hand = new UiPointer(Runtime);
        Hand.Wait();
        HeaderControl.Init();
        // Throws away what the start has logged, so a test sees only its own messages.
        TakeLog();
    }

    public SceneObject Root { get; }

    public UiPointer Hand { get; }

    /// <summary>What a counter of the header shows; null while it is hidden.</summary>
    public int? Counter(string itemName) => Root.At("header/hubs/header_hub_" + itemName)?.Get<HeaderViewHub>()?.DisplayValue;

    /// <summary>Visible counters from left to right.</summary>
    public string Counters => string.Join(' ', Root.At("header/hubs")!.Children.Where(hub => hub.Exists()).Select(hub => hub.Name[(hub.Name.LastIndexOf('_') + 1)..]));
}
