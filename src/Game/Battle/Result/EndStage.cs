using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// The place where a result is shown: the land that comes next, in the light that suits how it went. With little to show, the panel is
/// lower and everybody stands lower too.
/// </summary>
public sealed class EndStage : Component
{
    private const string Confetti = "vfx_ui_confetti";
    private const float GroundTop = 560, Zoom = 1.3f, LowerBy = 110;

    /// <summary>Pixels of a world unit, and the height of the road's edge over the fighters' ground in world units.</summary>
    private const float WorldUnit = 100 * Zoom, RoadEdge = 1.7f;

    private const float PanelTop = 1030, PanelHeight = 572, SmallPanelHeight = 450, StoryPanelHeight = 330, HammerRow = 436, SmallHammerRow = 288, ComfortBelowRewards = 280;

    public required LandView land { get; init; }

    public required SceneObject things { get; init; }

    /// <summary>Everybody who stands on the ground.</summary>
    public required RectTransform figures { get; init; }

    /// <summary>The hero, and what circles about his head.</summary>
    public required RectTransform hero { get; init; }

    /// <summary>Light behind a winner.</summary>
    public required SceneObject celebration { get; init; }

    /// <summary>Over everybody, where confetti falls.</summary>
    public required SceneObject confetti { get; init; }

    /// <summary>Stars about a tired head.</summary>
    public required SceneObject daze { get; init; }

    public required RectTransform panel { get; init; }

    /// <summary>Kind words for a loser, where there is room.</summary>
    public required SceneObject comfort { get; init; }

    /// <summary>Two lines in place of all that could be counted.</summary>
    public required SceneObject story { get; init; }

    public required Label storyTitle { get; init; }

    public required Label storyNote { get; init; }

    /// <summary>What a ladder counts, below the rewards.</summary>
    public required Label points { get; init; }

    public required EndGift gift { get; init; }

    public required RectTransform hammerRow { get; init; }

    public required RectTransform rewardRow { get; init; }

    public required RectTransform ribbons { get; init; }

    public void Show(UIEndArgs args, bool isVictory, bool hasRewards)
    {
        bool hasExperience = args.characterExperienceChange != null, isSmall = !hasRewards && !hasExperience;
        float lower = isSmall ? LowerBy : 0;
        ShowLand(LevelControl.ResolveThemeData(args.landLevel), isVictory ? LandHour.Day : LandHour.Evening, GroundTop + lower);
        figures.AnchoredPosition = new Vector2(0, -lower);
        celebration.Active = isVictory;
        daze.Active = !isVictory;
        // What an earlier victory left would start again with the page.
        confetti.ClearChildren();
        confetti.Active = isVictory;
        if (isVictory) ThrowConfetti();
        comfort.Active = !isVictory && args.story == null && (isSmall || args.dailyHammerDropLimit <= 0);
        comfort.Rect.AnchoredPosition = new Vector2(0, isSmall ? 0 : -ComfortBelowRewards);
        panel.Place(24, PanelTop + (isSmall ? PanelHeight - SmallPanelHeight : 0), 1032, args.story != null ? StoryPanelHeight : isSmall ? SmallPanelHeight : PanelHeight);
        story.Active = args.story != null;
        points.Object.Parent!.Active = args.ladderPoints > 0;
        points.Text = string.Create(CultureInfo.InvariantCulture, $"+{args.ladderPoints}");
        gift.Show(args.story?.Gift ?? "");
        if (args.story is { } told)
        {
            storyTitle.Say(told.TitleKey);
            storyNote.Say(told.NoteKey);
        }
        hammerRow.Place(0, isSmall ? SmallHammerRow : HammerRow, 1032, 80);
        rewardRow.Place(50, hasExperience ? 173 : 117, 932, 240);

        Drop(ribbons, 420, 0.45f);
        panel.LocalScale = new Vector2(0.9f);
        _ = panel.TweenScale(1, 0.25f).WithEase(Ease.OutBack).Unscaled();
    }

    /// <summary>From both sides, and as often as there is reason to.</summary>
    public void ThrowConfetti() => ThrowAsync().Forget();

    private async Task ThrowAsync()
    {
        if (await GameAsset.GetPrefabAsync(Confetti) is not { } template || !this.Exists()) return;
        // What was thrown before goes on falling; older throws are on the ground.
        foreach (SceneObject fallen in confetti.Children.SkipLast(2).ToArray()) fallen.Destroy();
        foreach (float side in (float[])[120, 960]) template.Instantiate(confetti, thrown => thrown.Rect.Place(side, 760, 0, 0));
    }

    /// <summary>Alone the hero stands in the middle; a pet gets room at his side, and more where a beaten hero's weapon lies between them.</summary>
    public void PlaceHero(bool hasPet, bool isVictory) => hero.AnchoredPosition = new Vector2(!hasPet ? 90 : isVictory ? 0 : -70, 0);

    /// <summary>One button stands in the middle, two share the row. They rise from below.</summary>
    public void PlaceButtons(SceneObject claim, SceneObject twice, SceneObject confirm)
    {
        if (twice.Active) claim.Rect.Place(548, 1640, 508, 160);
        else claim.Rect.Place(230, 1640, 620, 160);
        foreach (SceneObject button in (SceneObject[])[claim, twice, confirm])
            if (button.Active) Drop(button.Rect, -300, 0.3f);
    }

    /// <summary>Lets something come to its place from so many pixels above.</summary>
    private static void Drop(RectTransform rect, float from, float seconds)
    {
        Tween.KillAll(rect, complete: true);
        float place = rect.AnchoredPosition.Y;
        rect.AnchoredPosition += new Vector2(0, from);
        _ = rect.TweenAnchoredY(place, seconds).WithEase(Ease.OutBack).Unscaled();
    }

    private void ShowLand(ThemeData? theme, LandHour hour, float groundTop)
    {
        land.GroundTop = groundTop;
        land.Hour = hour;
        things.ClearChildren();
        if (theme == null) return;
        if (land.Theme?.Name != theme.LandName) land.Theme = new LandTheme(KitArt.Library, theme.LandName);
        Rgba light = land.Theme!.Tint(hour, LandLayer.Props);
        float foot = groundTop + LandTheme.GroundPivot * Zoom - RoadEdge * WorldUnit, side = 84;
        foreach (WaysideThing thing in theme.battleTerrain?.wayside.DistinctBy(static thing => thing.drawing).Take(2) ?? [])
        {
            Sprite sprite = KitArt.Sprite(thing.drawing);
            float height = sprite.Height * thing.unit * WorldUnit;
            things.Icon("thing", sprite, side, foot - height / 2, height).Color = light;
            side = 986;
        }
    }
}
