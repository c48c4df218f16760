using HammerHatch.Core;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Plays at advertisements.</summary>
public sealed class AdControlDev : AdControl
{
    private const float RewardedSimulationDuration = 0.5f, InterstitialSimulationDuration = 2;

    public override bool OnCheckIsInterstitialReady() => true;

    public override void PlayRewardedAD(string adName, Action? success, Action? interrupted, Action? failed)
    {
        base.PlayRewardedAD(adName, success, interrupted, failed);
        if (TryStartRewardedPlatformRequest(adName)) Pretend(RewardedSimulationDuration, () => OnRewardedDone("dev", 0));
    }

    public override void PlayInterstitial(string adName, Action? done, Action? interrupted, Action? failed)
    {
        base.PlayInterstitial(adName, done, interrupted, failed);
        if (TryStartInterstitialPlatformRequest(adName)) Pretend(InterstitialSimulationDuration, () => OnInterstitialDone("debug", 0));
    }

    private void Pretend(float seconds, Action end)
    {
        MessageControl.OnLoading();
        StartRoutine(TimerTick.StartRealtime(seconds, () =>
        {
            MessageControl.CloseLoading();
            end();
        }));
    }
}
