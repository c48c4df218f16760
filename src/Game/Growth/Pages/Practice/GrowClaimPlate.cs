using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>
/// Shows for a moment what a claim has brought, and sends it to the totals. A tap on it sends it off at once; the next claim takes its
/// place, so that it never holds anybody up.
/// </summary>
public sealed class GrowClaimPlate : Component
{
    /// <summary>Seconds until the numbers fly, and until they arrive.</summary>
    public const float Rest = 0.75f, Arrival = 1.1f;

    private const string ClosedAction = "action_grow_reward_popup_closed", Sound = "sfx_ui_level_up";
    private const float Width = 540, Icon = 84, BadgeWidth = 200, BadgeY = 136;

    private Sequence? motion;

    public required RectTransform Plate { get; init; }

    public required CanvasGroup Fade { get; init; }

    /// <summary>The second one is for films.</summary>
    public required GrowAttributeView[] Badges { get; init; }

    /// <summary>Where a badge flies, from the plate's upper left corner.</summary>
    public required Func<Stats.AttributeType, Vector2> GoalOf { get; init; }

    public void Show(GrowRewardClaimedArgs claimed)
    {
        Hide();
        int count = claimed.rewardCount > 1 ? 2 : 1;
        Object.Active = true;
        Fade.Alpha = 1;
        Plate.LocalScale = new Vector2(0.7f);
        motion = Tween.Sequence().Unscaled().WithTarget(this);
        motion.Join(Plate.TweenScale(1, 0.25f).WithEase(Ease.OutBack));
        for (int i = 0; i < Badges.Length; i++)
        {
            GrowAttributeView badge = Badges[i];
            badge.Object.Active = i < count;
            if (i >= count) continue;
            Stats.AttributeType attribute = i == 0 ? claimed.attribute1 : claimed.attribute2;
            badge.SetData(attribute, GrowRules.RewardValue);
            badge.Rect.AnchoredPosition = new Vector2(Width / 2 - count * BadgeWidth / 2 + i * (BadgeWidth + 30) + Icon / 2, -BadgeY);
            badge.Transform.LocalScale = Vector2.One;
            Vector2 goal = GoalOf(attribute);
            motion.Insert(Rest, badge.Rect.TweenAnchored(goal with { Y = -goal.Y }, Arrival - Rest).WithEase(Ease.InQuad));
            motion.Insert(Rest, badge.Transform.TweenScale(0.8f, Arrival - Rest));
        }
        motion.Insert(Arrival, Fade.TweenAlpha(0, 0.12f)).OnComplete(Hide);
        AudioManager.PlayEffect(Sound);
    }

    public void Hide()
    {
        if (!Object.Active) return;
        motion?.Kill();
        motion = null;
        Object.Active = false;
        ActionControl.OnTriggerAction(ClosedAction);
    }

    /// <param name="goalOf">Where the total of an attribute stands, from the parent's upper left corner.</param>
    internal static GrowClaimPlate AddTo(SceneObject parent, float x, float y, Func<Stats.AttributeType, Vector2> goalOf)
    {
        GrowClaimPlate? claim = null;
        SceneObject root = parent.Box("claimed", x, y, Width, 210);
        SceneObject plate = root.Plate("plate", "plate_dark", 0, 0, Width, 210).Object;
        plate.MakeButton(ButtonKit.ToggleSound).Clicked += () => claim!.Hide();
        plate.Title("title", "grow:gained", Width / 2, 54, 480, 38, KitColors.Gold, KitColors.Deep);
        foreach ((float left, float top, float size, float delay) in ((float, float, float, float)[])[(4, 10, 64, 0), (536, 190, 52, 0.5f)]) plate.Icon("spark", "fx_spark", left, top, size).Object.Add(new Twinkle { Delay = delay });
        // Beside the plate, so that they leave it when it fades.
        GrowAttributeView[] badges = [GrowAttributeView.AddTo(root, 0, 0, Icon, 52), GrowAttributeView.AddTo(root, 0, 0, Icon, 52)];
        claim = root.Add(new GrowClaimPlate { Plate = plate.Rect, Fade = root.Add(new CanvasGroup()), Badges = badges, GoalOf = attribute => goalOf(attribute) - new Vector2(x, y) });
        root.Active = false;
        return claim;
    }
}
