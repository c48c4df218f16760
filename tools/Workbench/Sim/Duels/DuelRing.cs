/*
 * Puts both squads of a match into the static battle state of a running game and steps its frames
 * until the duel ends. Fight clears the last duel, has Prepare load what is missing, creates hero,
 * pets and spells, then ends the preview and starts the battle. Complete waits for loading in
 * frames without time, while the duel itself runs in frames of a sixtieth of a second.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>Fights duels one after the other in the battle world of a running game, without the way there and back.</summary>
internal sealed class DuelRing(FastGame game)
{
    private const float FrameSeconds = 1 / 60f;

    /// <summary>
    /// Read once when the ring is made, so a level must be current by then; it serves for each
    /// duel.
    /// </summary>
    private readonly LevelData level = BattleData.currentLevelData ?? throw new InvalidOperationException("There is no land to fight on.");

    /// <param name="seed">The same seed gives the same duel.</param>
    /// <returns>Whether the player won, and after how many seconds.</returns>
    public (bool Won, double Seconds) Fight(BattlePlunderMatchSnapshot match, int seed)
    {
        // Seeded before the units are made, so what an earlier duel drew does not carry over.
        GameRandom.Seed(seed);
        BattlePlunderSquadSnapshot player = match.LocalSquad!, opponent = match.OpponentSquad!;
        BattleCleanupRuntime.ClearForPreview();
        Prepare(BattleAssetCollector.BuildPlunder(level, match));
        BattleData.PrepareBattleData(level, BattlePlunderSnapshotUtility.CloneGearSnapshot(player.Hero!.GearSnapshot), null);
        UnitBase hero = Complete(BattleUnitControl.CreatePlayerUnit())!;
        Complete(BattlePetControl.CreatePreviewPetsAsync(hero, player.Pets));
        BattleSpellSystem.Prepare(player.Spells);
        BattleOpponentSpellSystem.Prepare(opponent.Spells);
        if (!Complete(BattlePlunderControl.PrepareAsync(match, level, null))) throw new InvalidOperationException("The duel cannot be prepared.");

        hero.OnPreviewEnd();
        BattlePetControl.EndPreview();
        BattlePetControl.RestoreCombatFormation();
        BattleUnitControl.NotifyBattleStart();
        // Taken after the preparation, so loading is not part of the result.
        double start = Time.Now;
        // Complete would not do here: its frames last zero seconds and the fight would stand
        // still. Below, it only takes the result of the ended task.
        Task<BattlePlunderRunState> duel = BattlePlunderControl.RunAsync(null);
        while (!duel.IsCompleted) game.Program.Runtime.Step(FrameSeconds, draw: false);
        BattleUnitControl.NotifyBattleEnd();
        return (Complete(duel) == BattlePlunderRunState.Victory, Time.Now - start);
    }

    /// <summary>
    /// Returns at once if the prefabs are all there, as when a match is repeated. Effects and pools
    /// come after loading because they build on the loaded assets.
    /// </summary>
    private void Prepare(BattleAssetManifest assets)
    {
        GameAssetManagerBattle manager = GameAssetManagerBattle.Instance;
        if (assets.Entries.All(entry => manager.TryGetBattlePrefab(entry.Key, out _))) return;
        if (!Complete(manager.EnsureAssetsAsync(assets))) throw new InvalidOperationException("What a duel needs cannot be loaded.");
        VFXManager.Instance.AddBattleAssets(manager.CurrentManifest);
        if (!BulletControl.PreparePools() || !BattleDecalControl.PreparePools()) throw new InvalidOperationException("What flies in a duel cannot be made.");
    }

    private T Complete<T>(Task<T> task)
    {
        while (!task.IsCompleted) game.Program.Runtime.Step(0, draw: false);
        // Throws the task's own exception if it failed, not one wrapped in an AggregateException.
        return task.GetAwaiter().GetResult();
    }
}
