/*
 * Checks how a hero and his mount are joined, drawn and parted. The constructor creates a player
 * on mount_001, and the tests then move, replace, clear or kill and watch three things: the place
 * of Rider, the overlay of Body and the sorting orders. Some tests set the clock scale to 0,
 * because what they check has to go on in real time while the game is paused. Removed objects are
 * looked for only after a further frame.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Mounts;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleMountTests : HudGame
{
    private readonly UnitBase hero;
    private readonly BattleMount mount;

    public BattleMountTests()
    {
        BattleUnitControl.PlayerUnit = hero = Complete(BattleUnitControl.CreatePlayerUnit("", "", "battle_gear_weapon_b_0001", "mount_001", true))!;
        mount = hero.RootTransform!.Object.Find<BattleMount>()!;
        Frames(1);
        // Empties the log of messages from the setup, so that a test sees only its own.
        TakeLog();
    }

    /// <summary>
    /// The object above the view root is what the seat moves; the unit's root stays on the ground
    /// and also holds the mount.
    /// </summary>
    private Transform Rider => hero.ViewRoot!.Object.Parent!.Transform;

    private Animator Body => hero.ViewRoot!.Object.Find<Animator>()!;

    [Fact]
    public void The_rider_follows_the_seat_through_every_bob()
    {
        Assert.Equal((true, "Ride"), (hero.IsMounted, Body.Overlay));
        float lowest = float.MaxValue, highest = float.MinValue;
        // 60 frames of 0.02 s are 1.2 s of walking, long enough to see the seat go up and down.
        hero.OnPreviewStart();
        for (int i = 0; i < 60; i++)
        {
            Frames(1, 0.02f);
            Assert.Equal(mount.RiderPoint!.Position.Y, Rider.Position.Y, 4);
            Assert.Equal(mount.RiderPoint.Position.X, Rider.Position.X, 4);
            lowest = MathF.Min(lowest, Rider.LocalPosition.Y);
            highest = MathF.Max(highest, Rider.LocalPosition.Y);
        }
        // Without a real bob the comparisons above would also hold for a rider who is merely left
        // at one height.
        Assert.True(highest - lowest > 0.01f && lowest > 0.2f, $"{lowest} to {highest}");
        Assert.Equal("walk", mount.Object.Get<Animator>()!.CurrentState.Name);
    }

    [Fact]
    public void He_sits_between_its_body_and_its_near_side()
    {
        // The near side is a sibling of the rider with order 1, the body has -1, so he is drawn
        // between them. It is a separate object and has to vanish along with the mount.
        SceneObject foreground = Rider.Object.Parent!.Children.Single(child => child.Name == "foreground");
        Assert.Equal((-1, 1), (mount.Object.Get<SortingGroup>()!.SortingOrder, foreground.Get<SortingGroup>()!.SortingOrder));
        BattleUnitControl.ClearChildren(mount.Object.Parent!.Transform);
        Frames(1);
        Assert.False(foreground.Exists());
        Assert.Equal((false, null), (hero.IsMounted, Body.Overlay));
    }

    [Fact]
    public void A_mount_that_shall_hide_him_lies_between_him_and_his_near_hand()
    {
        var row = new BattleMountData { Name = "mount_002", battleMountName = "mount_002", battlePrefab = new("mount_002"), renderRiderBehindMount = true };
        Transform place = mount.Object.Parent!.Transform;
        BattleUnitControl.ClearChildren(place);
        Assert.True(BattleUnitControl.CreateMount(place, Rider, row, showDebugName: false));
        // The new mount is the last child, which tells it from anything cleared just before.
        int order = place.Object.Children.Last().Get<SortingGroup>()!.SortingOrder;
        Transform hand = hero.Object.Get<UnitEquipmentRig>()!.ResolveMountForegroundRoot()!;
        Assert.True(order > 0);
        // While his sorting group is enabled the rider is drawn as one piece. It is switched off
        // here so that his hand can be one order above the mount while the rest of him is below
        // it.
        Assert.Equal((false, order + 1), (hero.ViewRoot!.Object.Get<SortingGroup>()!.Enabled, hand.Object.Get<SortingGroup>()!.SortingOrder));
        BattleUnitControl.ClearChildren(place);
        // No frame runs in between: clearing the mount gives him his sorting group back at once.
        Assert.True(hero.ViewRoot!.Object.Get<SortingGroup>()!.Enabled);
    }

    [Fact]
    public void Who_only_changes_his_clothes_stays_in_the_saddle()
    {
        var worn = new BattleGearRuntimeSnapshot { mountId = "mount_001" };
        Assert.True(Complete(BattleUnitControl.ApplyPlayerGearVisualsAsync(hero.ViewRoot, worn)));
        // The same id keeps the same mount object; building it anew would interrupt the ride.
        // Another id replaces it, and an empty one sets him on his feet.
        Assert.True(mount.Carries(Rider, "mount_001"));
        Assert.Equal("Ride", Body.Overlay);
        worn.mountId = "mount_003";
        Assert.True(Complete(BattleUnitControl.ApplyPlayerGearVisualsAsync(hero.ViewRoot, worn)));
        Frames(1);
        Assert.False(mount.Exists());
        worn.mountId = "";
        Assert.True(Complete(BattleUnitControl.ApplyPlayerGearVisualsAsync(hero.ViewRoot, worn)));
        Assert.Equal((false, Vector3.Zero, null), (hero.IsMounted, Rider.LocalPosition, Body.Overlay));
    }

    [Fact]
    public void It_runs_home_when_he_falls_also_while_the_game_stands_still()
    {
        Fight();
        Vector3 place = mount.Transform.Position;
        Runtime.Clock.Scale = 0;
        hero.SetAlive(false);
        // The mount moves to the unit root at the moment of death. Left under the hero, it would
        // vanish with him when his object is destroyed below.
        Assert.Equal((false, Vector3.Zero, BattleSceneContext.UnitRoot!.Object), (hero.IsMounted, Rider.LocalPosition, mount.Object.Parent));
        Frames(10, 0.1f);
        // One second of running to the left, with its picture mirrored to match. It is still there
        // after 1.9 s and gone after 2.3 s.
        Assert.InRange(place.X - mount.Transform.Position.X, 3.1f, 3.6f);
        Assert.True(mount.Transform.LossyScale.X < 0);
        hero.RootTransform!.Object.Destroy();
        Frames(9, 0.1f);
        Assert.True(mount.Exists());
        Frames(4, 0.1f);
        Assert.False(mount.Exists());
    }

    /// <summary>Also while the game stands still.</summary>
    [Fact]
    public void Whoever_tries_one_on_reads_its_name_for_a_moment()
    {
        Runtime.Clock.Scale = 0;
        Assert.True(BattleUnitControl.TrySetPlayerMountVisual(AllBattleMount.dictData!["mount_002"]));
        HUDMountName name = Hud.Find<HUDMountName>()!;
        // The name starts invisible and 16 lower, is in full view after 0.3 s and switched off
        // after 1.62 s.
        Assert.Equal((0f, -16f), (name.Group.Alpha, name.Text.Rect.AnchoredPosition.Y));
        Frames(5, 0.06f);
        Assert.Equal((1f, 0f, false), (name.Group.Alpha, name.Text.Rect.AnchoredPosition.Y, string.IsNullOrEmpty(name.Text.Text)));
        Frames(22, 0.06f);
        Assert.False(name.Object.Active);
    }

    [Fact]
    public void Nobody_rides_on_his_own_back()
    {
        // The mount lies below the hero's root, so seating that root on it would make the root
        // follow its own child. The call refuses and reports it; the rider object beside the mount
        // is accepted.
        Assert.False(mount.BindRider(hero.RootTransform));
        Assert.StartsWith("=== BattleMount: 非法骑乘层级，坐骑不能位于骑手子节点下 mount=BattleMount_mount_001, rider=Unit_player", Assert.Single(TakeLog()));
        Assert.True(mount.BindRider(Rider));
        // Taken before the rider is released, to show that there was an offset to reset.
        Vector3 seat = Rider.LocalPosition;
        mount.UnbindRider(resetLocalPose: true);
        Assert.Equal(Vector3.Zero, Rider.LocalPosition);
        Assert.NotEqual(Vector3.Zero, seat);
    }
}
