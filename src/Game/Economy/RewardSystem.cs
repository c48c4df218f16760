using HammerHatch.Core;

namespace HammerHatch.Economy;

/// <summary>Grants rewards and shows them. It does neither yet.</summary>
public sealed partial class RewardSystem : Singleton<RewardSystem>
{
    public void Init()
    {
    }
}
