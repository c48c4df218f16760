using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Idle;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Plunder;
using HammerHatch.Shop;
using HammerHatch.Spells;
using HammerHatch.Workbench.Sim.Duels;
using HammerHatch.Workbench.Sim.Errands;

namespace HammerHatch.Workbench.Sim.Life;

/// <summary>A sensible player in the whole game: he fights, and in between does everything that his time allows, without buying anything.</summary>
internal sealed class Regular
{
    /// <summary>Seconds from the end of a fight to the first blow of the next, and for each piece that is forged and compared.</summary>
    private const double FirstPause = 19, LaterPause = 13, FirstForging = 4, LaterForging = 2;

    /// <summary>The same for an errand, a theft or a rival, beside what the way there takes in the game.</summary>
    private const double OutingPause = 8;

    /// <summary>Seconds in which somebody explains what has just opened.</summary>
    private const double Explanation = 25;

    /// <summary>The hour of the last visit of each day.</summary>
    public const int Evening = 19;

    /// <summary>Most hours between two visits, and those in which all visits of a day lie.</summary>
    private const int LongestBreak = 4, Waking = 12;

    private const int Hour = 3600;

    /// <summary>Lunches that he tries to steal in a visit.</summary>
    private const int Thefts = 2;

    /// <summary>Defeats after which he does something else, on his first evening and later.</summary>
    private const int FirstPatience = 2, LaterPatience = 4;

    /// <summary>The stage from which he lets fights run twice as fast.</summary>
    private const int HurriesFrom = 7;

    private readonly FastGame game;
    private readonly SensibleDuelist duelist;
    private readonly ErrandRunner errands;
    private readonly Openings openings = new();
    private readonly FightTimes times = new();
    private readonly PetTimes pets = new();
    private readonly bool isVerbose;
    private readonly Dictionary<int, int> tries = [];
    private readonly (string Feature, Func<bool> Do)[] chores, outings;
    private double birth, arrival, began, seconds, fightSeconds, longest;
    private int fights, won, battles;

    public Regular(FastGame game, bool isVerbose)
    {
        (this.game, this.isVerbose) = (game, isVerbose);
        duelist = new SensibleDuelist(game);
        errands = new ErrandRunner(game);
        chores =
        [
            (GrowSystem.FeatureName, SensibleHabits.Practise),
            (GrowPetConfig.FeatureName, SensibleBreeder.Visit),
            (FundSystem.FeatureName, SensibleHabits.CollectFund),
            (GrowSpellSystem.FeatureName, SensibleHabits.Learn),
            (CampaignMountUnlockRules.MountFeatureName, () => SensibleHabits.Ride(game)),
        ];
        outings = [.. RushSystem.Doors.Select(door => (door.FeatureName, (Func<bool>)(() => errands.Run(door)))), (PlunderSystem.FeatureName, duelist.Steal), (ArenaSystem.FeatureName, duelist.Climb)];
        ActionControl.ActionTriggered += action =>
        {
            if (action.actionName == CampaignLevelSession.LevelStartAction)
            {
                began = Time.Now;
                pets.Begin(Cleared + 1);
            }
            if (action.actionName != CampaignLevelSession.LevelEndAction) return;
            seconds = Time.Now - began;
            pets.End(BattleUnitControl.PlayerUnit is { isDead: false });
        };
        EventManager.StartListening<BattlePhaseArgs>(EventNameBattle.EVENT_BATTLE_PHASE_CHANGED, phase =>
        {
            if (phase.state == BattleStates.FightEnd) battles++;
        });
    }

    public static int Cleared => CampaignSystem.GetCompletedLevelCount();

    /// <summary>Where he lost most often.</summary>
    public string HardestStages => string.Join(", ", tries.Where(static entry => entry.Value > 1).OrderByDescending(static entry => entry.Value).Take(5).Select(static entry => $"{NameOf(entry.Key + 1)} {entry.Value}"));

    private double Age => Time.UnscaledNow - birth;

    public static string NameOf(int stage) => $"{(stage - 1) / 10 + 1}-{(stage - 1) % 10 + 1}";

