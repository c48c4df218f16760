/*
 * Counts down in unscaled time and, each time four seconds have run out, asks Pictures for its
 * list and plays one hop on the next picture in it.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Shop;

/// <summary>Lets one picture after the other hop, so that a page of still things has some life.</summary>
public sealed class HopInTurn : Component, IFrameUpdate
{
    private const float Pause = 4, Height = 22, Rise = 0.16f, Fall = 0.14f;

    private float untilNext = Pause;
    private int last = -1;

    public required Func<IReadOnlyList<Image>> Pictures { get; init; }

    public void FrameUpdate()
    {
        untilNext -= Time.UnscaledDelta;
        if (untilNext > 0) return;
        untilNext = Pause;
        IReadOnlyList<Image> pictures = Pictures();
        // The remainder wraps the turn and keeps the index inside a list that has shrunk: with
        // last at 5 and 3 pictures left, 6 % 3 gives 0.
        if (pictures.Count > 0) Hop(pictures[last = (last + 1) % pictures.Count].Rect);
    }

    private static void Hop(RectTransform picture)
    {
        // Read at the start because the fall ends here. A hop lasts 0.6 seconds, far below the
        // pause.
        float ground = picture.AnchoredPosition.Y;
        Tween.Sequence()
            .Append(picture.TweenScale(new Vector2(1.08f, 0.9f), 0.08f).WithEase(Ease.OutQuad))
            .Append(picture.TweenAnchoredY(ground + Height, Rise).WithEase(Ease.OutQuad))
            .Join(picture.TweenScale(new Vector2(0.97f, 1.05f), Rise).WithEase(Ease.OutQuad))
            .Append(picture.TweenAnchoredY(ground, Fall).WithEase(Ease.InQuad))
            .Append(picture.TweenScale(new Vector2(1.06f, 0.93f), 0.06f).WithEase(Ease.OutQuad))
            .Append(picture.TweenScale(1, 0.16f).WithEase(Ease.OutBack));
    }
}
