using HammerHatch.Battle;
using HammerHatch.Campaign;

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

    protected override void OnEnable() => Acquire();

    private void Acquire() => staging = BattlePresentationControl.Acquire(new BattlePresentationRequest("lobby", Offset, Zoom, Seconds)
    {
        PausePlayerMovement = true,
        PetFormationOffsets = PetPlaces,
        PetReturnTimeoutSeconds = 1,
        PropLayout = isAbroad ? null : FindThings(),
    });

    /// <summary>The smithy moves along with the player; what stands beside it belongs to the land.</summary>
    private static BattlePropLayoutData? FindThings() =>
        AllBattleProp.dictLayouts.GetValueOrDefault(Things + "_" + CampaignSystem.GetCurrentCampaignLevelData()?.themeOverride?.LandName) ?? AllBattleProp.dictLayouts.GetValueOrDefault(Things);

    protected override void OnDisable()
    {
        staging?.Dispose();
        staging = null;
    }
}
