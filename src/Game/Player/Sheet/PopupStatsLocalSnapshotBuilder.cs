/*
 * Collects the player's values from several game systems into one PopupStatsSnapshot, which the
 * stats popup then shows. Build asks the hero in the world for his strength, reads the profile,
 * and has AddPets, AddSpells and SumAffixes fill the lists. A system that does not exist is no
 * error: its list stays empty or its number falls back. The result is a picture of one moment, so
 * later changes need a new Build.
 */
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Player;

/// <summary>How strong the hero is who stands in the world.</summary>
public readonly record struct HeroStrength(float Damage, float Health, long Power);

/// <summary>Writes the player's own sheet.</summary>
public static class PopupStatsLocalSnapshotBuilder
{
    /// <summary>
    /// The popup has as many views for pets and for spells, and matches them to the items by index.
    /// </summary>
    private const int Places = 3;

    /// <summary>Asks the hero in the world; whoever keeps that world says how. Null while he does not stand there.</summary>
    public static Func<HeroStrength?>? AskHero { get; set; }

    public static PopupStatsSnapshot Build()
    {
        // Null when nobody has set AskHero or the hero is not there. Damage and health are then 0.
        HeroStrength? hero = AskHero?.Invoke();
        var snapshot = new PopupStatsSnapshot
        {
            displayName = ProfileSystem.GetDisplayUserName(),
            gender = ProfileSystem.userdata.userGender,
            avatarDynamic = ProfileSystem.userdata.avatarDynamic?.Clone() ?? new UserAvatarDynamicData(),
            damage = hero?.Damage ?? 0,
            health = hero?.Health ?? 0,
            totalPower = PowerSystem.TryGetInstance(out PowerSystem? power) ? power.totalPower : hero?.Power ?? 0,
            affixes = SumAffixes(),
            hero = PageHero.Dressed(armed: true),
        };
        // Without the system the list stays empty, and the popup shows open, empty places.
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? pets)) AddPets(snapshot.pets, pets);
        if (GrowSpellSystem.TryGetInstance(out GrowSpellSystem? spells)) AddSpells(snapshot.spells, spells);
        return snapshot;
    }

    /// <summary>
    /// Adds an item for each place, even a closed or empty one, so that an item's index is its
    /// place. With one pet and two open places the list holds a pet, an open place and a closed
    /// one.
    /// </summary>
    private static void AddPets(List<PopupStatsLoadoutItem> items, GrowPetSystem system)
    {
        List<GrowPetEntry> equipped = system.GetEquippedPets();
        for (int i = 0; i < Places; i++)
        {
            var item = new PopupStatsLoadoutItem { isUnlocked = system.IsPetSlotUnlocked(i) };
            // A pet in a closed place is not shown, nor is an entry without pet data; the item
            // then keeps its defaults.
            if (item.isUnlocked && i < equipped.Count && equipped[i] is { petData: { } pet } entry)
            {
                (item.icon, item.rarity, item.level) = (pet.Icon, pet.rarity, entry.userPet.level);
                (item.displayNameKey, item.fallbackName, item.figure) = (pet.unitData?.displayKey ?? "", pet.PetId, PetKit.DrawingOf(pet));
            }
            items.Add(item);
        }
    }

    /// <summary>
    /// Keeps one item for each place, as AddPets does. The popup tells a taken place by spellData,
    /// which stays null in an empty or closed one.
    /// </summary>
    private static void AddSpells(List<PopupStatsLoadoutItem> items, GrowSpellSystem system)
    {
        List<GrowSpellEntry> equipped = system.GetEquippedSpells();
        for (int i = 0; i < Places; i++)
        {
            var item = new PopupStatsLoadoutItem { isUnlocked = system.IsEquipSlotUnlocked(i) };
            if (item.isUnlocked && i < equipped.Count && equipped[i].BattleSpellData is { } tune)
                (item.icon, item.rarity, item.spellData, item.displayNameKey, item.fallbackName, item.level) = (tune.icon, tune.rarity, tune, tune.displayKey, tune.spellName, equipped[i].Level);
            items.Add(item);
        }
    }

    /// <summary>What gear and mount add beside their main values, summed.</summary>
    private static List<PopupStatsAffixItem> SumAffixes()
    {
        // Without the attribute table no row could be named, and without the gear system the
        // answer is empty too, whatever the mount adds.
        if (AllAttribute.dictByType == null || !GearSystem.TryGetInstance(out GearSystem? gear)) return [];
        // Sorted by attribute type, which gives the sheet its steady order.
        SortedDictionary<AttributeType, float> sums = [];
        foreach ((AttributeType type, float value) in gear.BuildBattleGearRuntimeSnapshot().attributes.UnitValues) sums[type] = value;
        // The mount's values go on top of the gear's: 0.05 from gear and 0.03 from the mount make
        // one row of 0.08. A type that gear lacks starts from 0.
        if (MountSystem.TryGetInstance(out MountSystem? mounts))
            foreach (UserAttributeValue affix in mounts.GetEquippedAttributeValues())
                if (affix.TryResolve(out AttributeData? data, out float value) && AttributeUtility.IsGearAffix(data!.attributeType))
                    sums[data.attributeType] = sums.GetValueOrDefault(data.attributeType) + value;
        // Gear's values were taken in unfiltered, so main values drop out here, as do sums of 0 or
        // less. The check against the table keeps the lookup in Select from throwing.
        return [.. sums.Where(static sum => sum.Value > 0 && AttributeUtility.IsGearAffix(sum.Key) && AllAttribute.dictByType.ContainsKey(sum.Key))
            .Select(static sum => new PopupStatsAffixItem(AllAttribute.dictByType[sum.Key], sum.Value))];
    }
}
