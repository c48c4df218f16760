using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>How a page wants to see the world behind it. It never changes.</summary>
public sealed class BattlePresentationRequest(string? name, Vector3 cameraOffset, float cameraZoom, float cameraTransitionSeconds)
{
    private const float SmallestFactor = 0.01f;

    private readonly float petReturnTimeoutSeconds, petFormationMoveSpeedMultiplier = 1;
    private readonly IReadOnlyList<Vector2> petFormationOffsets = [];

    /// <summary>For the log.</summary>
    public string Name { get; } = string.IsNullOrWhiteSpace(name) ? "battle_presentation" : name;

    public Vector3 CameraOffset { get; } = cameraOffset;

    public float CameraZoom { get; } = MathF.Max(SmallestFactor, cameraZoom);

    /// <summary>Seconds in which the camera comes, and goes back.</summary>
    public float CameraTransitionSeconds { get; } = MathF.Max(0, cameraTransitionSeconds);

    /// <summary>The hero stands still.</summary>
    public bool PausePlayerMovement { get; init; }

    /// <summary>Where the pets stand, from the hero, one for each place; the usual places where it ends.</summary>
    public IReadOnlyList<Vector2> PetFormationOffsets { get => petFormationOffsets; init => petFormationOffsets = [.. value]; }

    /// <summary>How long the hero waits afterwards until the pets are back, in seconds of real time.</summary>
    public float PetReturnTimeoutSeconds { get => petReturnTimeoutSeconds; init => petReturnTimeoutSeconds = MathF.Max(0, value); }

    /// <summary>What stands around the hero, or nothing.</summary>
    public BattlePropLayoutData? PropLayout { get; init; }

    /// <summary>What he holds meanwhile, unless he wears something of that kind; null for his own weapon.</summary>
    public BattleGearData? Tool { get; init; }

    public bool PetFormationFacesPlayer { get; init; }

    public float PetFormationMoveSpeedMultiplier
    {
        get => petFormationMoveSpeedMultiplier;
        init => petFormationMoveSpeedMultiplier = MathF.Max(SmallestFactor, value);
    }

    public BattlePetFormationMoveMode PetFormationMoveMode { get; init; }

    /// <summary>The things appear once the pets have taken their places.</summary>
    public bool WaitForPetFormationBeforeProps { get; init; }
}

/// <summary>Ends one staging. When another one has taken its place, it does nothing.</summary>
public sealed class BattlePresentationHandle : IDisposable
{
    private readonly long requestId;
    private bool isDisposed;

    internal BattlePresentationHandle(long requestId) => this.requestId = requestId;

    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        BattlePresentationControl.Release(requestId);
    }
}
