using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.World;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>A battle world with the game's head-up display over it; the camera looks at its origin.</summary>
public class HudGame : ShippedBattle
{
    public HudGame()
    {
        Camera.Main!.Transform.Position = new Vector3(0, 0, -10);
        Scenes.Create("pools").Add<PoolManager>();
        Hud = HUDTemplates.Build();
        Scenes.Active.Add(Hud);
        Frames(2);
        TakeLog();
    }

    public SceneObject Hud { get; }

    /// <summary>The combat texts in flight.</summary>
    public HUDTextDamage[] Texts => [.. Hud.FindAll<HUDTextDamage>(includeInactive: false)];

    public static Transform Target(string name, float x, float y = 0)
    {
        SceneObject unit = Scenes.Create(name);
        unit.Transform.Position = new Vector3(x, y, 0);
        return unit.Transform;
    }

    /// <summary>Publishes a text and waits until it is shown.</summary>
    public HUDTextDamage Show(in DamageAppliedEvent text)
    {
        Assert.True(HUDDamageEventBus.Publish(text));
        Frames(3, 0.03f);
        return Assert.Single(Texts);
    }
}
