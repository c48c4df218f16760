using HammerHatch.Core;

namespace HammerHatch.Modes;

/// <summary>The ladder of the arena. It is not there yet.</summary>
public sealed partial class ArenaSystem : Singleton<ArenaSystem>
{
    public void Init()
    {
    }
}
