/*
 * Lets two equal heroes duel 16 times with different seeds, once with each weapon, to show that
 * the order of the unit lists gives no advantage. The assets are prepared once; each duel then
 * creates both heroes, runs until one is dead and clears the field for the next. Since one blow
 * kills, the winner is the one whose blow fell first.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>Two heroes alike in everything but their place in the lists.</summary>
public sealed class MirroredDuelTests : ShippedBattle
{
    [Theory]
    [InlineData("battle_gear_weapon_a_0001")]
    [InlineData("battle_gear_weapon_d_0001")]
    public void ChanceAndNotTheListDecidesWhoseBlowFallsFirst(string weapon)
    {
        PrepareEffects();
        var assets = new BattleAssetManifest();
        assets.AddPrefab("player", BattleAssetUsage.Unit, true, "test");
        assets.AddPrefab(weapon, BattleAssetUsage.Weapon, true, "test");
        foreach (string key in UnitHitEffects.Keys) assets.AddPrefab(key, BattleAssetUsage.VFX, true, "test", 1);
        // Only a weapon that shoots has bullet data, and its bullet must be in the list before the
        // assets are loaded.
        if (AllBattleGear.dictData![weapon].bulletData is { } shot) BattleAssetCollector.CollectBullet(assets, shot, "test", 1);
        // The && keeps the order: effects and bullet pools are prepared only once loading has
        // succeeded.
        Assert.True(Complete(GameAssetManagerBattle.Instance.PrepareAsync(assets)) && VFXManager.Instance.PrepareBattleAssets(assets) && BulletControl.PreparePools());
        var begun = new List<int>();
        int firstWins = 0, duels = 16;
        for (int seed = 0; seed < duels; seed++)
        {
            GameRandom.Seed(seed);
            UnitBase first = Add(UnitCamp.Ally, 0), second = Add(UnitCamp.Enemy, 6);
            begun.Clear();
            foreach (UnitBase hero in new[] { first, second }) hero.OnBattleNormalAttack += (_, _) => begun.Add(Engine.Runtime.Time.Frame);
            BattleUnitControl.PlayerUnit = first;
            Fight();
            // At most 20 seconds per duel, so that a fight without a winner ends in a failed check
            // and not in an endless loop.
            for (int i = 0; i < 60 * 20 && !first.isDead && !second.isDead; i++) Frames(1, 1 / 60f);
            // Both start their first attack in the same frame, so neither wins by a head start.
            Assert.Equal(begun[0], begun[1]);
            // Exactly one must be dead: this fails for a double kill as well as for no kill.
            Assert.True(first.isDead != second.isDead);
            if (second.isDead) firstWins++;
            BattleUnitControl.Clear(notifyBattleEnd: true);
        }
        // Chance may be uneven, but each side has to win at least 2 of the 16.
        Assert.InRange(firstWins, 2, duels - 2);

        UnitBase Add(UnitCamp camp, float x)
        {
            UnitData row = AllUnit.dictData!["player"];
            var data = new UnitRuntimeData { unitId = "hero_" + camp, prefabName = row.unitName, unitData = row, camp = camp, role = UnitRole.Hero, spawnPosition = new Vector3(x, 0, 0) };
            return Complete(BattleUnitControl.CreateUnit(data, null, null, weapon, null, false, own =>
            {
                // One blow fells: the first one decides.
                own.attributes!.SetBase(AttributeType.Damage, 10000);
                // A dodged blow would let the other hero win without having struck first.
                own.attributes.SetBase(AttributeType.Dodge, 0);
            }))!;
        }
    }
}
