/*
 * Checks which assets a battle says it needs before it begins. The collector turns a level with
 * its gear, a set of spells or a plunder line-up into a manifest, and the tests read its entries
 * by usage and its errors by text. Faults are returned in the manifest instead of being thrown.
 * The campaign game supplies the tables and the player's standing, so it is made before a test and
 * disposed after it.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Gear;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleAssetCollectorTests : IDisposable
{
    private readonly CampaignGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AStageNamesAllThatItsBattleCreates()
    {
        game.StandBefore(1, 4);
        var gear = new BattleGearRuntimeSnapshot();
        gear.unitLoadout.SetGear(BattleGearType.Weapon, "battle_gear_weapon_d_0001");
        BattleAssetManifest manifest = BattleAssetCollector.Build(CampaignSystem.GetCurrentCampaignLevelData(), gear, out ResolvedEncounterData? encounter);
        Assert.Empty(manifest.Errors);
        Assert.Equal(3, encounter!.waves.Count);
        // An entry may serve several usages, so it is asked for one at a time; the ordinal sort
        // keeps the result free of the order of collection.
        string[] Of(BattleAssetUsage usage) => [.. manifest.Entries.Where(entry => entry.HasUsage(usage)).Select(entry => entry.Key).Order(StringComparer.Ordinal)];
        Assert.Equal(["player", "unit_001_common_01_leaf", "unit_002_common_01_leaf", "unit_003_common_01_water", "unit_101_epic_01_leaf"], Of(BattleAssetUsage.Unit));
        Assert.Equal(["land/hay_hills/ground_1", "land/hay_hills/ground_2", "land/hay_hills/ground_3"], Of(BattleAssetUsage.Terrain));
        Assert.Equal(["bullet_0002_arrow", "bullet_0008_tea_spit"], Of(BattleAssetUsage.Bullet));
        Assert.Equal(("battle_gear_weapon_d_0001", "battle_drop_item"), (Of(BattleAssetUsage.Weapon).Single(), Of(BattleAssetUsage.Drop).Single()));
    }

    [Fact]
    public void ATuneNamesWhatItShootsAsOftenAsItNeedsIt()
    {
        BulletData arrow = AllBullet.dictData!["bullet_0002_arrow"];
        BattleSpellLoadoutEntry Rain(string name, BulletData? bullet) =>
            new(new BattleSpellData { spellName = name, effectType = SpellEffectType.ProjectileRainDamage, projectileBulletData = bullet, projectileCount = 50 });
        // Three cases at once: a sound spell, one that shoots but has no bullet, and an entry
        // without data. The second alone gives an error; the empty one is passed over in silence.
        BattleAssetManifest manifest = BattleAssetCollector.BuildSpellAssets([Rain("rain", arrow), Rain("dry", null), new(null)]);
        // The spell asks for 50 projectiles, yet the prewarm count stops at 20.
        Assert.Equal(20, manifest.Entries.Single(entry => entry.Key == arrow.RuntimeKey).PrewarmCount);
        Assert.Equal(["Battle spell dry 未配置投射物 BulletData"], manifest.Errors);
    }

    /// <summary>Every fault stands on the list, and what is sound is collected all the same.</summary>
    [Fact]
    public void FaultsAreCollectedTogether()
    {
        var gear = new BattleGearRuntimeSnapshot { mountId = "mount_none" };
        // A ring's key in the weapon slot is reported as a missing weapon.
        gear.unitLoadout.SetGear(BattleGearType.Weapon, "battle_gear_ring_0001");
        BattleAssetManifest manifest = BattleAssetCollector.Build(new LevelData { levelName = "l", levelType = LevelType.Dungeon }, gear, out ResolvedEncounterData? encounter);
        Assert.Null(encounter);
        Assert.Equal(
        [
            "玩家武器 BattleGearData 不存在: battle_gear_ring_0001", "Player mount BattleMountData 不存在: mount_none",
            "Encounter 解析失败: l 未配置场景 Theme", "关卡 Theme 未配置完整战斗场景块",
        ], manifest.Errors);
        // The encounter could not be resolved, but the player and the drop item are still listed.
        Assert.True(manifest.Contains("player") && manifest.Contains("battle_drop_item"));
        Assert.Equal(["Plunder 阵容快照无效"], BattleAssetCollector.BuildPlunder(new LevelData(), null).Errors);
    }
}
