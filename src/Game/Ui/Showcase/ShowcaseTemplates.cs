using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;

namespace HammerHatch.Ui;

public static class ShowcaseTemplates
{
    /// <summary>World units that the stages lie below the battlefield, with which they share a layer.</summary>
    private const float Depth = 1000;

    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add("ui_showcase", () =>
        {
            var root = new SceneObject("ui_showcase");
            root.Transform.LocalPosition = new Vector3(0, -Depth, 0);
            return root;
        });
        shelf.Add("showcase_rig", Rig);
    }

    /// <summary>The ground of the room lies at the lower edge of the picture, a little above it.</summary>
    private static SceneObject Rig()
    {
        var root = new SceneObject("showcase_rig");
        SceneObject eye = root.AddChild("camera_ui_showcase"), room = root.AddChild("room");
        eye.Transform.LocalPosition = new Vector3(0, 0, -10);
        eye.Add(new Camera { OrthographicSize = 1.75f, Enabled = false });
        room.Transform.LocalPosition = new Vector3(0, -1.5f, 0);
        return root;
    }
}
