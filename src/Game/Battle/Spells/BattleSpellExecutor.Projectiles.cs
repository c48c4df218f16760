/*
 * Carries out the repeated, piercing and rain effects for which ExecuteAsync has already settled
 * on a target or a place. Repeated strikes pick anew before each later blow, while a rain draws
 * all its places first and then launches at them one by one. Both wait through
 * DelayWhileActiveAsync and end once the playing may not go on. LaunchAsync makes their
 * projectiles, and those of the control sequence, and yields null where there is no damage to
 * carry.
 */
using System.Runtime.CompilerServices;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

// What strikes again and again, rolls along the lane or rains. Damage on projectiles lands later, so it does not count for the result.
public static partial class BattleSpellExecutor
{
    /// <summary>Places that are tried for each projectile of a rain.</summary>
    private const int RainCandidates = 16;

    /// <summary>Strikes one after the other: first whom it had settled on, then whoever it picks at that moment.</summary>
    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> ExecuteRepeatedAsync(
        BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, UnitBase? firstTarget, Func<bool>? isActive)
    {
        float applied = 0;
        for (int i = 0; i < data.ResolvedRepeatCount; i++)
        {
            // A wait of 0 passes no frame but still asks whether the playing goes on. Three
            // repeats at 0.5 seconds strike at about 0, 0.5 and 1 second; breaking off keeps what
            // was applied before.
            if (!await DelayWhileActiveAsync(i == 0 ? 0 : data.ResolvedRepeatIntervalSeconds, isActive)) break;
            // If no target was settled on, the first strike picks like the later ones. Finding
            // nobody ends the whole series instead of skipping one strike.
            UnitBase? target = i == 0 && firstTarget != null ? firstTarget : FindSelectedTarget(data, caster);
            if (target == null) break;
            if (data.projectileBulletData != null) await LaunchRepeatedProjectileAsync(data, state, caster, target);
            else if (!data.UsesArea) applied += ApplyDamage(state, caster, target);
            else if (target.Exists()) applied += DamageArea(data, state, caster, target.GetCenterPosition());
        }
        return applied;
    }

    /// <summary>One that strikes an area comes down from above; one for a single target is thrown by the caster.</summary>
    private static ValueTask<BulletBase?> LaunchRepeatedProjectileAsync(BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, UnitBase target)
    {
        // A default ValueTask is already complete and holds null, so a fallen target uses up its
        // strike without a projectile.
        if (!IsStanding(target)) return default;
        if (!data.UsesArea) return LaunchAsync(data, state, caster, target, caster.BulletPoint?.Position ?? caster.GetCenterPosition(), target.ResolveBulletTargetPosition(true));
        Vector3 impact = target.GetCenterPosition();
        return LaunchAsync(data, state, caster, null, ResolveProjectileSpawnWorldPosition(data, impact), impact);
    }

    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> LaunchPiercingProjectileAsync(BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, UnitBase target)
    {
        if (!IsStanding(target) || !(ResolveDamage(state) > 0)) return 0;
        Vector3 from = (caster.RootTransform ?? caster.Transform).Position, to = (target.RootTransform ?? target.Transform).Position;
        // It rolls over the middle of the battlefield, however deep in it the two stand.
        from.Y = BattlefieldControl.WorldDepthCenter;
        // Only x comes from the target, so the aim is level. From x 2 to a target at x -3 it heads
        // left; equal x heads right.
        var aim = new Vector3(to.X, from.Y, from.Z);
        BulletBase? made = await BulletControl.CreateBulletAsync(data.projectileBulletData, caster, null, ResolveDamage(state), from,
            from.X <= to.X ? Vector2.UnitX : -Vector2.UnitX, aim, BattleDamageKind.SkillDirect, null);
        if (made == null) GLog.LogError("=== BattleSpellExecutor: 横向穿透投射物没有成功发射 spell=" + data.spellName + " ===");
        return 0;
    }

