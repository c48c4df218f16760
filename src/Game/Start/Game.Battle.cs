/*
 * Carries the game into battle and brings it home if that fails. A change to the Battle state runs
 * Battle_Enter, which starts the entry without waiting for it; EnterBattleSafelyAsync lets one
 * entry run at a time and turns a failure into a return home.
 */
using HammerHatch.Battle;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>The way into a battle, and back home where it fails.</summary>
public sealed partial class Game : IBattleHost
{
    /// <summary>Goes to battle from a developer's button.</summary>
    public void OnDebugBattle() => GoToBattle();

    public void GoToBattle() => OnChangeState(GameStates.Battle);

    public void GoHome()
    {
        // Home_Enter prepares the world itself, so only a game already at home needs the direct
        // call.
        if (fsm!.State != GameStates.Home) OnChangeState(GameStates.Home);
        else PrepareHomeWorld();
    }

    private void Battle_Enter()
    {
        BattlePresentationControl.ForceReset(0);
        if (CameraControl.TryGetInstance(out CameraControl? camera)) camera.ClearAllViewAdjustments(0);
        EnterBattleSafelyAsync().Forget(exception => GLog.LogError("=== Game: 战斗入口恢复流程异常 ===\n" + exception));
    }

    private void Battle_Exit()
    {
        HeaderControl.OnShow();
        FooterControl.OnShow();
    }

    private async Task EnterBattleSafelyAsync()
    {
        // The last battle may still be ending; the new one follows it.
        isNextBattleWaiting = isEnteringBattle;
        if (isEnteringBattle) return;
        isEnteringBattle = true;
        try { await EnterBattleAsync(); }
        catch (Exception exception)
        {
            GLog.LogError("=== Game: 进入战斗失败，开始恢复大厅 ===\n" + exception);
            BattleSpeedUtility.Reset();
            await BattleSystem.Instance.ReturnHomeAsync();
        }
        finally { isEnteringBattle = false; }
        // Entries asked for meanwhile only set the flag: three calls during one entry lead to one
        // more run, and none if the player has left the battle state by then.
        if (isNextBattleWaiting && fsm!.State == GameStates.Battle) await EnterBattleSafelyAsync();
    }

    private static async Task EnterBattleAsync()
    {
        // Read before the first await, so the catch closes the cover this entry began with, even
        // if the request changes meanwhile.
        BattleEntryCoverType cover = BattleEntryService.CurrentRequest?.options?.entryCoverType ?? BattleEntryCoverType.None;
        try
        {
            await UIMain.Instance.CreateModeUI("battle");
            await UIMain.Instance.CreateModeSubPage(ModeBattleControl.FightPage, "battle");
            UIScreen.ClearForBattle();
            UIMain.Instance.OnModeUI("battle");
            ModeBattleControl.OnOpen(ModeBattleControl.FightPage);
            HeaderControl.OnHide();
            FooterControl.OnHide();
            await BattleSystem.Instance.OnBattleStart(cover);
        }
        catch
        {
            await BattleSystem.CloseEntryCoverSafelyAsync(cover);
            throw;
        }
    }
}
