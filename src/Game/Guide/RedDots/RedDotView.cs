/*
 * Keeps a dot in step with one mark: it listens for changes only while enabled, and reads the
 * current state on enabling or when its key is changed. RedDotKit makes the dot and its view.
 */
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Shows its dot while a mark is lit.</summary>
public sealed class RedDotView : Component
{
    private string key = "";

    public string redDotKey
    {
        get => key;
        set
        {
            key = value;
            // While disabled the key is only stored; OnEnable reads its state later.
            if (IsActiveAndEnabled) Refresh();
        }
    }

    public required SceneObject objRedDot { get; init; }

    protected override void OnEnable()
    {
        EventManager.StartListening<RedDotChangedArgs>(EventNameRedDot.EVENT_RED_DOT_CHANGED, OnChanged);
        // Changes during the time it was disabled were not heard, so the state is read afresh.
        Refresh();
    }

    protected override void OnDisable() => EventManager.StopListening<RedDotChangedArgs>(EventNameRedDot.EVENT_RED_DOT_CHANGED, OnChanged);

    private void OnChanged(RedDotChangedArgs args)
    {
        if (args.redDotKey == key) objRedDot.Active = args.isActive;
    }

    private void Refresh() => objRedDot.Active = key.Length > 0 && RedDotControl.IsLit(key);
}

public static class RedDotKit
{
    /// <summary>A mark on a part of a page, its middle at a place.</summary>
    public static RedDotView RedDot(this SceneObject parent, string key, float x, float y, float size = 42)
    {
        SceneObject dot = parent.Icon("red_dot", "red_dot", x, y, size).Object;
        dot.Active = false;
        // The view sits on the parent, since on the dot it would be disabled together with it and
        // never hear the mark light up.
        return parent.Add(new RedDotView { redDotKey = key, objRedDot = dot });
    }
}
