namespace HammerHatch.Ui;

/// <summary>One cost: how much of an item one has, and how much it takes.</summary>
public sealed class UISharedHubCostArgs
{
    /// <summary>Name of the item.</summary>
    public string iconName = "";

    public int needed;
    public int current;
}

/// <summary>A row of costs, as many slots as there are costs.</summary>
public sealed class UISharedHubCost : Component
{
    /// <summary>Builds the slot of a cost.</summary>
    public Func<SceneObject>? slotTemplate { get; init; }

    public SceneObject? containerSlot { get; init; }

    public void Init(IReadOnlyList<UISharedHubCostArgs>? listArgs)
    {
        if (containerSlot == null || slotTemplate == null) return;
        int count = listArgs?.Count ?? 0;
        // Those that an earlier call destroyed in this frame still stand among the children.
        List<SceneObject> slots = [.. containerSlot.Children.Where(slot => slot.Exists())];
        while (slots.Count < count) slots.Add(containerSlot.AddChild(slotTemplate()));
        for (int i = 0; i < count; i++) slots[i].Get<UISharedHubCostSlot>()?.Init(listArgs![i].iconName, listArgs[i].current, listArgs[i].needed);
        foreach (SceneObject surplus in slots.Skip(count)) surplus.Destroy();
        ForceRefreshLayout(containerSlot.Rect).Forget();
    }

    private static async Task ForceRefreshLayout(RectTransform container)
    {
        Layout.RebuildNow(container);
        await Wait.Seconds(0.001);
        if (container.Object.Exists()) Layout.RebuildNow(container);
    }
}

public sealed class UISharedHubCostSlot : Component
{
    public required Image imgIcon { get; init; }

    public required Label textValue { get; init; }

    public void Init(string iconName, int current, int needed)
    {
        imgIcon.ShowIcon(ItemUtility.GetItemIcon(iconName));
        textValue.Text = UtilityTextFormat.FormatTextCostColor(current, needed);
    }
}

/// <summary>The price on a button, with a lock over it while it cannot be pressed to any use.</summary>
public sealed class UISharedHubCostButton : Component
{
    public required SceneObject objLock { get; init; }

    public required Label textCost { get; init; }

    /// <param name="lockIsNotEnough">The lock tells that there is too little, not that something else is missing.</param>
    public void Init(bool isOtherConditionMet, int own, int needed, bool lockIsNotEnough)
    {
        objLock.Active = lockIsNotEnough ? own < needed : !isOtherConditionMet;
        textCost.Text = UtilityTextFormat.ColorTextTarget(own, needed);
    }
}

/// <summary>Up to ten stars in a row of five: the second five cover the first.</summary>
public sealed class UISharedHubStar : Component
{
    private const int StarsPerRank = 5;

    public List<UISharedHubStarNode?>? listNode { get; init; }

    public void Init(int starLevel)
    {
        Object.Active = true;
        int stars = Math.Clamp(starLevel, 0, 2 * StarsPerRank);
        for (int i = 0; i < listNode?.Count; i++)
            listNode[i]?.Init(stars > StarsPerRank ? i < stars - StarsPerRank ? 2 : 0 : i < stars ? 1 : 0);
    }
}

public sealed class UISharedHubStarNode : Component
{
    /// <summary>An empty star.</summary>
    public required SceneObject objFillRank0 { get; init; }

    public required SceneObject objFillRank1 { get; init; }

    public required SceneObject objFillRank2 { get; init; }

    /// <param name="showRank">0 for no star, 1 and 2 for those of a rank, -1 for an empty one.</param>
    public void Init(int showRank)
    {
        if (showRank is < -1 or > 2) return;
        Object.Active = showRank != 0;
        objFillRank0.Active = showRank == -1;
        objFillRank1.Active = showRank == 1;
        objFillRank2.Active = showRank == 2;
    }
}
