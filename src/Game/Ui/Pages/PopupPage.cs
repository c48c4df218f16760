using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

/// <summary>Base of pages that look like a popup (<see cref="FrameKit.Popup(string, Words?, float, float, Action?, float, float, bool)"/>): they also go like one.</summary>
public abstract class PopupPage : Page
{
    private bool isLeaving;

    public override void OnBack() => Leave();

    /// <summary>Closes it after its frame's motion.</summary>
    public void Leave()
    {
        if (!isLeaving) LeaveAsync().Forget();
    }

    private async Task LeaveAsync()
    {
        isLeaving = true;
        try
        {
            if (Object.Get<Animator>() is { } animator) await PopupBase.PlayOutAsync(animator, () => IsActiveAndEnabled);
            if (this.Exists() && IsActiveAndEnabled) CloseUI();
        }
        finally { isLeaving = false; }
    }
}
