using HammerHatch.Battle;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>The hero hums a tune before five wakelings who hold out: "shot tunes 2002 --at 0.65". Without a number, all tunes.</summary>
internal sealed class TunesPlace : IOpensByName
{
    private const string Prefix = "battle_spell_";

    /// <summary>Seconds after its beginning at which each is seen best.</summary>
    private static readonly Dictionary<string, float> BestMoments = new(StringComparer.Ordinal)
    {
        ["0001"] = 0.37f, ["0002"] = 1.5f, ["0003"] = 0.45f, ["0004"] = 1.25f, ["0005"] = 0.82f, ["0006"] = 1.1f, ["1001"] = 0.66f,
        ["1002"] = 0.8f, ["1003"] = 0.3f, ["1004"] = 0.62f, ["1005"] = 1.68f, ["2001"] = 0.93f, ["2002"] = 0.65f, ["2003"] = 2.2f,
    };

    /// <summary>Where they stand, from the hero.</summary>
    private static readonly Vector2[] Places = [new(2.4f, 0), new(3.2f, 0.9f), new(4.6f, 0.6f), new(3.2f, -0.9f), new(4.6f, -0.6f)];

    public string Name => "tunes";

    /// <summary>From 5-1 on he hums three.</summary>
    public int Progress => Arguments.Level("5-1");

    public IEnumerable<string> Names() => BestMoments.Keys;

    public float BestMoment(string[] args) => BestMoments.GetValueOrDefault(args.FirstOrDefault(""), 0.5f);

    public void Go(ShotGame game, string[] args)
    {
        string name = Prefix + args.FirstOrDefault(BestMoments.Keys.First());
        if (!AllBattleSpell.TryGet(name, out _)) throw new ArgumentException($"There is no tune '{name}'.");
        // The other two are on the strip below, on their way.
        string[] chosen = [name, .. BestMoments.Keys.Select(code => Prefix + code).Where(other => other != name).Take(BattleSpellRules.MaxEquippedCount - 1)];
        GrowSpellSystem.userdata.ownedSpells = [.. chosen.Select(tune => new UserSpellEntry { spellName = tune, level = 1 })];
        GrowSpellSystem.userdata.equippedSpellNames = [.. chosen];

        // Hurt, so that he heals; strong, so that he stands.
        Crowd.Fight(game, health: 4000, damage: 0.01f);
        UnitBase hero = BattleUnitControl.PlayerUnit!;
        hero.InitHealth(hero.MaxHealth, hero.MaxHealth / 4);
        Vector3 middle = hero.RootTransform!.Position with { Y = 0 };
        foreach (UnitBase foe in Crowd.Add(game, Crowd.Wakelings(Places.Length), UnitCamp.Enemy, i => middle + new Vector3(Places[i], 0), health: 100000)) foe.BattleBrain!.Stop();
        BattleSpellRuntimeState tune = BattleSpellSystem.RuntimeStates[0];
        tune.RemainingSeconds = 0;
        game.Until(() => tune.TriggerCount > 0, "the tune begins");
    }
}
