using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>
/// Offers a film for a reward of a feature's own: asks first, then shows it. However question and film end, also by a battle that closes
/// everything, the next offer can follow.
/// </summary>
/// <param name="owner">Whose offer it is, for the log.</param>
public sealed class FilmOffer(string owner)
{
    private bool isRunning;

    /// <summary>Asks; nothing happens while a question or a film of this offer still runs.</summary>
    /// <param name="question">Text key of the question.</param>
    /// <param name="reward">The player has seen the film to its end.</param>
    public void Ask(string adName, string question, Action reward)
    {
        if (isRunning) return;
        isRunning = true;
        var args = new PopupAdTicketArgs { adName = adName, contentLocalizationKey = question, onConfirm = () => Play(adName, reward), onClose = End };
        args.callback = () =>
        {
            if (!args.hasSubmitted) End();
        };
        PopupControl.OpenInternal(args);
    }

    private void Play(string adName, Action reward)
    {
        if (AdControl.TryGetInstance(out AdControl? ads))
        {
            ads.PlayRewardedDirect(adName, () =>
            {
                End();
                reward();
            }, End, End);
            return;
        }
        GLog.LogError("=== " + owner + ": AdControl 未初始化 ===");
        End();
    }

    private void End() => isRunning = false;
}
