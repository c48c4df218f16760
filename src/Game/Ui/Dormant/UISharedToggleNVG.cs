/*
 * Keeps a row of dots in step with a page count and a chosen index. Init rebuilds the row only
 * when the count changes, then Refresh passes the index to the dots, and each compares it with the
 * index it was given when built. Pictures set through SetSprite are remembered, so dots built
 * later get them too.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>The dots under a carousel: one a page, the chosen one lit. A single page has none.</summary>
public sealed class UISharedToggleNVG : Component
{
    private readonly List<SharedToggleNVGNode> listToggleNode = [];
    private Sprite? spriteToggle, spriteToggleOn;
    /// <summary>
    /// -1 matches no real count, so the first Init always rebuilds, even for 0 pages.
    /// </summary>
    private int currentCount = -1;

    /// <summary>Holds the dots.</summary>
    public required SceneObject rectToggle { get; init; }

    /// <summary>Builds a dot.</summary>
    public required Func<SceneObject> templateToggle { get; init; }

    public void Init(int count, int selectedIndex)
    {
        count = Math.Max(0, count);
        if (count != currentCount) Rebuild(count);
        // A single page still gets its dot built; only the row is hidden.
        rectToggle.Active = count > 1;
        Refresh(selectedIndex);
    }

    /// <summary>
    /// Replaces all dots even if the count is the same. None is lit or unlit here, so a direct
    /// caller has to call Refresh afterwards.
    /// </summary>
    public void Rebuild(int count)
    {
        currentCount = count;
        listToggleNode.Clear();
        rectToggle.ClearChildren();
        for (int i = 0; i < count; i++)
        {
            SharedToggleNVGNode node = rectToggle.AddChild(templateToggle()).Get<SharedToggleNVGNode>()!;
            node.Init(i, spriteToggle, spriteToggleOn);
            listToggleNode.Add(node);
        }
    }

    public void Refresh(int index)
    {
        // Without dots the upper bound below would be -1, and Math.Clamp throws when it is under
        // the lower one.
        if (listToggleNode.Count == 0) return;
        // An index out of range lights the nearest end: 7 among 5 dots lights number 4.
        index = Math.Clamp(index, 0, listToggleNode.Count - 1);
        foreach (SharedToggleNVGNode node in listToggleNode) node.Refresh(index);
    }

    /// <summary>Gives the dots other pictures; null keeps those of the template.</summary>
    public void SetSprite(Sprite? toggle, Sprite? toggleOn)
    {
        (spriteToggle, spriteToggleOn) = (toggle, toggleOn);
        foreach (SharedToggleNVGNode node in listToggleNode) node.SetSprite(toggle, toggleOn);
    }
}

/// <summary>One dot.</summary>
public sealed class SharedToggleNVGNode : Component
{
    private int nodeIndex;

    public required Image imgToggle { get; init; }

    /// <summary>Shown while the dot is lit.</summary>
    public required SceneObject objOn { get; init; }

    public required Image imgToggleOn { get; init; }

    public void Init(int index, Sprite? sprite, Sprite? spriteOn)
    {
        nodeIndex = index;
        SetSprite(sprite, spriteOn);
    }

    public void SetSprite(Sprite? sprite, Sprite? spriteOn)
    {
        // Null leaves the picture the dot has at this moment, which may come from an earlier call.
        if (sprite != null) imgToggle.Sprite = sprite;
        if (spriteOn != null) imgToggleOn.Sprite = spriteOn;
    }

    public void Refresh(int index) => objOn.Active = index == nodeIndex;
}
