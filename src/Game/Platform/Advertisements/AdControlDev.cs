/*
 * Lets a local popup play the part of the platform. Each play method has the base reserve the
 * request, claims it once and opens a film popup, whose closing callback picks the answer:
 * watched, opened but left early, or never opened. The base then counts and calls back as for a
 * real film.
 */
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Plays at advertisements: the valley's newspaper stands in for each film, and nothing leaves the machine.</summary>
public sealed class AdControlDev : AdControl
{
    private const float InterstitialSimulationDuration = 2;

    /// <summary>
    /// Stays true while a request runs; PlayInterstitial of the base still refuses the second one.
    /// </summary>
    public override bool OnCheckIsInterstitialReady() => true;

    public override void PlayRewardedAD(string adName, Action? success, Action? interrupted, Action? failed)
    {
        base.PlayRewardedAD(adName, success, interrupted, failed);
        // False where the base refused the request, which has then been answered already.
        if (!TryStartRewardedPlatformRequest(adName)) return;
        var film = new PopupAdFilmArgs();
        film.callback = () =>
        {
            if (film.isWatched) OnRewardedDone("dev", 0);
            else if (film.WasOpened) OnRewardedInterrupted("dev", 0);
            else OnRewardedPlayFailed();
        };
        PopupControl.OpenInternal(film);
    }

    public override void PlayInterstitial(string adName, Action? done, Action? interrupted, Action? failed)
    {
        base.PlayInterstitial(adName, done, interrupted, failed);
        if (!TryStartInterstitialPlatformRequest(adName)) return;
        var film = new PopupAdFilmArgs { seconds = InterstitialSimulationDuration, isFree = true };
        film.callback = () =>
        {
            if (film.isWatched) OnInterstitialDone("debug", 0);
            else if (film.WasOpened) OnInterstitialInterrupted();
            else OnInterstitialPlayFailed();
        };
        PopupControl.OpenInternal(film);
    }
}
