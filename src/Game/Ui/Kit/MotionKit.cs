using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

/// <summary>The motions that pages share: "PopupIn", "Out", "PageIn", "OnShow" and others. They run on unscaled time, also in a pause.</summary>
public static class MotionKit
{
    private static ClipLibrary? library;

    /// <summary>The program's clips; set once when the content is found.</summary>
    public static ClipLibrary Library
    {
        get => library ?? throw new InvalidOperationException("No motions yet: the asset sources are added first.");
        set => library = value;
    }

    /// <summary>Gives an object an animator for a part of it.</summary>
    /// <param name="body">The part that moves and fades.</param>
    /// <param name="scrim">What fades with it behind, or null.</param>
    /// <param name="first">What it plays each time when it is shown; "" to wait for a trigger.</param>
    /// <param name="rig">The set of clips.</param>
    public static Animator Moves(this SceneObject root, SceneObject body, SceneObject? scrim = null, string first = "PopupIn", string rig = "ui")
    {
        body.GetOrAdd<CanvasGroup>();
        scrim?.GetOrAdd<CanvasGroup>();
        body.Add(new RectPoser { Scrim = scrim });
        return root.Add(new Animator { Controller = Library.Controller(rig), FirstState = first, Clock = AnimatorClock.Unscaled });
    }
}
