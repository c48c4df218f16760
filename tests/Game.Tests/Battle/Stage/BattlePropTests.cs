/*
 * Checks that BattlePropControl sets up a layout around a hero, that the handle from Show takes it
 * away again, and that height decides the drawing order. The things arrive over later frames under
 * a root named after the layout, so the tests run frames before they look. What is shown is held
 * statically, hence Clear in Dispose.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.World;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattlePropTests : ShippedBattle
{
    private readonly Transform hero;

    public BattlePropTests()
    {
        hero = Scenes.Create("hero").Transform;
        // Away from the origin, so that offsets taken without the hero's position would be
        // noticed.
        hero.Position = new Vector3(3, 0, 0);
    }

    public override void Dispose()
    {
        BattlePropControl.Clear();
        base.Dispose();
    }

    [Fact]
    public void Shipped_layouts_stand_around_the_hero_until_they_are_taken_away()
    {
        foreach (BattlePropLayoutData layout in AllBattleProp.dictLayouts.Values)
        {
            BattlePropHandle handle = BattlePropControl.Show(layout, hero)!;
            SceneObject root = BattleSceneContext.UnitRoot!.Object.At("BattleProp_" + layout.Name)!;
            // The sleep gives loading real time, while frames of zero length keep the battle clock
            // still. After 500 rounds the comparison below fails on whatever is missing.
            for (int i = 0; i < 500 && root.Children.Count < layout.placements!.Count; i++)
            {
                Frames(1, 0);
                Thread.Sleep(1);
            }
            Assert.Equal(layout.placements!.Select(placement => placement.positionOffset + hero.Position), root.Children.Select(thing => thing.Transform.Position));
            handle.Dispose();
            // A second Dispose on the same handle must do no harm.
            handle.Dispose();
            Assert.False(root.Exists());
            Assert.False(BattlePropControl.IsShowing);
        }
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void A_layout_that_is_taken_away_early_leaves_nothing()
    {
        BattlePropControl.Show(AllBattleProp.dictLayouts["props_gear"], hero)!.Dispose();
        // Gives things that were still on their way the time to turn up after all.
        for (int i = 0; i < 50; i++) Frames(1);
        Assert.Null(BattleSceneContext.UnitRoot!.Object.At("BattleProp_props_gear"));
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void A_layout_with_a_gap_is_refused_as_a_whole()
    {
        // The second placement has no prop. The message counts from one, so index 1 is told as 2,
        // and the good first placement is not shown either.
        var layout = new BattlePropLayoutData { Name = "garden", placements = [new() { prop = AllBattleProp.dictData!["prop_fence"] }, new()] };
        Assert.Null(BattlePropControl.Show(layout, hero));
        Assert.Contains("garden 的第 2 个位置未配置 Prop。", Assert.Single(TakeLog()));
    }

    /// <summary>With 100 steps a unit, halves to even.</summary>
    [Theory]
    [InlineData(0.005f, 0)]
    [InlineData(0.5f, -50)]
    [InlineData(-1.25f, 125)]
    public void Whatever_stands_lower_lies_in_front(float height, int order)
    {
        SceneObject thing = Scenes.Create("thing", BattleSceneContext.UnitRoot!.Object);
        thing.Transform.Position = new Vector3(0, height, 0);
        thing.Add<BattlePropDepthSorter>().Init(thing.Transform);
        // Init alone sets the order, without a frame: a height of -1.25 gives 125, in front of 0.5
        // with -50.
        Assert.Equal(order, thing.Get<SortingGroup>()!.SortingOrder);
    }
}
