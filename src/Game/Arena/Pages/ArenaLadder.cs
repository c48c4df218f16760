using HammerHatch.Engine.Tweens;

namespace HammerHatch.Arena;

/// <summary>
/// The list of the ladder. Everybody has a place in it, and goes to his next one when the order changes; only who is in sight has a row.
/// </summary>
public sealed class ArenaLadder : Component, ILateUpdate, IPreviewed
{
    private const float Step = ArenaViewSlot.Height + 12, Margin = 20, MoveSeconds = 0.25f, ClimbSeconds = 1.1f;
    private const int PlayerKey = 0;

    /// <summary>By number in the room; the player has 0.</summary>
    private readonly Dictionary<int, Place> places = [];
    private readonly Stack<ArenaViewSlot> idle = [];
    private readonly HashSet<int> entered = [];
    private float moved = 1, moveSeconds = MoveSeconds, seenOffset = -1, seenHeight;
    private bool followsPlayer;

    public required ScrollView Scroll { get; init; }

    /// <summary>How long somebody still looks for a seat.</summary>
    public Func<int, float> JoiningSeconds { get; set; } = static _ => 0;

    public LateGroup LateGroup => LateGroup.HeadUp;

    /// <summary>Shows an order at once, with the player in the middle.</summary>
    public void Show(IReadOnlyList<ArenaLeaderboardEntry> ladder)
    {
        Clear();
        Take(ladder);
        foreach (Place place in places.Values) place.From = place.To;
        // Who was there before the page opened does not come in again.
        foreach (int key in places.Keys) entered.Add(key);
        moved = 1;
        CentreOnPlayer();
        Arrange();
    }

    /// <summary>Lets everybody go to his new place. The list stays where it was scrolled to.</summary>
    /// <param name="followsPlayer">It goes along with the player instead, slowly enough to be seen.</param>
    public void MoveTo(IReadOnlyList<ArenaLeaderboardEntry> ladder, bool followsPlayer = false)
    {
        foreach (Place place in places.Values) place.From = place.Top(Eased);
        Take(ladder);
        this.followsPlayer = followsPlayer;
        moveSeconds = followsPlayer ? ClimbSeconds : MoveSeconds;
        moved = 0;
        Arrange();
    }

    public void Clear()
    {
        foreach (Place place in places.Values) Release(place);
        places.Clear();
        entered.Clear();
        SetHeight(0);
    }

    void IPreviewed.AddExample() => ArenaViewSlot.Build(Scroll.Content!.Object);

    public void LateUpdate()
    {
        bool isMoving = moved < 1;
        if (isMoving)
        {
            moved = MathF.Min(1, moved + Time.UnscaledDelta / moveSeconds);
            if (followsPlayer) CentreOnPlayer();
        }
        if (isMoving || Scroll.Content!.AnchoredPosition.Y != seenOffset || Rect.Size.Y != seenHeight) Arrange();
    }

    private void Take(IReadOnlyList<ArenaLeaderboardEntry> ladder)
    {
        HashSet<int> left = [.. places.Keys];
        for (int i = 0; i < ladder.Count; i++)
        {
            int key = ladder[i].Robot?.Index ?? PlayerKey;
            left.Remove(key);
            float top = Margin + i * Step;
            if (!places.TryGetValue(key, out Place? place)) places.Add(key, place = new Place { From = top });
            bool isChanged = place.Entry == null || place.Entry.Rank != ladder[i].Rank || place.Entry.Score != ladder[i].Score;
            (place.To, place.Entry) = (top, ladder[i]);
            if (isChanged && place.Row != null) Fill(place, key, isSame: true);
        }
        foreach (int key in left)
        {
            Release(places[key]);
            places.Remove(key);
        }
        SetHeight(ladder.Count == 0 ? 0 : 2 * Margin + ladder.Count * Step - 12);
    }

    private void SetHeight(float height) => Scroll.Content!.SizeDelta = Scroll.Content.SizeDelta with { Y = height };

    private void CentreOnPlayer()
    {
        if (!places.TryGetValue(PlayerKey, out Place? player)) return;
        RectTransform content = Scroll.Content!;
        Scroll.StopMovement();
        float window = Rect.Size.Y, middle = player.Top(Eased) + ArenaViewSlot.Height / 2;
        content.AnchoredPosition = content.AnchoredPosition with { Y = Math.Clamp(middle - window / 2, 0, MathF.Max(0, content.SizeDelta.Y - window)) };
    }

    private float Eased => moved >= 1 ? 1 : Ease.InOutCubic.Evaluate(moved);

    /// <summary>Gives everybody in sight a row, and takes it from those who are gone.</summary>
    private void Arrange()
    {
        seenOffset = Scroll.Content!.AnchoredPosition.Y;
        seenHeight = Rect.Size.Y;
        float share = Eased;
        foreach ((int key, Place place) in places)
            if (!IsSeen(place.Top(share))) Release(place);
        foreach ((int key, Place place) in places)
        {
            float top = place.Top(share);
            if (!IsSeen(top)) continue;
            if (place.Row == null)
            {
                place.Row = idle.Count > 0 ? idle.Pop() : ArenaViewSlot.Build(Scroll.Content.Object);
                place.Row.Object.Active = true;
                Fill(place, key, isSame: false);
                if (entered.Add(key)) place.Row.PlayJoin();
            }
            place.Row.Rect.Place(Margin, top, ArenaViewSlot.Width, ArenaViewSlot.Height);
        }

        // The player passes before the others.
        if (places.TryGetValue(PlayerKey, out Place? player) && player.Row != null) player.Row.Object.SiblingIndex = Scroll.Content.Object.Children.Count - 1;
    }

    private bool IsSeen(float top) => top + Step > seenOffset && top < seenOffset + seenHeight;

    private void Fill(Place place, int key, bool isSame) => place.Row!.SetData(place.Entry!, isSame, key == PlayerKey ? 0 : JoiningSeconds(key));

    private void Release(Place place)
    {
        if (place.Row == null) return;
        place.Row.Object.Active = false;
        idle.Push(place.Row);
        place.Row = null;
    }

    private sealed class Place
    {
        public ArenaLeaderboardEntry? Entry;
        public ArenaViewSlot? Row;
        public float From, To;

        public float Top(float share) => From + (To - From) * share;
    }
}
