using HammerHatch.Engine.Assets;

namespace HammerHatch.Rewards;

/// <summary>Rewards in centred rows, the last one too. Many stand closer together.</summary>
internal static class RewardRows
{
    /// <summary>The most that stand in rows of three at full size.</summary>
    private const int MostLargeEntries = 9;

    /// <summary>How many small ones stand in a row, and how much smaller they are.</summary>
    private const int SmallInRow = 5;
    private const float SmallScale = 0.76f;

    /// <summary>Builds a view for each entry that there is anything to see of.</summary>
    public static List<SceneObject> Create(IEnumerable<RewardDisplayData?>? entries, Template slot, SceneObject parent)
    {
        List<SceneObject> views = [];
        foreach (RewardDisplayData? entry in entries ?? [])
        {
            if (entry is not { IsValid: true })
            {
                GLog.LogError("=== RewardRows: invalid display reward [" + (entry?.sourceId ?? "null") + "] ===");
                continue;
            }
            SceneObject made = (entry.customViewPrefab ?? slot).Instantiate(parent);
            made.Get<RewardDisplayView>()?.Bind(entry);
            // One that knows nothing to show has hidden itself, and must not keep a place.
            if (made.Active) views.Add(made);
            else made.Destroy();
        }
        return views;
    }

    /// <summary>Puts views into their places, so small that they cannot be seen yet. Answers the size to which they grow.</summary>
    /// <param name="top">Upper edge of the first row, from the top of the screen.</param>
    /// <param name="room">Height for all rows.</param>
    public static float Arrange(List<SceneObject> views, float slotSize, float gap, float top, float room)
    {
        int inRow = views.Count <= MostLargeEntries ? 3 : SmallInRow, rows = Math.Max(1, (views.Count + inRow - 1) / inRow);
        float scale = MathF.Min(inRow == SmallInRow ? SmallScale : 1, room / (rows * (slotSize + gap) - gap)), step = (slotSize + gap) * scale;
        for (int i = 0; i < views.Count; i++)
        {
            int row = i / inRow, width = Math.Min(inRow, views.Count - row * inRow);
            RectTransform rect = views[i].Rect;
            rect.Pivot = new Vector2(0.5f);
            rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
            // A view of a subject's own may be larger than a slot.
            rect.AnchoredPosition = new Vector2(540 + (i % inRow - (width - 1) / 2f) * step, -(top + rect.SizeDelta.Y * scale / 2 + row * step));
            rect.LocalScale = Vector2.Zero;
        }
        return scale;
    }
}
