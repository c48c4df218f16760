using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Builds the hero's mounts from their drawings: a moving figure with a seat, and its near side to be drawn over the rider.</summary>
internal static class MountTemplate
{
    public const string SeatName = "point_mount";

    /// <summary>Lies over the rider; whoever binds him gives it its place in the order.</summary>
    public const string ForegroundName = "foreground";

    public static SceneObject Build(string address)
    {
        PuppetLibrary library = GamePuppets.Library;
        PuppetFigure figure = library.Find(address)!, hero = library.Find(HeroTemplate.Drawing)!;
        CastRow cast = library.RowOf(address)!.Value;

        var root = new SceneObject(address);
        SceneObject body = root.AddChild("body");
        var puppet = body.Add(new PuppetRenderer { Figure = figure, Unit = UnitTemplate.UnitOf(cast), WalkSpeed = cast.Speed });
        root.AddChild(ForegroundName).Add(new PuppetForeground { Puppet = puppet });
        // The rider's ground point hangs as far below the seat as his hip stands above it.
        Vector2 hip = hero.FromGround("body") * UnitTemplate.UnitOf(library.RowOf(HeroTemplate.Drawing)!.Value);
        puppet.Attach("rider_socket", body.AddChild(SeatName), -hip);
        UnitTemplate.Point(root, MovementVFXHandler.MovementPointName, -0.4f, 0);

        root.Add(new SortingGroup { SortingOrder = -1 });
        root.Add(new Animator { Controller = library.ControllerOf(address) });
        root.Add(new MovementVFXHandler());
        root.Add(new BattleMountAnimationHandler());
        root.Add(new BattleMount());
        return root;
    }
}
