using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Mounts;

namespace HammerHatch.Home;

/// <summary>
/// Stages the world behind the lobby for as long as the page shows: the hero stands before the smithy, his pets around him, and the
/// camera comes closer.
/// </summary>
public sealed class LobbyStage : Component
{
    /// <summary>How near the camera is, against a fight.</summary>
    public const float Zoom = 1.28f;

    private const string Things = "props_lobby";
    private const float Seconds = 0.5f;
    private static readonly Vector3 Offset = new(-0.37f, -0.85f, 0);

    /// <summary>Where the pets stand, from the hero, in world units.</summary>
    private static readonly Vector2[] PetPlaces = [new(-2.15f, 0.08f), new(1.38f, -0.23f), new(-1.43f, 1.05f)];

    /// <summary>Where they follow a rider: anywhere else his mount would hide them, or they its face.</summary>
    private static readonly Vector2[] PetPlacesBehindMount = [new(-1.98f, -0.42f), new(-2.84f, 0.15f), new(-2.25f, 1.05f)];

    private BattlePresentationHandle? staging;
    private bool isAbroad;

    /// <summary>The land of another chapter is looked at: it shows its own things, since the smithy does not stand there.</summary>
    public bool IsAbroad
    {
        set
        {
            if (value == isAbroad) return;
            isAbroad = value;
            if (staging != null) Acquire();
        }
    }

    protected override void OnEnable()
    {
        EventManager.StartListening<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountChanged);
        Acquire();
    }

    private void OnMountChanged(MountEquippedChangedArgs? args) => Acquire();

    private void Acquire() => staging = BattlePresentationControl.Acquire(new BattlePresentationRequest("lobby", Offset, Zoom, Seconds)
    {
        PausePlayerMovement = true,
        PetFormationOffsets = MountSystem.TryGetInstance(out MountSystem? mounts) && mounts.GetEquippedMount() != null ? PetPlacesBehindMount : PetPlaces,
        PetReturnTimeoutSeconds = 1,
        PropLayout = isAbroad ? null : FindThings(),
    });

    /// <summary>The smithy moves along with the player; what stands beside it belongs to the land.</summary>
    private static BattlePropLayoutData? FindThings() =>
        AllBattleProp.dictLayouts.GetValueOrDefault(Things + "_" + CampaignSystem.GetCurrentCampaignLevelData()?.themeOverride?.LandName) ?? AllBattleProp.dictLayouts.GetValueOrDefault(Things);

    protected override void OnDisable()
    {
        EventManager.StopListening<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountChanged);
        staging?.Dispose();
        staging = null;
    }
}
