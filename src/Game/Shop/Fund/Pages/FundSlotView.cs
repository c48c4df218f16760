/*
 * Draws one stage of the fund as a list row, with a gift track on either side of a piece of road.
 * Build makes the parts once; SetData then fills them for a node and may do so again for another
 * one, so it sets afresh what depends on the node. Each FundTrackView gets its gifts through
 * SetRewards and its look through SetState. A touch on a track goes back through Claim to
 * FundSystem, and the new look arrives with the next SetData.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>A stage of the fund: gifts for everybody at the left, for those who have joined at the right, and the road between.</summary>
public sealed class FundSlotView : Component
{
    public const float Width = 952, Height = 176;

    /// <summary>
    /// RoadX is the middle line of the road. The node sits at 176 / 2 - 14 = 74 from the top of the
    /// row, and the road of the first row begins at 160, short of the lower edge at 176.
    /// </summary>
    private const float RoadX = 332, NodeY = Height / 2 - 14, RoadBegin = Height - 16;

    private static readonly Rgba RoadEdge = KitColors.Ink, Road = Rgba.Hex("8A6A9A"), Walked = Rgba.Hex("FFBE2E");

    /// <summary>
    /// An empty nodeId means that the row shows no valid node, and Claim then does nothing.
    /// </summary>
    private string fundId = "", nodeId = "";

    public required FundTrackView freeTrack { get; init; }

    public required FundTrackView paidTrack { get; init; }

    /// <summary>What is walked of the road below the node, and of that above it, which belongs to the next one.</summary>
    public required (RectTransform Below, RectTransform Above) nodeProgress { get; init; }

    /// <summary>The road begins below the first node, with its edge and what lies in it, and ends at the last one.</summary>
    public required (RectTransform Edge, RectTransform Road) RoadBelow { get; init; }

    /// <inheritdoc cref="RoadBelow"/>
    public required SceneObject RoadAbove { get; init; }

    public required Image Node { get; init; }

    public required Label textTargetLevel { get; init; }

    public void SetData(FundData fund, int nodeIndex)
    {
        fundId = fund.fundId;
        // A node without a state hides its row and clears the id, so that the row cannot claim the
        // node it showed before.
        if (!FundSystem.TryGetNodeState(fund, nodeIndex, out FundNodeStateSnapshot state))
        {
            GLog.LogError(FormattableString.Invariant($"=== FundSlotView: 节点初始化失败, fund={fundId}, index={nodeIndex} ==="));
            nodeId = "";
            Object.Active = false;
            return;
        }
        FundRewardNodeData node = fund.rewardNodes![nodeIndex]!;
        nodeId = node.nodeId;
        Object.Active = true;
        freeTrack.SetRewards(node.freeRewards);
        paidTrack.SetRewards(node.paidRewards);
        // The free track has no lock; the paid one is locked until the player joins, even on
        // stages already won.
        freeTrack.SetState(state.isCleared, state.isFreeClaimed, locked: false);
        paidTrack.SetState(state.isCleared, state.isPaidClaimed, locked: !state.isPaidTrackPurchased);
        Node.Sprite = KitArt.Sprite(state.isCleared ? "wave_node_done" : "wave_node_next");
        textTargetLevel.Text = LevelUtility.GetChapterLevelLabel(node.requiredChapterId, node.requiredLevelId);
        textTargetLevel.Color = state.isCleared ? KitColors.Gold : KitColors.White;
        // The road above this node leads to the next one, so its fill comes from the next node's
        // progress. Past the last node there is no state, and null hides that piece.
        bool hasNext = FundSystem.TryGetNodeState(fund, nodeIndex + 1, out FundNodeStateSnapshot next);
        ShowRoad(state.progress, isFirst: nodeIndex == 0, hasNext ? next.progress : null);
    }

    /// <summary>The lock over the paid gifts springs open.</summary>
    public void OpenLock() => paidTrack.OpenLock();

    private void ShowRoad(float progress, bool isFirst, float? next)
    {
        // Half of the way to a node lies in its own row, the other half in the one below; all of it for the first.
        float below = isFirst ? progress : Math.Clamp(progress * 2 - 1, 0, 1), above = Math.Clamp((next ?? 0) * 2, 0, 1);
        // With progress 0.75 the part below is 0.75 * 2 - 1 = 0.5 full, thus (176 - 74) * 0.5 = 51
        // high. A next progress of 0.25 makes the part above 0.5 full, thus 74 * 0.5 = 37 high.
        float end = isFirst ? RoadBegin : Height, lower = (end - NodeY) * below, upper = NodeY * above;
        // On the first row the edge reaches 7 further than the road, as much as it shows at the
        // sides, and so closes the road's lower end.
        RoadBelow.Edge.Place(RoadX - 17, NodeY, 34, end - NodeY + (isFirst ? 7 : 0));
        RoadBelow.Road.Place(RoadX - 10, NodeY, 20, end - NodeY);
        // Both fills grow upwards: this one from the lower end towards the node, the next one from
        // the node towards the top of the row.
        nodeProgress.Below.Place(RoadX - 10, end - lower, 20, lower);
        nodeProgress.Above.Place(RoadX - 10, NodeY - upper, 20, upper);
        RoadAbove.Active = next != null;
    }

    private void Claim(FundRewardTrack track)
    {
        // The result is not needed here: a successful claim raises the fund's event, and the popup
        // redraws from that.
        if (nodeId.Length > 0 && FundSystem.TryGetInstance(out FundSystem? system)) system.TryClaimReward(fundId, nodeId, track);
    }

    internal static FundSlotView Build(SceneObject cell)
    {
        // The click handlers need the view before it exists. They capture this variable, which is
        // filled on return, before a touch can reach them.
        FundSlotView? view = null;
        SceneObject row = cell.Box("node", 0, 0, Width, Height);
        // The upper road has a layer of its own so that its edge and its surface can be hidden
        // together on the last stage.
        SceneObject above = row.Layer("above");
        Strip(above, 0, NodeY);
        (RectTransform, RectTransform) lower = Strip(row, NodeY, Height - NodeY);
        // Both fills start without height; ShowRoad gives them their place and size.
        RectTransform low = row.Area("walked", 0, 0, 20, 0, Walked).Rect, high = row.Area("walked", 0, 0, 20, 0, Walked).Rect;
        FundTrackView free = FundTrackView.AddTo(row, "btn_free", 4, 252, () => view!.Claim(FundRewardTrack.Free));
        FundTrackView paid = FundTrackView.AddTo(row, "btn_paid", 424, 524, () => view!.Claim(FundRewardTrack.Paid));
        Image node = row.Icon("icon", "wave_node_next", RoadX, NodeY, 64);
        Label level = row.Pill("level", Words.Plain(), RoadX, NodeY + 54, 116, 48);
        return view = row.Add(new FundSlotView
        {
            freeTrack = free,
            paidTrack = paid,
            nodeProgress = (low, high),
            RoadBelow = lower,
            RoadAbove = above,
            Node = node,
            textTargetLevel = level,
        });

        static (RectTransform Edge, RectTransform Road) Strip(SceneObject parent, float y, float height)
        {
            // The edge is 34 wide and the road 20 around the same middle line, which leaves 7 of
            // the edge in sight on each side.
            Image edge = parent.Area("edge", RoadX - 17, y, 34, height, RoadEdge), road = parent.Area("road", RoadX - 10, y, 20, height, Road);
            edge.CatchesTouches = road.CatchesTouches = false;
            return (edge.Rect, road.Rect);
        }
    }
}

/// <summary>The gifts of one track at one stage; a touch collects them.</summary>
public sealed class FundTrackView : Component
{
    /// <summary>
    /// The same limit of two that the fund's validation sets for a track.
    /// </summary>
    private const int MostGifts = 2;
    private const float Height = 156, GiftStep = 138, ClaimedAlpha = 0.45f, StampSeconds = 0.14f;

    private static readonly Rgba Ready = Rgba.Hex("FFD56B"), ReadyRim = Rgba.Hex("E5801E"), Cleared = Rgba.Hex("F6E2BE"), Ahead = Rgba.Hex("EADCC8");

    /// <summary>
    /// Whether the last SetState showed the gifts as ready; it tells a claim made just now from one
    /// already made when the row appeared.
    /// </summary>
    private bool isShownOpen;

    public required Button Button { get; init; }

    public required Image Rim { get; init; }

    public required Image Face { get; init; }

    public required (SceneObject Root, Image Icon, Label Count)[] rewards { get; init; }

    public required SceneObject objCheck { get; init; }

    public required SceneObject objLock { get; init; }

    public required SceneObject objRedDot { get; init; }

    /// <summary>Shows as many gifts as there is room for.</summary>
    public void SetRewards(IReadOnlyList<ItemDataSlot?>? slots)
    {
        int count = Math.Min(slots?.Count ?? 0, MostGifts);
        for (int i = 0; i < rewards.Length; i++)
        {
            ItemDataSlot? slot = i < count ? slots![i] : null;
            // A slot without an item or with no positive number is hidden but still counts for the
            // spacing below.
            rewards[i].Root.Active = slot is { itemData: not null, num: > 0 };
            if (!rewards[i].Root.Active) continue;
            rewards[i].Icon.ShowIcon(slot!.itemData!.icon);
            rewards[i].Count.Text = slot.num.ToString(CultureInfo.InvariantCulture);
            // Centres the gifts as a group: two stand 69 left and right of the middle, since (0 -
            // 0.5) * 138 = -69, and a single one stands right on it.
            rewards[i].Root.Rect.AnchoredPosition = rewards[i].Root.Rect.AnchoredPosition with { X = Rect.Size.X / 2 + (i - (count - 1) / 2f) * GiftStep };
        }
    }

    public void SetState(bool cleared, bool claimed, bool locked)
    {
        // Must read isShownOpen before the next line overwrites it. The stamp plays when the last
        // call showed ready gifts and this one shows them claimed.
        bool isReady = cleared && !claimed && !locked, isStamped = claimed && !locked && isShownOpen;
        isShownOpen = isReady;
        Face.Color = isReady ? Ready : cleared ? Cleared : Ahead;
        // The rim takes the face's colour unless the gifts are ready, so a border is seen just
        // then.
        Rim.Color = isReady ? ReadyRim : Face.Color;
        foreach ((_, Image icon, _) in rewards) icon.Color = icon.Color.WithAlpha(claimed ? ClaimedAlpha : 1);
        objCheck.Active = claimed && !locked;
        objLock.Active = locked;
        // OpenLock shrinks the lock to nothing; without this reset a lock shown later on the same
        // row would stay invisible.
        objLock.Transform.LocalScale = Vector2.One;
        // One value drives both the dot and the button, so a track invites a touch exactly when it
        // accepts one.
        objRedDot.Active = Button.Interactable = isReady;
        if (!isStamped) return;
        // The stamp starts at double size and shrinks to normal, on unscaled time.
        objCheck.Transform.LocalScale = new Vector2(2);
        objCheck.Transform.TweenScale(1, StampSeconds).WithEase(Ease.InQuad).Unscaled();
    }

    public void OpenLock()
    {
        // Only shrinks the lock; it is switched off by the next SetState with the track unlocked.
        if (objLock.Active) objLock.Transform.TweenScale(0, 0.24f).WithEase(Ease.InBack).Unscaled();
    }

    internal static FundTrackView AddTo(SceneObject row, string name, float x, float width, Action clicked)
    {
        Image rim = row.Tile(name, x, 8, width, Height);
        SceneObject track = rim.Object;
        // Set in by 6 on all sides so that the rim shows around it. It takes no touches, since the
        // button belongs to the rim.
        Image face = track.Tile("face", 6, 6, width - 12, Height - 12);
        face.CatchesTouches = false;
        (SceneObject, Image, Label)[] rewards = [.. Enumerable.Range(0, MostGifts).Select(_ =>
        {
            // A box without size whose icon and count are both placed at x 0, so SetRewards can
            // centre a gift by moving the box alone.
            SceneObject gift = track.Box("gift", 0, 0, 0, 0);
            return (gift, gift.Icon("icon", "", 0, 60, 92), gift.Title("count", Words.Plain(), 0, 118, 130, 34));
        })];
        SceneObject check = track.Icon("check", "icon_glyph_check", width / 2, 66, 92).Object;
        SceneObject closed = track.Lock(width - 40, 32, 58).Object, dot = track.RedDot(width - 14, 12).Object;
        Button button = track.MakeButton();
        button.Clicked += clicked;
        return track.Add(new FundTrackView
        {
            Button = button,
            Rim = rim,
            Face = face,
            rewards = rewards,
            objCheck = check,
            objLock = closed,
            objRedDot = dot,
        });
    }
}
