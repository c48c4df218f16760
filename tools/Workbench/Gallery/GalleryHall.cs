/*
 * Holds a runtime with the game's content and shows one gallery page at a time in it. The
 * constructor loads the content, tables and texts and ties the arrow keys to the input phase, so a
 * page can rely on all of that when Open builds it. Open replaces the page shown and remembers its
 * index, from which Turn goes on. Dispose quits the runtime.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery;

/// <summary>Shows one page of the gallery at a time; two arrows and the arrow keys turn it over.</summary>
internal sealed class GalleryHall : IDisposable
{
    public const float RoomHeight = 1600;

    /// <summary>
    /// False sorts before true, so "parade" comes first and the others follow by ordinal name. The
    /// first place matters, because Open falls back to it.
    /// </summary>
    public static readonly IGalleryPage[] Pages =
        [.. Implementations.Of<IGalleryPage>().OrderBy(page => page.Name != "parade").ThenBy(page => page.Name, StringComparer.Ordinal)];

    private readonly GameContent content;
    private readonly SceneObject wall = SceneObject.Ui("gallery");
    private SceneObject? shown;
    private int index;

    public GalleryHall()
    {
        content = GameAssetSources.AddTo(Runtime, ContentFolder.Find().Root);
        foreach (string table in (string[])["all_rarity", "all_item"]) content.Tables.Find<GameDataBootstrapAsset>(table)?.InitializeRuntime();
        LocalizationControl.InitializeRuntimeLocalization();
        // The wait steps the runtime instead of blocking, so frames go on while the texts load.
        Task<bool> texts = LocalizationResolver.ReloadAsync();
        while (!texts.IsCompleted) Runtime.Step(1 / 60f, draw: false);
        wall.Add(new Canvas());
        Scenes.Active.Add(wall);
        Runtime.OnPhase(FramePhase.Input, () =>
        {
            if (Runtime.Input.Keys.HasFlag(InputKeys.Right)) Turn(1);
            if (Runtime.Input.Keys.HasFlag(InputKeys.Left)) Turn(-1);
        });
    }

    public EngineRuntime Runtime { get; } = new();

    public void Open(string name)
    {
        // FindIndex gives -1 for an empty or unknown name, which Max turns into the first page.
        index = Math.Max(0, Array.FindIndex(Pages, page => page.Name == name));
        shown?.Destroy();
        shown = FrameKit.Screen(Pages[index].Name);
        shown.Backdrop();
        // The room spans y 140 to 1740, which leaves the title above it and the arrows below.
        Pages[index].Build(shown.Box("room", 0, 140, 1080, RoomHeight), content);
        shown.Ribbon(Words.Plain(Pages[index].Name), 540, 20);
        shown.RoundButton("btn_last", "icon_glyph_back", 80, 1830, 112, () => Turn(-1), 0.46f);
        shown.RoundButton("btn_next", "icon_glyph_back", 1000, 1830, 112, () => Turn(1), 0.46f, mirrored: true);
        wall.AddChild(shown);
    }

    public void Dispose() => Runtime.Quit();

    /// <summary>
    /// Adding the length keeps the remainder from going negative: with 20 pages, one step back from
    /// page 0 gives (0 - 1 + 20) % 20 = 19.
    /// </summary>
    private void Turn(int by) => Open(Pages[(index + by + Pages.Length) % Pages.Length].Name);
}
