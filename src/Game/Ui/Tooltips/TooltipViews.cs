/*
 * Fills a tooltip panel with text or with item slots and shows it a frame later. In both views
 * Init hides the panel through its CanvasGroup, sets the content and starts the routine Place,
 * which waits a frame, has TooltipPointer.Place put the panel where it belongs and only then makes
 * it visible. When there is nothing to show, Init returns early and the panel stays invisible. The
 * item view also pops up with a scale tween, which it stops when it is filled again or destroyed.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>A tooltip of text, as wide as its lines need.</summary>
public sealed class TooltipViewText : Component
{
    private const float SmallestWidth = 100, LargestWidth = 700;

    public Label? textContent { get; init; }

    /// <summary>Points at what is explained.</summary>
    public TooltipPointer? pointer { get; init; }

    public CanvasGroup canvasGroup => Object.GetOrAdd<CanvasGroup>();

    public void Init(TooltipTextArgs? args)
    {
        // Hidden before any check, so that an early return leaves nothing to see.
        canvasGroup.Alpha = 0;
        if (args == null) return;
        if (textContent == null)
        {
            GLog.LogError("=== TooltipViewText: textContent 未配置 ===");
            return;
        }
        if (args.contentList is not { Count: > 0 }) return;
        textContent.Text = string.Join('\n', args.contentList);
        StartRoutine(Place(args, textContent));
    }

    private IEnumerator<RoutineWait> Place(TooltipTextArgs args, Label text)
    {
        yield return RoutineWait.NextFrame;
        // Text that needs 40 gets 100; text that needs 900 gets 700 and wraps.
        float width = Math.Clamp(text.PreferredWidth, SmallestWidth, LargestWidth);
        // The panel's layout controls the widths of its children, so the width goes to the layout
        // element as well as to the rectangle.
        if (text.Object.Get<LayoutElement>() is { } element) element.PreferredWidth = width;
        text.Rect.SetSize(new Vector2(width, text.Rect.Size.Y));
        TooltipPointer.Place(Rect, args, pointer);
        canvasGroup.Alpha = 1;
    }
}

/// <summary>A tooltip of items with their counts, up to three side by side.</summary>
public sealed class TooltipViewItemHub : Component
{
    /// <summary>
    /// Two items stand in two columns; five stand in three, as rows of three and two.
    /// </summary>
    private const int MostColumns = 3;

    private Tween? showTween;

    /// <summary>Builds the slot of an item.</summary>
    public Func<SceneObject>? templateItemSlot { get; init; }

    /// <summary>Holds the slots.</summary>
    public SceneObject? container { get; init; }

    public GridLayout? gridLayoutGroup { get; init; }

    /// <summary>Says what the items are for.</summary>
    public Label? textTitle { get; init; }

    /// <inheritdoc cref="TooltipViewText.pointer"/>
    public TooltipPointer? pointer { get; init; }

    /// <summary>Scale from which it pops up.</summary>
    public float showScaleFrom { get; init; } = 0.86f;

    /// <summary>Seconds of real time in which it does.</summary>
    public float showDuration { get; init; } = 0.16f;

    public CanvasGroup canvasGroup => Object.GetOrAdd<CanvasGroup>();

    /// <summary>
    /// What the pop-up scales. The panel from TooltipTemplates is given no child "main", so there
    /// the whole panel grows, tip included.
    /// </summary>
    private Transform Main => Object.At("main")?.Transform ?? Transform;

    public void Init(TooltipItemHubArgs? args)
    {
        canvasGroup.Alpha = 0;
        // A tween stopped halfway leaves its scale behind, hence the reset to one after it.
        showTween?.Kill();
        Main.LocalScale = Vector2.One;
        if (args?.listRewardArgs is not { Count: > 0 } rewards) return;
        if (templateItemSlot == null || container == null)
        {
            GLog.LogError("=== TooltipViewItemHub: templateItemSlot 或 container 未配置 ===");
            return;
        }
        if (textTitle != null)
        {
            textTitle.Text = args.title;
            textTitle.Object.Active = args.title.Length > 0;
        }
        foreach (SceneObject old in container.Children) old.Destroy();
        if (gridLayoutGroup != null) gridLayoutGroup.Columns = Math.Clamp(rewards.Count, 1, MostColumns);
        int slots = 0;
        // Skips null entries, empty names and names that AllItem does not know; without its
        // dictionary nothing passes.
        foreach (RewardArgs? reward in rewards)
            if (!string.IsNullOrEmpty(reward?.itemName) && AllItem.dictData?.ContainsKey(reward.itemName) == true && AddSlot(reward, templateItemSlot, container)) slots++;
        // Without a slot the panel is not placed and keeps its alpha of 0.
        if (slots > 0) StartRoutine(Place(args));
    }

    protected override void OnDestroy() => showTween?.Kill();

    /// <summary>
    /// Returns whether the slot stays, which is what Init counts.
    /// </summary>
    private static bool AddSlot(RewardArgs reward, Func<SceneObject> template, SceneObject container)
    {
        SceneObject slot = container.AddChild(template());
        if (slot.Get<ItemViewSlot>() is not { } view)
        {
            GLog.LogError("=== TooltipViewItemHub: templateItemSlot 缺少 ItemViewSlot ===");
            // Removed again, so that it leaves no empty cell in the grid.
            slot.Destroy();
            return false;
        }
        view.Init(reward.itemName, reward.num);
        return true;
    }

    private IEnumerator<RoutineWait> Place(TooltipItemHubArgs args)
    {
        yield return RoutineWait.NextFrame;
        // Done while the scale is still one, because ClampToScreen reckons with the scale: at 0.86
        // a panel 400 wide would count as 344 and could grow past the margin.
        TooltipPointer.Place(Rect, args, pointer);
        canvasGroup.Alpha = 1;
        Main.LocalScale = new Vector2(showScaleFrom);
        // OutBack overshoots the full size a little before it settles there.
        showTween = Main.TweenScale(1, showDuration).WithEase(Ease.OutBack).Unscaled();
    }
}
