namespace HammerHatch.Pets;

/// <summary>The player's pets and eggs. There are none yet.</summary>
public sealed partial class GrowPetSystem : Singleton<GrowPetSystem>
{
    public void Init()
    {
    }

    /// <summary>Whether the egg that comes with the nest can be given. There is no nest to open yet.</summary>
    public bool CanGrantFeatureUnlockEgg() => false;

    /// <param name="reward">The egg; null where it was given before.</param>
    public bool TryGrantFeatureUnlockEgg(out PetEggRewardArgs? reward)
    {
        reward = null;
        return false;
    }

    public void NotifyFeatureUnlockEggGranted(PetEggRewardArgs? reward)
    {
    }
}
