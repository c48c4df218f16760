namespace HammerHatch.Battle;

// The walks. The hero walks by himself as long as the phase lets him; these wait until he is there. They answer false when the
// battle ended meanwhile: the phase then stays, and whoever plans next replaces it.
public static partial class BattlefieldFlowControl
{
    /// <summary>Walks the hero to a battlefield and makes it the active one.</summary>
    /// <param name="isBattleActive">Whether the battle still runs; null for always.</param>
    public static async Task<bool> EnterNextBattlefieldAsync(int index, Func<bool>? isBattleActive, CancellationToken cancellation)
    {
        if (!TryResolveContext(out UnitBase? player, out CameraControl? camera)) return false;
        if (!IsPlanned(index) && !PlanNextBattlefield(index)) return false;
        phase = BattlefieldPhase.Traveling;
        FollowOnTheWay(player, camera);
        return await WaitForBattlefieldEntryAsync(player, travelStartWorldX, ResolveTravelDistance(), isBattleActive, cancellation)
            && await ActivateAsync(player, camera, isBattleActive, cancellation);
    }

    /// <summary>Makes the place where the hero stands the active battlefield.</summary>
    public static async Task<bool> ActivateSingleBattlefieldAsync(int index, Func<bool>? isBattleActive, CancellationToken cancellation)
    {
        if (!TryResolveContext(out UnitBase? player, out CameraControl? camera)) return false;
        if (!IsPlanned(index) && !PlanSingleBattlefield(index)) return false;
        return await ActivateAsync(player, camera, isBattleActive, cancellation);
    }

    /// <summary>Walks the hero off the last battlefield.</summary>
    public static async Task<bool> ExitFinalBattlefieldAsync(Func<bool>? isBattleActive, CancellationToken cancellation)
    {
        if (!TryResolveContext(out UnitBase? player, out CameraControl? camera)) return false;
        phase = BattlefieldPhase.FinalExit;
        FollowOnTheWay(player, camera);
        if (!await WaitForTravelDistanceAsync(player, player.GroundPosition.X, ResolveFinalExitDistance(), isBattleActive, cancellation, stopOnEntryContact: false)) return false;
        phase = BattlefieldPhase.Completed;
        return true;
    }

    /// <summary>Waits until the hero has covered a distance or met an opponent.</summary>
    public static Task<bool> WaitForBattlefieldEntryAsync(
        UnitBase player, float startWorldX, float distance, Func<bool>? isBattleActive, CancellationToken cancellation) =>
        WaitForTravelDistanceAsync(player, startWorldX, distance, isBattleActive, cancellation, stopOnEntryContact: true);

    /// <summary>Waits until the hero has covered a distance; there is no time limit.</summary>
    /// <param name="stopOnEntryContact">Whether an opponent within sight ends the walk as well.</param>
    public static async Task<bool> WaitForTravelDistanceAsync(
        UnitBase player, float startWorldX, float distance, Func<bool>? isBattleActive, CancellationToken cancellation, bool stopOnEntryContact)
    {
        if (distance <= 0) return BattleCombatLifetime.MayGoOn(isBattleActive, cancellation);
        while (BattleCombatLifetime.MayGoOn(isBattleActive, cancellation) && CanMarch(player))
        {
            if (player.GroundPosition.X - startWorldX >= distance) return true;
            if (stopOnEntryContact && BattleUnitRegistry.HasEntryEngagementTrigger(player)) return true;
            await Wait.NextFrame();
        }
        return false;
    }

    private static async Task<bool> ActivateAsync(UnitBase player, CameraControl camera, Func<bool>? isBattleActive, CancellationToken cancellation)
    {
        // The hero's last step of this frame counts.
        await Wait.EndOfFrame();
        if (!BattleCombatLifetime.MayGoOn(isBattleActive, cancellation) || !player.Exists() || player.RootTransform is not { } root
            || !camera.Exists() || !camera.mainCamera.Exists()) return false;
        camera.StopFollow();
        activeBattlefieldCenterWorldX = player.GroundPosition.X;
        phase = BattlefieldPhase.Active;
        camera.FollowHorizontallyWithinWorldDeadZone(root, CameraConfig.Current?.ResolvedActiveCameraDeadZoneWorldRange ?? CameraConfig.DefaultActiveCameraDeadZoneWorldRange,
            CameraConfig.Current?.ResolvedActiveCameraFollowSmoothTime ?? CameraConfig.DefaultActiveCameraFollowSmoothTime);
        return true;
    }

    private static void FollowOnTheWay(UnitBase player, CameraControl camera) => camera.FollowSmoothly(player.RootTransform,
        new Vector3(CameraLeadX, 0, 0), CameraConfig.Current?.ResolvedBattlefieldCameraReacquireDuration ?? CameraConfig.DefaultBattlefieldCameraReacquireDuration);
}
