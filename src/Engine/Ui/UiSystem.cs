using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Ui;

/// <summary>
/// Runs the user interface within a frame: pointer and keys first, layout of what changed after the late updates, canvases last,
/// over the world. Its world is the virtual screen in pixels, origin lower left, y up.
/// </summary>
public sealed class UiSystem
{
    /// <summary>Takes the world of the user interface to the drawing's pixels, which count from the upper left.</summary>
    internal static readonly Matrix3x2 WorldToDrawing = new(1, 0, 0, -1, 0, Screen.Height);

    private readonly DrawOrder order;
    private readonly PointerInput pointer;
    private readonly EngineRuntime runtime;
    private ITextEngine text = new FixedWidthText();

    internal UiSystem(EngineRuntime runtime)
    {
        this.runtime = runtime;
        TextVersion++;
        order = new DrawOrder(Canvases);
        pointer = new PointerInput(order);
        runtime.OnPhase(FramePhase.Input, () => pointer.Run(runtime.Input));
        runtime.OnPhase(FramePhase.Layout, Layouts.Run);
        runtime.OnPhase(FramePhase.DrawOver, () => order.Draw(runtime.Picture));
    }

    /// <summary>Shapes all labels. Until a host sets one, every letter is half as wide as high. Setting it lays all texts out anew.</summary>
    public static ITextEngine Text
    {
        get => Current.text;
        set
        {
            Current.text = value;
            TextVersion++;
            Current.Layouts.MarkAll();
        }
    }

    /// <summary>Where the pointer was last, in the world of the user interface; the middle of the screen without a pointer.</summary>
    public static Vector2 PointerPosition => Current.pointer.Place ?? new Vector2(Screen.Width / 2f, Screen.Height / 2f);

    /// <summary>Whether the button or finger went down in this frame.</summary>
    public static bool PointerPressed => Current.runtime.Input.Pressed;

    public static bool PointerHeld => Current.runtime.Input.Held;

    /// <summary>Whether a page lies under the pointer; else a press is meant for the world.</summary>
    public static bool IsPointerOverUi => Current.pointer.Over != null;

    /// <summary>Whether this frame's keys went to a text field, so that nobody else should react to them.</summary>
    public static bool KeysTaken => Current.pointer.KeysTaken;

    /// <summary>What typed letters go to, or null.</summary>
    public static IKeyFocus? Focused => Current.pointer.Focused;

    internal static UiSystem Current => EngineRuntime.Current.Ui;

    /// <summary>Another number whenever texts have to be laid out anew.</summary>
    internal static int TextVersion { get; private set; }

    /// <summary>The canvases that are active and enabled, in no order.</summary>
    internal List<Canvas> Canvases { get; } = [];

    internal LayoutQueue Layouts { get; } = new();

    /// <summary>Gives the keys to a component, or with null to nobody.</summary>
    public static void Focus(IKeyFocus? target) => Current.pointer.Focus(target);

    /// <summary>The topmost object at a point that catches touches, or null.</summary>
    public static SceneObject? ObjectAt(Vector2 point) => Current.order.Hit(point)?.Object;
}
