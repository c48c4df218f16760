/*
 * Exercises PoolManager with one template, "bullet", through the whole life of a pool: taking out,
 * releasing, the size limit, prewarming, clearing and the loss of its parent. The constructor
 * builds the template with two listeners that write into a shared list, so the tests can count
 * which callbacks were made. A pool is known by its name, and the first request under that name
 * fixes its template, parent and space.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Game.Tests.Assets;

public sealed class PoolTests : TestAssets
{
    private readonly PoolManager pools;
    private readonly Template bullet;
    private readonly List<string> calls = [];

    public PoolTests()
    {
        pools = Scenes.Create("pools").Add<PoolManager>();
        bullet = PutTemplate("bullet", thing =>
        {
            // A scale other than one, so that a reset to the template's value can be told from a
            // reset to one.
            thing.Transform.LocalScale = new Vector2(2);
            SceneObject hidden = thing.AddChild("hidden");
            // This listener sits on an inactive child and throws on release. Callbacks must reach
            // it all the same, and its exception must neither escape nor stop the object from
            // going back.
            hidden.Add(new Listener(calls, fails: true));
            hidden.Active = false;
            thing.Add(new Listener(calls));
        });
    }

    private sealed class Listener(List<string> calls, bool fails = false) : Component, IPoolable
    {
        public void OnPoolAcquire() => calls.Add("acquire");

        public void OnPoolRelease()
        {
            calls.Add("release");
            if (fails) throw new InvalidOperationException("no");
        }
    }

    [Fact]
    public void An_object_goes_out_comes_back_and_goes_out_again()
    {
        SceneObject one = pools.GetObject("bullets", bullet)!;
        Assert.True(one.ActiveInHierarchy);
        one.Transform.LocalScale = new Vector2(9);
        one.Transform.LocalRotation = 30;
        // Scale, rotation and parent are all disturbed here; the release has to put back each of
        // them.
        one.SetParent(pools.Object);
        pools.Release(one);
        // The second release must do nothing: a repeated entry would hand the same object to two
        // users later.
        pools.Release(one);

        Assert.True(PoolManager.IsPooled(one));
        Assert.Equal((1, 0, 1), (pools.PoolCurrentSize("bullets"), pools.PoolActiveSize("bullets"), pools.PoolInactiveSize("bullets")));
        Assert.Equal("bullets", one.Parent!.Name);
        Assert.Equal((new Vector2(2), 0f), (one.Transform.LocalScale, one.Transform.LocalRotation));
        // Two entries for each step, one from each listener, although Release was called twice.
        Assert.Equal(["acquire", "acquire", "release", "release"], calls);
        Assert.StartsWith("=== PoolMono: IPoolable callback failed [bullet] ===", Assert.Single(TakeLog()));
        Assert.Same(one, pools.GetObject("bullets", bullet));
        Assert.False(PoolManager.IsPooled(one));
    }

    [Fact]
    public void A_pool_keeps_no_more_than_its_maximum()
    {
        // The maximum of 2 limits what is kept, not what is handed out: all four objects are made.
        List<SceneObject> out_ = [.. Enumerable.Range(0, 4).Select(_ => pools.GetObject("bullets", bullet, maxNum: 2)!)];
        calls.Clear();
        pools.Release("bullets", out_[0]);
        pools.ReleaseAll("bullets");
        Frames(1);
        Assert.Equal((2, 0, 2), (pools.PoolCurrentSize("bullets"), pools.PoolActiveSize("bullets"), pools.PoolInactiveSize("bullets")));
        Assert.Equal(2, out_.Count(thing => thing.Exists()));
        // Those for which there was no room went unasked.
        Assert.Equal(4, calls.Count);
    }

    [Fact]
    public void A_name_stands_for_one_kind_of_pool_until_that_is_gone()
    {
        SceneObject group = Scenes.Create("group");
        SceneObject first = pools.GetObject("bullets", bullet, group)!;
        // The next three requests differ from the first in template, parent or space; each is
        // refused with nothing and one log line.
        Assert.Null(pools.GetObject("bullets", PutTemplate("other"), group));
        Assert.Null(pools.GetObject("bullets", bullet));
        Assert.Null(pools.GetObject("bullets", bullet, group, isUISpace: true));
        // A different maximum is no conflict, so this one is served.
        Assert.NotNull(pools.GetObject("bullets", bullet, group, maxNum: 1));
        Assert.Equal(3, TakeLog().Length);

        group.Destroy();
        Frames(1);
        Assert.False(first.Exists());
        // The pool went with its parent, so the name is free again, now for a pool without one.
        Assert.NotNull(pools.GetObject("bullets", bullet));
        Assert.Equal(1, pools.PoolCurrentSize("bullets"));
    }

    [Fact]
    public void Prewarmed_objects_wait_and_clearing_leaves_nothing()
    {
        Assert.True(pools.Prewarm("bullets", bullet, 5));
        // The number is a total to reach, not an amount to add: 5 and then 3 leaves 5, not 8.
        Assert.True(pools.Prewarm("bullets", bullet, 3));
        Assert.Equal(5, pools.PoolInactiveSize("bullets"));
        Assert.False(pools.Prewarm("bullets", null, 1));
        // One object is out while the pools are cleared, so clearing is tried with both kinds.
        pools.GetObject("bullets", bullet);
        pools.ClearAllPools();
        Frames(1);
        Assert.Empty(pools.PoolNames);
        // The container below the manager stays, but nothing is left in it.
        Assert.Empty(pools.Object.Children[0].Children);
    }
}
