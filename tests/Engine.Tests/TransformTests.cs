/*
 * Tests how positions are carried between a parent and its child: first with Transform, whose
 * world values are turned into local ones and back, then with RectTransform, whose size and place
 * follow from the parent's size through anchors.
 */
namespace HammerHatch.Engine.Tests;

public sealed class TransformTests
{
    [Fact]
    public void World_values_survive_a_mirrored_and_turned_parent()
    {
        var parent = new SceneObject("parent");
        parent.Transform.LocalPosition = new Vector3(10, 5, 1);
        // The negative scale mirrors the parent, which also reverses the sense in which a child
        // turns. The local rotation has to make up for that.
        parent.Transform.LocalScale = new Vector2(-2, 2);
        parent.Transform.LocalRotation = 30;
        SceneObject child = parent.AddChild("child");
        child.Transform.World = new Placement(new Vector3(3, 4, 2), 45, new Vector2(1, 1));
        Placement world = child.Transform.World;
        Assert.Equal(3, world.Position.X, 4);
        Assert.Equal(4, world.Position.Y, 4);
        Assert.Equal(2, world.Position.Z, 4);
        Assert.Equal(45, world.Rotation, 3);
        Assert.Equal(new Vector2(1, 1), world.Scale);
        // Only the parent moves; the child keeps its local values, so its world X goes from 3 to
        // 4.
        parent.Transform.LocalPosition += new Vector3(1, 0, 0);
        Assert.Equal(4, child.Transform.Position.X, 4);
    }

    [Fact]
    public void Rectangles_follow_their_parents_size_through_anchors()
    {
        var root = SceneObject.Ui("root");
        root.Rect.SizeDelta = new Vector2(1080, 1920);
        // Puts the root's origin in its lower left corner, from where the world positions below
        // are counted.
        root.Rect.Pivot = Vector2.Zero;
        // The margins are left, bottom, right and top: 1080 - 10 - 30 = 1040 and 1920 - 20 - 40 =
        // 1860. The upper two are kept as negative offsets.
        RectTransform full = root.AddChild("full").Rect.Stretch(10, 20, 30, 40);
        RectTransform badge = full.Object.AddChild("badge").Rect.Place(5, 6, 100, 50);
        Assert.Equal(new Vector2(1040, 1860), full.Size);
        // Place counts from the upper left corner, while Y grows upwards. The middle of the badge
        // is thus at 10 + 5 + 50 = 65 and 1920 - 40 - 6 - 25 = 1849.
        Assert.Equal(new Vector2(10 + 5 + 50, 1920 - 40 - 6 - 25), badge.ToWorld(Vector2.Zero));
        root.Rect.SizeDelta = new Vector2(1080, 1000);
        // Nothing is placed anew: the new size is worked out from the margins, 1000 - 20 - 40 =
        // 940, and the badge stays by the upper edge.
        Assert.Equal(new Vector2(1040, 940), full.Size);
        Assert.Equal(1000 - 40 - 6 - 25, badge.ToWorld(Vector2.Zero).Y, 3);
        Assert.Equal(new Vector2(10, 20), full.OffsetMin);
        Assert.Equal(new Vector2(-30, -40), full.OffsetMax);
    }
}
