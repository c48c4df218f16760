/*
 * Plays the shuffle between the draw of an egg and its reward. The result is fixed before Shuffle
 * starts; the swaps are for show and the element passed in decides which egg hops out. Eggs keeps
 * the order of the elements throughout, while a local array follows who stands where. At the end
 * the eggs return to their places, ready for the next draw.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>Four eggs that change places like cups, until one hops out.</summary>
public sealed class EggCups : Component
{
    /// <summary>
    /// Must not exceed the number of pairs in Order, which is read by the same index.
    /// </summary>
    private const int Swaps = 4;
    private const float SwapSeconds = 0.14f, HopSeconds = 0.18f, Arc = 46;

    /// <summary>Which eggs change places, by their places.</summary>
    private static readonly (int One, int Other)[] Order = [(0, 3), (1, 2), (0, 1), (2, 3)];

    /// <summary>In the order of the elements.</summary>
    public required RectTransform[] Eggs { get; init; }

    public async Task Shuffle(UnitElement element)
    {
        Vector2[] places = [.. Eggs.Select(egg => egg.AnchoredPosition)];
        // Follows the swaps by place. Eggs A B C D end as C D A B, while Eggs itself stays
        // unsorted by them.
        RectTransform[] standing = [.. Eggs];
        for (int i = 0; i < Swaps && IsSeen; i++)
        {
            (int one, int other) = Order[i];
            AudioManager.PlayEffect("sfxgroup_pet_egg_tap", AudioSFXChannel.UI, 0.6f);
            // Not awaited, so both eggs move at once; the second takes equally long, and awaiting
            // it covers both.
            _ = Go(standing[one], places[one], places[other], Arc);
            await Go(standing[other], places[other], places[one], -Arc);
            (standing[one], standing[other]) = (standing[other], standing[one]);
        }
        // Position of the element in the supported list, which is also its egg's index. An unknown
        // element gives the full count, and the check below then skips the hop.
        int drawn = EggCategoryUtility.SupportedElements.TakeWhile(known => known != element).Count();
        if (IsSeen && drawn < Eggs.Length)
        {
            RectTransform egg = Eggs[drawn];
            egg.Object.MoveToFront();
            _ = egg.TweenScale(1.35f, 2 * HopSeconds).WithEase(Ease.OutBack).Unscaled();
            await egg.TweenAnchoredY(egg.AnchoredPosition.Y + 130, 2 * HopSeconds).WithEase(Ease.OutQuad).Unscaled();
        }
        // Runs after a shuffle that was cut short too. Eggs destroyed in the meantime are left
        // out.
        for (int i = 0; i < Eggs.Length; i++)
            if (Eggs[i].Object.Exists()) (Eggs[i].AnchoredPosition, Eggs[i].LocalScale) = (places[i], Vector2.One);
    }

    private bool IsSeen => this.Exists() && IsActiveAndEnabled;

    /// <summary>One goes before the other, one behind it.</summary>
    private static Tween Go(RectTransform egg, Vector2 from, Vector2 to, float arc) =>
        Tween.Value(0, 1, SwapSeconds, share => egg.AnchoredPosition = Vector2.Lerp(from, to, share) + new Vector2(0, -arc * MathF.Sin(share * MathF.PI))).WithEase(Ease.InOutQuad).WithTarget(egg).Unscaled();
}
