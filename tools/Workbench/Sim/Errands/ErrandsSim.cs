using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Idle;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Errands;

/// <summary>
/// Somebody who comes three times a day, uses both keys of each door and takes what lies at the watch fire. Fights are real ones, by a
/// hero as strong as such a player's on that day. Doors have to rise as the balance sheet says, and everything has to add up.
/// </summary>
internal static class ErrandsSim
{
    private const int Visits = 3, Keys = 2;

    /// <summary>Share by which a door's level may stray from its aim, and of fights that may last too long.</summary>
    private const float Stray = 0.25f, MostLongFights = 0.05f;

    private const double LongFight = 45;

    /// <summary>Level that each door should have after a day.</summary>
    private static readonly (int Day, int[] Levels)[] Aims = [(1, [2, 2, 2]), (3, [6, 5, 4]), (7, [14, 12, 8]), (14, [28, 25, 19]), (30, [60, 56, 40])];

    private static readonly string[] Gains =
        [ItemConstant.MAT_PET_FOOD, ItemConstant.TOKEN_GACHA, ItemConstant.CURRENCY_HAMMER, ItemConstant.CURRENCY_COIN, ItemConstant.TOKEN_SPELL, ItemConstant.CURRENCY_GEM];

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7), days = Arguments.Number(args, "--days", 30);
        int faults = Arguments.Number(args, "--days", 30) < 5 ? 0 : new ErrandClock(seed).Run() + new ErrandEnds(seed).Run();
        using var game = new FastGame(seed);
        if (!game.RunHome()) return 1;
        faults += new Month(game).Run(days);
        Console.WriteLine($"{faults} faults, {game.Faults} errors in the log");
        return faults + game.Faults == 0 ? 0 : 1;
    }

    private sealed class Month
    {
        private readonly FastGame game;
        private readonly int[] fights = new int[RushSystem.Doors.Count], won = new int[RushSystem.Doors.Count];
        private readonly List<(int Door, double Seconds)> lengths = [];
        private double began, seconds;
        private int faults;

        public Month(FastGame game)
        {
            this.game = game;
            EventManager.StartListening<BattlePhaseArgs>(EventNameBattle.EVENT_BATTLE_PHASE_CHANGED, phase =>
            {
                if (phase.state == BattleStates.FightStart) began = Time.Now;
                if (phase.state == BattleStates.FightEnd) seconds = Time.Now - began;
            });
        }

        public int Run(int days)
        {
            Console.WriteLine("day   barn smithy school   biscuits, nest tokens, hammers, coins, sheet music, gems of the doors");
            for (int day = 1; day <= days; day++)
            {
                CasualHero hero = CasualHero.On(day);
                LookAround();
                hero.Appear();
                AFKSystem.Instance.TryStartAccumulation();
                LookAround();
                for (int visit = 0; visit < Visits; visit++)
                {
                    SitAtFire();
                    if (visit == 0) RunErrands(day, hero);
                    for (int hour = 0; hour < 24 / Visits; hour++) game.Pass(3600);
                }
                foreach ((int aim, int[] levels) in Aims)
                    for (int door = 0; door < levels.Length && aim == day; door++)
                        if (MathF.Abs(Level(door) - levels[door]) > MathF.Max(1, levels[door] * Stray)) Fault($"day {day}: {RushSystem.Doors[door].FeatureName} is at {Level(door)} instead of {levels[door]}");
            }
            int tooLong = lengths.Count(static fight => fight.Seconds > LongFight);
            for (int i = 0; i < fights.Length && fights[i] > 0; i++)
            {
                double[] own = [.. lengths.Where(fight => fight.Door == i).Select(static fight => fight.Seconds)];
                Console.WriteLine(FormattableString.Invariant($"{RushSystem.Doors[i].FeatureName}: {100 * won[i] / fights[i]} of 100 fights won, {own.Min():0} to {own.Max():0} s, {own.Average():0} on average"));
            }
            if (tooLong > lengths.Count * MostLongFights) Fault("too many fights last too long");
            return faults;
        }

        private static int Level(int door) => DungeonSystem.userdata.GetLevel(RushSystem.Doors[door].FeatureName);

        /// <summary>A few seconds, in which keys and pets come to their place.</summary>
        private void LookAround()
        {
            for (int i = 0; i < 180; i++) game.Step();
        }

        private void SitAtFire()
        {
            int coins = Owned(ItemConstant.CURRENCY_COIN), hammers = Owned(ItemConstant.CURRENCY_HAMMER);
            if (!AFKSystem.Instance.ClaimReward(static _ => { })) Fault("the fire gives nothing");
            if ((Owned(ItemConstant.CURRENCY_COIN) - coins, Owned(ItemConstant.CURRENCY_HAMMER) - hammers) != (14400, 16)) Fault("the fire gives something else than four hours");
        }

        private void RunErrands(int day, CasualHero hero)
        {
            int[] before = [.. Gains.Select(Owned)];
            int[] expected = new int[Gains.Length];
            for (int i = 0; i < RushSystem.Doors.Count; i++)
            {
                DungeonDoor door = RushSystem.Doors[i];
                AllDungeon.TryGet(door.FeatureName, out DungeonData? dungeon);
                if (!door.IsUnlocked) continue;
                if (Owned(door.KeyItemName) != Keys) Fault($"day {day}: {Owned(door.KeyItemName)} keys for {door.FeatureName}");
                for (int tries = 0; Owned(door.KeyItemName) > 0 && tries < 3; tries++)
                {
                    int level = Level(i);
                    if (!game.Fight(() => DungeonSystem.Instance.OnPlayDungeon(dungeon, door.KeyItemName, null, BattleReturnDestination.Lobby), hero.Strengthen)) throw new InvalidOperationException($"{door.FeatureName} {level} never ends.");
                    lengths.Add((i, seconds));
                    fights[i]++;
                    if (Level(i) > level) won[i]++;
                    else
                    {
                        if (--level < 1) continue;
                        Task<bool> sweep = DungeonSystem.Instance.TrySweepPreviousLevelAsync(dungeon, door.KeyItemName);
                        while (!sweep.IsCompleted) game.Step();
                        if (!sweep.GetAwaiter().GetResult()) Fault($"day {day}: {door.FeatureName} cannot be swept");
                    }
                    foreach (DungeonRewardRule? rule in dungeon!.rewardRules!) expected[Array.IndexOf(Gains, rule!.itemName)] += rule.baseAmount + level / rule.levelsPerStep * rule.amountPerStep;
                }
            }
            int[] gained = [.. Gains.Select((item, i) => Owned(item) - before[i])];
            if (!gained.SequenceEqual(expected)) Fault($"day {day}: {string.Join(", ", gained)} instead of {string.Join(", ", expected)}");
            Console.WriteLine($"{day,3} {Level(0),6} {Level(1),6} {Level(2),6}   {string.Join(", ", gained)}");
        }

        private void Fault(string text)
        {
            faults++;
            Console.WriteLine("    " + text);
        }
    }

    private static int Owned(string item) => ItemControl.GetItemNum(item);
}

