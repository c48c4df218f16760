using System.Globalization;
using HammerHatch.Gear;

namespace HammerHatch.Workbench.Sim;

/// <summary>Somebody who does at home what helps: forges with every hammer, wears what is better, sells the rest and lets the anvil learn.</summary>
internal static class SensiblePlayer
{
    /// <summary>Does all that can be done now, and says what came of it; "" for nothing.</summary>
    public static string Visit()
    {
        GearSystem gear = GearSystem.Instance;
        int forged = 0, better = 0;
        while (gear.CanOpenForge() && gear.TryForgeRandomGear(out UserGearArgs? piece) && gear.TryGetPendingForgeOffer(piece.instanceId, out GearStorageEntry? offer, out GearOfferDecisionMode mode))
        {
            forged++;
            if (mode != GearOfferDecisionMode.EquipOnly && !gear.ShouldShowGearUp(GearTab.Unit, offer))
            {
                if (!gear.TrySellPendingForgeOffer(piece.instanceId, out _)) break;
                continue;
            }
            if (!gear.TryAcceptPendingForgeOffer(piece.instanceId, out ForgeDecisionResult? worn)) break;
            better++;
            if (worn.ReplacedGearInstanceId.Length > 0) gear.TrySellStoredGear(worn.ReplacedGearInstanceId, out _);
        }
        if (gear.GetForgeRaritySnapshot().IsReadyToConfirm) gear.TryConfirmForgeRarityUpgrade();
        if (gear.CanUpgradeForgeRarity()) gear.TryStartForgeRarityUpgrade();
        if (gear.GetForgeRaritySnapshot().IsReadyToConfirm) gear.TryConfirmForgeRarityUpgrade();
        return forged == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"forged {forged}, {better} better; wears {Worth(gear)}, anvil level {gear.GetForgeRaritySnapshot().Level}");
    }

    private static int Worth(GearSystem gear) => GearSystem.SupportedForgeGearTypes.Sum(type =>
        gear.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? entry) && GearFormula.TryCalculatePower(entry.gearData, entry.userGear, out int power) ? power : 0);
}
