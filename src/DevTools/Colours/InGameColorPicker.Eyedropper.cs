using HammerHatch.Engine.Drawing;

namespace HammerHatch.DevTools;

/// <summary>This part: takes the colour of any pixel on the screen.</summary>
public sealed partial class InGameColorPicker
{
    private void BeginEyedropperMode()
    {
        if (isEyedropperMode) return;
        isEyedropperMode = true;
        isSamplingPixel = false;
        panel.Active = false;
        UiSystem.Focus(this);
        eyedropperCursor.Object.Active = true;
        eyedropperCursor.Object.MoveToFront();
        // The window knows no pointers of one's own: the sign takes its place.
        Device.ShowPointer(false);
        UpdateEyedropperCursor();
    }

    private void UpdateEyedropperCursor() => eyedropperCursor.Rect.AnchoredPosition = Rect.ToLocal(UiSystem.PointerPosition);

    private void EndEyedropperMode(bool showPanel)
    {
        isEyedropperMode = isSamplingPixel = false;
        eyedropperCursor.Enabled = true;
        eyedropperCursor.Object.Active = false;
        Device.ShowPointer(true);
        panel.Active = showPanel;
    }

    /// <summary>The sign steps aside for the frame from which the colour is taken.</summary>
    private async Task PickScreenPixel(Vector2 place)
    {
        isSamplingPixel = true;
        eyedropperCursor.Enabled = false;
        Rgba color = await ReadScreenPixel(place);
        if (!this.Exists() || !isEyedropperMode) return;
        SetColor(color.WithAlpha(alpha), true);
        EndEyedropperMode(true);
    }

    private async Task<Rgba> ReadScreenPixel(Vector2 place) => await Device.ReadPixel(place) ?? currentColor;
}
