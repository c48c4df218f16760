/*
 * Checks tunes against a table of expected effects by playing them in a simulated battle. For each
 * goal, Run calls Play twice, once for the hero's side and once mirrored for an opponent. Play
 * builds a fresh world, weakens the hero, takes a Strength before the tune, follows the tune frame
 * by frame for effects that last only while it runs, and takes a second Strength afterwards. The
 * differences are held against the Goal, and Tell prints the line and passes the verdict back.
 */
using HammerHatch.Battle;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>
/// The hero plays every tune once, at level one, before five wakelings who stand still, and it is compared what it did. Then an opposing
/// hero plays it on the other side of the field: it must do the same.
/// </summary>
internal static class TuneRange
{
    /// <summary>Seconds after a tune in which its last projectiles land.</summary>
    private const float Aftermath = 2.5f;
    /// <summary>
    /// LongestPlay limits the wait for a tune to begin and, separately, the play itself. Hurt is
    /// the share of full health the hero starts with, so that even a heal of 0.6 has room. Blow is
    /// only a probe handed to ResolveIncomingDamage.
    /// </summary>
    private const float LongestPlay = 60, Hurt = 0.05f, Blow = 100;
    private const int FramesPerPicture = 5;

    /// <summary>What a tune is to do.</summary>
    /// <param name="Damage">To all together.</param>
    /// <param name="Slack">How far chance may carry it from that: a hit or two.</param>
    /// <param name="Heals">Share of full health.</param>
    /// <param name="Points">Health points on top of that.</param>
    /// <param name="Faster">Attacks a second beside the usual.</param>
    /// <param name="Softer">Health that a blow costs less.</param>
    /// <param name="Harder">Damage that a blow does more.</param>
    private sealed record Goal(string Tune, float Damage = 0, float Slack = 0, float Heals = 0, float Points = 0, float Faster = 1, float Softer = 0, float Harder = 0);

    /// <summary>
    /// What a goal leaves out is checked too: its default demands that nothing of the kind happens.
    /// A tune listed only with Faster: 2 therefore fails if it also costs a foe health.
    /// </summary>
    private static readonly Goal[] Goals =
    [
        new("battle_spell_0001", Damage: 450),
        new("battle_spell_0002", Heals: 0.25f),
        new("battle_spell_0003", Damage: 540),
        new("battle_spell_0004", Faster: 2),
        new("battle_spell_0005", Damage: 525),
        new("battle_spell_0006", Softer: 36),
        new("battle_spell_1001", Damage: 3750),
        new("battle_spell_1002", Damage: 2400, Slack: 480),
        new("battle_spell_1003", Damage: 3000),
        new("battle_spell_1004", Damage: 3240),
        new("battle_spell_1005", Points: 480, Harder: 250),
        new("battle_spell_2001", Damage: 21600),
        new("battle_spell_2002", Damage: 16000),
        new("battle_spell_2003", Heals: 0.6f),
    ];

    /// <summary>
    /// The hero must come first, because Play and Strength take index 0 for him and count the rest
    /// as foes. Those have 50000 health together, well above the largest goal of 21600.
    /// </summary>
    private static readonly Fighter[] Line =
    [
        new("player", UnitCamp.Ally, new Vector2(-1.1f, 0), Health: 100, Weapon: "battle_gear_weapon_a_0001"),
        new("unit_001_common_01_leaf", UnitCamp.Enemy, new Vector2(1.3f, 0), Health: 10000),
        new("unit_003_common_01_fire", UnitCamp.Enemy, new Vector2(2.1f, 1.1f), Health: 10000),
        new("unit_001_common_01_water", UnitCamp.Enemy, new Vector2(3.5f, 0.7f), Health: 10000),
        new("unit_002_common_01_water", UnitCamp.Enemy, new Vector2(2.1f, -1.1f), Health: 10000),
        new("unit_002_common_01_leaf", UnitCamp.Enemy, new Vector2(3.5f, -0.7f), Health: 10000),
    ];

    /// <returns>How many did something else.</returns>
    public static int Run(string? pictures, string? only)
    {
        int missed = 0;
        foreach (Goal goal in Goals.Where(goal => only == null || goal.Tune.Contains(only, StringComparison.Ordinal)))
        {
            if (!Play(goal, pictures, isOpponent: false)) missed++;
            if (!Play(goal, pictures, isOpponent: true)) missed++;
        }
        return missed;
    }

