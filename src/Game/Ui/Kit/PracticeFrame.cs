namespace HammerHatch.Ui;

/// <summary>What the three pages of practice stand in: backdrop, header plate, tabs and cross.</summary>
/// <param name="Root">The whole page.</param>
/// <param name="Pages">Holds the three pages, over the tabs' feet.</param>
/// <param name="Tabs">For dots and locks.</param>
/// <param name="SubTabs">The same tabs for the page that binds them and says which is chosen.</param>
/// <param name="Close">The cross.</param>
public sealed record PracticeFrame(SceneObject Root, SceneObject Pages, SubTabs Tabs, FooterSubTab[] SubTabs, Button Close)
{
    /// <summary>Upper edge of the card under the tabs.</summary>
    public const float CardTop = 220;

    public static PracticeFrame Build(string name, Action close)
    {
        SceneObject root = FrameKit.Screen(name);
        root.Backdrop();
        root.HeaderPlate();
        SubTabs tabs = root.SubTabs("footer_sub", 24, 132, 908, null,
            new SubTab("grow", "feature:grow.name", "icon_feature_grow"), new SubTab("pet", "feature:pet.name", "icon_feature_pet"), new SubTab("spell", "feature:spell.name", "icon_feature_spell"));
        return new PracticeFrame(root, root.Layer("pages"), tabs, [.. Enumerable.Range(0, tabs.Count).Select(tabs.AskOwner)], root.CloseButton(1000, 176, close));
    }
}
