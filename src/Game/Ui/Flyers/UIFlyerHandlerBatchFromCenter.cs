using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Icons burst out near the middle of the screen, and then each swings to the goal. For everything that is gained.</summary>
public sealed class UIFlyerHandlerBatchFromCenter : IUIFlyerBatchFlight
{
    private const float FLYER_EMIT_INTERVAL = 0.02f, FLYER_SCATTER_DURATION = 0.3f, FLYER_FLY_DURATION = 0.5f, FLYER_FLY_DELAY = 0.1f;
    private const int RADIUS = -100, CIRCLE_RADIUS = 100, MAX_FLYER = 15;
    private const float OFFSET_X = 0;

    public async Task RunAsync(IUIFlyerFlightHost host, UIFlyerBatchArgs args)
    {
        AudioManager.PlayEffect(args.sfxDrop);
        var start = new Vector2(GameRandom.Source.Next(RADIUS, CIRCLE_RADIUS + 1), GameRandom.Source.Next(RADIUS, CIRCLE_RADIUS + 1));
        int count = Math.Clamp(args.flyerNum, 1, MAX_FLYER);
        UIFlyerView? flyer = null;
        for (int i = 0; i < count; i++)
        {
            if (i > 0) await Wait.Seconds(FLYER_EMIT_INTERVAL);
            // The layer was cleared: the others need not follow.
            if (flyer?.Exists() == false) return;
            flyer = await FlyerFlight.Spawn(host, start, args.targetName);
            UIFlyerView sent = flyer;
            _ = flyer.Transform.TweenScale(1, 0.2f).WithEase(Ease.OutSine);
            _ = flyer.Transform.TweenLocalPosition(new Vector3(start + FlyerFlight.InCircle(CIRCLE_RADIUS), 0), FLYER_SCATTER_DURATION)
                .WithEase(Ease.OutBack).OnComplete(() => Fly(host, args, sent));
        }
        await Wait.Seconds(FLYER_FLY_DELAY);
    }

    private static void Fly(IUIFlyerFlightHost host, UIFlyerBatchArgs args, UIFlyerView flyer)
    {
        Vector3 from = flyer.Transform.Position;
        // Those above the middle dip first, those below it rise.
        var bend = new Vector3(from.X + OFFSET_X, from.Y + (from.Y >= Screen.Height * 0.5f ? RADIUS : -RADIUS), from.Z);
        _ = flyer.Transform.TweenPath([bend, args.targetPoint], FLYER_FLY_DURATION, perSegment: 2)
            .WithEase(Ease.InSine).WithDelay(FLYER_FLY_DELAY).OnComplete(() => FlyerFlight.Arrive(host, args, flyer));
    }
}
