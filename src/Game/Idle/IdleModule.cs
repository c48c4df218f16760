using HammerHatch.Assets;

namespace HammerHatch.Idle;

/// <summary>What the watch fire brings while the player is away.</summary>
public sealed class IdleModule : GameModule
{
}
