/*
 * Checks what is drawn on the field besides the units: decals that expire and are turned at
 * random, clouds that wrap around, and range markers that are sized, aimed and filled. A test
 * builds its objects, initialises them, then runs frames or sets the progress, and reads the
 * transforms. The markers are made from shipped templates, as their range and charge parts come
 * with these.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Start;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class GroundMarkTests : TestGame
{
    /// <summary>
    /// A lifetime of 0 does not mean forever, nor gone at once: the decal lies for about 0.1
    /// seconds.
    /// </summary>
    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(4, 4)]
    public void A_decal_lies_for_its_time(float lifeTime, float seconds)
    {
        var decal = Scenes.Create("decal").Add(new BattleDecalObjectGeneric());
        decal.Init(new DecalData { lifeTime = lifeTime }, new Vector3(1, 2, 0));
        // There are 20 frames to a second. For 4 seconds the decal must live after 79 frames and
        // be gone after 81, which leaves one frame of play for rounding.
        for (int i = 0; i < (int)(seconds * 20) - 1; i++) Frames(1);
        Assert.True(decal.IsAlive);
        Frames(2);
        Assert.False(decal.IsAlive);
    }

    /// <summary>
    /// The second row gives the range in reverse, which must work as well.
    /// </summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(8, -8)]
    public void A_decal_is_turned_within_its_range(float from, float to)
    {
        SceneObject lying = Scenes.Create("decal");
        lying.Transform.LocalRotation = 30;
        var decal = lying.Add(new BattleDecalObjectGeneric { randomizeZRotation = true, randomZRotationRange = new Vector2(from, to) });
        // Repeated on one decal as a pool would do. The turn starts from 30 each time; added to
        // the last result, a range of 5 to 5 would give 40 on the second round instead of 35.
        for (int i = 0; i < 20; i++)
        {
            decal.Init(new DecalData(), Vector3.Zero);
            Assert.InRange(lying.Transform.LocalRotation, 30 + MathF.Min(from, to), 30 + MathF.Max(from, to));
        }
    }

    [Fact]
    public void Clouds_come_back_on_the_other_side_in_another_size()
    {
        // The left cloud is a child of the right one, so nested clouds must move by their own
        // local position too.
        SceneObject sky = Scenes.Create("sky"), right = sky.AddChild("right"), left = right.AddChild("left"), still = sky.AddChild("still");
        sky.Add(new VFXMovingCloud { cloudRange = new Vector2(10, 0), rescaleRange = new Vector2(2, 3), speed = 1 });
        // A width of 10 puts the edges at 5 and -5. Whoever is beyond one is set on the other,
        // keeps its height, loses its depth of 7 and gets a new size. The cloud within the edges
        // just drifts 0.05 and keeps its scale.
        right.Transform.LocalPosition = new Vector3(5.05f, 1, 7);
        left.Transform.LocalPosition = new Vector3(-5.1f, 2, 0);
        Frames(1);
        Assert.Equal(new Vector3(-5, 1, 0), right.Transform.LocalPosition);
        Assert.Equal(new Vector3(5, 2, 0), left.Transform.LocalPosition);
        Assert.InRange(right.Transform.LocalScale.X, 2, 3);
        Assert.Equal((0.05f, 1f), (still.Transform.LocalPosition.X, still.Transform.LocalScale.X));
    }

    [Fact]
    public void Range_markers_point_where_the_attack_goes_and_fill_up()
    {
        GameContent content = GameAssetSources.AddTo(Runtime, Repository.Content);
        SceneObject lane = content.Templates.All.Single(template => template.Address == "vfx_range_line").Instantiate();
        var line = lane.Get<VFXRangeMarkerLine>()!;
        // The first vector is the direction, the second the length and width: 3 long and 0.5 wide,
        // turned by -90 from upright to point right.
        line.InitVFX(VFXManageMode.Pooled, [new Vector2(5, 0), new Vector2(3, 0.5f)], null);
        Assert.Equal((new Vector2(0.5f, 3), -90f), (lane.Transform.LocalScale, lane.Transform.Rotation));
        Assert.Equal(0, line.arcCharge!.LocalScale.Y);
        // Progress beyond 1 is cut to 1, so the filling does not outgrow its marker.
        line.SetChargeProgress(2);
        Assert.Equal(1, line.arcCharge.LocalScale.Y);

        SceneObject slice = content.Templates.All.Single(template => template.Address == "vfx_range_sector").Instantiate();
        var sector = slice.Get<VFXRangeMarkerRadian>()!;
        // Here the second vector holds the radius and the angle, 3 and 60.
        sector.InitVFX(VFXManageMode.Pooled, [new Vector2(0, 2), new Vector2(3, 60)], null);
        Assert.Equal((new Vector2(3), 60f, 60f), (sector.arcRange!.Transform.LocalScale, sector.arcRange.Angle, sector.arcCharge!.Angle));
        // Without its sign, since 180 and -180 are the same direction.
        Assert.Equal(180, MathF.Abs(sector.arcRange.Transform.Rotation));
        sector.SetChargeProgress(0.5f);
        Assert.Equal(new Vector2(0.5f), sector.arcCharge.Transform.LocalScale);
    }
}
