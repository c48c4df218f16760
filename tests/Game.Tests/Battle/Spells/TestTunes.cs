using HammerHatch.Battle;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>A battlefield on which the hero plays tunes. He stands at the origin with 100 health.</summary>
public class TestTunes : TestRange
{
    /// <summary>Seconds of a frame in these tests.</summary>
    public const float Frame = 0.05f;

    public TestUnit Hero => Shooter;

    public static BattleSpellData Tune(SpellEffectType type, Action<BattleSpellData>? change = null, string code = "0001")
    {
        var tune = new BattleSpellData
        {
            Name = "battle_spell_" + code, spellName = "battle_spell_" + code, displayKey = "spell:name", rarity = Rarity.Common,
            effectType = type, effectValue = 10, cooldownSeconds = 1, enemyTargetScope = SpellEnemyTargetScope.Global,
        };
        change?.Invoke(tune);
        return tune;
    }

    /// <summary>Opponents who stand still while the tunes are played.</summary>
    public TestUnit[] Enemies(params (float X, float Y)[] places)
    {
        TestUnit[] enemies = [.. places.Select(place => Add(UnitCamp.Enemy, place.X, place.Y))];
        Stand(Hero);
        return enemies;
    }

    /// <summary>Lets the hero play a tune as in a duel, and waits until it begins.</summary>
    public BattleSpellRuntimeState Play(BattleSpellData tune)
    {
        Assert.True(BattleSpellSystem.Prepare([new BattleSpellLoadoutEntry(tune)]));
        Assert.True(BattleSpellSystem.BeginCompetitive(Hero));
        BattleSpellRuntimeState state = BattleSpellSystem.RuntimeStates[0];
        for (int i = 0; state.TriggerCount == 0; i++)
        {
            Assert.True(i < 1000, "The tune does not begin.");
            Frames(1, Frame);
        }
        return state;
    }

    public void Pass(float seconds) => Frames((int)MathF.Round(seconds / Frame), Frame);

    public override void Dispose()
    {
        BattleSpellSystem.Clear();
        BattleOpponentSpellSystem.Clear();
        base.Dispose();
    }
}
