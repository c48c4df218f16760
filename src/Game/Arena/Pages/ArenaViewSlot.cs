/*
 * Draws one entry of the ladder in a row that ArenaLadder uses again for other people. SetData
 * rewrites all that depends on the entry, and PlayJoin may follow it to fade a newcomer in. While
 * joining is above zero, FrameUpdate runs it down and animates the dots of the caption under the
 * name. OnDisable clears what is left of animation and caption, so a row taken from the idle ones
 * starts clean.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Names;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

/// <summary>A row of the ladder: place, face, name and score. Who has just come in looks for a seat for a moment.</summary>
public sealed class ArenaViewSlot : Component, IFrameUpdate
{
    public const float Width = 992, Height = 104;
    public const string PlayerEnteringLocalizationKey = "arena:player_entering_arena";

    /// <summary>
    /// Without a caption the name stands at 52, half the row's height; with one it moves up to 36
    /// to make room.
    /// </summary>
    private const float DotSeconds = 0.4f, NameHeight = 52, NameOverCaption = 36, LineWidth = 5;

    private static readonly Rgba oddRowColor = Rgba.Hex("F6E2BE"), evenRowColor = Rgba.Hex("FCEFD2"), ownColor = Rgba.Hex("FFD56B"), lineColor = Rgba.Hex("E5801E");
    /// <summary>
    /// Looked up by rank - 1, and its length decides how many ranks get a star.
    /// </summary>
    private static readonly string[] Medals = ["legendary", "common", "fire"];

    private LabelFont? nameFont;
    private string caption = "";
    /// <summary>
    /// The first is the seconds of searching that remain, the second those already spent, which set
    /// the number of dots.
    /// </summary>
    private float joining, searched;

    public required Image background { get; init; }

    /// <summary>The line around the player's own row.</summary>
    public required SceneObject highlight { get; init; }

    public required AvatarViewSlot avatarViewSlot { get; init; }

    /// <summary>The star of the first three.</summary>
    public required Image medal { get; init; }

    public required Label medalRank { get; init; }

    public required Label textRank { get; init; }

    public required Label textName { get; init; }

    public required Label textJoin { get; init; }

    public required CountingNumber score { get; init; }

    /// <param name="isSame">It shows the same person as before: his score counts up.</param>
    /// <param name="joiningSeconds">How long he still looks for a seat.</param>
    public void SetData(ArenaLeaderboardEntry entry, bool isSame, float joiningSeconds)
    {
        // An entry without a robot is the player, whose face comes from his own profile.
        if (entry.Robot is { } robot) avatarViewSlot.SetDynamicData(robot.AvatarDynamic, robot.Gender);
        else avatarViewSlot.SetDynamicData(ProfileSystem.userdata.avatarDynamic, ProfileSystem.userdata.userGender);
        avatarViewSlot.back!.Color = AvatarKit.CrowdColor(entry.Robot?.Index ?? 0);
        ShowRank(entry.Rank);
        background.Color = entry.IsPlayer ? ownColor : entry.Rank % 2 == 1 ? oddRowColor : evenRowColor;
        highlight.Active = entry.IsPlayer;
        float line = entry.IsPlayer ? LineWidth : 0;
        // The player's background is drawn in by 5 on each side, to 982 by 94, and the highlight
        // behind shows as a rim. Other rows cover the full area.
        background.Rect.Place(line, line, Width - 2 * line, Height - 2 * line);
        textName.Text = AgentNameGeneratorDefault.WithSpaces(entry.DisplayName);
        (nameFont ??= new LabelFont(textName)).UseLanguageAsync(entry.NameInfo.languageCode).Forget();
        // A row given to somebody else must set the score at once, or it would count up from the
        // former person's number.
        if (isSame) score.CountTo(entry.Score);
        else score.Set(entry.Score);
        ShowJoining(joiningSeconds);
        // The name follows the rank, as in arena_slot_robot_07, and not the person, so it changes
        // when he climbs.
        Object.Name = entry.IsPlayer ? "arena_slot_player" : string.Create(CultureInfo.InvariantCulture, $"arena_slot_robot_{entry.Rank:00}");
    }

    /// <summary>Lets him come in.</summary>
    public void PlayJoin()
    {
        // Build adds no group, so a row gets one at its first join and keeps it.
        CanvasGroup group = Object.GetOrAdd<CanvasGroup>();
        Tween.KillAll(this);
        group.Alpha = 0;
        Transform.LocalScale = new Vector2(0.94f);
        _ = group.TweenAlpha(1, 0.18f).WithTarget(this).Unscaled();
        _ = Transform.TweenScale(1, 0.24f).WithEase(Ease.OutBack).WithTarget(this).Unscaled();
    }

    public void FrameUpdate()
    {
        if (joining <= 0) return;
        joining -= Time.UnscaledDelta;
        searched += Time.UnscaledDelta;
        // When time runs out, ShowJoining also puts the name back in the middle. Until then the
        // dots go one, two, three and round again, 0.4 seconds each: at 0.9 seconds the division
        // gives 2, so three dots show.
        if (joining <= 0) ShowJoining(0);
        else textJoin.Text = caption + new string('.', 1 + (int)(searched / DotSeconds) % 3);
    }

    /// <summary>
    /// The ladder switches a row off when it leaves sight, perhaps halfway through PlayJoin.
    /// Without the reset the next person would stand there half faded and too small.
    /// </summary>
    protected override void OnDisable()
    {
        nameFont?.Cancel();
        Tween.KillAll(this);
        if (Object.Get<CanvasGroup>() is { } group) group.Alpha = 1;
        Transform.LocalScale = Vector2.One;
        ShowJoining(0);
    }

    private void ShowRank(int rank)
    {
        // Ranks 1 to 3 show the star with its own number; from 4 on the plain label is used. The
        // unused one is switched off.
        bool hasMedal = rank <= Medals.Length;
        string number = rank.ToString(CultureInfo.InvariantCulture);
        medal.Object.Active = hasMedal;
        textRank.Object.Active = !hasMedal;
        if (hasMedal) medal.Sprite = KitArt.Sprite("star", Medals[rank - 1]);
        (hasMedal ? medalRank : textRank).Text = number;
    }

    private void ShowJoining(float seconds)
    {
        // The dots start afresh for a new search, while a refill during one leaves them running.
        if (joining <= 0) searched = 0;
        joining = seconds;
        textJoin.Object.Active = seconds > 0;
        // Negative because the position is measured downwards from the row's top.
        textName.Rect.AnchoredPosition = textName.Rect.AnchoredPosition with { Y = -(seconds > 0 ? NameOverCaption : NameHeight) };
        if (seconds > 0) caption = LocalizationResolver.GetLocalization(PlayerEnteringLocalizationKey);
    }

    internal static ArenaViewSlot Build(SceneObject parent)
    {
        SceneObject row = parent.Box("arena_slot", 0, 0, Width, Height);
        // Added before the background so that it lies behind it.
        SceneObject highlight = row.Tile("highlight", 0, 0, Width, Height, lineColor).Object;
        Image back = row.Tile("background", 0, 0, Width, Height);
        Image star = row.Icon("medal", "star", 60, 50, 104, Medals[0]);
        Label starRank = star.Object.Title("text", Words.Plain(), star.Rect.Size.X / 2, 52, 90, 36);
        Label rank = row.Note("rank", Words.Plain(), 60, NameHeight, 110, 40, align: TextAlign.Center);
        AvatarViewSlot face = row.Avatar("face", 122, 8, 88);
        Label name = row.Note("name", Words.Plain(), 236, NameHeight, 590, 34);
        Label join = row.Note("join", Words.Plain(), 236, 76, 590, 26, KitColors.Good);
        row.Icon("trophy", "icon_item_point_trophy", Width - 132, 51, 58);
        Label score = row.Note("score", Words.Plain(), Width - 92, NameHeight, 90, 40);
        return row.Add(new ArenaViewSlot
        {
            background = back, highlight = highlight, avatarViewSlot = face, medal = star, medalRank = starRank, textRank = rank, textName = name, textJoin = join,
            score = score.Object.Add(new CountingNumber { Label = score, Format = static value => Math.Round(value).ToString(CultureInfo.InvariantCulture) }),
        });
    }
}
