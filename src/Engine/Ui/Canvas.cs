using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>
/// Everything below it is drawn on the screen. The outermost canvas fills the virtual screen and is sorted among its like by
/// <see cref="SortingOrder"/>; one below another belongs to it unless <see cref="OverrideSorting"/> lifts it out.
/// </summary>
public sealed class Canvas : Component
{
    private int sortingOrder;
    private bool overrideSorting;

    /// <summary>Canvases of a higher order lie above; equal ones in the order of the tree.</summary>
    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            if (sortingOrder == value) return;
            sortingOrder = value;
            UiChanges.Tree++;
        }
    }

    /// <summary>For a canvas below another: sorted by its own order among all canvases, and free of the masks around it.</summary>
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            if (overrideSorting == value) return;
            overrideSorting = value;
            UiChanges.Tree++;
        }
    }

    protected internal override void OnEnable()
    {
        UiSystem.Current.Canvases.Add(this);
        UiChanges.Tree++;
        if (Object.Parent?.Transform is RectTransform || Object.Transform is not RectTransform rect) return;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
        rect.SizeDelta = new Vector2(Screen.Width, Screen.Height);
        rect.Position = new Vector3(Screen.Width / 2f, Screen.Height / 2f, 0);
    }

    protected internal override void OnDisable()
    {
        UiSystem.Current.Canvases.Remove(this);
        UiChanges.Tree++;
    }
}

/// <summary>Fades, locks or lets touches through everything on its object and below it.</summary>
public sealed class CanvasGroup : Component, IFaded
{
    /// <summary>Multiplies the opacity, 0 to 1.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Off, the controls below look the same but do not react.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off, touches go through to what lies behind.</summary>
    public bool BlocksInput { get; set; } = true;

    /// <summary>Groups further up have no effect here.</summary>
    public bool IgnoreParents { get; set; }

    /// <summary>Whether the groups on and above an object let its controls react.</summary>
    public static bool AllowsInput(SceneObject from)
    {
        for (SceneObject? up = from; up != null; up = up.Parent)
        {
            if (up.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            if (!group.Interactable) return false;
            if (group.IgnoreParents) return true;
        }
        return true;
    }

    protected internal override void OnEnable() => UiChanges.Tree++;

    protected internal override void OnDisable() => UiChanges.Tree++;
}

/// <summary>Cuts everything below it off at its rectangle, for drawing and for touches. Its own graphic stays whole.</summary>
public sealed class RectMask : Component
{
    protected internal override void OnEnable() => UiChanges.Tree++;

    protected internal override void OnDisable() => UiChanges.Tree++;
}
