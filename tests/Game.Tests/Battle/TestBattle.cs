using HammerHatch.Battle;
using HammerHatch.Engine.World;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>A battlefield without content: a camera, room for units, and combat when a test asks for it.</summary>
public class TestBattle : TestGame
{
    private readonly SceneObject unitRoot;
    private int units;

    public TestBattle()
    {
        unitRoot = Scenes.Create("units");
        BattleSceneContext.Setup(Scenes.Active, null, null, null, unitRoot.Transform, null, null);
        SceneObject eye = Scenes.Create("camera");
        eye.Add<CameraControl>().BindMainCamera(eye.Add(new Camera { IsMain = true }));
        Frames(1);
    }

    /// <summary>Puts a unit on the battlefield: reach 0.4, body radius 0.45, 100 health, 10 damage, an attack a second, speed 2.</summary>
    public TestUnit Add(UnitCamp camp, float x, float y, Action<UnitRuntimeData>? change = null)
    {
        var data = new UnitRuntimeData { camp = camp, unitId = $"unit_{++units}", meleeReach = 0.4f };
        data.attributes!.SetBase(AttributeType.Health, 100);
        data.attributes.SetBase(AttributeType.Damage, 10);
        data.attributes.SetBase(AttributeType.AttackSpeed, 1);
        data.attributes.SetBase(AttributeType.MoveSpeed, 2);
        change?.Invoke(data);
        SceneObject root = Scenes.Create(data.unitId, unitRoot);
        root.Transform.LocalPosition = new Vector3(x, y, 0);
        root.Add<UnitAnchorHandler>();
        var unit = new TestUnit();
        root.Add(unit);
        unit.Init(data, null, null, null);
        BattleUnitRegistry.Register(unit);
        return unit;
    }

    public TestUnit AddRanged(UnitCamp camp, float x, float y, float range = 4) => Add(camp, x, y, data =>
    {
        data.attackType = UnitAttackType.Ranged;
        data.meleeReach = 0;
        data.attributes!.SetBase(AttributeType.AttackRange, range);
    });

    /// <summary>Runs frames of a hundredth of a second until a walk has ended.</summary>
    public bool Walk(Task<bool> walk)
    {
        for (int i = 0; !walk.IsCompleted && i < 2000; i++) Frames(1, 0.01f);
        return Complete(walk);
    }

    /// <summary>Lets everybody fight around a hero.</summary>
    public void Fight(UnitBase hero)
    {
        BattleUnitControl.PlayerUnit = hero;
        Assert.True(Walk(BattlefieldFlowControl.ActivateSingleBattlefieldAsync(0, null, default)));
        BattleUnitRegistry.NotifyBattleStart();
        TakeLog();
    }

    /// <summary>Declares the battlefield active without waking anybody.</summary>
    public void Stand(UnitBase hero)
    {
        Fight(hero);
        foreach (UnitCamp camp in new[] { UnitCamp.Ally, UnitCamp.Enemy })
        {
            BattleUnitRegistry.GetAliveCount(camp);
            foreach (UnitBase unit in BattleSpatialIndex.GetCampUnits(camp).ToArray()) unit.BattleBrain!.Stop();
        }
    }

    public override void Dispose()
    {
        BattleUnitControl.PlayerUnit = null;
        BattleSceneContext.Clear();
        base.Dispose();
    }
}