/// <summary>Who the casual player is on a day: how far down the road, how strong, and with which pets.</summary>
internal sealed record CasualHero(int Stage, float Power, int PetLevel)
{
    private static readonly (int Day, CasualHero Hero)[] Days =
    [
        (1, new(52, 12, 19)), (2, new(58, 13, 19)), (3, new(71, 16, 19)), (5, new(92, 27, 24)), (7, new(123, 44, 32)),
        (10, new(148, 66, 40)), (14, new(175, 84, 50)), (21, new(233, 140, 69)), (30, new(286, 182, 91)),
    ];

    private static readonly string[] Pets = ["pet_leaf_common_01", "pet_water_common_01", "pet_fire_common_01"];

    public static CasualHero On(int day)
    {
        (int Day, CasualHero Hero) from = Days.Last(entry => entry.Day <= Math.Max(1, day)), to = Days.FirstOrDefault(entry => entry.Day >= day, from);
        if (to.Day == from.Day) return from.Hero;
        float way = (float)(day - from.Day) / (to.Day - from.Day);
        return new((int)float.Lerp(from.Hero.Stage, to.Hero.Stage, way), float.Lerp(from.Hero.Power, to.Hero.Power, way), (int)float.Lerp(from.Hero.PetLevel, to.Hero.PetLevel, way));
    }

    /// <summary>Puts him where he stands on the road, with as many pets as may come along there.</summary>
    public void Appear()
    {
        CampaignSystem.userdata.completedLevelCount = Stage;
        GrowPetSystem nest = GrowPetSystem.Instance;
        foreach (string pet in Pets)
        {
            UserPetInstance? own = GrowPetSystem.userdata.petInstances.Find(instance => instance.petId == pet);
            if (own == null && nest.TryAddPet(pet, out GrowPetEntry? added)) own = added.userPet;
            own!.level = PetLevel;
            nest.TryEquipPet(own.instanceId);
        }
    }

    /// <summary>Makes the naked hero of a fight as strong as he is.</summary>
    public void Strengthen()
    {
        UnitBase hero = BattleUnitControl.PlayerUnit!;
        hero.RuntimeData!.attributes!.Modify(AttributeType.Health, Power, AttributeModifierOp.Multiply);
        hero.RuntimeData.attributes.Modify(AttributeType.Damage, Power, AttributeModifierOp.Multiply);
        hero.InitHealth(hero.RuntimeData.GetAttribute(AttributeType.Health), -1);
    }
}
