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

/// <summary>
/// Somebody who comes back every day and buys nothing. The keen one does everything that the game shows him and that his time allows. The smith only
/// forges and wears, and collects the rewards of practice and what lies at the watch fire. Everything else he does in its first lesson, and when he
/// gets no further.
/// </summary>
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

    /// <summary>Lunches that he tries to steal in a visit before he fights; the others he goes for when he gets no further.</summary>
    private const int Thefts = 2;

    /// <summary>Defeats at one stage after which he first looks for what makes him stronger.</summary>
    private const int Patience = 2;

    /// <summary>Fights after which he ends a visit that brought nothing.</summary>
    private const int Stubbornness = 3;

    /// <summary>From how much more power on he feels stronger.</summary>
    private const double Noticeable = 1.05;

    /// <summary>What the smith goes on with after its first lesson.</summary>
    private static readonly string[] AlwaysUsed = [GrowSystem.FeatureName, AFKSystem.FeatureName];

    /// <summary>The stage from which he lets fights run twice as fast.</summary>
    private const int HurriesFrom = 7;

    private readonly FastGame game;
    private readonly SensibleDuelist duelist;
    private readonly ErrandRunner errands;
    private readonly Openings openings = new();
    private readonly FightTimes times = new();
    private readonly PetTimes pets = new();
    private readonly RoadDays road = new();
    private readonly EvenDuels duels = new();
    private readonly bool isKeen, isVerbose;
    private readonly (string Feature, Func<bool> Do)[] chores, outings;
    private double birth, arrival, began, seconds, fightSeconds, longest;
    private int battles;
    private bool isSeekingHelp, isRegular, wasClose;

    /// <summary>How strong he was when he last lost.</summary>
    private long beaten;

    public Regular(FastGame game, bool isKeen = true, bool isVerbose = false)
    {
        (this.game, this.isKeen, this.isVerbose) = (game, isKeen, isVerbose);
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
            wasClose = HasNearlyWon();
            pets.End(BattleUnitControl.PlayerUnit is { isDead: false });
        };
        EventManager.StartListening<BattlePhaseArgs>(EventNameBattle.EVENT_BATTLE_PHASE_CHANGED, phase =>
        {
            if (phase.state == BattleStates.FightEnd) battles++;
        });
    }

    public static int Cleared => CampaignSystem.GetCompletedLevelCount();

    private double Age => Time.UnscaledNow - birth;

    private static double PetLevel => GrowPetSystem.Instance.GetEquippedPets().Select(static pet => pet.userPet.level).DefaultIfEmpty().Average();

    private static long Power => PowerSystem.Instance.RefreshPlayerPower(false);

    /// <summary>
    /// Whether the next stage is worth a try: he has hardly lost there, or is stronger than he was then. Who comes back every day takes a clear defeat
    /// for an answer; a close one he wants to put right at once.
    /// </summary>
    private bool IsConfident => road.DefeatsAt(Cleared + 1) < (isRegular && !wasClose ? 1 : Patience) || Power >= beaten * Noticeable;

    public static string NameOf(int stage) => $"{(stage - 1) / 10 + 1}-{(stage - 1) % 10 + 1}";

    public FirstHour PlayHour()
    {
        // The story's beginning.
        birth = Time.UnscaledNow - 40;
        double lastNews = 0, longestWait = 0;
        for (bool isStaying = true; isStaying && Age < Hour;)
        {
            int stage = Cleared + 1;
            bool isWon = Fight(FirstPause);
            arrival = Age;
            if (openings.Look(arrival)) Wait(Explanation);
            if (isWon && stage == HurriesFrom) BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x2);
            bool isNew = GoHome(FirstForging) | isWon;
            foreach ((string feature, Func<bool> go) in outings) isNew |= openings.IsUntouched(feature) && GoOut(feature, go);
            if (!IsConfident) isNew |= isStaying = SeekHelp();
            if (!isNew) continue;
            longestWait = Math.Max(longestWait, Age - lastNews);
            lastNews = Age;
        }
        return new(Cleared, road.Fights - road.Won, road.MostDefeats + 1, longestWait, openings.Tell());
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

    /// <summary>Takes what waits, then fights until the time is over or nothing helps him any further.</summary>
    private void PlayVisit(double room, bool isFirst, bool isLast)
    {
        double end = Time.UnscaledNow + room;
        SitDown();
        GoHome(LaterForging);
        foreach (DungeonDoor door in RushSystem.Doors)
            if (isFirst && GoOut(door.FeatureName, () => errands.Run(door))) GoHome(LaterForging);
        for (int i = 0; i < Thefts; i++) GoOut(PlunderSystem.FeatureName, duelist.Steal);
        if (isLast) GoOut(ArenaSystem.FeatureName, duelist.Climb);
        GoHome(LaterForging);
        isRegular = true;
        // Nobody wants to end his day without a victory: whoever has none tries some more when nothing helps.
        for (int tries = 0; Time.UnscaledNow < end && (IsConfident || SeekHelp() || road.Won == 0 && tries < Stubbornness); tries++)
        {
            Fight(LaterPause);
            openings.Look(Age);
            GoHome(LaterForging);
        }
    }

    /// <summary>Does at home what helps, then all errands that are left; whether he feels stronger.</summary>
    private bool SeekHelp()
    {
        isSeekingHelp = true;
        SitDown();
        GoHome(LaterForging);
        foreach ((string feature, Func<bool> go) in outings)
            for (int i = 0; i < Thefts && GoOut(feature, go); i++) GoHome(LaterForging);
        isSeekingHelp = false;
        return IsConfident;
    }

    /// <summary>Comes back at an hour of the day, today or tomorrow.</summary>
    private void RestUntil(int hour)
    {
        do game.Pass(Hour);
        while (ServerTime.CurrentTimestamp / Hour % 24 != hour);
    }

    public void Tell(int day)
    {
        Console.WriteLine(FormattableString.Invariant($"day {day,2}  {NameOf(Cleared + 1),-5} {road.Fights,3} fights, {road.Won,3} won, {fightSeconds / Math.Max(1, road.Fights):0} s on average, {longest:0} s at most; anvil {GearSystem.Instance.GetForgeRaritySnapshot().Level}, practice {GrowSystem.userdata.growTurn}-{GrowSystem.userdata.growLevel}, pets {PetLevel:0}, {duelist}, power {Power}"));
        fightSeconds = longest = 0;
        road.EndDay();
        duels.EndDay(duelist.Challenges, duelist.Won);
    }

    /// <summary>Tells how all these days went.</summary>
    /// <returns>How many aims were missed.</returns>
    public int TellAll() => road.Tell() + times.Tell() + pets.Tell() + duels.Tell();

    /// <param name="pause">Seconds that the player takes for everything around the fight.</param>
    private bool Fight(double pause)
    {
        int before = Cleared;
        double start = Time.UnscaledNow;
        if (!game.Fight()) throw new InvalidOperationException($"{NameOf(before + 1)} never ends.");
        Wait(seconds / BattleSpeedUtility.ResolveSpeed(BattleSpeedSetting.SpeedType) + pause - (Time.UnscaledNow - start));
        fightSeconds += seconds;
        longest = Math.Max(longest, seconds);
        times.Add(before + 1, seconds);
        bool isWon = Cleared > before;
        road.Add(before + 1, isWon);
        if (!isWon) beaten = Power;
        if (isVerbose) Console.WriteLine(FormattableString.Invariant($"  minute {Age / 60:0.0}, {NameOf(before + 1)} {(isWon ? "won" : "lost")} in {seconds:0} s with power {Power}"));
        return isWon;
    }

    /// <summary>Forges with all hammers, practises, breeds, learns and rides.</summary>
    /// <returns>Whether anything got better.</returns>
    private bool GoHome(double forging)
    {
        int hammers = ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER);
        string news = SensiblePlayer.Visit(isKeen);
        Wait(forging * (hammers - ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER)));
        bool isBetter = news.Length > 0 && !news.Contains(", 0 better", StringComparison.Ordinal);
        if (isBetter) openings.Use(GearSystem.FeatureName, arrival);
        if (openings.IsUntouched(AFKSystem.FeatureName)) SitDown();
        foreach ((string feature, Func<bool> go) in chores) isBetter |= Do(feature, go);
        return isBetter;
    }

    private void SitDown() => Do(AFKSystem.FeatureName, SensibleHabits.SitDown);

    private bool GoOut(string feature, Func<bool> go)
    {
        int before = battles;
        bool hasGone = Do(feature, go);
        Wait(OutingPause * (battles - before));
        return hasGone;
    }

    private bool Do(string feature, Func<bool> go)
    {
        if (!isKeen && !isSeekingHelp && !AlwaysUsed.Contains(feature) && !openings.IsUntouched(feature) || !go()) return false;
        openings.Use(feature, arrival);
        return true;
    }

    /// <summary>Whether hardly anybody of the last wave stands: less than one, counted by health.</summary>
    private static bool HasNearlyWon()
    {
        BattleWaveArgs wave = BattleWaveControl.CurrentState;
        using PooledList<UnitBase> enemies = BattleUnitRegistry.TakeOpponents(BattleUnitControl.PlayerUnit);
        return wave.currentWaveIndex == wave.totalWave - 1 && enemies.Items.Sum(static enemy => enemy.CurrentHealth / enemy.MaxHealth) < 1;
    }

    private void Wait(double time)
    {
        for (; time > 0; time--) game.Pass(1);
    }
}

/// <param name="Wait">The longest time without anything new, in seconds.</param>
/// <param name="Faults">Openings that came at the wrong time.</param>
internal readonly record struct FirstHour(int Stages, int Defeats, int Tries, double Wait, int Faults);
