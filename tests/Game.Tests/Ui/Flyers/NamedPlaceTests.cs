/*
 * Tests the register that maps names to scene objects, so that other code can ask for a place
 * without knowing the page. UIDynamicControl keeps several objects per name and answers with the
 * newest visible one, AllUIDynamicTarget adds fallbacks from one name to another, and
 * UIDynamicTargetHandler registers its own object under the name in its data. The tests change
 * visibility, registration or data and look the name up again.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class NamedPlaceTests : PlayedUi
{
    private SceneObject Thing(string name) => Root.AddChild(SceneObject.Ui(name));

    [Fact]
    public void The_newest_that_can_be_seen_stands_for_a_name()
    {
        SceneObject first = Thing("first"), second = Thing("second");
        UIDynamicControl.RegisterTarget("place", first);
        UIDynamicControl.RegisterTarget("place", second);
        Assert.Equal(second, UIDynamicControl.GetDynamicTarget("place"));
        second.Active = false;
        // Hiding an object passes the name to the next older one but does not remove the
        // registration, as the second lookup shows.
        Assert.Equal((first, second), (UIDynamicControl.GetDynamicTarget("place"), UIDynamicControl.GetDynamicTargetIncludingInactive("place")));
        second.Active = true;
        // Registering a known object again makes it the newest.
        UIDynamicControl.RegisterTarget("place", first);
        Assert.Equal(first, UIDynamicControl.GetDynamicTarget("place"));
        first.Destroy();
        Assert.Equal(second, UIDynamicControl.GetDynamicTarget("place"));
        second.Destroy();
        Assert.Null(UIDynamicControl.GetDynamicTarget("place"));
        // Once its last object is destroyed and looked up in vain, the name itself leaves the
        // register.
        Assert.False(UIDynamicControl.GetAllTargets().ContainsKey("place"));
    }

    [Fact]
    public void A_name_leads_on_to_another_and_never_round_in_circles()
    {
        // a and b point at each other, and lost is deliberately kept out of the collection that
        // refers to it.
        UIDynamicTargetData a = new() { targetName = "a" }, b = new() { targetName = "b", fallbackTarget = a }, lost = new() { targetName = "lost" };
        a.fallbackTarget = b;
        AllUIDynamicTarget.Initialize(new UIDynamicTargetDataCollection
        {
            listData = [a, b, new UIDynamicTargetData { targetName = "c", fallbackTarget = lost }, new UIDynamicTargetData { targetName = "a" }, null],
        });
        // Faulty rows are reported first, then the fallbacks in the order of the rows. The loop
        // shows up twice, once from either end.
        Assert.Equal(
        [
            "=== AllUIDynamicTarget: targetName 重复 [a] ===",
            "=== AllUIDynamicTarget: 存在空资源或空 targetName ===",
            "=== AllUIDynamicTarget: 目标回退存在循环，起点 [a] ===",
            "=== AllUIDynamicTarget: 目标回退存在循环，起点 [b] ===",
            "=== AllUIDynamicTarget: 回退目标未加入数据集合 [c -> lost] ===",
        ], TakeLog());
        // The search has to end with null in spite of the loop; once b has an object, a finds it
        // through the fallback.
        Assert.Null(UIDynamicControl.GetDynamicTarget("a"));
        SceneObject thing = Thing("thing");
        UIDynamicControl.RegisterTarget("b", thing);
        Assert.Equal(thing, UIDynamicControl.GetDynamicTarget("a"));
    }

    [Fact]
    public void A_part_of_a_page_moves_to_the_name_that_it_is_given()
    {
        SceneObject thing = SceneObject.Ui("thing");
        UIDynamicTargetHandler handler = thing.Add(new UIDynamicTargetHandler());
        Root.AddChild(thing);
        Assert.Equal("=== UIDynamicTargetHandler: data 为空，路径: UI/thing ===", Assert.Single(TakeLog()));
        handler.data = new UIDynamicTargetData { targetName = "old" };
        handler.RegisterTarget();
        // The data is swapped while the handler is still registered as "old". Switching the object
        // off and on must remove that name, so the handler cannot rely on its current data to know
        // what to unregister.
        handler.data = new UIDynamicTargetData { targetName = "new" };
        thing.Active = false;
        thing.Active = true;
        Assert.Null(UIDynamicControl.GetDynamicTarget("old"));
        Assert.Equal(thing, UIDynamicControl.GetDynamicTarget("new"));
    }
}
