/*
 * Fires projectile kinds one after another in a single battle world and prints how long each flew
 * and how many hits it dealt. Run lets ShootAll go through the kinds, then hands the same options
 * to TuneRange and adds up both counts of failures. The hit counter is shared: damage handlers
 * raise it while Shoot steps the world, and ShootAll sets it back before the next shot.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>A shooting range: the hero fires every kind of projectile once at wakelings that stand still, then plays every tune.</summary>
internal static class RangeSim
{
    private const float LongestFlight = 6;
    private const int FramesPerPicture = 5;

    /// <summary>
    /// Order matters: ShootAll takes the first as the shooter and the second as the target. The
    /// other two stand beside the line of fire.
    /// </summary>
    private static readonly Fighter[] Line =
    [
        new("player", UnitCamp.Ally, new Vector2(-2.2f, 0), Weapon: "battle_gear_weapon_d_0001"),
        new("unit_001_common_01_leaf", UnitCamp.Enemy, new Vector2(1.3f, 0), Health: 1000),
        new("unit_003_common_01_fire", UnitCamp.Enemy, new Vector2(2.1f, 0.7f), Health: 1000),
        new("unit_002_common_01_water", UnitCamp.Enemy, new Vector2(2.2f, -0.7f), Health: 1000),
    ];

    public static int Run(string[] args)
    {
        string? pictures = Arguments.Text(args, "--pictures"), only = Arguments.Text(args, "--only");
        return ShootAll(pictures, only) + TuneRange.Run(pictures, only);
    }

    /// <returns>How many kinds hit nobody.</returns>
    private static int ShootAll(string? pictures, string? only)
    {
        using var world = new BattleWorld(7);
        UnitBase[] units = [.. Line.Select(world.Add)];
        int hits = 0;
        foreach (UnitBase unit in units) unit.OnBattleDamageReceived += (_, _, _) => hits++;
        world.Begin(units[0], AllBullet.dictData.Values);
        foreach (UnitBase unit in units) unit.BattleBrain!.Stop();

        int idle = 0;
        foreach (BulletData kind in AllBullet.dictData.Values.Where(kind => only == null || kind.Name.Contains(only, StringComparison.Ordinal)))
        {
            hits = 0;
            float time = Shoot(world, units[0], units[1], kind, pictures);
            Console.WriteLine(FormattableString.Invariant($"{kind.Name,-22} {time,5:0.00} s   {hits} hits"));
            if (hits == 0) idle++;
        }
        return idle;
    }

    /// <returns>Seconds until it was gone.</returns>
    private static float Shoot(BattleWorld world, UnitBase shooter, UnitBase target, BulletData kind, string? pictures)
    {
        shooter.RuntimeData!.bulletData = kind;
        shooter.FireRangedAttackAsync(target).Forget();
        // Looked up before the world steps again, so the projectile must already be alive when the
        // call above returns; otherwise the run ends with an exception.
        BulletBase bullet = Scenes.Director.FindAll<BulletBase>().Find(flying => flying.IsAlive) ?? throw new InvalidOperationException($"'{kind.Name}' cannot be launched.");
        double start = Time.Now;
        // Zero means still flying. A projectile gone after 0.8 s keeps the loop going until 2.0 s,
        // and hits in that rest still count.
        float flight = 0;
        // A little longer than it flies, so that the effects of one are gone before the next.
        for (int frame = 0; flight == 0 || Time.Now - start < flight + 1.2; frame++)
        {
            if (pictures != null && frame % FramesPerPicture == 0) world.Photograph(Path.Combine(pictures, kind.Name, $"{frame / FramesPerPicture:000}.png"));
            world.Step();
            if (flight == 0 && (!bullet.IsAlive || Time.Now - start > LongestFlight)) flight = (float)(Time.Now - start);
        }
        return flight;
    }
}
