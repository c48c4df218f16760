using System.Diagnostics;
using HammerHatch.Battle;
using HammerHatch.Spells;
using HammerHatch.Stats;
using HammerHatch.Workbench.Sim.Battle;

namespace HammerHatch.Workbench.Bench;

/// <summary>The work of a frame while the hero on his mount and three pets with their tricks fight twenty wakelings and nobody falls; once in silence, once with three tunes in the air.</summary>
internal static class BrawlBench
{
    private const double FrameBudget = 0.5, SpeedBudget = 200;
    private const float Rest = 1;
    private const int WarmFrames = 30000, Rounds = 100, RoundFrames = 100, Quarters = 4;

    /// <summary>Those that show and throw the most.</summary>
    private static readonly string[] Tunes = ["battle_spell_1002", "battle_spell_2001", "battle_spell_2002"];

    public static bool Run()
    {
        Log.ToConsole = false;
        return Fight("brawl", []) & Fight("brawl_tunes", Tunes);
    }

    private static bool Fight(string name, string[] tunes)
    {
        using var world = new BattleWorld(7);
        Fighter[] fighters = Fights.Brawl(7, health: 10000);
        UnitBase hero = world.Add(fighters[0] with { Mount = "mount_001" });
        foreach (Fighter enemy in fighters.Where(fighter => fighter.Camp == UnitCamp.Enemy)) world.Add(enemy);
        world.AddPets(hero, PetLoadouts.Busy(health: 5_000_000));
        // Played again and again, and so weak that nobody falls.
        BattleSpellLoadoutEntry[] loadout = [.. tunes.Select(tune => new BattleSpellLoadoutEntry(AllBattleSpell.dictData![tune], 1, Rest, 1, 0.001f))];
        world.Begin(hero, tunes: loadout);
        if (BattleSpellSystem.Prepare(loadout)) BattleSpellSystem.BeginCompetitive(hero);
        for (int i = 0; i < WarmFrames; i++) world.Step();

        var times = new double[Rounds];
        int played = BattleSpellSystem.RuntimeStates.Sum(tune => tune.TriggerCount);
        long bytes = long.MaxValue, before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Rounds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            for (int frame = 0; frame < RoundFrames; frame++) world.Step();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds / RoundFrames;
            if ((i + 1) % (Rounds / Quarters) != 0) continue;
            // A pool may grow once more, when more things fly at a time than ever before. What a fight itself leaves is there in every quarter.
            long now = GC.GetAllocatedBytesForCurrentThread();
            bytes = Math.Min(bytes, now - before);
            before = now;
        }
        played = BattleSpellSystem.RuntimeStates.Sum(tune => tune.TriggerCount) - played;

        // Others use this machine too: the quickest tenth of the rounds tells what the work itself takes.
        Array.Sort(times);
        double frameTime = times[Rounds / 10], speed = BattleWorld.FrameSeconds * 1000 / frameTime;
        Console.WriteLine(FormattableString.Invariant($"{name}_frame {frameTime:0.000} ms"));
        Console.WriteLine(FormattableString.Invariant($"{name}_speed {speed:0} times"));
        Console.WriteLine(FormattableString.Invariant($"{name}_garbage {(double)bytes / (Rounds * RoundFrames / Quarters):0.0} bytes/frame"));
        if (tunes.Length > 0) Console.WriteLine($"{name}_played {played} tunes");
        return frameTime < FrameBudget && speed >= SpeedBudget && bytes == 0 && (tunes.Length == 0 || played > 0);
    }
}
