/*
 * Builds the header's look in code. AddTo puts factories for the item and power counters on the
 * shelf, while Fill lays out the bar and hands its empty boxes to UIHeader. Both factories start
 * from Hub, then add the view component that holds the number label.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

public static class HeaderTemplates
{
    private const float Height = 64, ItemWidth = 196, PowerWidth = 212;

    /// <summary>A counter for every item that the header table names.</summary>
    public static void AddTo(TemplateShelf shelf, DataSet tables)
    {
        // CollectHeaderItems turns the legacy scrap name into the hammer and drops empty names;
        // Distinct then keeps an item that several headers share from being added twice.
        foreach (string item in tables.All.OfType<HeaderData>().SelectMany(HeaderControl.CollectHeaderItems).Distinct(StringComparer.Ordinal))
            shelf.Add(UIHeader.HubPrefix + item, () => ItemHub(item));
        shelf.Add(UIHeader.ProfilePrefabName, PowerHub);
    }

    /// <summary>Makes a layer of the screen the header.</summary>
    public static void Fill(SceneObject layer)
    {
        SceneObject profile = layer.Box("profile", 28, 20, PowerWidth, Height), hubs = layer.Box("hubs", 260, 20, 796, Height);
        // Three hubs take 3 × 196 + 2 × 20 = 628 of the 796 units; four would need 844.
        hubs.Add(new HorizontalLayout { Spacing = 20, ChildAlign = new(1, 0.5f) });
        SceneObject hidden = layer.Layer("inactive");
        hidden.Active = false;
        layer.Add(new UIHeader { groupHubItem = hubs, groupInactiveHub = hidden, groupProfile = profile });
    }

    private static SceneObject ItemHub(string item)
    {
        (SceneObject root, Label number, Image icon) = Hub(UIHeader.HubPrefix + item, "icon_" + item, ItemWidth);
        // Relies on Hub naming its plate "main"; the power hub gets no button.
        root.At("main")!.MakeButton();
        root.Add(new Canvas());
        root.Add(new HeaderViewHub { textNum = number });
        // Registered under the item's name, which UIItemGainPresenter looks up before it lets
        // icons fly.
        icon.Object.Add(UIDynamicTargetHandler.For(item, UIDynamicTargetType.Item));
        return root;
    }

    private static SceneObject PowerHub()
    {
        (SceneObject root, Label number, _) = Hub(UIHeader.ProfilePrefabName, "icon_feature_lobby", PowerWidth);
        root.Add(new HeaderViewHubPower { textPower = number });
        return root;
    }

    /// <summary>A dark pill with an icon that overlaps it at the left.</summary>
    private static (SceneObject Root, Label Number, Image Icon) Hub(string name, string art, float width)
    {
        SceneObject root = SceneObject.Ui(name);
        root.Rect.SizeDelta = new(width, Height);
        SceneObject main = root.Plate("main", "currency_hub", 0, 0, width, Height, 0.9f).Object;
        Image icon = main.Icon("icon", art, 28, 30, 68);
        // Leaves 104 units for an item's number and 120 for the power, beside the icon.
        Label number = main.Title("text", Words.Plain(), width - 26, 30, width - 92, 30, align: TextAlign.Right);
        number.Shadow = default;
        return (root, number, icon);
    }
}
