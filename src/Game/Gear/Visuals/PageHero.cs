using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>The player's hero as pages show him, in what he wears.</summary>
public static class PageHero
{
    private const string Usual = "hero";

    /// <summary>Names his drawing; whoever keeps the player's profile says it.</summary>
    public static Func<string>? Drawing { get; set; }

    /// <param name="armed">With his weapon in his hand.</param>
    /// <param name="hatless">Without his helmet, where it would cover what stands beside him.</param>
    public static PuppetFigure? Dressed(bool armed = false, bool hatless = false)
    {
        BattleGearLoadoutSnapshot worn = GearSystem.TryGetInstance(out GearSystem? gear) ? gear.BuildBattleGearRuntimeSnapshot().unitLoadout : new();
        BattleGearType[] shown = hatless ? [BattleGearType.Armor] : [BattleGearType.Armor, BattleGearType.Helmet];
        string[] clothes = [.. shown.Select(worn.GetGearName).Where(static name => name.Length > 0)];
        string weapon = armed ? worn.GetGearName(BattleGearType.Weapon) : "";
        return GamePuppets.Library.Find(Drawing?.Invoke() ?? Usual, clothes, weapon.Length > 0 ? weapon : null);
    }

    /// <summary>A place for him, his feet at a point. He is seen once he has a <see cref="PuppetView.Figure"/>.</summary>
    /// <param name="scale">Pixels for each unit of his drawing.</param>
    public static PuppetView HeroPlace(this SceneObject parent, string name, float x, float y, float scale)
    {
        SceneObject place = parent.Box(name, x, y, 0, 0);
        PuppetView hero = place.Add(new PuppetView { Unit = scale, CatchesTouches = false });
        place.Add(new Animator { Controller = GamePuppets.Library.ControllerOf(Usual), FirstState = "Idle", Clock = AnimatorClock.Unscaled });
        return hero;
    }
}
