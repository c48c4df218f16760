/*
 * Pairs page addresses with the methods that build their scene trees. The methods are handed over
 * uncalled, so filling the shelf builds no page yet.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>Templates of the pages at home.</summary>
public static class HomeTemplates
{
    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(UIModeHome.Address, ModeHome);
        shelf.Add(UILobby.Address, LobbyTemplates.Build);
        shelf.Add("ui_" + UIFeatureUnlock.PageName, UIFeatureUnlock.Build);
        shelf.Add(UIFeatureCover.Address, UIFeatureCover.Build);
        shelf.Add("ui_" + UIPlot.PageName, UIPlot.Build);
        // The key comes out as "ui_tutorial", the name Build also gives its root; TutSystem asks
        // for the page by the bare PageName.
        shelf.Add("ui_" + UITutorial.PageName, UITutorial.Build);
        shelf.Add("ui_" + UISetting.PageName, SettingTemplates.Settings);
        shelf.Add("ui_" + UILanguage.PageName, SettingTemplates.Languages);
        shelf.Add("ui_" + UITerminal.PageName, UITerminal.Build);
        shelf.Add(PopupRate.Address, PopupRate.Build);
    }

    private static SceneObject ModeHome()
    {
        SceneObject root = FrameKit.Screen(UIModeHome.Address);
        SceneObject inactive = root.Layer("inactive");
        // Off from the start, so a fresh page shows only its "active" layer.
        inactive.Active = false;
        root.Add(new UIModeHome { groupActive = root.Layer("active"), groupInactive = inactive });
        return root;
    }
}
