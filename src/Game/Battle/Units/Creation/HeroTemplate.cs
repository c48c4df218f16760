using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Builds the hero: a body with nodes for what he wears, and a hand for his weapon.</summary>
internal static class HeroTemplate
{
    public const string Drawing = "hero";
    private const string HandPart = "weapon_socket";

    public static SceneObject Build()
    {
        var root = new SceneObject(BattleUnitControl.PlayerPrefabName);
        root.Add(new UnitObjectPlayer { bodyRadius = UnitTemplate.HeroRadius });
        PuppetRenderer puppet = UnitTemplate.AddBody(root, Drawing);
        root.Add(new MovementVFXHandler());
        root.Add(new SortingGroup());
        UnitTemplate.Point(root, MovementVFXHandler.MovementPointName, -0.2f, 0);
        AddGear(root, puppet);
        return root;
    }

    /// <summary>The same hero to be dressed and looked at, without anything that lets him fight.</summary>
    public static SceneObject BuildFigure()
    {
        var root = new SceneObject(BattleUnitControl.PlayerPrefabName);
        PuppetRenderer puppet = UnitTemplate.AddPuppet(root, Drawing);
        root.Add(new SortingGroup());
        AddGear(root, puppet);
        return root;
    }

    private static void AddGear(SceneObject root, PuppetRenderer puppet)
    {
        SceneObject body = puppet.Object;
        SpriteRenderer helmet = AddSlot(body, "helmet"), armor = AddSlot(body, "armor");
        body.AddChild(BattleUnitControl.PlayerHairRootName);

        // The hand turns with the arm; in it a weapon lies as the drawing of the hand says.
        SceneObject hand = body.AddChild("hand");
        puppet.Attach(HandPart, hand);
        SpriteRenderer held = AddSlot(hand, "weapon");
        SceneObject socket = held.Object.Parent!;
        socket.Transform.LocalRotation = -GamePuppets.Library.Art.Find(Drawing)!.Part(HandPart)!.Angle;

        root.Add(new UnitEquipmentRig { weaponSocket = socket.Transform });
        root.Add(new HeroFigure { puppet = puppet, slots = [armor, helmet] });
    }

    /// <summary>A node that carries the sprite of what is worn. The figure draws it.</summary>
    private static SpriteRenderer AddSlot(SceneObject parent, string name) => parent.AddChild(name).AddChild("slot").Add(new SpriteRenderer { Enabled = false });
}
