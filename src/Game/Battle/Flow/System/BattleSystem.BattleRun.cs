/*
 * Takes a selected level through preparation and combat as one asynchronous run. RunAsync calls
 * PrepareAsync and then FightAsync, and passes a returned fault or an exception to
 * AbortBattleFlowAsync. Preparation readies the world, consumes the launch request, reserves a
 * session and sets up either a duel or waves; the fight commits that session before combat starts.
 * The player, the session id and the cover flag are shared by these steps, and the end of RunAsync
 * cleans up after them. Another run can take over during a wait, so IsActive is asked again before
 * the run goes on.
 */
using HammerHatch.Rivals;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>This part: one battle from its request to its last blow.</summary>
public sealed partial class BattleSystem
{
    /// <summary>
    /// One battle. Its steps answer with the reason why the battle cannot go on, or with null. A reason counts only while this battle
    /// is the one that runs: one that was left or overtaken stops without a word and touches nothing.
    /// </summary>
    private sealed class BattleRun(BattleSystem system, int runId, BattleEntryCoverType coverType)
    {
        /// <summary>
        /// Without a cover this starts as true, so that ReleaseCoverAsync has nothing to close.
        /// </summary>
        private bool isCoverReleased = coverType == BattleEntryCoverType.None;
        /// <summary>
        /// Empty until a session is reserved; the cleanup in RunAsync then has nothing to cancel.
        /// </summary>
        private string sessionId = "";
        private UnitBase? player;

        private bool IsActive => system.IsBattleRunActive(runId);

        public async Task RunAsync()
        {
            try
            {
                // Null from PrepareAsync means either ready or overtaken, so IsActive decides
                // whether the fight may start.
                string? fault = await PrepareAsync() ?? (IsActive ? await FightAsync() : null);
                if (fault != null && IsActive) await system.AbortBattleFlowAsync(runId, fault);
            }
            catch (OperationCanceledException) when (!IsActive)
            {
            }
            catch (Exception exception)
            {
                // A cancellation lands here too while this run is still the current one, and then
                // counts as a failure.
                GLog.LogError("=== BattleSystem: battle start failed === " + exception);
                if (IsActive) await system.AbortBattleFlowAsync(runId, "战斗流程异常");
            }
            finally
            {
                if (player != null) player.OnDied -= HandlePlayerDeath;
                // A battle that was left before it began gives back what its mode had set aside.
                if (sessionId.Length > 0 && sessionId == BattleData.battleSessionId) BattleData.CancelPreparedBattleSession();
                // Preparation closes the cover itself when it succeeds; this call serves the runs
                // that stopped earlier.
                await ReleaseCoverAsync();
            }
        }

        private async Task<string?> PrepareAsync()
        {
            if (LevelControl.ResolveBattleLevelData(CacheData.selectedLevelData) is not { } level)
            {
                BattleData.Clear();
                return "LevelData 解析失败";
            }
            CacheData.selectedLevelData = level;
            if (!await system.PrepareWorldAsync(level, null)) return "战斗世界准备失败";
            if (!IsActive) return null;
            await BringUpToDateAsync(level);
            if (!IsActive) return null;
            // May be null here: the check after the camera move turns a missing player into a
            // fault.
            player = BattleUnitControl.PlayerUnit;
            player?.SetPreviewMovementPaused(true);

            BattleLaunchRequest request = BattleEntryService.Consume(level);
            BattleData.ApplyEncounterProgression(request.encounterProgression);
            // Fills the sessionId field, by which the drops are planned, the fight commits and the
            // cleanup recognises its own session.
            if (!BattleData.TryReservePreparedBattleSession(request, out sessionId)) return "无法预留战斗 Session";
            bool isDuel = request.source.IsDuel();
            string? fault = isDuel ? await PrepareDuelAsync(request.plunderMatch) : await PrepareWavesAsync();
            if (fault != null || !IsActive) return fault;

            float seconds = BattleStartCameraTransitionSeconds;
            ApplyBattleModeCamera(request, seconds);
            if (player.Exists() && CameraControl.TryGetInstance(out CameraControl? camera))
                camera.TransitionFollowOffset(new Vector3(BattlefieldFlowControl.CameraLeadX, 0, 0), seconds);
            // Lasts as long as the camera move, in unscaled time, so a changed game speed does not
            // pull the two apart.
            await Wait.UnscaledSeconds(seconds);
            if (!IsActive) return null;
            if (!player.Exists() || !player.IsAlive) return "正式开战前玩家单位无效";
            // Only wave battles need this step; a duel's opponents were readied in
            // PrepareDuelAsync.
            if (!isDuel && !await BattleWaveControl.PrimeFirstWaveAsync(() => IsActive)) return "固定战场首批敌人准备失败";
            if (!IsActive) return null;
            await ReleaseCoverAsync();
            return null;
        }

