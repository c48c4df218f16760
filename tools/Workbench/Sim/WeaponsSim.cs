/*
 * Lets each kind of weapon fight on equal terms, first through campaign stages and then in duels
 * against each kind, its own included, and gives 0 only if no comparison lies outside its limits.
 * The campaign part starts a new game for each kind and seed, and handlers on static events gather
 * time, lost health, hits and attacks in one sum for each chapter. The duel part makes a new
 * battle world for each fight and fills a table of wins. Seeds do not depend on the kind, so that
 * the weapons meet the same draws.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Stats;
using HammerHatch.Workbench.Sim.Battle;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Compares the six kinds of weapon at equal power: what the stages of three chapters take in time and in health, and who wins
/// duels.
/// </summary>
internal static class WeaponsSim
{
    /// <summary>Parts by which the best and the worst kind may lie apart, and of its duels that a kind may win against every other.</summary>
    private const double MostApart = 0.15, MostWins = 0.9;

    /// <summary>
    /// In seconds of game time. A duel is only cut off at 90, so one that is too long still shows
    /// by how much.
    /// </summary>
    private const double LongestDuel = 30;

    /// <summary>Part of the duels with equal weapons that the first of the two may win.</summary>
    private const double MostFirstWins = 0.6;

    /// <summary>Makes fights as hard as those that a sensible player wins. It varies, since a kind may need one blow more than another by a hair.</summary>
    private const float LeastStrength = 0.7f, MostStrength = 1;

    private const int GearLevel = 8, StagesInChapter = 10;

    /// <summary>
    /// With ten stages in each, these are stages 11 to 20, 31 to 40 and 51 to 60.
    /// </summary>
    private static readonly int[] Chapters = [2, 4, 6];

    public static int Run(string[] args)
    {
        // Zero games or zero duels leaves that part out and counts it as passed.
        int seed = Arguments.Number(args, "--seed", 7), games = Arguments.Number(args, "--games", 6), duels = Arguments.Number(args, "--duels", 20);
        string kinds = Arguments.Text(args, "--kinds") ?? "abcdef";
        bool isEven = games == 0 || CompareInCampaign(kinds, seed, games);
        // The duels come before isEven in the condition, so they are fought and printed even if
        // the campaign has already failed.
        return (duels == 0 || Duel(kinds, duels)) && isEven ? 0 : 1;
    }

    /// <summary>Prints a row for each kind; false where one is too much better than another.</summary>
    private static bool CompareInCampaign(string kinds, int seed, int games)
    {
        Console.WriteLine("           " + string.Concat(Chapters.Select(chapter => $"chapter {chapter}        ")) + "all               hits an attack");
        List<Measure> sums = [];
        foreach (char kind in kinds)
        {
            Measure[] chapters = [.. Chapters.Select(_ => new Measure())];
            for (int i = 0; i < games; i++) Play(kind, seed + i, chapters);
            Measure all = Measure.Sum(chapters);
            sums.Add(all);
            Console.WriteLine(FormattableString.Invariant($"weapon {kind}   {string.Concat(chapters.Append(all))}{(double)all.Hits / Math.Max(1, all.Attacks):0.00}"));
        }
        // A single & on purpose: with && a failure in time would keep the line about health from
        // being printed.
        return Report("time", sums.ConvertAll(sum => sum.Time)) & Report("health lost", sums.ConvertAll(sum => sum.Cost));
    }

    private static bool Report(string what, List<double> values)
    {
        // The worst value measured by the best: averages of 20 s and 22 s give 0.1, which is
        // within the limit.
        double apart = values.Max() / values.Min() - 1;
        Console.WriteLine(FormattableString.Invariant($"{what}: {apart:P0} apart{(apart <= MostApart ? "" : ", too much")}"));
        return apart <= MostApart;
    }

    /// <summary>Fights all stages of the chapters with a hero who cannot die and grows as fast as the enemies.</summary>
    private static void Play(char kind, int seed, Measure[] chapters)
    {
        using var game = new FastGame(seed);
        if (!game.RunHome()) throw new InvalidOperationException("The game does not start.");
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, CampaignSystem.FirstDefeatHammerRewardCount);
        SensiblePlayer.Visit();
        GearSystem gear = GearSystem.Instance;
        // The new Random(1) gives each kind the same draws for its weapon.
        if (!gear.TryAcquireGear($"battle_gear_weapon_{kind}_0001", Rarity.Common, out UserGearArgs? weapon, new Random(1)) || !gear.TryEquipGear(GearTab.Unit, weapon!.instanceId))
            throw new InvalidOperationException($"There is no weapon of kind {kind}.");
        // Comes after the weapon is put on, so that what is worn now gets the same level and
        // quality. Empty places are skipped.
        foreach (BattleGearType type in GearSystem.SupportedForgeGearTypes)
        {
            if (!gear.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? worn)) continue;
            worn.userGear.level = GearLevel;
            worn.userGear.qualityPercent = 100;
        }
        for (int i = 0; i < 60; i++) game.Program.Runtime.Step(1 / 60f, draw: false);

        double began = 0;
        // The handlers below write to whatever sum refers to at that moment, so it has to be
        // changed before a chapter's first fight starts.
        Measure sum = chapters[0];
        void Hear(ActionArgs action)
        {
            if (action.actionName == CampaignLevelSession.LevelStartAction) began = Time.Now;
            if (action.actionName == CampaignLevelSession.LevelEndAction) sum.TotalSeconds += Time.Now - began;
        }
        void Hit(DamageAppliedEvent hit)
        {
            // Counts only damage that comes from the player's own unit; healing travels over the
            // same event.
            if (hit.kind != HUDDamageNumberKind.Heal && hit.source != null && hit.source == BattleUnitControl.PlayerUnit?.RootTransform) sum.Hits++;
        }
        void Restore(ActorBase hero, float damage, float health)
        {
            if (damage <= 0) return;
            // Counted as a share of full health, so that stages with different health can be added
            // up: 50 lost of 200 adds 0.25. The same damage is then healed.
            sum.TotalCost += damage / hero.MaxHealth;
            hero.Heal(damage);
        }
        ActionControl.ActionTriggered += Hear;
        HUDDamageEventBus.DamageApplied += Hit;
        for (int i = 0; i < Chapters.Length * StagesInChapter; i++)
        {
            // For i = 10 the chapter index is 1, so chapter 4, and the stage is 3 * 10 + 0 + 1 =
            // 31.
            int chapter = i / StagesInChapter, stage = (Chapters[chapter] - 1) * StagesInChapter + i % StagesInChapter + 1;
            sum = chapters[chapter];
            CampaignSystem.TrySetDebugCurrentLevelNumber(stage, out _);
            bool hasEnded = game.Fight(() =>
            {
                UnitBase hero = BattleUnitControl.PlayerUnit!;
                // Strength depends on seed and stage but not on the weapon. Dividing by the base
                // of 10000 leaves a factor: 25000 at strength 0.8 gives 2.
                float strength = float.Lerp(LeastStrength, MostStrength, new Random(1000 * seed + stage).NextSingle()), growth = strength * UnitFormula.CalculateAttribute(10000, 1, stage) / 10000f;
                hero.RuntimeData!.attributes!.Modify(AttributeType.Health, growth, AttributeModifierOp.Multiply);
                hero.RuntimeData.attributes.Modify(AttributeType.Damage, growth, AttributeModifierOp.Multiply);
                // The health attribute has just been multiplied, so the hero's health must be set
                // from it anew.
                hero.InitHealth(hero.RuntimeData.GetAttribute(AttributeType.Health), -1);
                hero.OnDamaged += Restore;
                hero.OnBattleNormalAttack += (_, _) => sum.Attacks++;
            });
            if (!hasEnded) throw new InvalidOperationException($"Stage {stage} never ends.");
            sum.Fights++;
        }
        // These events are static: handlers left on them would go on counting into this game's
        // sums during the next one.
        ActionControl.ActionTriggered -= Hear;
        HUDDamageEventBus.DamageApplied -= Hit;
    }

    /// <summary>Equal heroes, each kind against each, from both sides; false where a kind beats every other.</summary>
    private static bool Duel(string kinds, int count)
    {
        double[,] wins = new double[kinds.Length, kinds.Length];
        double longestDuel = 0, firstWins = 0;
        for (int a = 0; a < kinds.Length; a++)
            for (int b = 0; b < kinds.Length; b++)
                for (int seed = 1; seed <= count; seed++)
                {
                    // Each pair meets from both sides, so a win is worth half a share: with 20
                    // duels 0.025, and wins[a, b] + wins[b, a] comes to 1. Against itself a kind
                    // gets 0.5.
                    double won = Fight(kinds[a], kinds[b], seed, ref longestDuel) ? 0.5 / count : 0;
                    wins[a, b] += won;
                    if (a == b) firstWins += won * 2 * count;
                    wins[b, a] += 0.5 / count - won;
                }
        double first = firstWins / (count * kinds.Length);
        // Checks both directions: the first may win from 40% to 60% of the duels between equal
        // weapons.
        bool isFair = longestDuel <= LongestDuel && Math.Abs(first - 0.5) <= MostFirstWins - 0.5;
        Console.WriteLine(FormattableString.Invariant($"equal weapons: whoever was made first wins {first:0%}"));
        Console.WriteLine(FormattableString.Invariant($"duels last up to {longestDuel:0} s"));
        for (int a = 0; a < kinds.Length; a++)
        {
            bool beatsAll = Enumerable.Range(0, kinds.Length).All(b => b == a || wins[a, b] > MostWins);
            isFair &= !beatsAll;
            Console.WriteLine(kinds[a] + " wins" + string.Concat(Enumerable.Range(0, kinds.Length).Select(b => FormattableString.Invariant($"  {kinds[b]} {wins[a, b]:0%}"))) + (beatsAll ? ", all" : ""));
        }
        return isFair;
    }

    /// <summary>
    /// True only if the first falls to nobody and the second dies. A duel that reaches 90 s, or in
    /// which both die, counts for the second.
    /// </summary>
    private static bool Fight(char mine, char theirs, int seed, ref double longest)
    {
        using var world = new BattleWorld(seed);
        var random = new Random(seed);
        // The order matters: both heroes draw their damage from one random sequence, the first
        // hero first.
        UnitBase player = Add(mine, UnitCamp.Ally, 0), other = Add(theirs, UnitCamp.Enemy, 6.2f);
        world.Begin(player);
        double start = Time.Now;
        while (!player.isDead && !other.isDead && Time.Now - start < 90) world.Step();
        longest = Math.Max(longest, Time.Now - start);
        return other.isDead && !player.isDead;

        UnitBase Add(char kind, UnitCamp camp, float x)
        {
            string name = $"battle_gear_weapon_{kind}_0001";
            BattleGearData row = AllBattleGear.dictData![name];
            GearFormula.TryGetWeaponAttackInterval(row, out float interval);
            UnitBase hero = world.Add(new("player", camp, new(x, 0), Weapon: name));
            // Varies damage between 95% and 105% of the weapon's base, so that seeds give
            // different duels.
            hero.RuntimeData!.attributes!.SetBase(AttributeType.Damage, row.ResolvedMainAttributeBaseValue * (0.95f + 0.1f * random.NextSingle()));
            // Despite its name, this attribute is given the interval between attacks.
            hero.RuntimeData.attributes.SetBase(AttributeType.AttackSpeed, interval);
            return hero;
        }
    }

    private sealed class Measure
    {
        public double TotalSeconds, TotalCost;
        public int Fights, Hits, Attacks;

        /// <summary>
        /// Needs at least one finished fight, since it divides by their number.
        /// </summary>
        public double Time => TotalSeconds / Fights;

        /// <summary>Share of full health that a fight takes.</summary>
        public double Cost => TotalCost / Fights;

        /// <summary>
        /// Adds totals instead of averaging averages, so each fight weighs the same.
        /// </summary>
        public static Measure Sum(Measure[] parts) => new()
        {
            TotalSeconds = parts.Sum(part => part.TotalSeconds),
            TotalCost = parts.Sum(part => part.TotalCost),
            Fights = parts.Sum(part => part.Fights),
            Hits = parts.Sum(part => part.Hits),
            Attacks = parts.Sum(part => part.Attacks),
        };

        public override string ToString() => FormattableString.Invariant($"{Time:0.0} s, {Cost:0.00}      ");
    }
}
