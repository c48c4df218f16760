using HammerHatch.Core;

namespace HammerHatch.Battle.Presentation;

/// <summary>The ground on which battles take place. It is bare yet.</summary>
public sealed partial class MapControl : Singleton<MapControl>
{
    public void Init()
    {
    }
}
