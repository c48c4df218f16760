/*
 * Sends out a fixed number of icons, one at a time. RunAsync spawns each one and scatters it
 * around the spawn point; the end of that tween calls Fly, which takes it to the goal and on to
 * FlyerFlight.Arrive. The tweens are not awaited, so the task ends while icons are still in the
 * air.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Icons scatter from a given place, ever more slowly one after the other, and fly straight to the goal.</summary>
public sealed class UIFlyerHandlerFromSpawnToTarget : IUIFlyerBatchFlight
{
    private const int DEFAULT_FLYER_NUM = 20;
    private const float SCATTER_STEP = 0.02f, SCATTER_MOVE_DURATION = 0.3f, SCATTER_RADIUS = 100, PATH_DURATION = 1, PATH_DELAY = 0.1f;

    public async Task RunAsync(IUIFlyerFlightHost host, UIFlyerBatchArgs args)
    {
        AudioManager.PlayEffect(args.sfxDrop);
        for (int i = 0; i < DEFAULT_FLYER_NUM; i++)
        {
            float delay = i * SCATTER_STEP;
            // The waits add up, since each comes after the one before: 0, 0.02, 0.04 up to 0.38
            // seconds, 3.8 in all for 20 icons, besides the time spent spawning.
            await Wait.Seconds(delay);
            UIFlyerView flyer = await FlyerFlight.Spawn(host, args.spawmPoint, args.targetName);
            _ = flyer.Transform.TweenScale(1, 0.2f).WithEase(Ease.OutSine).WithDelay(delay);
            // The start counts from the layer's middle, the world from its corner.
            Vector3 middle = flyer.Object.Parent?.Transform.Position ?? default;
            _ = flyer.Transform.TweenPosition(middle + new Vector3(args.spawmPoint + FlyerFlight.InCircle(SCATTER_RADIUS), 0), SCATTER_MOVE_DURATION)
                .WithEase(Ease.OutBack).OnComplete(() => Fly(host, args, flyer));
        }
        await Wait.Seconds(PATH_DELAY);
    }

    private static void Fly(IUIFlyerFlightHost host, UIFlyerBatchArgs args, UIFlyerView flyer)
    {
        Transform place = flyer.Transform;
        // The position is read after the scattering, so each icon starts from where it landed; the
        // halfway point keeps the path straight.
        place.TweenPath([(place.Position + args.targetPoint) / 2, args.targetPoint], PATH_DURATION, perSegment: 2)
            .WithEase(Ease.InSine).WithDelay(PATH_DELAY).OnComplete(() => FlyerFlight.Arrive(host, args, flyer));
    }
}
