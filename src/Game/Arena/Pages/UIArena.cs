/*
 * Shows one of three pictures, which Refresh chooses from the state that the arena system reports:
 * ready to start, running, or result ready. The page holds the system only between OnShow and
 * OnHide, so callbacks that may come later check for null first. Starting and claiming go through
 * Process, which lets one action run at a time and refreshes a visible page when it ends, even
 * after a failure. While the competition runs, the timer's end and changes in the room also update
 * the page. The last ladder is static, so it outlives the page and gives the next climb its
 * starting point.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

/// <summary>
/// The arena's page: benches before the three days, the ladder while they run, and at last the player's place. The other file builds it.
/// </summary>
public sealed partial class UIArena : Page
{
    private const string ResultReadyLocalizationKey = "arena:results_ready", YourRankLocalizationKey = "arena:your_rank_x";
    private const string Music = "bgm_arena", HomeMusic = "bgm_lobby";
    private const float ClimbDelay = 0.6f, SitSeconds = 0.7f, FoldSeconds = 0.3f, ComeFrom = 240;

    /// <summary>The ladder as the player saw it last: after a fight he sees himself climb.</summary>
    private static (int Room, List<ArenaLeaderboardEntry> Order)? seen;

    private ArenaSystem? system;
    /// <summary>
    /// StartAsync raises isComingIn, and the next Refresh that finds the competition started uses
    /// it up, so the panels slide in once for each start.
    /// </summary>
    private bool isProcessingAction, isComingIn;

    public override PageLook Look { get; } = new("header_lobby");

    public void OnButtonStart() => Process(StartAsync, "开始竞技场比赛失败");

    public void OnButtonClaim() => Process(static system => system.ClaimCompetitionAsync(), "领取竞技场结果失败");

    public void OnButtonChallenge()
    {
        // The state may have changed since the button was drawn, so it is asked again; if nothing
        // is running, the page is redrawn and no popup opens.
        if (system?.GetCompetitionState() == ArenaCompetitionState.Active) PopupControl.OpenInternal(new ArenaChallengeArgs());
        else Refresh();
    }

    protected override void OnCreate()
    {
        // Bound to the page's life and not to its being shown, so the event may come while the
        // page is hidden; the handler then finds no system and stops.
        competitionTime.Completed += OnCompetitionCompleted;
        ladder.JoiningSeconds = robot => system?.GetRobotJoiningRemainingSeconds(robot) ?? 0;
    }

    protected override void OnDestroy()
    {
        competitionTime.Completed -= OnCompetitionCompleted;
        base.OnDestroy();
    }

    protected override void OnShow()
    {
        if (ArenaSystem.TryGetInstance(out system)) system.RoomPopulationChanged += OnRoomPopulationChanged;
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.PlayBGMWithFade(Music);
    }

    protected override void OnHide()
    {
        // The handler has to go before the field is cleared, or the system would go on calling a
        // hidden page.
        if (system != null) system.RoomPopulationChanged -= OnRoomPopulationChanged;
        system = null;
        ladder.Clear();
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.PlayBGMWithFade(HomeMusic);
    }

    protected override void Refresh()
    {
        if (system == null) return;
        ArenaCompetitionState state = system.GetCompetitionState();
        bool isReady = state == ArenaCompetitionState.ReadyToStart, isActive = state == ArenaCompetitionState.Active, isOver = state == ArenaCompetitionState.ResultReady;
        ShowLeague(system.GetCurrentLeagueData());
        buttonStart.Object.Active = gobjNotStarted.Active = isReady;
        buttonChallenge.Object.Active = rewardRoot.Active = isActive;
        buttonClaim.Object.Active = endHub.Active = isOver;
        buttonStart.SetClaimable(isReady);
        buttonClaim.SetClaimable(isOver);
        card.Active = !isReady;
        if (!isActive) PopupControl.Close(ArenaChallenge.PopupName);
        if (isReady)
        {
            ladder.Clear();
            return;
        }
        ShowRewards(isOver);
        PlaceLadder(isOver);
        // ComeIn takes the present position as its goal, so whatever places these panels must run
        // before it.
        if (isComingIn) ComeIn(card.Rect);
        if (isComingIn) ComeIn(rewardRoot.Rect);
        isComingIn = false;
        if (isActive)
        {
            competitionTime.OnInitUntil(system.GetCompetitionEndTimestamp());
            competitionTime.OnSetTimerTick();
        }
        List<ArenaLeaderboardEntry> order = system.BuildLeaderboard();
        if (isOver) textRanking.Say(YourRankLocalizationKey, UILocalizationArgument.Raw(order.First(static row => row.IsPlayer).Rank.ToString(CultureInfo.InvariantCulture)));
        ShowLadder(order, isActive);
    }

    /// <summary>What the player saw before his last fight comes first, and then everybody goes to his new place.</summary>
    private void ShowLadder(List<ArenaLeaderboardEntry> order, bool isActive)
    {
        int room = ArenaSystem.userdata.robotSeed;
        (int Room, List<ArenaLeaderboardEntry> Order)? before = seen;
        // This overwrites seen, which is why the older order is taken into before first.
        Remember(order);
        int rank = RankOf(order);
        // A climb needs a running competition, an order from the same room and a changed rank. If
        // he was 12th and is now 9th, the old order is shown and the move follows after 0.6
        // seconds; if he is still 12th, the new order is shown at once.
        if (!isActive || before is not { } last || last.Room != room || RankOf(last.Order) == rank)
        {
            ladder.Show(order);
            return;
        }
        ladder.Show(last.Order);
        // A refresh within the delay drops the climb that still waits, so two never follow each
        // other.
        Tween.KillAll(ladder);
        _ = Tween.Call(ClimbDelay, () =>
        {
            if (system == null || !card.Active) return;
            // Built anew, because scores may have moved on during the delay.
            ladder.MoveTo(system.BuildLeaderboard(), followsPlayer: true);
        }).WithTarget(ladder).Unscaled();

        static int RankOf(List<ArenaLeaderboardEntry> rows) => rows.Find(static row => row.IsPlayer)?.Rank ?? 0;
    }

    internal static void ResetRuntimeState() => seen = null;

    /// <summary>
    /// The room's seed is kept with the order, so that a ladder from another room never serves as
    /// the start of a climb.
    /// </summary>
    private static void Remember(List<ArenaLeaderboardEntry> order) => seen = (ArenaSystem.userdata.robotSeed, order);

    private void OnRoomPopulationChanged(IReadOnlyList<int> newcomers)
    {
        if (system?.GetCompetitionState() != ArenaCompetitionState.Active) return;
        List<ArenaLeaderboardEntry> order = system.BuildLeaderboard();
        Remember(order);
        ladder.MoveTo(order);
        // Of several newcomers only the last is announced. The player's row has no robot and so
        // never matches, but it does count in the total.
        if (newcomers.Count > 0 && order.Find(row => row.Robot?.Index == newcomers[^1])?.Robot is { } newcomer) door.Announce(newcomer, order.Count);
    }

    private void OnCompetitionCompleted()
    {
        if (system == null) return;
        system.RefreshCompetitionState();
        Refresh();
    }

    /// <summary>Everybody sits down, the benches fold up, and the ladder comes.</summary>
    private async Task<bool> StartAsync(ArenaSystem arena)
    {
        stands.SitDown();
        await Wait.UnscaledSeconds(SitSeconds);
        // The system came as an argument, so the start goes through even if the page was hidden
        // during the wait; only the folding is left out then.
        if (!await arena.StartCompetitionAsync() || !this.Exists() || !IsActiveAndEnabled) return false;
        CanvasGroup group = gobjNotStarted.GetOrAdd<CanvasGroup>();
        await group.TweenAlpha(0, FoldSeconds).Unscaled();
        // Being hidden is no reason to stop here: the alpha must return to 1, or the benches would
        // be invisible when they are next needed.
        if (!this.Exists()) return false;
        group.Alpha = 1;
        return isComingIn = true;
    }

    /// <summary>Lets something slide to its place from below.</summary>
    private static void ComeIn(RectTransform rect)
    {
        // A running slide is finished first, because the position read next becomes the goal. With
        // a place of 100 the slide begins at -140; read halfway, it would leave the panel too low
        // for good.
        Tween.KillAll(rect, complete: true);
        float place = rect.AnchoredPosition.Y;
        rect.AnchoredPosition -= new Vector2(0, ComeFrom);
        _ = rect.TweenAnchoredY(place, FoldSeconds).WithEase(Ease.OutBack).Unscaled();
    }

    private void Process(Func<ArenaSystem, Task<bool>> action, string failure)
    {
        if (system != null && !isProcessingAction) ProcessAsync(system, action).Forget(exception => GLog.LogError($"=== UIArena: {failure} ===\n{exception}"));
    }

    private async Task ProcessAsync(ArenaSystem arena, Func<ArenaSystem, Task<bool>> action)
    {
        SetProcessing(true);
        try { await action(arena); }
        finally
        {
            // Runs after an exception too, so the buttons come back; the exception itself goes on
            // to the log in Process.
            if (this.Exists())
            {
                SetProcessing(false);
                if (IsActiveAndEnabled) Refresh();
            }
        }
    }

    private void SetProcessing(bool isRunning)
    {
        isProcessingAction = isRunning;
        // Only Refresh gives this mark back, and only if the competition is still ready to start.
        if (isRunning) buttonStart.SetClaimable(false);
        buttonStart.SetUsable(!isRunning);
        buttonClaim.SetUsable(!isRunning);
    }
}
