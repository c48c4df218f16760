using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Gear;

// The hero above the cards, in what he wears now.
public sealed partial class PopupGearComparison
{
    public const string PlayerPrefabName = "player";

    private Template? playerShowcasePrefab;

    /// <summary>Of several requests only the newest shows anything.</summary>
    private int playerShowcaseRequestId;

    private void StartPlayerShowcase(string failure, bool isHappy = false) =>
        RefreshPlayerShowcaseAsync(isHappy).Forget(exception => GLog.LogError("=== PopupGearComparison: " + failure + " ===\n" + exception));

    private async Task RefreshPlayerShowcaseAsync(bool isHappy)
    {
        int request = ++playerShowcaseRequestId;
        playerShowcasePrefab ??= await GameAsset.GetPrefabAsync(PlayerPrefabName);
        if (!IsCurrent()) return;
        if (playerShowcasePrefab == null)
        {
            GLog.LogError("=== PopupGearComparison: player prefab not found - " + PlayerPrefabName + " ===");
            return;
        }
        if (playerShowcaseSlot!.ShowAndGetObject(playerShowcasePrefab) is not { } shown)
        {
            GLog.LogError("=== PopupGearComparison: player showcase object creation failed ===");
            return;
        }
        if (!GearSystem.TryGetInstance(out GearSystem? system)) return;
        await BattleUnitControl.ApplyPlayerGearVisualsAsync(shown.Transform, system.BuildBattleGearRuntimeSnapshot());
        if (!IsCurrent() || !shown.Exists() || shown.Get<UnitObjectPlayer>() is not { } hero) return;
        hero.PlayShowcaseIdle();
        if (isHappy) hero.PlayShowcaseHappy();

        bool IsCurrent() => request == playerShowcaseRequestId && this.Exists() && IsActiveAndEnabled;
    }
}
