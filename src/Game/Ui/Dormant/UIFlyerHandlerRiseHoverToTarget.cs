/*
 * Launches a batch of icons, each driven by its own sequence: rise, hover, then the arc that
 * Flight builds, and at the end FlyerFlight.Arrive. RunAsync only spaces out the launches and does
 * not await the sequences. Timings, heights and scales come from the arguments, with T putting a
 * default in place of what is not set.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Icons pop up where something dropped, hover for a moment, and fly to the goal in an arc, first growing, then shrinking.</summary>
public sealed class UIFlyerHandlerRiseHoverToTarget : IUIFlyerBatchFlight
{
    private const float DEFAULT_RISE = 0.28f, DEFAULT_HOVER = 0.18f, DEFAULT_TO_TARGET = 0.7f, DEFAULT_RISE_HEIGHT = 140, DEFAULT_HOVER_SPREAD = 28;
    private const float DEFAULT_TO_TARGET_PEAK = 1.12f, DEFAULT_ARRIVE_END = 0.52f, DEFAULT_ARC_HEIGHT = 80;
    private const float EMIT_INTERVAL = 0.04f, FLIGHT_SCALE_UP_RATIO = 0.42f, HEIGHT_JITTER = 4;
    private const int MAX_FLYER = 25;

    public async Task RunAsync(IUIFlyerFlightHost host, UIFlyerBatchArgs args)
    {
        string icon = string.IsNullOrEmpty(args.flyerIconName) ? args.targetName : args.flyerIconName;
        float spread = T(args.hoverSpread, DEFAULT_HOVER_SPREAD);
        AudioManager.PlayEffect(args.sfxDrop);
        // At least one icon flies even when 0 is asked for, and 40 become 25.
        int count = Math.Clamp(args.flyerNum, 1, MAX_FLYER);
        for (int i = 0; i < count; i++)
        {
            if (i > 0) await Wait.Seconds(EMIT_INTERVAL);
            UIFlyerView flyer = await FlyerFlight.Spawn(host, args.spawmPoint, icon);
            _ = flyer.Transform.TweenScale(1, 0.12f).WithEase(Ease.OutBack);
            float side = GameRandom.Between(-spread, spread), jitter = GameRandom.Between(-HEIGHT_JITTER, HEIGHT_JITTER);
            // Rise and spread are local, counted from the layer's middle like the spawn point,
            // whereas Flight works in world positions.
            var top = new Vector3(args.spawmPoint + new Vector2(side, T(args.riseHeight, DEFAULT_RISE_HEIGHT) + jitter), 0);
            _ = Tween.Sequence().WithTarget(flyer)
                .Append(flyer.Transform.TweenLocalPosition(top, T(args.riseDuration, DEFAULT_RISE)).WithEase(Ease.OutQuad))
                .Wait(T(args.hoverDuration, DEFAULT_HOVER))
                .Append(Flight(args, flyer.Transform))
                .OnComplete(() => FlyerFlight.Arrive(host, args, flyer));
        }
        // Returns long before the last icon lands, which with the defaults takes 0.28 + 0.18 + 0.7
        // = 1.16 seconds from its launch.
        await Wait.Seconds(0.05);
    }

    /// <summary>A value that was set, or the usual one.</summary>
    public static float T(float v, float def) => v > 0.0001f ? v : def;

    private static Sequence Flight(UIFlyerBatchArgs args, Transform flyer)
    {
        float seconds = T(args.toTargetDuration, DEFAULT_TO_TARGET), peak = T(args.toTargetPeakScale, DEFAULT_TO_TARGET_PEAK);
        // Filled in by OnStart: this method runs while the sequence is being built, when the icon
        // has not risen yet and its position would be the wrong start.
        Vector3 from = default, control = default, to = args.targetPoint;
        // A quadratic curve that reaches only half the control point's extra height: with ends at
        // equal height and an arc of 80, the icon is 40 above them at t = 0.5.
        Tween way = Tween.Value(0, 1, seconds, t => flyer.Position = (1 - t) * (1 - t) * from + 2 * (1 - t) * t * control + t * t * to)
            .WithEase(Ease.InCubic)
            .OnStart(() =>
            {
                flyer.LocalScale = Vector2.One;
                from = flyer.Position;
                control = (from + to) / 2 + new Vector3(0, T(args.toTargetArcHeight, DEFAULT_ARC_HEIGHT), 0);
            });
        // Both parts add up to the flight's length, so size and movement end together: of 0.7
        // seconds, 0.294 go to growing and 0.406 to shrinking.
        Sequence size = Tween.Sequence()
            .Append(flyer.TweenScale(peak, seconds * FLIGHT_SCALE_UP_RATIO).WithEase(Ease.OutQuad))
            .Append(flyer.TweenScale(T(args.arriveEndScale, DEFAULT_ARRIVE_END), seconds * (1 - FLIGHT_SCALE_UP_RATIO)).WithEase(Ease.InCubic));
        return Tween.Sequence().Append(way).Join(size);
    }
}
