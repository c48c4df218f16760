/*
 * Plays the farewell of released pets. Go takes its figures from a list that grows on demand and
 * is used again, lets them wave, sends them off and hides them; its task ends after that, so a
 * caller can await it. OnDisable hides them early, but does not end the waits in Go.
 */
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>Pets that were let go: they wave, and walk off to the right.</summary>
public sealed class ReleasedPets : Component
{
    /// <summary>More would only be in each other's way.</summary>
    public const int Most = 5;

    private const float WaveSeconds = 0.6f, WalkSeconds = 0.9f, Step = 150, Start = 300, Beyond = 1240, Lag = 0.06f;

    private readonly List<FigurePlace> places = [];

    /// <summary>Pixels from the top of the screen to where they stand.</summary>
    public required float Ground { get; init; }

    public async Task Go(IReadOnlyList<BattlePetData> pets)
    {
        while (places.Count < pets.Count) places.Add(Object.FigurePlace("pet", 0, Ground, 200, 190, 0.62f));
        for (int i = 0; i < places.Count; i++)
        {
            places[i].Object.Active = i < pets.Count;
            if (i >= pets.Count) continue;
            places[i].Show(PetKit.DrawingOf(pets[i]), state: "Happy");
            places[i].Rect.AnchoredPosition = places[i].Rect.AnchoredPosition with { X = Start + i * Step };
        }
        await Wait.UnscaledSeconds(WaveSeconds);
        // The rightmost leaves first: of five pets the last has no delay and the first waits 4 *
        // 0.06 = 0.24 seconds. This object may be gone after the wait above, hence the check.
        for (int i = pets.Count - 1; i >= 0 && this.Exists(); i--)
        {
            // Each pet covers the same 1240 - 300 = 940 pixels, as its start and its goal are both
            // shifted by i * Step; in 0.9 seconds that is about 1044 pixels a second.
            places[i].View.WalkSpeed = (Beyond - Start) / WalkSeconds;
            places[i].Animator.Play("Walk");
            _ = places[i].Rect.TweenAnchoredX(Beyond + i * Step, WalkSeconds).WithEase(Ease.InQuad).WithDelay((pets.Count - 1 - i) * Lag).Unscaled();
        }
        await Wait.UnscaledSeconds(WalkSeconds);
        foreach (FigurePlace place in places)
            if (place.Exists()) place.Object.Active = false;
    }

    protected override void OnDisable()
    {
        foreach (FigurePlace place in places) place.Object.Active = false;
    }
}
