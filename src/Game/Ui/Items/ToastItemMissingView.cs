/*
 * Shows a toast with a message, the icon of the missing item and the amount, on a plate that fits
 * its content. Build makes the object tree and hands its parts to the view; the toast arguments
 * then reach Init, which fills in icon and number and lays the row out again.
 */
using System.Globalization;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>The notice that an item is missing, and how many of it.</summary>
public sealed class ToastItemMissingView : ToastCustomView
{
    public required Label messageText { get; init; }

    public required Image imgTarget { get; init; }

    public required Label textNum { get; init; }

    public required HorizontalLayout horizontalLayoutGroup { get; init; }

    public override void Init(UIToastCustomArgs args)
    {
        // Arguments of another type are ignored, and the toast keeps what Build gave it.
        if (args is UIToastItemMissingArgs missing) Init(missing.itemName, missing.num);
    }

    public void Init(string itemName, int num)
    {
        imgTarget.ShowIcon(ItemUtility.GetItemIcon(itemName));
        textNum.Text = "x" + num.ToString(CultureInfo.InvariantCulture);
        // Has to follow the text, because the row's width depends on it: "x1200" needs more room
        // than "x5".
        RefreshLayout();
    }

    public void RefreshLayout()
    {
        Layout.UpdateAllNow();
        Layout.RebuildNow(horizontalLayoutGroup.Rect);
    }

    /// <summary>Called by the motion at its end.</summary>
    public void OnHidden() => Object.Destroy();

    public static SceneObject Build()
    {
        SceneObject root = SceneObject.Ui(ItemSystem.ToastItemMissingAddress);
        root.Rect.SizeDelta = new(540, 104);
        SceneObject plate = root.Layer("plate");
        plate.Add(new Image { Sprite = KitArt.Sprite("toast_plate"), Type = ImageType.Sliced, CatchesTouches = false });
        var row = plate.Add(new HorizontalLayout { ControlWidth = true, Spacing = 12, ChildAlign = new(0.5f, 0.56f), Padding = new(66, 0, 66, 0) });
        // Takes the plate's width from the row's content, so the 540 set below is only a starting
        // width.
        plate.Add(new ContentFitter { FitWidth = true });
        plate.Rect.AnchorMin = plate.Rect.AnchorMax = new(0.5f);
        plate.Rect.SizeDelta = new(540, 104);
        Label message = plate.Title("message", ItemConstantLocKey.TOAST_NOT_ENOUGH_ITEM, 0, 0, 100, 32);
        Image icon = plate.Icon("icon", "", 0, 0, 70);
        // The row controls the widths of its children; this asks it to keep the icon at the 70 it
        // was made with.
        icon.Object.Add(new LayoutElement { PreferredWidth = 70 });
        Label number = plate.Title("number", Words.Plain(), 0, 0, 100, 40, KitColors.Poor, KitColors.LineDanger, TextAlign.Left);
        root.Moves(plate, first: "OnShow");
        root.Add(new ToastItemMissingView { messageText = message, imgTarget = icon, textNum = number, horizontalLayoutGroup = row });
        return root;
    }
}