        private async Task<string?> PrepareDuelAsync(BattlePlunderMatchSnapshot? match)
        {
            // A duel uses neither waves nor drops, so what an earlier battle left there must go
            // before it starts.
            BattleWaveControl.Clear();
            BattleSpellSystem.Clear();
            BattleOpponentSpellSystem.Clear();
            BattleDropSystem.Clear();
            BattleDropControl.Clear();
            // A missing match fails this pattern as well as an invalid one or one that lacks a
            // squad.
            if (match is not { IsValid: true, LocalSquad: { } local, OpponentSquad: { } opponent }) return "竞技对手阵容无效";
            // Both squads' spells are loaded together, before either side's spell system is
            // prepared with its own.
            if (!await system.EnsureBattleSpellAssetsAsync([.. local.Spells, .. opponent.Spells], () => IsActive)) return "竞技法术资源准备失败";
            if (!IsActive) return null;
            BattleSpellSystem.Prepare(local.Spells);
            BattleOpponentSpellSystem.Prepare(opponent.Spells);
            return await BattlePlunderControl.PrepareAsync(match, BattleData.currentLevelData, () => IsActive) ? null : "竞技对手阵容准备失败";
        }

        private async Task<string?> PrepareWavesAsync()
        {
            IReadOnlyList<BattleSpellLoadoutEntry> spells = GrowSpellSystem.ResolveBattleLoadout();
            if (!await system.EnsureBattleSpellAssetsAsync(spells, () => IsActive)) return "战斗法术资源准备失败";
            if (!IsActive) return null;
            BattleSpellSystem.Prepare(spells);
            BattleDropControl.Clear();
            BattleDropControl.Prepare();
            if (!BattleDropSystem.Prepare(sessionId, BattleData.currentLevelData, BattleData.currentEncounter)) return "战斗掉落计划生成失败";
            return await BattleWaveControl.PrepareAsync(BattleData.currentLevelData, () => IsActive) ? null : "战斗波次准备失败";
        }

        private async Task<string?> FightAsync()
        {
            // From here on runContext is relied upon as set, so nothing of the fight may start
            // before the commit succeeds.
            if (!BattleData.CommitPreparedBattle(sessionId)) return "提交战斗 Session 失败";
            BattleRunContext context = BattleData.runContext!;
            CampaignLevelSession.Begin(context);
            // HandlePlayerDeath ignores deaths outside of Combat, so this has to come before the
            // fighting.
            system.CurrentWorldState = BattleWorldState.Combat;
            BattleSpeedUtility.EnterBattle();
            player!.OnPreviewEnd();
            BattlePetControl.EndPreview();
            // Pets of a world that was built for this battle still stand as in the lobby.
            BattlePetControl.RestoreCombatFormation();
            bool isDuel = context.source.IsDuel();
            // In a duel the player's death alone decides nothing; the result of
            // BattlePlunderControl does.
            if (!isDuel) player.OnDied += HandlePlayerDeath;

            system.OnChangeBattleState(BattleStates.FightStart);
            BattleUnitControl.NotifyBattleStart();
            system.OnChangeBattleState(BattleStates.FightRun);
            if (isDuel)
            {
                BattlePlunderRunState result = await BattlePlunderControl.RunAsync(() => IsActive);
                if (!IsActive) return null;
                if (result == BattlePlunderRunState.Aborted) return "竞技对战异常终止";
                // Aborted has been dealt with above, so whatever is not a victory counts as a
                // defeat.
                system.OnBattleEnd(result == BattlePlunderRunState.Victory ? BattleEndResultType.CloseCallVictory : BattleEndResultType.Defeat);
                return null;
            }

            BattleSpellSystem.Begin(player);
            if (!await BattleWaveControl.RunAsync(BattleData.currentLevelData, () => IsActive)) return "波次运行异常终止";
            // Waves that ran to their end mean victory; defeat comes through HandlePlayerDeath
            // instead.
            if (IsActive) system.OnBattleEnd(BattleEndResultType.CloseCallVictory);
            return null;
        }

        private void HandlePlayerDeath(ActorBase actor)
        {
            if (actor == player && system.CurrentWorldState == BattleWorldState.Combat && IsActive) system.OnBattleEnd(BattleEndResultType.Defeat);
        }

        private async Task ReleaseCoverAsync()
        {
            if (isCoverReleased) return;
            // Set before the wait, so that a second call does not close the cover again while the
            // first is still closing it.
            isCoverReleased = true;
            await CloseEntryCoverSafelyAsync(coverType);
        }
    }
}
