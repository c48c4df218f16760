/*
 * Checks how a battle's templates are listed, loaded in batches and let go again. Manifest stores
 * templates and lists their keys, and the battle asset manager prepares, extends or releases a
 * session from that list. Loads, Unloads and the held assets show what really happened, while Hold
 * and Arrive keep a load open so that cancelling and overtaking can be tried.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Game.Tests.Assets;

public sealed class BattleAssetTests : TestAssets
{
    private readonly GameAssetManagerBattle battle;

    public BattleAssetTests() => battle = Scenes.Create("battle assets").Add<GameAssetManagerBattle>();

    private BattleAssetManifest Manifest(params string[] keys)
    {
        var manifest = new BattleAssetManifest();
        foreach (string key in keys)
        {
            // The key steers the case: "missing" in front leaves the template out of the store,
            // "optional" at the end makes it dispensable.
            if (!key.StartsWith("missing", StringComparison.Ordinal)) PutTemplate(key);
            manifest.AddPrefab(key, BattleAssetUsage.Unit, required: !key.EndsWith("optional", StringComparison.Ordinal), "test");
        }
        return manifest;
    }

    [Fact]
    public void Requests_for_one_template_are_one_entry_and_contradictions_are_faults()
    {
        var manifest = new BattleAssetManifest();
        Assert.True(manifest.AddPrefab("x", BattleAssetUsage.Unit, false, "a", -3));
        Assert.True(manifest.AddPrefab("x", BattleAssetUsage.VFX, true, "b", 4, new AssetReference("x_1")));
        Assert.False(manifest.AddPrefab("", BattleAssetUsage.Unit, false, "a"));
        Assert.True(manifest.IsValid);
        BattleAssetManifestEntry entry = Assert.Single(manifest.Entries);
        // The two requests merge: usages are combined as flags, required wins over optional, the
        // larger prewarm count stays and the sources are joined.
        Assert.Equal(((BattleAssetUsage)5, true, 4, "a, b"), (entry.Usage, entry.Required, entry.PrewarmCount, entry.SourceSummary));

        // A second address for a known key is an error and the first one stays. An empty key is an
        // error only if it is required.
        Assert.False(manifest.AddPrefab("x", BattleAssetUsage.Unit, false, "c", 0, new AssetReference("x_2")));
        Assert.False(manifest.AddPrefab("", BattleAssetUsage.Unit, true, "c"));
        Assert.Equal("x_1", entry.TemplateReference.Address);
        var merged = new BattleAssetManifest();
        merged.MergeFrom(manifest);
        Assert.Equal(2, merged.Errors.Count);
        // Merging carries the errors over and takes the joined sources as one string. It has three
        // parts, so the refused request "c" was noted as well.
        Assert.Equal(3, Assert.Single(merged.Entries).Sources.Single().Split(", ").Length);
    }

    [Fact]
    public void Forty_templates_load_in_batches_and_are_let_go_at_the_end()
    {
        string[] keys = [.. Enumerable.Range(0, 40).Select(i => "unit_" + i)];
        Hold("unit_3");
        Hold("unit_20");
        Task<bool> prepared = battle.PrepareAsync(Manifest(keys));
        // Batches hold 16: unit_3 keeps the first open, and unit_20 the second. The last 8 follow
        // after that.
        Assert.Equal(16, Loads.Count);
        Arrive("unit_3");
        Assert.Equal(32, Loads.Count);
        // 31 of the 40 are done, which is 0.775.
        Assert.InRange(battle.Progress, .7f, .8f);
        Arrive("unit_20");
        Assert.True(prepared.Result);
        Assert.True(battle.IsReady);
        Assert.NotNull(battle.GetBattlePrefab("unit_39"));

        // unit_1 is already held, so the spell alone is loaded.
        Assert.True(battle.EnsureAssetsAsync(Manifest("unit_1", "spell")).Result);
        Assert.Equal(41, Loads.Count);
        Assert.True(battle.TryGetBattlePrefab("spell", out _));

        battle.ReleaseCurrentAsync();
        Assert.Equal(41, Unloads.Count);
        Assert.Equal(0, Runtime.Assets.HeldCount);
        Assert.Null(battle.GetBattlePrefab("unit_1"));
        Assert.False(battle.EnsureAssetsAsync(Manifest("unit_1")).Result);
    }

    [Fact]
    public void A_battle_can_do_without_what_is_optional_only()
    {
        Assert.True(battle.PrepareAsync(Manifest("unit", "missing_optional")).Result);
        Assert.Empty(TakeLog());
        // One missing required template fails the whole preparation. The unit that did load is let
        // go, and the session prepared before is gone too.
        Assert.False(battle.PrepareAsync(Manifest("unit", "missing")).Result);
        Assert.Equal("=== BattleAssetSession: 资源加载失败，key=missing, required=True, source=test ===", Assert.Single(TakeLog()));
        Assert.False(battle.HasActiveSession);
        Assert.Equal(0, Runtime.Assets.HeldCount);

        Hold("unit");
        Task<bool> prepared = battle.PrepareAsync(Manifest("unit"));
        Arrive("unit", "disk on fire");
        Assert.False(prepared.Result);
        Assert.Equal(0, Runtime.Assets.HeldCount);
    }

    [Fact]
    public void The_newest_preparation_wins_and_nothing_of_the_others_stays()
    {
        Hold("slow");
        Task<bool> first = battle.PrepareAsync(Manifest("slow"));
        Task<bool> second = battle.PrepareAsync(Manifest("second"));
        Task<bool> third = battle.PrepareAsync(Manifest("third"));
        Assert.True(third.Result);
        // The third is ready without waiting for the slow load, but the second answers only once
        // that load has come in.
        Assert.False(second.IsCompleted);
        Arrive("slow");
        Assert.False(first.Result);
        Assert.False(second.Result);
        Assert.Equal(["third"], Runtime.Assets.Held);

        Hold("slow");
        Task<bool> dropped = battle.PrepareAsync(Manifest("slow"));
        Task released = battle.ReleaseCurrentAsync();
        // A load under way is not broken off: the release waits for it and then lets it go.
        Assert.False(released.IsCompleted);
        Arrive("slow");
        Assert.True(released.IsCompletedSuccessfully);
        Assert.False(dropped.Result);
        Assert.Equal(0, Runtime.Assets.HeldCount);
    }

    [Fact]
    public void Who_no_longer_wants_the_battle_stops_its_load_between_two_batches()
    {
        bool wanted = true;
        Hold("unit_0");
        Task<bool> prepared = battle.PrepareAsync(Manifest([.. Enumerable.Range(0, 20).Select(i => "unit_" + i)]), () => wanted);
        // The first 16 are already requested. The condition is asked again before the remaining 4,
        // which are never loaded, and what has arrived is released.
        wanted = false;
        Arrive("unit_0");
        Assert.False(prepared.Result);
        Assert.Equal(16, Loads.Count);
        Assert.Equal(0, Runtime.Assets.HeldCount);
    }
}
