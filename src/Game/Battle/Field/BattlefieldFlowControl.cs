using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Battle;

public enum BattlefieldPhase
{
    None = 0,
    Planning = 1,
    Traveling = 2,
    Active = 3,
    FinalExit = 4,
    Completed = 5,
}

/// <summary>
/// The march of the hero from battlefield to battlefield. A battlefield is planned, then reached on foot or declared where the hero
/// stands; only while one is active do units fight. The other file holds the walks.
/// </summary>
public static partial class BattlefieldFlowControl
{
    private static BattlefieldPhase phase;

    /// <summary>The planned or active battlefield: the number of its wave; -1 for none.</summary>
    private static int currentBattlefieldIndex = -1;

    /// <summary>Where the hero stood when the battlefield was planned.</summary>
    private static float travelStartWorldX;
    private static float activeBattlefieldCenterWorldX;

    /// <summary>The battlefield is where the hero stands.</summary>
    private static bool isSingleBattlefield;

    /// <summary>Units fight.</summary>
    public static bool IsCombatActive => phase == BattlefieldPhase.Active;

    /// <summary>Enemies walk in from outside.</summary>
    public static bool AllowsEnemyEntryMovement => phase is BattlefieldPhase.Traveling or BattlefieldPhase.Active;

    /// <summary>The hero walks on without a target.</summary>
    public static bool AllowsPlayerForwardMovement => phase is BattlefieldPhase.Traveling or BattlefieldPhase.Active or BattlefieldPhase.FinalExit;

    public static bool HasCompletedFinalExit => phase == BattlefieldPhase.Completed;

    /// <summary>How far the camera looks ahead of the marching hero.</summary>
    public static float CameraLeadX => CameraConfig.Current?.ResolvedBattlefieldCameraLeadX ?? CameraConfig.DefaultBattlefieldCameraLeadX;

    /// <summary>Where the active battlefield lies; false while none is active.</summary>
    public static bool TryGetActiveBattlefieldCenterWorldX(out float centerWorldX)
    {
        centerWorldX = activeBattlefieldCenterWorldX;
        return IsCombatActive;
    }

    public static void Prepare() => Clear();

    public static void Clear()
    {
        phase = BattlefieldPhase.None;
        currentBattlefieldIndex = -1;
        travelStartWorldX = activeBattlefieldCenterWorldX = 0;
        isSingleBattlefield = false;
    }

    /// <summary>Plans a battlefield to which the hero will walk.</summary>
    public static bool PlanNextBattlefield(int index) => Plan(index, isSingle: false);

    /// <summary>Plans a battlefield where the hero stands.</summary>
    public static bool PlanSingleBattlefield(int index) => Plan(index, isSingle: true);

    /// <summary>Where the hero will stand when the planned walk ends, in the space of the units.</summary>
    public static bool TryGetPlannedPlayerArrivalLocalPosition(out Vector2 localPosition)
    {
        localPosition = Vector2.Zero;
        if (phase != BattlefieldPhase.Planning || isSingleBattlefield || !TryResolveContext(out UnitBase? player, out _)) return false;
        Vector2 arrival = player.GroundPosition + new Vector2(ResolveTravelDistance(), 0);
        localPosition = BattlefieldControl.ClampLocalPosition(BattleSceneContext.UnitRoot?.ToLocal(arrival) ?? arrival, player.BodyRadius);
        return true;
    }

    private static bool Plan(int index, bool isSingle)
    {
        if (!TryResolveContext(out UnitBase? player, out _)) return false;
        isSingleBattlefield = isSingle;
        currentBattlefieldIndex = Math.Max(index, 0);
        travelStartWorldX = player.GroundPosition.X;
        phase = BattlefieldPhase.Planning;
        return true;
    }

    private static bool IsPlanned(int index) => phase == BattlefieldPhase.Planning && currentBattlefieldIndex == Math.Max(index, 0);

    /// <summary>The hero and the camera; without either there is no march.</summary>
    private static bool TryResolveContext([NotNullWhen(true)] out UnitBase? player, [NotNullWhen(true)] out CameraControl? camera)
    {
        player = BattleUnitControl.PlayerUnit;
        camera = CameraControl.GetInstance(false);
        if (!CanMarch(player))
        {
            GLog.LogError("=== BattlefieldFlowControl: 玩家单位无效 ===");
            return false;
        }
        if (camera.Exists() && camera.mainCamera.Exists()) return true;
        GLog.LogError("=== BattlefieldFlowControl: 战斗摄像机无效 ===");
        return false;
    }

    private static bool CanMarch([NotNullWhen(true)] UnitBase? player) => player.Exists() && player is { isDead: false, RootTransform: not null };

    private static float ResolveTravelDistance() =>
        BattleConfig.Current?.ResolvedBattlefieldTravelDistance ?? BattleConfig.DefaultBattlefieldTravelDistance;

    private static float ResolveFinalExitDistance() => BattleConfig.Current?.ResolvedFinalExitDistance ?? BattleConfig.DefaultFinalExitDistance;
}
