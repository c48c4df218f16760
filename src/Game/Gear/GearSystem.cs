using HammerHatch.Core;
using HammerHatch.Economy;

namespace HammerHatch.Gear;

/// <summary>The player's gear. There is none yet.</summary>
public sealed partial class GearSystem : Singleton<GearSystem>
{
    public Task Init() => Task.CompletedTask;

    /// <summary>Takes in rewards, all or none. Nothing can be kept yet.</summary>
    public bool TryAcquireGears(IReadOnlyList<GearRewardArgs>? rewards, out List<UserGearArgs> acquiredGears, bool notifyChanges)
    {
        acquiredGears = [];
        return rewards is { Count: 0 };
    }

    /// <summary>Tells the game about new pieces.</summary>
    public void NotifyAcquiredGears(IReadOnlyList<UserGearArgs?>? acquiredGears, bool triggerSaveAction)
    {
    }

    /// <summary>Whether the player still has to make the first pieces before leaving the anvil.</summary>
    public static bool IsStarterForgeNavigationLocked() => false;

    /// <summary>Says why the anvil cannot be left.</summary>
    public static void ShowStarterForgeNavigationLockedFeedback()
    {
    }
}
