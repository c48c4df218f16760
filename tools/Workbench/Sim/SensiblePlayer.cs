using System.Globalization;
using HammerHatch.Gear;

namespace HammerHatch.Workbench.Sim;

/// <summary>Somebody who does at home what helps: forges with every hammer, wears what is better, merges or sells the rest and lets the anvil learn.</summary>
internal static class SensiblePlayer
{
    /// <summary>Does all that can be done now, and says what came of it; "" for nothing.</summary>
    /// <param name="isMerging">Else he sells all that he does not wear.</param>
    public static string Visit(bool isMerging = true)
    {
        GearSystem gear = GearSystem.Instance;
        int forged = 0, better = 0;
        while (gear.CanOpenForge() && gear.TryForgeRandomGear(out UserGearArgs? piece) && gear.TryGetPendingForgeOffer(piece.instanceId, out GearStorageEntry? offer, out GearOfferDecisionMode mode))
        {
            forged++;
            GearAdvice advice = mode == GearOfferDecisionMode.EquipOnly ? GearAdvice.Wear : gear.Advise(offer);
            if (advice == GearAdvice.Keep && isMerging)
            {
                if (!gear.TryKeepPendingForgeOffer(piece.instanceId)) break;
            }
            else if (advice != GearAdvice.Wear)
            {
                if (!gear.TrySellPendingForgeOffer(piece.instanceId, out _)) break;
            }
            else
            {
                if (!gear.TryAcceptPendingForgeOffer(piece.instanceId, out _)) break;
                better++;
            }
            better += TidyBag(gear, isMerging);
        }
        if (gear.GetForgeRaritySnapshot().IsReadyToConfirm) gear.TryConfirmForgeRarityUpgrade();
        if (gear.CanUpgradeForgeRarity()) gear.TryStartForgeRarityUpgrade();
        if (gear.GetForgeRaritySnapshot().IsReadyToConfirm) gear.TryConfirmForgeRarityUpgrade();
        return forged == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"forged {forged}, {better} better; wears {Worth(gear)}, anvil level {gear.GetForgeRaritySnapshot().Level}");
    }

    /// <summary>Makes one of five, wears what is better, and sells what helps no more.</summary>
    /// <returns>How many merged pieces he wears.</returns>
    private static int TidyBag(GearSystem gear, bool isMerging)
    {
        int worn = 0;
        while (isMerging && gear.PickFive(gear.GetStorageEntries(GearTab.Unit)) is { Count: > 0 } five
            && gear.TryMergeGears([.. five.Select(static piece => piece.userGear.instanceId)], out UserGearArgs? merged, null))
        {
            if (gear.Advise(gear.GetStorageEntries(GearTab.Unit).First(piece => piece.userGear == merged)) == GearAdvice.Wear && gear.TryEquipGear(GearTab.Unit, merged!.instanceId)) worn++;
        }
        foreach (GearStorageEntry piece in gear.GetStorageEntries(GearTab.Unit))
            if (!isMerging || gear.Advise(piece) == GearAdvice.Sell) gear.TrySellStoredGear(piece.userGear.instanceId, out _);
        return worn;
    }

    private static int Worth(GearSystem gear) => GearSystem.SupportedForgeGearTypes.Sum(type =>
        gear.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? entry) && GearFormula.TryCalculatePower(entry.gearData, entry.userGear, out int power) ? power : 0);
}
