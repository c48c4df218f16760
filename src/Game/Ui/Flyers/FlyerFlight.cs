using HammerHatch.Assets;

namespace HammerHatch.Ui;

/// <summary>What all flights have in common.</summary>
internal static class FlyerFlight
{
    /// <summary>Makes an icon that cannot be seen yet.</summary>
    public static async Task<UIFlyerView> Spawn(IUIFlyerFlightHost host, Vector2 at, string itemName)
    {
        UIFlyerView flyer = await host.SpawnFlyerAsync(at);
        flyer.Transform.LocalScale = Vector2.Zero;
        flyer.image.ShowIcon(ItemUtility.GetItemIcon(itemName));
        return flyer;
    }

    public static void Arrive(IUIFlyerFlightHost host, UIFlyerBatchArgs args, UIFlyerView flyer)
    {
        AudioManager.PlayEffect(args.sfxCollect);
        args.onFlyerArrive?.Invoke();
        host.PlayImpactAtAsync(args.targetPoint).Forget();
        flyer.OnItemFlyEnd();
    }

    /// <summary>Any point of a disc, each as likely as the others.</summary>
    public static Vector2 InCircle(float radius)
    {
        (float sin, float cos) = MathF.SinCos(GameRandom.Source.NextSingle() * MathF.Tau);
        return new Vector2(cos, sin) * (radius * MathF.Sqrt(GameRandom.Source.NextSingle()));
    }
}