    /// <summary>
    /// A new world with the same seed for each play keeps one tune's effects out of the next and
    /// gives both sides the same start.
    /// </summary>
    private static bool Play(Goal goal, string? pictures, bool isOpponent)
    {
        using var world = new BattleWorld(7);
        BattleSpellLoadoutEntry[] tunes = [new(AllBattleSpell.dictData![goal.Tune])];
        UnitBase[] units = [.. Line.Select(fighter => world.Add(isOpponent ? Mirrored(fighter) : fighter))];
        UnitBase hero = units[0];
        world.Begin(hero, tunes: tunes);
        foreach (UnitBase unit in units) unit.BattleBrain!.Stop();
        hero.InitHealth(hero.MaxHealth, hero.MaxHealth * Hurt);
        // Mirrored puts the opposing hero to the right of his foes, so he has to look left to face
        // them.
        hero.SetBattleFacingDirection(isOpponent ? -1 : 1);
        // The two spell systems offer the same three steps, so they are passed as delegates. The
        // states come as a function because they are to be read only after preparing and
        // beginning.
        BattleSpellRuntimeState tune = isOpponent ? Begin(BattleOpponentSpellSystem.Prepare, BattleOpponentSpellSystem.Begin, () => BattleOpponentSpellSystem.RuntimeStates)
            : Begin(BattleSpellSystem.Prepare, BattleSpellSystem.BeginCompetitive, () => BattleSpellSystem.RuntimeStates);
        // Taken after the hero's health was lowered and before the tune triggers; otherwise the
        // lowering or the tune's first effect would spoil the differences.
        var before = new Strength(units);
        Until(world, () => tune.TriggerCount > 0);

        double start = Time.Now;
        float faster = 1, softer = 0, harder = 0;
        bool isOver = false;
        // Runs until the tune has been seen to stop executing and its duration plus Aftermath has
        // passed since the trigger. A tune of 4 s is thus watched for at least 6.5 s.
        for (int frame = 0; !isOver || Time.Now - start < tune.ResolvedExecutionDurationSeconds + Aftermath; frame++)
        {
            if (pictures != null && frame % FramesPerPicture == 0) world.Photograph(Path.Combine(pictures, goal.Tune + (isOpponent ? "_opponent" : ""), $"{frame / FramesPerPicture:000}.png"));
            world.Step();
            if (tune.IsExecuting)
            {
                // These effects are gone once the tune ends, so their peak is kept while it
                // executes. An interval that falls from 1.2 to 0.6 gives 1.2 / 0.6 = 2.
                faster = MathF.Max(faster, before.Interval / hero.AttackInterval);
                softer = MathF.Max(softer, Blow - hero.ResolveIncomingDamage(Blow));
                harder = MathF.Max(harder, hero.Damage - before.Damage);
            }
            else isOver = true;
            if (Time.Now - start > LongestPlay) return Tell(goal.Tune, "does not end", false);
        }

        var after = new Strength(units);
        float damage = before.Foes - after.Foes, healed = after.Own - before.Own;
        // Compared exactly: interval, damage and the cost of a blow must return to their former
        // values, or the tune has left something behind.
        bool isBack = after.Interval == before.Interval && after.Damage == before.Damage && hero.ResolveIncomingDamage(Blow) == Blow;
        // Without Slack the damage must match to the point; 2400 with a slack of 480 accepts 1920
        // to 2880. Healing may be off by less than one point, which leaves room for rounding.
        bool isRight = MathF.Abs(damage - goal.Damage) <= goal.Slack && MathF.Abs(healed - goal.Heals * hero.MaxHealth - goal.Points) < 1
            && MathF.Abs(faster - goal.Faster) < 0.01f && softer == goal.Softer && harder == goal.Harder && isBack;
        return Tell(goal.Tune, FormattableString.Invariant(
            $"{AllBattleSpell.dictData[goal.Tune].effectType,-37} {damage,6:0} damage, {healed / hero.MaxHealth,4:0%} health back ({healed:0}), attacks x{faster:0.#}, blows {softer:0} softer and {harder:0} harder{(isBack ? "" : ", and stays so")}{(isOpponent ? ", by an opponent" : "")}"), isRight);

        BattleSpellRuntimeState Begin(Func<BattleSpellLoadoutEntry[], bool> prepare, Func<UnitBase, bool> begin, Func<IReadOnlyList<BattleSpellRuntimeState>> states)
        {
            // Preparing comes first, and a refusal there means that begin is not called.
            if (!prepare(tunes) || !begin(hero)) throw new InvalidOperationException($"'{goal.Tune}' cannot be played.");
            return states()[0];
        }
    }

    /// <summary>
    /// Changes the camp and the sign of x but keeps y: a foe at (2.1, 1.1) goes to (-2.1, 1.1).
    /// </summary>
    private static Fighter Mirrored(Fighter fighter) =>
        fighter with { Camp = BattleUnitRegistry.ResolveOpponentCamp(fighter.Camp), Place = fighter.Place * new Vector2(-1, 1) };

    private static bool Tell(string tune, string result, bool isRight)
    {
        Console.WriteLine($"{tune}  {result}{(isRight ? "" : "   MISSED")}");
        return isRight;
    }

    /// <summary>
    /// Tests the condition before each step, so a tune that has already triggered costs no frame.
    /// The limit is in game time.
    /// </summary>
    private static void Until(BattleWorld world, Func<bool> condition)
    {
        double start = Time.Now;
        while (!condition())
        {
            if (Time.Now - start > LongestPlay) throw new InvalidOperationException("The tune does not begin.");
            world.Step();
        }
    }

    /// <summary>What can be measured of everybody at a moment.</summary>
    private readonly struct Strength(UnitBase[] units)
    {
        /// <summary>
        /// The values are read once on construction, so an earlier Strength keeps its numbers while
        /// the units change.
        /// </summary>
        public readonly float Own = units[0].CurrentHealth, Interval = units[0].AttackInterval, Damage = units[0].Damage;
        public readonly float Foes = units[1..].Sum(unit => unit.CurrentHealth);
    }
}
