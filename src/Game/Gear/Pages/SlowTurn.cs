using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Gear;

/// <summary>Turns all the time, also in a pause.</summary>
internal sealed class SlowTurn : Component, IFrameUpdate
{
    /// <summary>Degrees a second.</summary>
    public float Speed { get; init; } = 12;

    public void FrameUpdate() => Transform.LocalRotation += Speed * Time.UnscaledDelta;
}