    public FirstHour PlayHour()
    {
        // The story's beginning.
        birth = Time.UnscaledNow - 40;
        double lastNews = 0, longestWait = 0;
        for (int losses = 0; Age < 3600;)
        {
            int stage = Cleared + 1;
            bool isWon = Fight(FirstPause);
            arrival = Age;
            if (openings.Look(arrival)) Wait(Explanation);
            if (isWon && stage == HurriesFrom) BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x2);
            bool isNew = GoHome(FirstForging) | isWon;
            foreach ((string feature, Func<bool> go) in outings) isNew |= openings.IsUntouched(feature) && GoOut(feature, go);
            losses = isWon ? 0 : losses + 1;
            if (losses == FirstPatience)
            {
                losses = 0;
                SitDown();
                Steal();
            }
            if (!isNew) continue;
            longestWait = Math.Max(longestWait, Age - lastNews);
            lastNews = Age;
        }
        return new(Cleared, fights - won, tries.Values.Max(), longestWait, openings.Tell());
    }

    /// <summary>Comes so many times on the next day, each time for so long.</summary>
    public void PlayDay(int visits, double seconds)
    {
        for (int left = visits - 1; left >= 0; left--)
        {
            RestUntil(Evening - left * Math.Min(LongestBreak, Waking / visits));
            PlayVisit(seconds, isFirst: left == visits - 1, isLast: left == 0);
        }
    }

    /// <summary>Takes what waits, then fights until the time is over or four fights in a row are lost.</summary>
    private void PlayVisit(double room, bool isFirst, bool isLast)
    {
        double end = Time.UnscaledNow + room;
        SitDown();
        GoHome(LaterForging);
        foreach (DungeonDoor door in RushSystem.Doors)
            if (isFirst) GoOut(door.FeatureName, () => errands.Run(door));
        Steal();
        if (isLast) GoOut(ArenaSystem.FeatureName, duelist.Climb);
        GoHome(LaterForging);
        for (int losses = 0; Time.UnscaledNow < end && losses < LaterPatience;)
        {
            losses = Fight(LaterPause) ? 0 : losses + 1;
            GoHome(LaterForging);
        }
    }

    /// <summary>Comes back at an hour of the day, today or tomorrow.</summary>
    private void RestUntil(int hour)
    {
        do game.Pass(Hour);
        while (ServerTime.CurrentTimestamp / Hour % 24 != hour);
    }

    public void Tell(int day)
    {
        Console.WriteLine(FormattableString.Invariant($"day {day,2}  {NameOf(Cleared + 1),-5} {fights,3} fights, {won,3} won, {fightSeconds / Math.Max(1, fights):0} s on average, {longest:0} s at most; anvil {GearSystem.Instance.GetForgeRaritySnapshot().Level}, practice {GrowSystem.userdata.growTurn}-{GrowSystem.userdata.growLevel}, {duelist}, power {PowerSystem.Instance.RefreshPlayerPower(false)}"));
        fights = won = 0;
        fightSeconds = longest = 0;
    }

    /// <inheritdoc cref="FightTimes.Tell"/>
    public int TellTimes() => times.Tell() + pets.Tell();

    /// <param name="pause">Seconds that the player takes for everything around the fight.</param>
    private bool Fight(double pause)
    {
        int before = Cleared;
        double start = Time.UnscaledNow;
        if (!game.Fight()) throw new InvalidOperationException($"{NameOf(before + 1)} never ends.");
        Wait(seconds / BattleSpeedUtility.ResolveSpeed(BattleSpeedSetting.SpeedType) + pause - (Time.UnscaledNow - start));
        tries[before] = tries.GetValueOrDefault(before) + 1;
        fights++;
        fightSeconds += seconds;
        longest = Math.Max(longest, seconds);
        times.Add(before + 1, seconds);
        bool isWon = Cleared > before;
        if (isWon) won++;
        if (isVerbose) Console.WriteLine(FormattableString.Invariant($"  minute {Age / 60:0.0}, {NameOf(before + 1)} {(isWon ? "won" : "lost")} in {seconds:0} s with power {PowerSystem.Instance.RefreshPlayerPower(false)}"));
        return isWon;
    }

    /// <summary>Forges with all hammers, practises, breeds, learns and rides.</summary>
    /// <returns>Whether anything got better.</returns>
    private bool GoHome(double forging)
    {
        int hammers = ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER);
        string news = SensiblePlayer.Visit();
        Wait(forging * (hammers - ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER)));
        bool isBetter = news.Length > 0 && !news.Contains(", 0 better", StringComparison.Ordinal);
        if (isBetter) openings.Use(GearSystem.FeatureName, arrival);
        if (openings.IsUntouched(AFKSystem.FeatureName)) SitDown();
        foreach ((string feature, Func<bool> go) in chores) isBetter |= Do(feature, go);
        return isBetter;
    }

    private void SitDown() => Do(AFKSystem.FeatureName, SensibleHabits.SitDown);

    private void Steal()
    {
        for (int i = 0; i < Thefts; i++) GoOut(PlunderSystem.FeatureName, duelist.Steal);
    }

    private bool GoOut(string feature, Func<bool> go)
    {
        int before = battles;
        bool hasGone = Do(feature, go);
        Wait(OutingPause * (battles - before));
        return hasGone;
    }

    private bool Do(string feature, Func<bool> go)
    {
        if (!go()) return false;
        openings.Use(feature, arrival);
        return true;
    }

    private void Wait(double time)
    {
        for (; time > 0; time--) game.Pass(1);
    }
}

/// <param name="Wait">The longest time without anything new, in seconds.</param>
/// <param name="Faults">Openings that came at the wrong time.</param>
internal readonly record struct FirstHour(int Stages, int Defeats, int Tries, double Wait, int Faults);
