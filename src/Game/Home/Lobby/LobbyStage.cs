using System.Numerics;
using HammerHatch.Battle.Presentation;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Home;

/// <summary>Stages the world behind the lobby for as long as the page shows: the hero stands still, close to the camera.</summary>
public sealed class LobbyStage : Component
{
    private const float Zoom = 1.28f, Seconds = 0.5f;
    private static readonly Vector3 Offset = new(-0.37f, -0.85f, 0);

    private BattlePresentationHandle? staging;

    protected override void OnEnable() => staging = BattlePresentationControl.Acquire(new BattlePresentationRequest("lobby", Offset, Zoom, Seconds)
    {
        PausePlayerMovement = true,
        PetReturnTimeoutSeconds = 1,
    });

    protected override void OnDisable()
    {
        staging?.Dispose();
        staging = null;
    }
}
