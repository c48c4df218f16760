/*
 * Equips a ring, a pet and a spell, opens the stats popup from the gear tab and compares it with
 * the hero standing in the world. The start data supplies the spell, while ring and pet go through
 * their systems, so the sheet has to gather from several sources.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;
using HammerHatch.Spells;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Player;

public sealed class StatSheetTests
{
    [Fact]
    public void The_sheet_tells_what_the_hero_in_the_world_is_made_of()
    {
        using var home = new HomeGame(completedLevels: 24, () =>
        {
            CampaignSystem.userdata.hasCompletedFirstDefeat = true;
            GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
            GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
            GrowSpellSystem.SetUserData(new UserSpell { ownedSpells = [new() { spellName = "battle_spell_0001", level = 4 }], equippedSpellNames = ["battle_spell_0001"] });
        });
        UserGearArgs ring = GearSystem.userdata.storage.AddGear("battle_gear_ring_0001", Rarity.Uncommon, 100, null)!;
        // The attributes are replaced before the ring is put on, so that its affix is known: the
        // fraction 0.05 appears as "5% Crit chance".
        ring.attributes = [new UserAttributeValue { attributeName = "attribute_crit_rate", value = 0.05f }];
        Assert.True(GearSystem.Instance.TryEquipGear(GearTab.Unit, ring.instanceId));
        // The && also guards the pet, which is read only after TryAddPet has succeeded.
        Assert.True(GrowPetSystem.Instance.TryAddPet("pet_leaf_common_01", out GrowPetEntry? pet) && GrowPetSystem.Instance.TryEquipPet(pet.userPet.instanceId));
        home.Tap("tab_gear", 60);
        home.Tap("btn_stats/button", 90);

        UnitBase hero = BattleUnitControl.PlayerUnit!;
        // The expected numbers come from the living unit and not from constants, so changes to the
        // balance do not break the test.
        Assert.Equal((UtilityNumberFormatter.FormatAbility(hero.Damage), UtilityNumberFormatter.FormatAbility(hero.MaxHealth)), (home.TextOf("damage/text"), home.TextOf("health/text")));
        PopupStats sheet = home.Hand.Find(PopupStatsControl.PopupName).Get<PopupStats>()!;
        // Three places for pets: the first shows the new pet at level 1, the empty ones show no
        // text.
        Assert.Equal(["Lv. 1", "", ""], sheet.Pets.Select(place => place.Cell.Level.Text));
        // Only one spell is equipped, so the first disc is shown and the second is hidden.
        Assert.Equal([true, false], sheet.Spells.Take(2).Select(slot => slot.Disc.Object.Active));
        Assert.Equal("5% Crit chance", sheet.Affixes.CellOf(0)!.Text.Text);
        Assert.False(home.Shows("no_spells"));
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(60);
        Assert.False(PopupControl.HasActivePopup);
        Assert.Empty(home.Game.TakeComplaints());
    }
}
