/*
 * Runs the popup for a single pet, known by the id that OnOpen takes from its arguments and
 * OnClosed empties. Buttons ask the pet system for a change, and the popup closes after a change
 * to the formation. A change of level comes back as an event, upon which Show reads a new snapshot
 * and writes everything from it, with numbers counting up. Refresh takes the same path but sets
 * the numbers at once.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>Gets to know one pet: what it is worth, what it can do. It is fed, sent into the fight and protected here. The other file builds the popup.</summary>
public sealed partial class PopupGrowPetInfo : PopupBase<PopupGrowPetInfoArgs>
{
    private string currentInstanceId = "";

    /// <summary>
    /// Looked up at each use. Null without an id as well as without a pet system, so callers have
    /// one case to check.
    /// </summary>
    private GrowPetSystem? System => currentInstanceId.Length > 0 && GrowPetSystem.TryGetInstance(out GrowPetSystem? system) ? system : null;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        currentInstanceId = (args as PopupGrowPetInfoArgs)?.instanceId ?? "";
        // Compared with true because the answer is null when there is no system; that and an
        // unknown pet both end here.
        if (System?.TryGetPetInfo(currentInstanceId, out GrowPetInfoSnapshot? pet) != true)
        {
            GLog.LogError("=== PopupGrowPetInfo: invalid pet info data ===");
            Close();
            return;
        }
        Listen<PetLevelChangedArgs>(EventNamePet.EVENT_PET_LEVEL_CHANGED, changed =>
        {
            // The event names its pet, and levels of others do not concern this popup.
            if (changed.instanceId == currentInstanceId) Show(isGrowing: true);
        });
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, changed =>
        {
            // Food can come or go while the popup is open, and only the price depends on it.
            if (changed?.itemName == ItemConstant.MAT_PET_FOOD) RefreshUpgradeCost();
        });
        // Done here and not in Show, so that the triangle grows once at opening and not again with
        // every level.
        Radar.SetAttributes(pet!.baseDamageNormalized, pet.baseHealthNormalized, pet.baseAttackSpeedNormalized);
        AudioManager.PlayEffect(pet.entry.petData.sfxFeature?.Name, AudioSFXChannel.UI);
    }

    public override void OnClosed()
    {
        // From here on System is null, so a late click or refresh no longer reaches the pet.
        currentInstanceId = "";
        base.OnClosed();
    }

    public override void Refresh() => Show(isGrowing: false);

    /// <summary>Feeds it up to its next level; answers whether there is food for another one.</summary>
    public bool OnButtonUpgrade()
    {
        // Without a system or with a refused upgrade nothing is played, and the answer is false.
        if (Need() is not { } system || !system.TryUpgradePetOneLevel(currentInstanceId, out _, out _)) return false;
        // Its new values are shown by now.
        PlayFed();
        if (system.TryGetPet(currentInstanceId, out GrowPetEntry? pet)) AudioManager.PlayEffect(pet.petData.sfxHappy?.Name, AudioSFXChannel.UI);
        return system.CanUpgradePetLevel(currentInstanceId);
    }

    /// <summary>Sends it into the fight, or lets it rest.</summary>
    public void OnButtonFormation()
    {
        if (Need() is not { } system) return;
        if (system.IsPetEquipped(currentInstanceId)) OnButtonUnequip(system);
        else OnButtonEquip(system);
    }

    public void OnButtonToggleLock()
    {
        // The lock is drawn from the state that the system reports back, not from a guess at its
        // opposite.
        if (System?.TryTogglePetLocked(currentInstanceId, out bool isLocked) == true) ShowLock(isLocked);
        else GLog.LogError("=== PopupGrowPetInfo: toggle pet lock failed, instanceId=" + currentInstanceId + " ===");
    }

    private void OnButtonEquip(GrowPetSystem system)
    {
        // The last free place may have gone since the buttons were drawn. That is no error, so
        // they are only brought up to date.
        if (!system.CanEquipPet(currentInstanceId)) RefreshFormation(system);
        else if (system.TryEquipPet(currentInstanceId)) OnClose();
        else GLog.LogError("=== PopupGrowPetInfo: equip pet failed after validation, instanceId=" + currentInstanceId + " ===");
    }

    private void OnButtonUnequip(GrowPetSystem system)
    {
        if (system.TryUnequipPet(currentInstanceId)) OnClose();
        else GLog.LogError("=== PopupGrowPetInfo: unequip pet failed, instanceId=" + currentInstanceId + " ===");
    }

    /// <summary>
    /// For actions of the player, where a missing system is worth a log entry; Show and
    /// RefreshUpgradeCost pass over it in silence.
    /// </summary>
    private GrowPetSystem? Need()
    {
        if (System is { } system) return system;
        GLog.LogError("=== PopupGrowPetInfo: pet system is unavailable, instanceId=" + currentInstanceId + " ===");
        return null;
    }

    /// <param name="isGrowing">Values count up to what they are now.</param>
    private void Show(bool isGrowing)
    {
        // Leaves the popup as it is when there is no pet to read.
        if (System is not { } system || !system.TryGetPetInfo(currentInstanceId, out GrowPetInfoSnapshot? pet)) return;
        ShowPet(pet);
        ShowValue(Power, pet.power);
        ShowValue(Damage, pet.damage);
        ShowValue(Health, pet.health);
        ShowValue(AttackSpeed, pet.attacksPerSecond);
        RefreshUpgradeCost();
        RefreshFormation(system);
        ShowLock(pet.isLocked);

        void ShowValue(CountingNumber number, double value)
        {
            if (isGrowing) number.CountTo(value);
            else number.Set(value);
        }
    }

    private void RefreshUpgradeCost()
    {
        // Start at 0 because the call below is skipped without a system. This local counts food
        // that is lacking and hides the field of the same name, which is a height.
        int food = 0, missing = 0;
        System?.TryGetPetUpgradeCost(currentInstanceId, out food, out missing);
        FeedPrice.Show(UtilityNumberFormatter.FormatAbility(food), missing == 0);
    }

    /// <summary>One decimal: whole numbers would read the same for most rarities.</summary>
    private static string GrowthOf(GrowPetInfoSnapshot pet) => pet.growthRate.ToString("0.#", CultureInfo.InvariantCulture);
}
