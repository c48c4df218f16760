using HammerHatch.Core;

namespace HammerHatch.Battle.Presentation;

/// <summary>Shows how a battle ended. It shows nothing yet.</summary>
public sealed partial class EndSystem : Singleton<EndSystem>
{
    public void Init()
    {
    }
}