    /// <summary>Lets projectiles fall around a place.</summary>
    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> ExecuteProjectileRainAsync(
        BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, Vector3 center, Func<bool>? isActive)
    {
        if (data.projectileBulletData == null || !(ResolveDamage(state) > 0)) return 0;
        using PooledList<Vector3> places = ResolveProjectileRainImpactPositions(data, center);
        bool hasLaunched = false;
        for (int i = 0; i < places.Items.Count; i++)
        {
            if (!await DelayWhileActiveAsync(i == 0 ? 0 : data.ResolvedProjectileIntervalSeconds, isActive)) return 0;
            Vector3 impact = places.Items[i];
            // The |= evaluates its right side even when hasLaunched is already true; a
            // short-circuiting || would stop launching after the first success.
            hasLaunched |= await LaunchAsync(data, state, caster, null, ResolveProjectileSpawnWorldPosition(data, impact), impact) != null;
        }
        if (!hasLaunched) GLog.LogError("=== BattleSpellExecutor: 投射物雨没有成功发射 spell=" + data.spellName + " ===");
        return 0;
    }

    /// <summary>Chance scatters the places, but not all on one heap: of some tries the one farthest from the others counts.</summary>
    private static PooledList<Vector3> ResolveProjectileRainImpactPositions(BattleSpellData data, Vector3 center)
    {
        PooledList<Vector3> places = PooledList<Vector3>.Take();
        Vector2 area = data.ResolvedProjectileAreaSize, depth = BattlefieldControl.WorldDepthRange;
        // The band lies around the battlefield's middle, not around center.Y. With an area 10 deep
        // and a range from -2 to 2 around 0, half of min(10, 4) gives 2, so y falls between -2 and
        // 2; an area 2 deep gives -1 to 1.
        float middle = BattlefieldControl.WorldDepthCenter, halfDepth = MathF.Min(area.Y, MathF.Max(0.1f, depth.Y - depth.X)) * 0.5f;
        float low = MathF.Max(depth.X, middle - halfDepth), high = MathF.Min(depth.Y, middle + halfDepth);
        // Squared, because the scores are squared distances: a spacing of 2 is met at 4.
        float wanted = data.ResolvedProjectileMinimumSpacing * data.ResolvedProjectileMinimumSpacing;
        for (int i = 0; i < data.ResolvedProjectileCount; i++)
        {
            Vector3 best = default;
            float bestScore = -1;
            // Stops at the first candidate that is far enough away. The first place has no
            // neighbours and scores the largest number, so one try settles it.
            for (int k = 0; k < RainCandidates && bestScore < wanted; k++)
            {
                float x = GameRandom.Between(center.X - area.X * 0.5f, center.X + area.X * 0.5f);
                var candidate = new Vector3(x, GameRandom.Between(low, high), center.Z);
                float score = ResolveNearestPointDistanceSqr(candidate, places.Items);
                if (score <= bestScore) continue;
                best = candidate;
                bestScore = score;
            }
            // Added even when no try reached the spacing, so the count holds: with 4 wanted and a
            // best score of 3, the place at 3 is taken.
            places.Items.Add(best);
        }
        return places;
    }

    /// <summary>The largest number where there is none yet.</summary>
    private static float ResolveNearestPointDistanceSqr(Vector3 candidate, List<Vector3> positions)
    {
        float nearest = float.MaxValue;
        foreach (Vector3 position in positions) nearest = MathF.Min(nearest, SquaredDistance(candidate, position));
        return nearest;
    }

    private static Vector3 ResolveProjectileSpawnWorldPosition(BattleSpellData data, Vector3 impactPosition) =>
        impactPosition + new Vector3(data.ResolvedProjectileSpawnOffset, 0);

    /// <summary>
    /// The direction is the plain difference in x and y, so its length is the distance and not 1.
    /// </summary>
    private static ValueTask<BulletBase?> LaunchAsync(BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, UnitBase? target, Vector3 from, Vector3 impact)
    {
        float damage = ResolveDamage(state);
        return damage > 0
            ? BulletControl.CreateBulletAsync(data.projectileBulletData, caster, target, damage, from, new Vector2(impact.X - from.X, impact.Y - from.Y), impact, BattleDamageKind.SkillDirect, null)
            : default;
    }
}
