/*
 * Starts scaling the icon at once, holds back only its path by the delay, and returns without
 * awaiting either tween; the path's end calls the icon's own OnItemFlyEnd.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>One icon flies straight from place to place, without a sound.</summary>
public sealed class UIFlyerHandlerSinglePath : IUIFlyerSingleFlight
{
    public async Task RunAsync(IUIFlyerFlightHost host, UIFlyerArgs args)
    {
        UIFlyerView flyer = await FlyerFlight.Spawn(host, args.spawmPos, args.rewardName);
        _ = flyer.Transform.TweenScale(args.scale, 0.35f).WithEase(Ease.OutBack);
        _ = flyer.Transform.TweenPath([new Vector3(args.targetPos, 0)], 0.8f).WithEase(Ease.InSine).WithDelay(args.delay).OnComplete(flyer.OnItemFlyEnd);
    }
}
