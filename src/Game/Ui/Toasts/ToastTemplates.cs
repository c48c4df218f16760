/*
 * Builds the object tree of a one-line notice, a plate with a label and an animator, and hands
 * these parts to the ToastTextView that fills, sizes and plays it.
 */
using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

public static class ToastTemplates
{
    public const string TextAddress = "toast_text";

    /// <summary>One line on a plate, in the middle of its container.</summary>
    public static SceneObject Text()
    {
        SceneObject root = SceneObject.Ui(TextAddress);
        root.Rect.SizeDelta = new(520, 104);
        Image plate = root.Plate("plate", "toast_plate", 0, 0, 520, 104);
        (plate.Rect.AnchorMin, plate.Rect.AnchorMax, plate.Rect.AnchoredPosition) = (new(0.5f), new(0.5f), default);
        plate.CatchesTouches = false;
        Label text = plate.Object.Title("text", Words.Plain(), 260, 48, 390, 32);
        // Both side insets take 120 of the 130 that ToastTextView adds to the text's width.
        text.Rect.Stretch(left: 60, right: 60, bottom: 8);
        Animator animator = root.Moves(plate.Object, first: "");
        root.Add(new ToastTextView { text = text, plate = plate.Rect, animator = animator });
        return root;
    }
}
