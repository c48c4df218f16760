/*
 * Follows bullets from launch to their return through BulletControl, with PoolManager and the
 * battle's assets behind it and a shooting range to move time. Templates come from a shelf filled
 * in the constructor; Load makes a battle's manifest of them, and PreparePools can then fill the
 * pools. Shoot launches with fixed positions, so only the bullet's data and the fallback key vary.
 * The controls keep static state, which is why Dispose clears them after each test.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BulletControlTests : IDisposable
{
    private const string Stone = "stone", Pool = BulletControl.PoolNamePrefix + Stone, Scorch = "scorch", Bare = "bare";

    private readonly TestRange range = new();
    /// <summary>
    /// A miss leaves the decal "scorch", which ties the bullet's flight to the decal pools.
    /// </summary>
    private readonly BulletData stone = new() { Name = Stone, moveSpeed = 5, missDecal = new DecalData { Name = Scorch } };

    public BulletControlTests()
    {
        var shelf = new TemplateShelf();
        shelf.Add(Stone, () => With(Stone, new BulletObjectLinearImpact()));
        shelf.Add(Scorch, () => With(Scorch, new BattleDecalObjectGeneric()));
        // Has no bullet component, so it loads well but cannot be launched.
        shelf.Add(Bare, () => new SceneObject(Bare));
        range.Runtime.Assets.AddSource(shelf);
        SceneObject managers = Scenes.Create("managers");
        managers.Add<PoolManager>();
        managers.Add<GameAssetManagerBattle>().Init();
        range.Stand(range.Shooter);
    }

    public void Dispose()
    {
        // The static controls are cleared while the range and its runtime still exist.
        BulletControl.Clear();
        BattleDecalControl.Clear();
        range.Dispose();
    }

    private static SceneObject With(string name, Component component)
    {
        var made = new SceneObject(name);
        made.Add(component);
        return made;
    }

    private void Load(params (string Key, BattleAssetUsage Usage, bool Required)[] assets)
    {
        var list = new BattleAssetManifest();
        // Asks for three copies of each prefab, the 3 that the pool sizes below are checked
        // against.
        foreach ((string key, BattleAssetUsage usage, bool required) in assets) list.AddPrefab(key, usage, required, "test", 3);
        range.Complete(GameAssetManagerBattle.Instance.PrepareAsync(list));
    }

    private ValueTask<BulletBase?> Shoot(BulletData? data, string? fallback = null) =>
        BulletControl.CreateBulletAsync(data, range.Shooter, null, 10, Vector3.Zero, Vector2.UnitX, Vector3.UnitX, fallback);

    [Fact]
    public void A_shot_comes_back_to_its_pool_and_leaves_a_mark_where_it_missed()
    {
        Load((Stone, BattleAssetUsage.Bullet, true), (Scorch, BattleAssetUsage.Decal, true), (Bare, BattleAssetUsage.Bullet, false));
        Assert.True(BulletControl.PreparePools() && BattleDecalControl.PreparePools());
        Assert.Equal((0, 3), (PoolManager.Instance.PoolActiveSize(Pool), PoolManager.Instance.PoolInactiveSize(Pool)));

        ValueTask<BulletBase?> launch = Shoot(stone);
        // The template is already loaded, so the launch ends inside the call, without a frame in
        // between.
        Assert.True(launch.IsCompletedSuccessfully);
        BulletBase shot = launch.GetAwaiter().GetResult()!;
        Assert.Equal(1, PoolManager.Instance.PoolActiveSize(Pool));
        range.Follow(shot);
        Assert.Equal(3, PoolManager.Instance.PoolInactiveSize(Pool));
        // The bullet has already gone back by itself; disposing of it again must not put it into
        // the pool twice, so the size stays 3.
        shot.Dispose();
        Assert.Equal(3, PoolManager.Instance.PoolInactiveSize(Pool));

        BattleDecalBase mark = Scenes.Director.FindAll<BattleDecalBase>().Single(decal => decal.IsAlive);
        // The mark lies at the point the shot was aimed at, not at the shooter.
        Assert.Equal(Vector3.UnitX, mark.Transform.Position);
        // After 38 steps of 0.1, or 3.8 in all, the mark is still there; after 41 steps, or 4.1,
        // it is gone.
        range.Frames(38, 0.1f);
        Assert.True(mark.IsAlive);
        range.Frames(3, 0.1f);
        Assert.False(mark.IsAlive);
        Assert.Empty(range.TakeLog());
    }

    [Fact]
    public void A_steady_fire_allocates_nothing()
    {
        Load((Stone, BattleAssetUsage.Bullet, true), (Scorch, BattleAssetUsage.Decal, true));
        // Warms up with 200 shots, so that pools and lists have grown before the 100 shots that
        // are measured.
        Fire(800);
        Assert.Equal(0, Garbage.Of(() => Fire(400)));

        void Fire(int frames)
        {
            for (int frame = 0; frame < frames; frame++)
            {
                // One shot in every fourth frame, so several cycles of launch, flight, mark and
                // return overlap.
                if (frame % 4 == 0) Shoot(stone);
                range.Frames(1, 0.016f);
            }
        }
    }

    [Fact]
    public void What_cannot_be_launched_is_told_and_does_no_harm()
    {
        Load((Bare, BattleAssetUsage.Bullet, true));
        Assert.Null(Shoot(stone).GetAwaiter().GetResult());
        // Without data and without a fallback the key "bullet_generic" is tried, as the second log
        // line shows.
        Assert.Null(Shoot(null).GetAwaiter().GetResult());
        // The fallback key is used when there is no data; here it leads to the template without a
        // bullet component.
        Assert.Null(Shoot(null, Bare).GetAwaiter().GetResult());
        Assert.Equal(
            [
                "=== BulletControl: bullet prefab load failed, key=stone ===",
                "=== BulletControl: bullet prefab load failed, key=bullet_generic ===",
                "=== BulletControl: bullet prefab missing BulletBase component, key=bare ===",
            ], range.TakeLog());
        // The failed launch must not leave a pool behind that would hand out unusable objects.
        Assert.DoesNotContain(BulletControl.PoolNamePrefix + Bare, PoolManager.Instance.PoolNames);

        BattleCombatLifetime.End();
        // After the end of combat a launch is expected to come to nothing, so it is not logged as
        // an error.
        Assert.Null(Shoot(stone).GetAwaiter().GetResult());
        Assert.Empty(range.TakeLog());
    }

    [Fact]
    public void Missing_templates_matter_only_where_they_are_required()
    {
        // No manifest has been loaded yet, so there is nothing to prepare pools from.
        Assert.False(BulletControl.PreparePools());
        Assert.Equal(["=== BulletControl: battle asset session is not ready ==="], range.TakeLog());
        // "gone" is on no shelf, but as it is not required the preparation still succeeds.
        Load((Stone, BattleAssetUsage.Bullet, true), ("gone", BattleAssetUsage.Bullet, false));
        Assert.True(BulletControl.PreparePools());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_end_of_a_battle_ends_flights_and_launches(bool combatEnds)
    {
        // Without a battle's assets its template has to be loaded first, and that may take longer than the battle.
        var slow = new SlowSource();
        range.Runtime.Assets.AddSource(slow);
        // This launch begins before a battle's assets are loaded and is left waiting for its
        // template.
        Task<BulletBase?> waiting = Shoot(new BulletData { Name = SlowSource.Address }).AsTask();
        Load((Stone, BattleAssetUsage.Bullet, true));
        BulletBase flying = Shoot(stone).GetAwaiter().GetResult()!;
        Assert.False(waiting.IsCompleted);

        // Both ways must stop the flying bullet and the waiting launch, but they differ in the
        // pools: the end of combat keeps them, Clear removes them.
        if (combatEnds) BattleCombatLifetime.End();
        else BulletControl.Clear();
        // The late template is a proper bullet, so the launch can come to nothing only because the
        // battle has ended in the meantime.
        slow.Loaded.SetResult(new Template(SlowSource.Address, () => With(SlowSource.Address, new BulletObjectGeneric())));
        Assert.Null(range.Complete(waiting));
        range.Frames(1);
        Assert.False(flying.IsAlive);
        Assert.Equal(combatEnds ? [Pool] : [], PoolManager.Instance.PoolNames);
        Assert.Empty(range.TakeLog());
    }

    /// <summary>
    /// A source whose one asset arrives only when the test sets the result.
    /// </summary>
    private sealed class SlowSource : IAssetSource
    {
        public const string Address = "slow";

        public TaskCompletionSource<object?> Loaded { get; } = new();

        public bool Has(string address, Type kind) => address == Address;

        public Task<object?> LoadAsync(string address, Type kind) => Loaded.Task;
    }

    [Fact]
    public void The_first_of_two_rows_of_a_name_counts()
    {
        BulletData first = new() { bulletName = "a" }, second = new() { Name = "a" }, nameless = new();
        // The null row and the nameless one are passed over without a log line. The first row goes
        // by bulletName and the second by Name, yet both claim the key "a", and the earlier keeps
        // it.
        AllBullet.Initialize(new BulletDataCollection { listBulletData = [null, nameless, first, second] });
        Assert.Same(first, BulletControl.ResolveBulletData("a"));
        Assert.Single(AllBullet.dictData);
        Assert.Equal(["=== AllBullet: duplicate bulletName - a ==="], range.TakeLog());
        // Null empties the static table, so the name is no longer found and no row is left for
        // other tests.
        AllBullet.Initialize(null);
        Assert.Null(BulletControl.ResolveBulletData("a"));
    }
}
