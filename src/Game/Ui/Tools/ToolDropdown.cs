/*
 * Lets one of several texts be chosen from a list that exists only while it is open. A click on
 * the button runs Open, which builds a veil and a scrolled plate with a button for each option; a
 * row runs Choose, which closes the list and sets Value. Options and Value both store the index
 * through SetWithoutNotify, so it stays in range and the shown word follows it, while Changed
 * comes from the setter of Value alone.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>
/// One of several. A click opens the list over everything that its canvas shows; a click on a row chooses it, one beside the list
/// closes it.
/// </summary>
public sealed class ToolDropdown : Component
{
    private const float RowHeight = 60, Gap = 6;
    private const int MostRows = 10;

    private readonly Button button;
    private readonly Image plate, sign;
    private readonly Label word;
    private IReadOnlyList<string> options = [];
    private int value;
    private SceneObject? list;

    public ToolDropdown(Button button, Image plate, Label word, Image sign)
    {
        (this.button, this.plate, this.word, this.sign) = (button, plate, word, sign);
        button.Clicked += Open;
        button.LookChanged += Paint;
    }

    /// <summary>Another one was chosen.</summary>
    public event Action<int>? Changed;

    /// <summary>What can be chosen. The value stays as far as there is one.</summary>
    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options = value;
            Close();
            // The old index is fitted to the new list without calling Changed, even if it moves: 5
            // becomes 2 when three options are left.
            SetWithoutNotify(this.value);
        }
    }

    /// <summary>Place of what is chosen; setting another calls <see cref="Changed"/>.</summary>
    public int Value
    {
        get => value;
        set
        {
            int before = this.value;
            SetWithoutNotify(value);
            // Compared after clamping: with three options and 2 chosen, setting 9 stays at 2 and
            // calls nobody.
            if (this.value != before) Changed?.Invoke(this.value);
        }
    }

    public bool Interactable { get => button.Interactable; set => button.Interactable = value; }

    public bool IsOpen => list.Exists();

    public void SetWithoutNotify(int index)
    {
        // The inner Max keeps the upper end at 0 for an empty list, since Clamp throws if it lies
        // below the lower end.
        value = Math.Clamp(index, 0, Math.Max(0, options.Count - 1));
        word.Tell(value < options.Count ? options[value] : "");
    }

    public void Open()
    {
        if (IsOpen || options.Count == 0) return;
        int rows = Math.Min(options.Count, MostRows);
        float height = rows * RowHeight, below = Rect.Size.Y + Gap;
        // Where the screen ends it opens upwards.
        bool up = Rect.ToWorld(new Vector2(0, Rect.LocalRect.Y)).Y < height + Gap + 20;
        list = Object.Layer("list");
        list.Add(new Canvas { OverrideSorting = true, SortingOrder = OrderAround() + 1 });
        const float far = 4000;
        Image veil = list.Area("veil", -far, -far, 2 * far, 2 * far, Rgba.Clear);
        veil.Object.Add(new Button()).Clicked += Close;

        SceneObject plate = list.ToolPlate("plate", 0, up ? -height - Gap : below, Rect.Size.X, height, ToolColors.Plate, 10).Object;
        SceneObject rowsOf = plate.ToolScroll("rows", 0, 0, Rect.Size.X, height);
        rowsOf.Rect.SizeDelta = rowsOf.Rect.SizeDelta with { Y = options.Count * RowHeight };
        for (int i = 0; i < options.Count; i++)
        {
            // Each row needs a copy of its own: the closures would share i, which equals
            // options.Count after the loop.
            int index = i;
            Button row = rowsOf.ToolButton("row_" + i, "", 4, i * RowHeight + 3, Rect.Size.X - 8, () => Choose(index), height: RowHeight - 6);
            row.Object.At("text")!.Active = false;
            row.Object.ToolCode("name", options[i], 14, RowHeight / 2 - 3, Rect.Size.X - 48, 25, i == value ? ToolColors.Chosen : ToolColors.Text).SmallestSize = 18;
        }
        plate.ToolRim(ToolColors.Focus, 2, 10);
    }

    public void Close()
    {
        list?.Destroy();
        list = null;
    }

    protected override void OnDisable() => Close();

    private void Choose(int index)
    {
        // Closed first, so that a handler of Changed finds no open list and may set Options or
        // open it again.
        Close();
        Value = index;
    }

    /// <summary>
    /// Climbs to the nearest canvas that overrides sorting or sits on a root, passing over others;
    /// Open puts the list one above its order.
    /// </summary>
    private int OrderAround()
    {
        for (SceneObject? up = Object; up != null; up = up.Parent)
            if (up.Get<Canvas>() is { } canvas && (canvas.OverrideSorting || up.Parent == null)) return canvas.SortingOrder;
        return 0;
    }

    private void Paint()
    {
        plate.Color = button.Interactable && button.IsHovered ? ToolColors.Face : ToolColors.Field;
        word.Color = button.Interactable ? ToolColors.Text : ToolColors.Off;
        sign.Color = Rgba.White.WithAlpha(button.Interactable ? 0.9f : 0.35f);
    }
}
