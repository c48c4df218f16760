using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Objects;
using HammerHatch.Ui;
using HammerHatch.Ui.Kit;

namespace HammerHatch.Home;

/// <summary>Templates of the pages at home.</summary>
public static class HomeTemplates
{
    public static void AddTo(TemplateShelf shelf) => shelf.Add("ui_mode_home", ModeHome);

    private static SceneObject ModeHome()
    {
        SceneObject root = FrameKit.Screen("ui_mode_home");
        root.Layer("inactive").Active = false;
        root.Layer("active");
        root.Add(new UIModeHome());
        return root;
    }
}

/// <summary>Holds the pages at home and shows the chosen one. There are none yet.</summary>
public sealed class UIModeHome : UIMode;
