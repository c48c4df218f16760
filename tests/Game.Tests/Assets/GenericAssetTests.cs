/*
 * Covers two lookups of the generic assets: feature entrances, loaded by name into a dictionary,
 * and sound groups, which choose one of several clips. The entrances come from made-up templates,
 * the sounds from table rows built in the test.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Game.Tests.Assets;

public sealed class GenericAssetTests : TestAssets
{
    [Fact]
    public void Entrances_are_kept_by_feature_and_a_missing_one_as_nothing()
    {
        var assets = Scenes.Create("assets").Add<GameAssetManagerGeneric>();
        Template shop = PutTemplate("feature_entrance_shop");
        Complete(assets.InitFeatureEntrance(["shop", "fund"]));
        Assert.Same(shop, assets.DictFeatureEntrance!["shop"]);
        Assert.Null(assets.DictFeatureEntrance["fund"]);
        // The names become dictionary keys, so the same name twice is an error of the caller and
        // throws.
        Assert.Throws<ArgumentException>(() => assets.InitFeatureEntrance(["shop", "shop"]).GetAwaiter().GetResult());
        Complete(assets.InitFeatureEntrance([]));
        // Each call replaces the dictionary instead of adding to it.
        Assert.Empty(assets.DictFeatureEntrance);
    }

    [Fact]
    public void A_group_of_sounds_plays_any_of_its_clips()
    {
        GameRandom.Seed(1);
        var group = new AudioGroupData { Name = "sfx_hit", clips = [new("a"), new("b"), new("c")] };
        var single = new AudioGroupData { Name = "sfx_step" };
        // Three clips but two keys: the lists do not match, so the group answers with its own
        // name, as does one without clips.
        var odd = new AudioGroupData { Name = "sfx_odd", clips = [new("a"), new("b"), new("c")], clipKeys = ["a", "b"] };
        new AudioDataCollection { bgmList = [], ambList = [], sfxList = [new AudioData { Name = "sfx_hit" }], sfxGroupList = [group, single, odd, null] }.InitializeRuntime();
        Assert.Equal(["=== AllSFX: duplicate key - sfx_hit ==="], TakeLog());
        // With the seed fixed, 50 draws give the same result in each run and cover all three
        // clips.
        Assert.Equal(["a", "b", "c"], Enumerable.Range(0, 50).Select(_ => group.GetClipKey()).Distinct().Order());
        Assert.Equal(("sfx_step", "sfx_odd"), (single.GetClipKey(), odd.GetClipKey()));
    }
}
