using HammerHatch.Mounts;

namespace HammerHatch.Battle;

/// <summary>A mount in the world. It takes no rider yet.</summary>
public class BattleMount : Component
{
    public void Init(BattleMountData data)
    {
    }

    /// <summary>Puts a rider on its back; false where it cannot carry him.</summary>
    public bool BindRider(Transform? target) => false;

    /// <summary>Lets the rider down.</summary>
    /// <param name="resetLocalPose">Puts him where he stood before.</param>
    public void UnbindRider(bool resetLocalPose)
    {
    }

    /// <summary>Shows its name for a moment.</summary>
    public void ShowDebugName(BattleMountData data)
    {
    }
}
