using System.Globalization;
using HammerHatch.Assets;

namespace HammerHatch.Battle;

/// <summary>
/// Clears away what a battle leaves behind, in a fixed order. A step that fails is told in the log, and the next one runs: whatever
/// went wrong, the next battle begins in a clean world.
/// </summary>
public static class BattleCleanupRuntime
{
    /// <summary>Clears what fights.</summary>
    /// <param name="notifyBattleEnd">Whether the units still have to hear that the battle is over.</param>
    public static void ClearCombat(bool notifyBattleEnd)
    {
        Run("BattleWave", BattleWaveControl.Clear);
        Run("BattlefieldFlow", BattlefieldFlowControl.Clear);
        Run("BattleSpawner", BattleSpawnerControl.Clear);
        Run("BattleDropLogic", BattleDropSystem.Clear);
        Run("BattleDropWorldPresentation", BattleDropControl.Clear);
        Run("BattleSpell", BattleSpellSystem.Clear);
        Run("BattleOpponentSpell", BattleOpponentSpellSystem.Clear);
        Run("BattlePlunder", BattlePlunderControl.Clear);
        Run("BattleUnit", () => BattleUnitControl.Clear(notifyBattleEnd));
        Run("BattlePetTracking", BattlePetControl.ClearTracking);
        Run("Bullet", BulletControl.Clear);
        Run("BattleDecal", BattleDecalControl.Clear);
        Run("VFX", () =>
        {
            if (VFXManager.TryGetInstance(out VFXManager? effects)) effects.CleanUpBattle();
        });
    }

    /// <summary>Clears a fought world that stays and becomes a preview.</summary>
    public static void ClearForPreview()
    {
        ClearCombat(notifyBattleEnd: false);
        ClearView(camera => camera.StopFollow());
    }

    /// <summary>Clears everything before the battle scene goes.</summary>
    /// <inheritdoc cref="ClearCombat"/>
    public static void ClearWorld(bool notifyBattleEnd)
    {
        ClearCombat(notifyBattleEnd);
        ClearView(camera => camera.Clear());
    }

    private static void ClearView(Action<CameraControl> release)
    {
        Run("BattleModeCamera", BattleSystem.ClearBattleModeCamera);
        Run("BattleCamera", () =>
        {
            if (CameraControl.TryGetInstance(out CameraControl? camera)) release(camera);
        });
        Run("BattleScene", BattleCleanupScene.Perform);
    }

    private static void Run(string moduleName, Action? cleanup)
    {
        try { cleanup?.Invoke(); }
        catch (Exception exception)
        {
            GLog.LogError(string.Format(CultureInfo.InvariantCulture, "=== BattleCleanupRuntime: {0} 清理失败 ===\n{1}", moduleName, exception));
        }
    }
}
