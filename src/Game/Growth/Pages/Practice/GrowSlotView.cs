/*
 * Fills one cell of the mast's list with a level of practice: a knob with its number, a tile for
 * the free reward and one for the film's. Build makes the cell, and SetData fills it as often as
 * the list asks. A click on either tile goes to GrowSystem with the turn and level that SetData
 * stored last, so the cell claims the rung it shows at that moment.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>One rung of the mast: its level and its rewards.</summary>
public sealed class GrowSlotView : Component
{
    /// <summary>From one rung to the next.</summary>
    public const float Step = 156;

    private const string ClaimButtonId = "btn_grow_claim_current";

    /// <summary>
    /// The rung shown now. Both are 0 until the first SetData, and levels begin at 1, so a first
    /// fill does not count as the same rung.
    /// </summary>
    private int turn, level;

    public required Label Level { get; init; }

    /// <summary>The knob's discs from the rim to the middle.</summary>
    public required Image[] Knob { get; init; }

    /// <summary>Lets tutorials point at the free reward.</summary>
    public required TutorialButtonTarget Target { get; init; }

    public required GrowRewardTile Free { get; init; }

    public required GrowRewardTile Film { get; init; }

    /// <param name="isRecommended">It is the highest free reward that waits: the one to take first.</param>
    /// <param name="skipsFilms">Its second reward costs no film.</param>
    public void SetData(GrowNodeState node, bool isRecommended, bool skipsFilms)
    {
        // Has to be compared before the next line overwrites the fields. It is true when the same
        // rung is shown anew, as after a claim, and false when the cell passes to another level or
        // turn.
        bool isSame = (node.turn, node.level) == (turn, level);
        (turn, level) = (node.turn, node.level);
        Level.Text = level.ToString(CultureInfo.InvariantCulture);
        Level.Outline = node.isReached ? KitColors.LinePrimary : KitColors.Deep;
        // One colour for each disc, rim first, so Knob may hold no more than three.
        string[] colors = node.isReached ? ["66290F", "EE8F1E", "FFCB3D"] : ["2E1635", "5A3568", "7C5290"];
        for (int i = 0; i < Knob.Length; i++) Knob[i].Color = Rgba.Hex(colors[i]);

        Words ownLevel = Words.Plain(LocalizationResolver.GetDynamicLevelText(level));
        Free.Badges[0].SetData(node.freeAttribute, GrowRules.RewardValue);
        Free.Show(StateOf(node.isReached, node.isFreeClaimed), isRecommended ? "button_primary" : "button_secondary", isRecommended ? KitColors.LinePrimary : KitColors.LineSecondary, isSame, ownLevel);
        // Set on each fill, so that a cell which no longer shows the recommended rung gives the id
        // up.
        Target.SetButtonId(isRecommended ? ClaimButtonId : "");

        Film.Object.Active = node.hasAdReward;
        if (!node.hasAdReward) return;
        Film.Badges[0].SetData(node.adAttribute1, GrowRules.RewardValue);
        Film.Badges[1].SetData(node.adAttribute2, GrowRules.RewardValue);
        Film.Show(StateOf(node.isReached, node.isAdClaimed), "plate_dark", KitColors.Deep, isSame, ownLevel);
        // Comes after Show and can only switch off: what is hidden by then stays hidden.
        Film.Film!.Object.Active &= !skipsFilms;
    }

    /// <summary>
    /// Taken is asked first, so it wins over Ready on a rung that is reached.
    /// </summary>
    private static GrowRewardState StateOf(bool isReached, bool isTaken) => isTaken ? GrowRewardState.Taken : isReached ? GrowRewardState.Ready : GrowRewardState.Ahead;

    /// <param name="cell">As wide as the window.</param>
    /// <param name="rail">Middle of the mast.</param>
    internal static GrowSlotView Build(SceneObject cell, float rail)
    {
        const float middle = Step / 2;
        // Assigned by the return below. The click handlers capture the variable itself and read it
        // when pressed, not while Build runs.
        GrowSlotView? slot = null;
        Image[] knob = [cell.Icon("rim", "disc", rail, middle, 104), cell.Icon("ring", "disc", rail, middle, 88), cell.Icon("face", "disc", rail, middle - 4, 80)];
        Label level = cell.Title("level", Words.Plain(), rail, middle - 4, 84, 42);
        level.Shadow = default;
        GrowRewardTile free = GrowRewardTile.AddTo(cell, "btn_free", 312, middle - 62, 246, false, () => GrowSystem.Instance.TryClaimFree(slot!.turn, slot.level));
        GrowRewardTile film = GrowRewardTile.AddTo(cell, "btn_film", 574, middle - 62, 398, true, () => GrowSystem.Instance.TryPlayAdAndClaim(slot!.turn, slot.level));
        return slot = cell.Add(new GrowSlotView { Level = level, Knob = knob, Free = free, Film = film, Target = free.Object.Add(new TutorialButtonTarget()) });
    }
}
