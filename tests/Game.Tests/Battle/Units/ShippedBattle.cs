/*
 * Sets up the test battle with the game's real content, for tests that need its tables, figures
 * and effects. The constructor loads the tables; a test that wants effects calls PrepareEffects,
 * creates its units and then calls Fight.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Start;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>A battlefield with all that the game ships with: tables, figures, effects.</summary>
public class ShippedBattle : TestBattle
{
    public ShippedBattle()
    {
        Content = GameAssetSources.AddTo(Runtime, Repository.Content);
        var data = new GameDataControl { gameDataCollection = Content.Tables.Find<GameDataCollection>(GameDataCollection.AssetName) };
        // Adding the component loads the tables, so Failure can be checked right afterwards.
        Scenes.Create("data").Add(data);
        Assert.Null(data.Failure);
        Frames(1);
        // Empties the log, so that a test finds only its own messages in it.
        TakeLog();
    }

    public GameContent Content { get; }

    /// <summary>Loads the effects that every battle has.</summary>
    public void PrepareEffects()
    {
        // The managers must exist before the list is loaded, because the loading below goes
        // through their Instance.
        SceneObject managers = Scenes.Create("managers");
        managers.Add<PoolManager>();
        managers.Add<GameAssetManagerBattle>().Init();
        managers.Add<VFXManager>();
        var list = new BattleAssetManifest();
        foreach (string key in UnitHitEffects.Keys.Append("vfx_unit_death").Append("vfx_player_move")) list.AddPrefab(key, BattleAssetUsage.VFX, true, "test", 8);
        foreach (string unit in new[] { "player", "unit_001_common_01_fire", "unit_003_common_01_leaf" }) list.AddPrefab(unit, BattleAssetUsage.Unit, true, "test");
        list.AddPrefab("battle_gear_weapon_b_0001", BattleAssetUsage.Weapon, true, "test");
        Assert.True(Complete(GameAssetManagerBattle.Instance.PrepareAsync(list)));
        Assert.True(VFXManager.Instance.PrepareBattleAssets(list));
    }

    /// <summary>Makes the place of a hero the battlefield and lets all units fight.</summary>
    public void Fight()
    {
        Complete(BattlefieldFlowControl.ActivateSingleBattlefieldAsync(0, null, default));
        // The start is told only after the battlefield has been activated completely.
        BattleUnitControl.NotifyBattleStart();
    }

    public override void Dispose()
    {
        // The loaded data is reached through a type and would outlast this battle.
        BattleData.Clear();
        base.Dispose();
    }
}
