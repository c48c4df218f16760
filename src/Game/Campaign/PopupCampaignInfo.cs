/*
 * Builds and fills the popup that shows the enemies and rewards of a level. Build makes the frame
 * and hands its parts to PopupCampaignInfo, and AddTo puts it on the shelf under the popup's name.
 * On opening, the enemy slots come first, since their number decides how much height is spare;
 * panel, rewards and the peeking enemy are then moved by that amount. PeekingEnemy keeps its own
 * resting place and runs its ducking as an asynchronous task that a new Show can end.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Campaign;

/// <summary>Asks what a level has in store.</summary>
public sealed class PopupCampaignInfoArgs() : PopupArgs(CampaignSystem.CampaignInfoPopupName)
{
    public LevelData? levelData;
    /// <summary>
    /// Null counts as no rewards and gives the shorter panel.
    /// </summary>
    public IReadOnlyList<ItemDataSlot>? rewards;
}

/// <summary>Whom one meets on a level, and what it brings.</summary>
public sealed class PopupCampaignInfo : PopupBase
{
    private const float Width = 936, Height = 1080, HeightWithoutRewards = 800, Middle = 930;
    private const int EnemiesInRow = 3, RowsInSight = 2, MostRewardsInRow = 5;
    private const float EnemyGap = 44, RowStep = 286, EnemyTop = 144, RewardTop = 740, RewardGap = 20;

    /// <summary>Seconds between two slots that pop up, and in which one does.</summary>
    private const float PopStep = 0.05f, PopSeconds = 0.2f;

    /// <summary>
    /// Needs a parent, whose height CreateEnemySlots sets to the rows in sight.
    /// </summary>
    public required SceneObject enemyListRoot { get; init; }

    /// <summary>
    /// Called once for each unit, and the result goes straight into a row.
    /// </summary>
    public required Func<CampaignEnemySlot> enemySlotTemplate { get; init; }

    public required SceneObject rewardListRoot { get; init; }

    public required Func<CampaignRewardSlot> rewardSlotTemplate { get; init; }

    /// <summary>The parchment, which ends above the rewards where there are none.</summary>
    public required RectTransform panel { get; init; }

    /// <summary>All about rewards.</summary>
    public required SceneObject rewardPart { get; init; }

    /// <summary>The first enemy, who looks over the panel's edge.</summary>
    public required PeekingEnemy peeking { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // The lists may still hold the slots of the last opening, which would otherwise stay
        // beside the new ones.
        ClearList(enemyListRoot);
        ClearList(rewardListRoot);
        // Other arguments, or none, are treated as no level and no rewards.
        var info = args as PopupCampaignInfoArgs;
        int enemies = CreateEnemySlots(info?.levelData);
        // A single row needs less room.
        float spare = enemies > EnemiesInRow ? 0 : (RowsInSight - 1) * RowStep;
        CreateRewardSlots(info?.rewards ?? [], enemies, spare);
        // Must follow CreateEnemySlots, whose call of Show puts the face at its former place. Half
        // the spare height is right because the panel shrinks evenly at both ends.
        peeking.StandLower(spare / 2);
    }

    public static void ClearList(SceneObject listRoot) => listRoot.ClearChildren();

    /// <summary>One slot a kind, in the order in which they come.</summary>
    /// <returns>How many there are.</returns>
    private int CreateEnemySlots(LevelData? levelData)
    {
        if (!EncounterResolver.TryResolve(levelData, out ResolvedEncounterData? encounter, out string error))
        {
            GLog.LogError("=== PopupCampaignInfo: Encounter 解析失败 level=" + levelData?.Name + ", error=" + error + " ===");
            peeking.Show(null);
            // Zero enemies still leave the popup usable: the rewards are laid out as for a single
            // row.
            return 0;
        }
        List<UnitData> units = [];
        foreach (WaveData wave in encounter.waves)
            foreach ((UnitData? unit, _) in wave.Groups)
                if (unit != null && !units.Contains(unit)) units.Add(unit);

        // Four stand two by two, not three and one.
        int rows = Math.Max(1, (units.Count + EnemiesInRow - 1) / EnemiesInRow), most = (units.Count + rows - 1) / rows;
        SceneObject? row = null;
        for (int i = 0; i < units.Count; i++)
        {
            // The rows are evened out beforehand: 5 units give 2 rows with at most 3 in each, so a
            // new row starts at 0 and 3. At least one row is assumed, which avoids dividing by
            // zero without units.
            if (i % most == 0)
            {
                row = SceneObject.Ui("row");
                row.Rect.SizeDelta = new Vector2(Width, RowStep);
                enemyListRoot.AddChild(row);
            }
            // The last row may be short and is centred by its own count: with 5 units, 3 to a row,
            // the fourth gets 5 - 3 = 2.
            int inRow = Math.Min(most, units.Count - i / most * most);
            CampaignEnemySlot slot = enemySlotTemplate();
            row!.AddChild(slot.Object);
            slot.SetData(units[i], levelData!.unitLevel);
            PutInRow(slot.Object, CampaignEnemySlot.Size, EnemyGap, i % most, inRow, Width, 0);
            Pop(slot.Object, i);
        }
        // Shows two rows at most; the list itself goes on below when there are more.
        enemyListRoot.Parent!.Rect.Place(0, EnemyTop, Width, Math.Min(rows, RowsInSight) * RowStep);
        peeking.Show(units.FirstOrDefault());
        return units.Count;
    }

    /// <param name="shownBefore">Slots that pop up earlier.</param>
    /// <param name="spare">Height that the enemies leave free.</param>
    private void CreateRewardSlots(IReadOnlyList<ItemDataSlot> rewards, int shownBefore, float spare)
    {
        // Up to five stand in one row; more are split in two with the larger half on top, so 7
        // become 4 and 3.
        int inRow = rewards.Count <= MostRewardsInRow ? rewards.Count : (rewards.Count + 1) / 2;
        // Shrinks the slots when they would not fit between margins of 48: five in a row may be at
        // most 860 / 5 - 20 = 152 wide. The count is raised to one so that an empty list does not
        // divide by zero.
        float size = MathF.Min(CampaignRewardSlot.Size, (Width - 2 * 48 + RewardGap) / Math.Max(1, inRow) - RewardGap), step = size + RewardGap;
        float height = (rewards.Count == 0 ? HeightWithoutRewards : Height + (rewards.Count > inRow ? step : 0)) - spare;
        // The top edge ignores the rewards, so a second row of them lengthens the panel downwards.
        // With 286 spare the top moves from 390 to 533, and a panel with one row of rewards is 794
        // high.
        panel.Place(540 - Width / 2, Middle - Height / 2 + spare / 2, Width, height);
        rewardPart.Active = rewards.Count > 0;
        rewardPart.Rect.Place(0, RewardTop - spare, Width, 300);
        for (int i = 0; i < rewards.Count; i++)
        {
            CampaignRewardSlot slot = rewardSlotTemplate();
            rewardListRoot.AddChild(slot.Object);
            slot.SetData(rewards[i]);
            // Has to be set before Pop, which takes the present scale as its goal.
            slot.Object.Transform.LocalScale = new Vector2(size / CampaignRewardSlot.Size);
            // Position is reckoned with the unscaled size, so the gap is chosen to make size and
            // gap add up to one step; it turns negative when slots shrink by more than the gap.
            PutInRow(slot.Object, CampaignRewardSlot.Size, step - CampaignRewardSlot.Size, i % inRow, Math.Min(inRow, rewards.Count - i / inRow * inRow), Width, i / inRow * step);
            // Counting on from the enemies makes the rewards follow them: after three enemies the
            // first reward waits 0.1 + 3 * 0.05 = 0.25 seconds.
            Pop(slot.Object, shownBefore + i);
        }
    }

    /// <summary>
    /// Centres the row as a whole: two slots of 200 with a gap of 44 in a width of 936 start at 246
    /// and 490.
    /// </summary>
    private static void PutInRow(SceneObject slot, float size, float gap, int place, int count, float width, float y) =>
        slot.Rect.Place((width - count * size - (count - 1) * gap) / 2 + place * (size + gap), y, size, size);

    private static void Pop(SceneObject slot, int place)
    {
        Vector2 full = slot.Transform.LocalScale;
        slot.Transform.LocalScale = Vector2.Zero;
        _ = slot.Transform.TweenScale(full, PopSeconds).WithEase(Ease.OutBack).WithDelay(0.1f + place * PopStep).Unscaled();
    }

    public static void AddTo(TemplateShelf shelf) => shelf.Add(CampaignSystem.CampaignInfoPopupName, Build);

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(CampaignSystem.CampaignInfoPopupName, "campaign:info.title", Width, Height, middle: Middle);
        PeekingEnemy peeking = PeekingEnemy.AddTo(frame.Body, 200, 456);
        // The face was added to the body after the panel, so the panel must come to the front to
        // cover its lower part.
        frame.Panel.MoveToFront();
        SceneObject panel = frame.Panel;
        panel.Note("who", "campaign:info.enemies", Width / 2, 107, 760, 32, KitColors.Quiet, Engine.Text.TextAlign.Center);
        SceneObject enemies = panel.ScrollList("enemies", 0, EnemyTop, Width, RowsInSight * RowStep, 0);
        SceneObject rewards = panel.Box("rewards", 0, RewardTop, Width, 300);
        rewards.Area("line", 116, 0, 704, 4, KitColors.Quiet.WithAlpha(0.3f));
        rewards.Note("what", "campaign:info.rewards", Width / 2, 48, 760, 32, KitColors.Quiet, Engine.Text.TextAlign.Center);
        frame.Root.Add(new PopupCampaignInfo
        {
            enemyListRoot = enemies,
            enemySlotTemplate = CampaignEnemySlot.Build,
            rewardListRoot = rewards.Box("list", 0, 82, Width, CampaignRewardSlot.Size),
            rewardSlotTemplate = CampaignRewardSlot.Build,
            panel = panel.Rect,
            rewardPart = rewards,
            peeking = peeking,
        });
        return frame.Root;
    }
}

/// <summary>Looks over the edge of a panel from behind. Tapped, it ducks and comes up again.</summary>
public sealed class PeekingEnemy : Component
{
    private const float Size = 280, DuckSeconds = 0.12f, HideSeconds = 1;

    private Image face = null!;
    /// <summary>
    /// The place as built, and the one where the face rests at present.
    /// </summary>
    private Vector2 top, place;
    private bool isHiding;

    public static PeekingEnemy AddTo(SceneObject parent, float x, float y)
    {
        Image face = parent.Icon("peeking", "", x, y - Size / 2 + 20, Size);
        face.CatchesTouches = true;
        PeekingEnemy enemy = face.Object.Add(new PeekingEnemy { face = face, top = face.Rect.AnchoredPosition });
        face.Object.Add(new Button()).Clicked += enemy.Duck;
        return enemy;
    }

    /// <summary>Goes along with the edge that it looks over.</summary>
    public void StandLower(float by)
    {
        // Starts from the built place, not the present one, so repeated openings do not add up.
        place = top - new Vector2(0, by);
        face.Rect.AnchoredPosition = place;
    }

    public void Show(UnitData? unit)
    {
        // A duck that is still waiting finds this false and ends without moving the face.
        isHiding = false;
        face.Rect.AnchoredPosition = place;
        face.ShowIcon(unit?.icon ?? default);
    }

    private void Duck()
    {
        // Taps are ignored until the face is back, about 0.12 + 1 + 0.24 seconds.
        if (!isHiding) DuckAsync().Forget();
    }

    private async Task DuckAsync()
    {
        // Set before the first await, so that a second tap already finds it.
        isHiding = true;
        await face.Rect.TweenAnchored(place - new Vector2(0, Size), DuckSeconds).WithEase(Ease.InCubic).Unscaled();
        await Wait.UnscaledSeconds(HideSeconds);
        // During the wait the popup may have been destroyed or shown anew, and then the face is no
        // longer this duck's to move.
        if (!face.Exists() || !isHiding) return;
        await face.Rect.TweenAnchored(place, 2 * DuckSeconds).WithEase(Ease.OutBack).Unscaled();
        isHiding = false;
    }
}
