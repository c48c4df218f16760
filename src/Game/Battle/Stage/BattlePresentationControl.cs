using System.Diagnostics.CodeAnalysis;
using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>
/// Stages the living world behind a page: camera, hero, pets and things around them. One staging holds at a time, the newest; when it
/// ends, everything goes back smoothly. The other file shows the things.
/// </summary>
public static partial class BattlePresentationControl
{
    /// <summary>Under this name it asks the camera for its view.</summary>
    public const string CameraOwner = "battle_presentation";

    private static BattlePresentationRequest? currentRequest;
    private static long nextRequestId, currentRequestId;

    /// <summary>When the last staging ended.</summary>
    private static int endedInFrame;

    /// <summary>Moves on with every staging, so that what waits for an older one gives up.</summary>
    private static int stateVersion;

    private static bool holdsTool;

    /// <summary>The hero waits until the pets are back in their places.</summary>
    private static bool isReturningToDefaultFormation;

    public static bool HasActivePresentation => currentRequest != null;

    /// <summary>Stages the world until the handle is disposed.</summary>
    public static BattlePresentationHandle? Acquire(BattlePresentationRequest? request)
    {
        if (request == null)
        {
            GLog.LogError("=== BattlePresentationControl: request is null ===");
            return null;
        }
        bool isUnseen = currentRequest == null && Time.Frame - endedInFrame is < 0 or > FramesForTheNextPage;
        ClearProps();
        currentRequest = request;
        currentRequestId = ++nextRequestId;
        stateVersion++;
        isReturningToDefaultFormation = false;
        Apply(request);
        // A page hid the world, or a battle: nobody wants to watch them run.
        if (isUnseen) BattlePetControl.TakePlaces();
        return new BattlePresentationHandle(currentRequestId);
    }

    /// <summary>Stages the world anew after hero, pets or all of it were exchanged.</summary>
    public static void RefreshCurrentPreview()
    {
        if (currentRequest != null) Apply(currentRequest);
        else if (isReturningToDefaultFormation && TryGetHero(out UnitBase? hero, BattleWorldState.Preview))
        {
            hero.SetPreviewMovementPaused(true);
            BattlePetControl.RestorePreviewFormation(1, BattlePetFormationMoveMode.SmoothFollow);
        }
    }

    /// <summary>Drops any staging at once, as a battle needs it.</summary>
    /// <param name="cameraTransitionSeconds">Seconds in which the camera goes back.</param>
    public static void ForceReset(float cameraTransitionSeconds)
    {
        Forget();
        isReturningToDefaultFormation = false;
        BattlePropControl.Clear();
        ReleaseCamera(cameraTransitionSeconds);
        BattlePetControl.RestoreCombatFormation();
        if (TryGetHero(out UnitBase? hero, BattleWorldState.Preview)) hero.SetPreviewMovementPaused(false);
    }

    internal static void Release(long requestId)
    {
        if (currentRequest is not { } ended || requestId != currentRequestId) return;
        Forget();
        ReleaseCamera(ended.CameraTransitionSeconds);
        isReturningToDefaultFormation = false;
        if (!TryGetHero(out UnitBase? hero, BattleWorldState.Preview)) return;
        BattlePetControl.RestorePreviewFormation(ended.PetFormationMoveSpeedMultiplier, ended.PetFormationMoveMode);
        hero.SetPreviewMovementPaused(ended.PausePlayerMovement);
        if (!ended.PausePlayerMovement) return;
        isReturningToDefaultFormation = true;
        ResumeWhenPetsAreBackAsync(stateVersion, ended.PetReturnTimeoutSeconds)
            .Forget(exception => GLog.LogError("=== BattlePresentationControl: restore failed ===\n" + exception));
    }

    private static void Apply(BattlePresentationRequest request)
    {
        if (CameraControl.TryGetInstance(out CameraControl? camera))
        {
            camera.SetViewOffset(CameraOwner, request.CameraOffset, request.CameraTransitionSeconds, 0);
            camera.SetViewZoom(CameraOwner, request.CameraZoom, request.CameraTransitionSeconds, 0);
        }
        if (!TryGetHero(out UnitBase? hero, BattleWorldState.Preparing, BattleWorldState.Preview)) return;
        hero.SetPreviewMovementPaused(request.PausePlayerMovement);
        BattlePetControl.SetPreviewFormation(
            request.PetFormationOffsets, request.PetFormationFacesPlayer, request.PetFormationMoveSpeedMultiplier, request.PetFormationMoveMode);
        Hold(request.Tool);
        ScheduleProps(request, hero.RootTransform);
    }

    /// <summary>Puts a tool into the hero's hand, or gives him back what he wears.</summary>
    private static void Hold(BattleGearData? tool)
    {
        string worn = BattleData.gearSnapshot.unitLoadout.GetGearName(BattleGearType.Weapon);
        if (AllBattleGear.dictData?.GetValueOrDefault(worn)?.weaponCategory == tool?.weaponCategory) tool = null;
        if (tool == null && !holdsTool) return;
        holdsTool = tool != null;
        BattleUnitControl.EquipPlayerWeaponAsync(BattleUnitControl.PlayerUnit?.ViewRoot, tool?.Name ?? worn, BattleUnitControl.WeaponPrefabLoadScope.SharedAddressable).Forget();
    }

    private static void Forget()
    {
        if (currentRequest != null) endedInFrame = Time.Frame;
        Hold(null);
        currentRequest = null;
        currentRequestId = 0;
        stateVersion++;
        ClearProps();
    }

    private static void ReleaseCamera(float seconds)
    {
        if (!CameraControl.TryGetInstance(out CameraControl? camera)) return;
        camera.ClearViewOffset(CameraOwner, seconds);
        camera.ClearViewZoom(CameraOwner, seconds);
    }

    private static async Task ResumeWhenPetsAreBackAsync(int version, float timeout)
    {
        double deadline = Time.RealNow + timeout;
        while (IsCurrent() && timeout > 0 && TryGetHero(out _, BattleWorldState.Preview) && !BattlePetControl.ArePreviewPetsAtFormation() && Time.RealNow < deadline)
            await Wait.NextFrame();
        if (!IsCurrent()) return;
        isReturningToDefaultFormation = false;
        if (TryGetHero(out UnitBase? hero, BattleWorldState.Preview)) hero.SetPreviewMovementPaused(false);

        bool IsCurrent() => version == stateVersion && currentRequest == null && isReturningToDefaultFormation;
    }

    /// <summary>The living hero, while the world is in one of these states.</summary>
    private static bool TryGetHero([NotNullWhen(true)] out UnitBase? hero, params ReadOnlySpan<BattleWorldState> states)
    {
        hero = BattleUnitControl.PlayerUnit;
        return hero.Exists() && hero is { IsAlive: true, RootTransform: not null }
            && BattleSystem.TryGetInstance(out BattleSystem? battle) && states.Contains(battle.CurrentWorldState);
    }
}
