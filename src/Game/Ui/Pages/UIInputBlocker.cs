using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>
/// Keeps the touch that closed something from reaching what lay beneath: for one more frame an invisible panel catches it, and
/// <see cref="IsInputSuppressed"/> tells those who do not listen to the panel.
/// </summary>
public static class UIInputBlocker
{
    public const string BlockerName = "ui_input_blocker";

    private static readonly Dictionary<SceneObject, InputBlockerState> dictState = [];
    private static int suppressUntilFrame = -1;

    /// <summary>True in the frame of an absorb and in the next one.</summary>
    public static bool IsInputSuppressed => Time.Frame <= suppressUntilFrame;

    public static void SuppressOneFrame() => suppressUntilFrame = Math.Max(suppressUntilFrame, Time.Frame + 1);

    /// <summary>Covers an object, or another one if that is not visible, until the next frame.</summary>
    public static void AbsorbOneFrame(SceneObject? sourceRoot, SceneObject? fallbackRoot)
    {
        SuppressOneFrame();
        if (ResolveRoot(sourceRoot, fallbackRoot) is not { } root) return;
        InputBlockerState state = GetState(root);
        state.Blocker.MoveToFront();
        state.Blocker.Active = true;
        DisableNextFrame(state, ++state.Version).Forget();
    }

    /// <summary>Lets all touches through at once.</summary>
    public static void ReleaseAll()
    {
        suppressUntilFrame = -1;
        foreach (InputBlockerState state in dictState.Values)
        {
            state.Version++;
            if (state.Blocker.Exists()) state.Blocker.Active = false;
        }
    }

    public static void ResetRuntimeState()
    {
        dictState.Clear();
        suppressUntilFrame = -1;
    }

    private static SceneObject? ResolveRoot(SceneObject? sourceRoot, SceneObject? fallbackRoot) =>
        IsVisible(sourceRoot) ? sourceRoot : IsVisible(fallbackRoot) ? fallbackRoot : null;

    private static bool IsVisible(SceneObject? root) => root.Exists() && root.ActiveInHierarchy;

    private static InputBlockerState GetState(SceneObject root)
    {
        if (dictState.TryGetValue(root, out InputBlockerState? known) && known.Blocker.Exists()) return known;
        foreach (SceneObject gone in dictState.Keys.Where(key => !key.Exists()).ToArray()) dictState.Remove(gone);

        SceneObject blocker = SceneObject.Ui(BlockerName);
        blocker.Active = false;
        blocker.Rect.Stretch();
        blocker.Add(new Image { Color = Rgba.White.WithAlpha(0) });
        root.AddChild(blocker);
        return dictState[root] = new InputBlockerState(root, blocker);
    }

    private static async Task DisableNextFrame(InputBlockerState state, int version)
    {
        try { await Wait.NextFrame(); }
        finally
        {
            // A newer absorb keeps the panel for a frame of its own.
            if (state.Version == version && state.Blocker.Exists()) state.Blocker.Active = false;
        }
    }

    private sealed class InputBlockerState(SceneObject root, SceneObject blocker)
    {
        public SceneObject Root { get; } = root;
        public SceneObject Blocker { get; } = blocker;
        public int Version { get; set; }
    }
}
