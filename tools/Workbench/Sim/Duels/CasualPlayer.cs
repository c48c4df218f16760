using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Pets;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>
/// A player who has come back every day for a while: his gear, practice, mount, pets and tunes, as "sim life" leaves them on some of its days.
/// </summary>
/// <param name="Hammers">What he forges at once: most of a month's pieces were replaced long ago.</param>
/// <param name="Practice">What practice adds to damage and to health, in percent.</param>
internal sealed record CasualPlayer(int Day, int Stages, int AnvilLevel, int Hammers, int Practice, int PetLevel, int Sheets, string Mount)
{
    public static readonly CasualPlayer[] All =
    [
        new(1, 53, 3, 170, 31, 18, 400, "mount_001"), new(7, 116, 15, 300, 155, 71, 4000, "mount_001"),
        new(14, 186, 19, 300, 370, 121, 8500, "mount_004"), new(30, 303, 26, 250, 1260, 229, 18000, "mount_004"),
    ];

    public static CasualPlayer On(int day) => Array.Find(All, player => player.Day == day) ?? throw new ArgumentOutOfRangeException(nameof(day), "Nobody was looked at on that day.");

    /// <summary>Brings him home in a game that has just been started.</summary>
    public void Come(FastGame game, int seed)
    {
        game.Program.RunUntil(static () => GameData.userData != null, frame: 0);
        GameData.userData!.userProgress!.isFirstGame = false;
        CampaignSystem.userdata.completedLevelCount = Stages;
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        if (!game.RunHome()) throw new InvalidOperationException("The game does not start.");
        Settle(game);
        GearSystem.userdata.forgeRarityLevel = AnvilLevel;
        GrowSystem.userdata.settledAttributeTotals = new GrowAttributeTotals(Practice, Practice, 0);
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, Hammers);
        ItemControl.GainItem(ItemConstant.TOKEN_SPELL, Sheets);
        SensiblePlayer.Visit();
        SensibleHabits.Learn();

        var random = new Random(seed);
        BattlePetData[] pets = [.. AllBattlePet.GetAll().Where(static pet => pet.rarity is Rarity.Common or Rarity.Uncommon)];
        random.Shuffle(pets);
        TakeAlong(pets.Take(GrowPetSystem.Instance.GetUnlockedPetSlotCount()));
        var ridden = UserMountInstance.Create(Mount);
        MountSystem.userdata.mountInstances.Add(ridden);
        MountSystem.Instance.TryEquipMount(ridden.instanceId);
        Settle(game);
    }

    /// <summary>Takes these pets along instead of those before, as well fed as his are on that day.</summary>
    public void TakeAlong(IEnumerable<BattlePetData> pets)
    {
        GrowPetSystem nest = GrowPetSystem.Instance;
        foreach (GrowPetEntry pet in nest.GetEquippedPets()) nest.TryUnequipPet(pet.userPet.instanceId);
        foreach (BattlePetData pet in pets)
        {
            if (!nest.TryAddPet(pet.PetId, out GrowPetEntry? owned)) throw new InvalidOperationException($"'{pet.PetId}' cannot be owned.");
            owned.userPet.level = PetLevel;
            nest.TryEquipPet(owned.userPet.instanceId);
        }
    }

    /// <summary>Takes another kind of weapon, as good as the one before.</summary>
    public static void Take(FastGame game, BattleWeaponCategory kind)
    {
        GearSystem gear = GearSystem.Instance;
        if (!gear.TryGetLoadoutEntry(GearTab.Unit, BattleGearType.Weapon, out GearStorageEntry? worn)) throw new InvalidOperationException("He has no weapon.");
        if (worn.gearData.weaponCategory == kind) return;
        UserGearArgs old = worn.userGear;
        BattleGearData row = AllBattleGear.GetByRarity(old.rarity).First(row => row.gearType == BattleGearType.Weapon && row.weaponCategory == kind);
        if (!gear.TryAcquireGear(row.Name, old.rarity, out UserGearArgs? weapon, new Random(1))) throw new InvalidOperationException($"'{row.Name}' cannot be had.");
        (weapon!.level, weapon.qualityPercent) = (old.level, old.qualityPercent);
        if (!gear.TryEquipGear(GearTab.Unit, weapon.instanceId)) throw new InvalidOperationException($"'{row.Name}' cannot be worn.");
        Settle(game);
    }

    /// <summary>The hero in the lobby changes his clothes; afterwards nothing moves there.</summary>
    private static void Settle(FastGame game)
    {
        for (int i = 0; i < 30; i++) game.Program.Runtime.Step(1 / 60f, draw: false);
        if (!game.Program.RunUntil(static () => BattleSystem.Instance is { CurrentWorldState: BattleWorldState.Preview, IsRefreshingHomePreview: false }))
            throw new InvalidOperationException("The hero never gets dressed.");
    }
}
