using HammerHatch.Engine.Drawing;
using HammerHatch.Game.Tests.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>A running program with the whole user interface and templates that the test makes up.</summary>
public class UiGame : TestAssets
{
    private static readonly ArtLibrary Art = new(Path.Combine(Repository.Content, "art"));

    public UiGame()
    {
        KitArt.Library = Art;
        Root = UiRoot.Build();
        Scenes.Active.Add(Root);
        Main = Root.Get<UIMain>()!;
        Main.OnInit();
        Frames(1);
        TakeLog();
    }

    public SceneObject Root { get; }

    public UIMain Main { get; }

    /// <summary>Registers a template with a component on its root.</summary>
    public void PutUi<T>(string address, Func<T> component) where T : Component => Put(address, new Engine.Assets.Template(address, () =>
    {
        SceneObject root = SceneObject.Ui(address + "_template");
        root.Rect.Stretch();
        root.Add(new Image());
        root.Add(component());
        return root;
    }));

    /// <summary>Names of the pages that a group holds, without the panels that swallow touches.</summary>
    public string PagesIn(string group) =>
        string.Join(' ', Root.At(group)!.Children.Where(page => page.Exists() && page.Name != UIInputBlocker.BlockerName).Select(page => page.Name));

    /// <summary>Everything below the user interface that exists, without the panels that swallow touches, one a layer.</summary>
    public string[] Objects() => [.. Root.FindAllObjects().Where(thing => thing.Exists() && thing.Name != UIInputBlocker.BlockerName).Select(thing => thing.Path).Order(StringComparer.Ordinal)];
}

internal static class ObjectWalk
{
    public static IEnumerable<SceneObject> FindAllObjects(this SceneObject root) => root.Children.SelectMany(FindAllObjects).Prepend(root);
}
