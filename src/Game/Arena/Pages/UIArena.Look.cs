/*
 * Lays out the arena page and fills the parts that depend on league, rewards and whether the
 * competition is over. Build creates the waiting scene, the reward plate, the result scene, the
 * ladder card and the buttons, and stores in the page the references that the Show and Place
 * methods work on. Those methods change what Build made and create no layout of their own. The
 * button handlers reach the page through a variable set at the end of Build.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

public sealed partial class UIArena
{
    /// <summary>
    /// The card's lower edge stays at 1712 in both layouts; just its top moves.
    /// </summary>
    private const float CardTop = 470, ResultCardTop = 1100, CardBottom = 1712, CardEdge = 16;

    /// <summary>The page's own ground, for the corners of its windows.</summary>
    internal static readonly Rgba Ground = Rgba.Hex("5A3568");

    public required Label textLeague { get; init; }

    /// <summary>Pictures of the league, on the benches and beside the ladder.</summary>
    public required Image[] LeagueIcons { get; init; }

    public required SceneObject gobjNotStarted { get; init; }

    public required SceneObject rewardRoot { get; init; }

    public required SceneObject endHub { get; init; }

    public required Label textRanking { get; init; }

    public required TimeViewBase competitionTime { get; init; }

    /// <summary>What it pays so far, and what it has paid at the end.</summary>
    public required (LootRow SoFar, LootRow End) Rewards { get; init; }

    public required Button buttonStart { get; init; }

    public required Button buttonChallenge { get; init; }

    public required Button buttonClaim { get; init; }

    public required SceneObject card { get; init; }

    public required ArenaLadder ladder { get; init; }

    public required ArenaStands stands { get; init; }

    public required ArenaDoor door { get; init; }

    private void ShowLeague(ArenaData? league)
    {
        // Without a league the former title and icons stay as they are.
        if (league == null) return;
        // A league without a display key shows its name as it is; otherwise the key is translated.
        if (string.IsNullOrEmpty(league.displayKey)) textLeague.Text = league.arenaName;
        else textLeague.Say(league.displayKey);
        foreach (Image icon in LeagueIcons) icon.ShowIcon(league.icon);
    }

    private void ShowRewards(bool isOver)
    {
        LootRow row = isOver ? Rewards.End : Rewards.SoFar;
        // The system must be set before this is called. The row is hidden when there are no
        // rewards to be had.
        row.Object.Active = system!.TryGetCompetitionRewards(out _, out List<ArenaRewardAmount> rewards);
        row.Show([.. rewards.Select(static reward => Loot.Of(reward.ItemData.itemName, reward.Amount))]);
    }

    /// <summary>The result leaves it less room.</summary>
    private void PlaceLadder(bool isOver)
    {
        // The card is 1242 high during the competition and 612 once it is over.
        float top = isOver ? ResultCardTop : CardTop;
        card.Rect.Place(24, top, 1032, CardBottom - top);
        // The list gets 1204 or 574 in height. ArenaLadder notices the change in its LateUpdate
        // and gives rows to whoever is now in sight.
        ladder.Rect.Place(0, CardEdge, 1032, CardBottom - top - 2 * CardEdge - 6);
    }

    internal static SceneObject Build()
    {
        // Null while the page is being built; the handlers below capture it and may run once it is
        // assigned.
        UIArena? page = null;
        SceneObject root = FrameKit.FullPage("ui_" + ArenaSystem.UIName);
        Label league = root.Ribbon(Words.Plain(), 540, 112);

        SceneObject ready = root.Layer("not_started");
        ArenaStands stands = ArenaStands.Waiting(ready);
        Image readyMedal = Medal(ready, 540, 400, 244, 158);
        ready.Title("text_not_start", "arena:competition_not_started", 540, 578, 940, 52).Wrap = true;

        SceneObject reward = root.Plate("reward", "plate_dark", 24, 240, 1032, 214).Object;
        Image medal = Medal(reward, 112, 104, 176, 112);
        Label time = reward.Countdown("hub_time_base", 342, 60);
        reward.Title("so_far", "arena:so_far", 228, 146, 290, 36, KitColors.Gold, align: TextAlign.Left);
        LootRow soFar = reward.Loots("rewards", 774, 28, 146, 490);

        SceneObject end = root.Layer("hub_end");
        // The returned component is not kept: it dresses the player and cheers by its own OnEnable
        // and FrameUpdate, while the stands property refers to the waiting scene.
        ArenaStands.Celebrating(end);
        end.Layer("confetti").Add(new EffectHolder { Address = "vfx_ui_confetti" });
        end.Title("text_end", ResultReadyLocalizationKey, 540, 310, 940, 44);
        Label ranking = end.Title("text_ranking", Words.Plain(), 540, 394, 940, 84, KitColors.Gold, KitColors.LinePrimary);
        ranking.Foot = KitColors.GoldFoot;
        LootRow paid = end.Loots("rewards", 540, 900, 172, 900);

        SceneObject card = root.Card("ladder", 24, CardTop, 1032, CardBottom - CardTop).Object;
        // The parent of the returned object carries the ScrollView. ArenaLadder is attached there
        // too, so placing the ladder resizes the window and not its content.
        SceneObject list = card.ScrollWindow("list", 0, CardEdge, 1032, CardBottom - CardTop - 2 * CardEdge).Parent!;

        // Built after the card, so it lies in front of the list. Its foot is at 1692 and its top
        // at 1584, inside the card.
        ArenaDoor door = ArenaDoor.Build(root, CardBottom - 20);
        root.BackBar(() => page!.CloseUI());
        // The three main buttons share one place, so they would cover each other if shown
        // together.
        Button Main(string name, string words, Action clicked) => root.Button(name, ButtonLook.Primary, words, 212, 1772, 844, 120, clicked, 46);
        return (page = root.Add(new UIArena
        {
            textLeague = league, LeagueIcons = [readyMedal, medal], gobjNotStarted = ready, stands = stands, rewardRoot = reward, endHub = end, textRanking = ranking,
            competitionTime = time.Object.Add(new TimeViewBase { textTime = time }), Rewards = (soFar, paid),
            card = card, door = door, ladder = list.Add(new ArenaLadder { Scroll = list.Get<ScrollView>()! }),
            buttonStart = Main("btn_start", "arena:start", () => page!.OnButtonStart()),
            buttonChallenge = Main("btn_challenge", "arena:challenge", () => page!.OnButtonChallenge()),
            buttonClaim = Main("btn_claim", "arena:collect", () => page!.OnButtonClaim()),
        })).Object;
    }

    private static Image Medal(SceneObject parent, float x, float y, float size, float picture)
    {
        Image frame = parent.Icon("medal", "round_button", x, y, size);
        // Returns the inner picture, not the frame, since ShowLeague changes its icon. It sits 4
        // percent above the centre: for a size of 244 at 112.24 instead of 122.
        return frame.Object.Icon("icon", "", frame.Rect.Size.X / 2, size / 2 - size * 0.04f, picture);
    }
}
