/*
 * Loads the player prefab, shows it in the showcase slot, dresses it in the current battle gear
 * and then poses it. Each request takes a new number from playerShowcaseRequestId, and after each
 * wait the work stops if a newer request has begun or the popup is gone or inactive.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Gear;

// The hero above the cards, in what he wears now.
public sealed partial class PopupGearComparison
{
    public const string PlayerPrefabName = "player";

    private Template? playerShowcasePrefab;

    /// <summary>Of several requests only the newest shows anything.</summary>
    private int playerShowcaseRequestId;

    /// <summary>
    /// Starts the work without waiting for it; an exception ends up in the log under the given
    /// text.
    /// </summary>
    private void StartPlayerShowcase(string failure, bool isHappy = false) =>
        RefreshPlayerShowcaseAsync(isHappy).Forget(exception => GLog.LogError("=== PopupGearComparison: " + failure + " ===\n" + exception));

    private async Task RefreshPlayerShowcaseAsync(bool isHappy)
    {
        int request = ++playerShowcaseRequestId;
        // The prefab is kept for later calls; a failed load leaves null, so the next request tries
        // again.
        playerShowcasePrefab ??= await GameAsset.GetPrefabAsync(PlayerPrefabName);
        if (!IsCurrent()) return;
        if (playerShowcasePrefab == null)
        {
            GLog.LogError("=== PopupGearComparison: player prefab not found - " + PlayerPrefabName + " ===");
            return;
        }
        if (playerShowcaseSlot.ShowAndGetObject(playerShowcasePrefab) is not { } shown)
        {
            GLog.LogError("=== PopupGearComparison: player showcase object creation failed ===");
            return;
        }
        if (!GearSystem.TryGetInstance(out GearSystem? system) || HeroStage.Current is not { } stage) return;
        await stage.DressAsync(shown, system.BuildBattleGearRuntimeSnapshot());
        // Dressing may outlast the shown object, so that is checked too before the pose.
        if (IsCurrent() && shown.Exists()) stage.Pose(shown, isHappy);

        bool IsCurrent() => request == playerShowcaseRequestId && this.Exists() && IsActiveAndEnabled;
    }
}
