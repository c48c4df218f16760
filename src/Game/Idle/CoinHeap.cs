using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Idle;

/// <summary>Coins in rows on top of each other, with hammers in them once it is full. Taken, they fly into the hero's hands.</summary>
public sealed class CoinHeap : Component, IFrameUpdate
{
    public const int MostRows = 4;

    /// <summary>Seconds until the last coin has left.</summary>
    public const float FlightSeconds = 0.55f;

    private const string Coin = "icon_item_currency_coin", Hammer = "icon_item_currency_hammer";
    private const float Size = 56, DropEvery = 8, DropSeconds = 0.5f, DropHeight = 420;

    /// <summary>Where the page that hands them over begins to shine. From there they fly to their counters, which run only then.</summary>
    private static readonly Vector3 Hands = new(Screen.Width / 2f, Screen.Height - 860, 0);

    private int shownRows;
    private bool isFull;
    private float untilDrop = DropEvery / 2;

    /// <summary>Where coins fly, outside of their window.</summary>
    public required SceneObject Sky { get; init; }

    /// <summary>Rows have 3, 5, 7 and 9 coins: the heap holds 0, 3, 8, 15 or 24.</summary>
    public void Show(int rows, bool full)
    {
        if (rows == shownRows && full == isFull) return;
        if (rows < shownRows) FlyAway();
        else Object.ClearChildren();
        (shownRows, isFull) = (rows, full);
        // The same heap each time, as untidy as real ones.
        var random = new Random(5);
        for (int row = 0; row < rows; row++)
        {
            int count = (rows - row) * 2 + 1;
            for (int i = 0; i < count; i++)
            {
                float bulge = (count / 2 - Math.Abs(i - count / 2)) * 1.5f;
                float x = (i - (count - 1) / 2f) * Size * 0.62f + random.Next(-5, 6);
                float y = -Size * (0.4f + row * 0.42f) + random.Next(-4, 5) - bulge;
                Image coin = Object.Icon("coin", Coin, x, y, Size);
                coin.Transform.LocalRotation = random.Next(-30, 30);
            }
            if (!full || row != 1) continue;
            Object.Icon("hammer", Hammer, -rows * Size * 0.5f, -Size * 1.3f, Size * 1.7f).Transform.LocalRotation = 24;
            Object.Icon("hammer", Hammer, rows * Size * 0.42f, -Size * 1.5f, Size * 1.6f).Transform.LocalRotation = -30;
        }
    }

    /// <summary>Another coin falls now and then, until the heap is full.</summary>
    public void FrameUpdate()
    {
        if (isFull || (untilDrop -= Time.UnscaledDelta) > 0) return;
        untilDrop = DropEvery;
        Image coin = Object.Icon("falling", Coin, 0, -DropHeight, Size);
        _ = coin.Transform.TweenRotationBy(540, DropSeconds).Unscaled();
        _ = coin.Rect.TweenAnchoredY(Size * (0.4f + shownRows * 0.42f), DropSeconds).WithEase(Ease.InQuad).Unscaled().OnComplete(() =>
        {
            if (!coin.Exists()) return;
            AudioManager.PlayEffect("sfx_item_collect_coin", AudioSFXChannel.UI, 0.4f);
            _ = coin.TweenAlpha(0, 0.4f).Unscaled().OnComplete(() =>
            {
                if (coin.Exists()) coin.Object.Destroy();
            });
        });
    }

    protected override void OnDisable()
    {
        Object.ClearChildren();
        (shownRows, isFull) = (0, false);
    }

    private void FlyAway()
    {
        SceneObject[] things = [.. Object.Children];
        for (int i = 0; i < things.Length; i++)
        {
            SceneObject thing = things[i];
            thing.SetParent(Sky, keepWorld: true);
            float delay = FlightSeconds * 0.4f * i / things.Length;
            _ = thing.Transform.TweenPosition(Hands, FlightSeconds * 0.6f).WithDelay(delay).WithEase(Ease.InCubic).Unscaled().OnComplete(() =>
            {
                if (thing.Exists()) thing.Destroy();
            });
        }
    }
}
