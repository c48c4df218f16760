using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

public enum TooltipType { Text = 0, ItemHub = 1, Custom = 2 }

/// <summary>The side of a thing on which something stands.</summary>
public enum Direction { Up = 0, Down = 1, Left = 2, Right = 3 }

public static class EventNameTooltip
{
    public const string EVENT_TOOLTIP_OPEN_UI = "EVENT_TOOLTIP_OPEN_UI";
    public const string EVENT_TOOLTIP_CLOSE_UI = "EVENT_TOOLTIP_CLOSE_UI";
}

/// <summary>A request for a tooltip at a point of the screen.</summary>
public class UITooltipArgs : UIBaseArgs
{
    public TooltipType tooltipType;
    public float posX, posY;
    public Direction direction;

    /// <summary>Pixels from the point to the edge of what is explained, on the tooltip's side, so that it stands beside and not on it.</summary>
    public float reach;

    public Vector2 Position => new(posX, posY);
}

public sealed class TooltipTextArgs : UITooltipArgs
{
    /// <summary>The lines.</summary>
    public List<string>? contentList;
}

public sealed class TooltipItemHubArgs : UITooltipArgs
{
    public List<RewardArgs>? listRewardArgs;

    /// <summary>What they are for; "" for nothing to say.</summary>
    public string title = "";
}

/// <summary>Small panels that explain what was touched. Only one shows at a time, and the next touch takes it away.</summary>
public static class TooltipControl
{
    /// <summary>Lines of text beside an object, or at a point of the screen without one.</summary>
    public static void ShowText(List<string>? contentList, SceneObject? entryTransform, Vector2 centerPoint, Direction direction) =>
        GetTooltipManager()?.ShowTooltipText(contentList, entryTransform, centerPoint, direction);

    /// <summary>Items with their counts beside an object, or in the middle of the screen without one.</summary>
    /// <param name="listRewardArgs">The items.</param>
    /// <param name="entryTransform">What they belong to.</param>
    /// <param name="direction">On which side of it they stand.</param>
    /// <param name="title">What they are for; "" for nothing to say.</param>
    public static void ShowItemHub(List<RewardArgs>? listRewardArgs, SceneObject? entryTransform, Direction direction, string title = "") =>
        GetTooltipManager()?.ShowItemHub(listRewardArgs, entryTransform, direction, title);

    public static void ShowItemHub(List<RewardArgs>? listRewardArgs, Vector2 screenPosition, Direction direction, string title = "") =>
        GetTooltipManager()?.ShowItemHub(listRewardArgs, screenPosition, direction, title);

    public static void ShowItemHubAtPointer(List<RewardArgs>? listRewardArgs, Direction direction, string title = "") =>
        GetTooltipManager()?.ShowItemHub(listRewardArgs, GetPointerScreenPosition(), direction, title);

    /// <summary>Where finger or mouse was last; the middle of the screen without any.</summary>
    public static Vector2 GetPointerScreenPosition() => UiSystem.PointerPosition;

    public static void Close() => GetTooltipManager()?.CloseTooltip();

    private static TooltipManager? GetTooltipManager()
    {
        if (TooltipManager.TryGetInstance(out TooltipManager? manager)) return manager;
        GLog.LogError("=== TooltipControl: TooltipManager 未初始化 ===");
        return null;
    }
}

/// <summary>Turns requests for tooltips into events for the layer that shows them, and knows where they stand.</summary>
public sealed class TooltipManager : Singleton<TooltipManager>
{
    /// <summary>Pixels between a tooltip and the thing that it explains, and to every edge of the screen.</summary>
    public const float Offset = 20;

    public void Init() { }

    public void ShowTooltipText(List<string>? contentList, SceneObject? entryTransform, Vector2 centerPoint, Direction direction)
    {
        if (contentList is { Count: > 0 })
            ShowAt(new TooltipTextArgs { tooltipType = TooltipType.Text, contentList = contentList }, entryTransform, centerPoint, direction);
    }

    public void ShowItemHub(List<RewardArgs>? listRewardArgs, SceneObject? entryTransform, Direction direction, string title = "") =>
        ShowItemHub(listRewardArgs, entryTransform, GetScreenCenter(), direction, title);

    public void ShowItemHub(List<RewardArgs>? listRewardArgs, Vector2 pos, Direction direction, string title = "") => ShowItemHub(listRewardArgs, null, pos, direction, title);

    public void OnTooltipItemHub(List<RewardArgs>? listRewardArgs, Vector2 pos, Direction direction) => ShowItemHub(listRewardArgs, pos, direction);

    public void ShowTooltip(UITooltipArgs? args)
    {
        if (args != null) EventManager.TriggerEvent(EventNameTooltip.EVENT_TOOLTIP_OPEN_UI, args);
    }

    public void CloseTooltip() => EventManager.TriggerEvent<UITooltipArgs>(EventNameTooltip.EVENT_TOOLTIP_CLOSE_UI, null);

    public static Vector2 GetScreenCenter() => new(Screen.Width * 0.5f, Screen.Height * 0.5f);

    /// <summary>Where the middle of a panel belongs that stands on a side of a point.</summary>
    public static Vector2 CalculateTooltipPosition(Vector2 referencePos, float width, float height, Direction direction, float offset = Offset) => direction switch
    {
        Direction.Up => referencePos + new Vector2(0, height * 0.5f + offset),
        Direction.Down => referencePos - new Vector2(0, height * 0.5f + offset),
        Direction.Left => referencePos - new Vector2(width * 0.5f + offset, 0),
        Direction.Right => referencePos + new Vector2(width * 0.5f + offset, 0),
        _ => referencePos,
    };

    /// <summary>Moves a rectangle inside the screen; one that is too large keeps its lower left corner there.</summary>
    public static void ClampToScreen(RectTransform? rect)
    {
        if (rect == null) return;
        Vector2 size = rect.Size * rect.LossyScale, low = size * rect.Pivot + new Vector2(Offset);
        Vector2 high = new Vector2(Screen.Width, Screen.Height) - size * (Vector2.One - rect.Pivot) - new Vector2(Offset);
        var at = new Vector2(rect.Position.X, rect.Position.Y);
        rect.Position = new Vector3(Vector2.Max(low, Vector2.Min(at, high)), 0);
    }

    private void ShowItemHub(List<RewardArgs>? rewards, SceneObject? thing, Vector2 otherwise, Direction direction, string title)
    {
        if (rewards is { Count: > 0 })
            ShowAt(new TooltipItemHubArgs { tooltipType = TooltipType.ItemHub, listRewardArgs = rewards, title = title }, thing, otherwise, direction);
    }

    /// <summary>Beside a thing, or at a point without one.</summary>
    private void ShowAt(UITooltipArgs args, SceneObject? thing, Vector2 otherwise, Direction direction)
    {
        Vector2 at = thing.Exists() ? new Vector2(thing.Transform.Position.X, thing.Transform.Position.Y) : otherwise;
        (args.posX, args.posY, args.direction) = (at.X, at.Y, direction);
        if (thing.Exists() && thing.Transform is RectTransform rect) args.reach = ReachOf(rect, at, direction);
        ShowTooltip(args);
    }

    private static float ReachOf(RectTransform rect, Vector2 from, Direction direction)
    {
        Area box = rect.LocalRect;
        Vector2 low = rect.ToWorld(new(box.X, box.Y)) - from, high = rect.ToWorld(new(box.Right, box.Top)) - from;
        return MathF.Max(0, direction switch { Direction.Up => high.Y, Direction.Down => -low.Y, Direction.Left => -low.X, Direction.Right => high.X, _ => 0 });
    }
}
