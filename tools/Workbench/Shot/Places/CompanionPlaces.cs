/*
 * Shows pets, eggs, summoning and mounts as somebody has them after some weeks.
 * CompanionStock.Fill gives items, pets and eggs to the player; GoToNest and GoToStable build on
 * it, open the page and return the system, through which most places then open their popup. The
 * order in the stock matters: Fill equips and locks pets by their position, and the egg places
 * rely on slot 0 being finished and slot 1 still hatching.
 */
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Whom somebody has around him after some weeks.</summary>
internal static class CompanionStock
{
    /// <summary>
    /// The first three are equipped and the fourth is locked, so moving a row changes who comes
    /// along. The last two repeat kinds from above at level 1, which gives the nest duplicates.
    /// </summary>
    private static readonly (string Pet, int Level)[] Pets =
    [
        ("leaf_rare", 14), ("fire_common", 21), ("water_uncommon", 9), ("wind_common", 18), ("leaf_common", 12), ("wind_uncommon", 1), ("water_common", 5), ("fire_uncommon", 1), ("leaf_uncommon", 1),
        ("fire_common", 1), ("leaf_common", 1),
    ];

    private static readonly (string Egg, int Count)[] Eggs = [("wind_epic", 1), ("water_uncommon", 2), ("fire_common", 2), ("leaf_common", 3), ("fire_rare", 1), ("leaf_uncommon", 1)];

    public static void Fill()
    {
        ItemControl.GainItem(ItemConstant.MAT_PET_FOOD, 1240);
        ItemControl.GainItem(ItemConstant.TOKEN_GACHA, 460);
        ItemControl.GainItem(ItemConstant.TOKEN_MOUNT, 260);
        GrowPetSystem system = GrowPetSystem.Instance;
        List<UserPetInstance> pets = [];
        // A pet that cannot be added is left out and the later ones move up; the positions used
        // below need at least four that succeed.
        foreach ((string name, int level) in Pets)
            if (system.TryAddPet($"pet_{name}_01", out GrowPetEntry? pet))
            {
                pet.userPet.level = level;
                pets.Add(pet.userPet);
            }
        foreach ((string name, int count) in Eggs) system.TryAddEgg("egg_" + name, count);
        pets[3].isLocked = true;
        system.TryEquipPet(pets[0].instanceId);
        system.TryEquipPet(pets[1].instanceId);
        system.TryEquipPet(pets[2].instanceId);
        // Both slots must be open before the second egg can go into slot 1.
        GrowPetSystem.userdata.unlockedEggSlotCount = 2;
        // The order makes the difference between the slots: the completion reaches the egg in slot
        // 0, and the one in slot 1 starts only afterwards, so it is still hatching.
        system.TryStartEggHatch("egg_leaf_uncommon", 0, out _);
        system.DebugCompleteEggHatches();
        system.TryStartEggHatch("egg_fire_rare", 1, out _);
        // Takes 4720 seconds, or 1 hour 18 minutes 40 seconds, off the wait in slot 1, so the egg
        // looks as if it had lain there for a while.
        GrowPetSystem.userdata.eggHatchTasks[1].finishTimestamp -= 4720;
        (GrowPetSystem.userdata.gachaLevel, GrowPetSystem.userdata.gachaExperience) = (16, 90);
    }

    /// <summary>
    /// Unlocks three mounts on top of the usual stock, equips the third and opens the stable. The
    /// system is returned so that MountInfoPlace can go on from there.
    /// </summary>
    public static MountSystem GoToStable(ShotGame game)
    {
        Fill();
        MountSystem system = MountSystem.Instance;
        foreach ((string id, int level, int parts) in ((string, int, int)[])[("001", 10, 0), ("002", 7, 20), ("003", 4, 8)])
        {
            if (!system.TryUnlockMount("mount_" + id)) throw new InvalidOperationException($"Mount {id} cannot be invited.");
            // Counts on the mount just unlocked being the last in the list of owned ones.
            system.GetOwnedMounts()[^1].userMount.level = level;
            // Mount 001 has 0 parts here and gets no shards at all.
            if (parts > 0) ItemControl.GainItem("item_shard_mount_" + id, parts);
            game.Wait(0.1f);
        }
        // Position 2 is mount 003, as the three were unlocked in that order.
        system.TryEquipMount(system.GetOwnedMounts()[2].userMount.instanceId);
        UIScreen.Open(UIMount.PageName);
        game.Wait(2);
        return system;
    }

    /// <param name="isEmpty">Nobody lives there yet.</param>
    public static GrowPetSystem GoToNest(ShotGame game, bool isEmpty = false)
    {
        // An empty nest also goes without the food and tokens of Fill, not just without pets.
        if (!isEmpty) Fill();
        GrowControl.Open(GrowViewType.Pet);
        game.Wait(2);
        return GrowPetSystem.Instance;
    }
}

/// <summary>"shot pet-tab empty": before the first egg.</summary>
internal sealed class PetTabPlace : IShotPlace
{
    public string Name => "pet-tab";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args) => CompanionStock.GoToNest(game, args.Contains("empty"));
}

/// <summary>"shot pet-info leaf_common": one that rests; with "free" there is a place for it; "shot pet-info fed": right after a biscuit.</summary>
internal sealed class PetInfoPlace : IShotPlace
{
    public string Name => "pet-info";

    public string? Popup => GrowPetSystem.PopupGrowPetInfoName;

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        GrowPetSystem system = CompanionStock.GoToNest(game);
        // Takes a pet out of the team, so the popup finds a free place.
        if (args.Contains("free")) system.TryUnequipPet();
        // Only a kind has an underscore, so "free" and "fed" are not mistaken for one. Without a
        // kind it is leaf_rare, the first pet of the stock, which is equipped.
        string kind = args.FirstOrDefault(word => word.Contains('_')) ?? "leaf_rare";
        // The kind has to be in the stock: "leaf_common" looks for pet_leaf_common_01, while an
        // unknown one finds nothing and ends in an exception.
        system.OpenPetInfo(system.GetOwnedPets().Find(pet => pet.petData.PetId == $"pet_{kind}_01")!.userPet.instanceId);
        game.Wait(1.5f);
        if (args.Contains("fed")) game.Tap("btn_feed");
    }
}

/// <summary>An egg that grows warm; "shot egg stock": one among the others; "shot egg hatching": its shell breaks; "shot egg pet": its pet.</summary>
internal sealed class EggPlace : IShotPlace
{
    public string Name => "egg";

    public string? Popup => GrowPetSystem.PopupGrowPetEggName;

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        GrowPetSystem system = CompanionStock.GoToNest(game);
        if (args.Contains("stock")) system.OpenEggHatch("egg_wind_epic");
        else system.OpenEggHatchSlot(args.Length > 0 ? 0 : 1);
        game.Wait(1);
        if (args.Contains("hatching") || args.Contains("pet")) game.Tap("btn_hatch");
        // "pet" taps the same button as "hatching" and then waits until the shell is out of the
        // way.
        if (args.Contains("pet")) game.Wait(3);
    }
}

/// <summary>
/// The finished egg in slot 0, before anybody taps to open it.
/// </summary>
internal sealed class EggReadyPlace : IShotPlace
{
    public string Name => "egg-ready";

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        CompanionStock.GoToNest(game).OpenEggHatchSlot(0);
        game.Wait(1);
    }
}

/// <summary>"shot summon chances": who may be inside; "shot summon draw --at 0.3,1,2": one is found.</summary>
internal sealed class SummonPlace : IShotPlace
{
    public string Name => "summon";

    public string[] Moments => ["chances", "draw"];

    /// <summary>
    /// A draw needs time until the find can be seen; the other views stand still sooner.
    /// </summary>
    public float BestMoment(string[] args) => args.Contains("draw") ? 3 : 0.5f;

    public string? Popup => GrowPetSystem.PopupGrowPetGachaName;

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        CompanionStock.GoToNest(game).OpenPetGacha();
        game.Wait(1);
        if (args.Contains("chances")) game.Press("btn_egg_water");
        if (args.Contains("draw")) game.Tap("btn_summon_x1");
    }
}

/// <summary>"shot pet-release bye --at 0.3,1": some leave.</summary>
internal sealed class PetReleasePlace : IShotPlace
{
    public string Name => "pet-release";

    public string? Popup => GrowPetSystem.PopupGrowPetReleaseName;

    public int Progress => 40;

    public void Go(ShotGame game, string[] args)
    {
        CompanionStock.GoToNest(game, args.Contains("empty")).OpenPetRelease();
        game.Wait(1);
        // Without pets there is nobody to choose, so the popup stays as it opened.
        if (args.Contains("empty")) return;
        // Chooses the common ones first; "bye" then sends off what is chosen.
        game.Press("btn_common");
        if (args.Contains("bye")) game.Tap("btn_release_now");
    }
}

/// <summary>"shot mount send --at 1,3": parts arrive.</summary>
internal sealed class MountPlace : IShotPlace
{
    public string Name => "mount";

    public int Progress => 80;

    public void Go(ShotGame game, string[] args)
    {
        CompanionStock.GoToStable(game);
        if (args.Contains("send")) game.Tap("btn_summon");
    }
}

/// <summary>"shot mount-info mount_001": another one; "mount_004": one that asks for stars.</summary>
internal sealed class MountInfoPlace : IShotPlace
{
    public string Name => "mount-info";

    public string? Popup => MountSystem.PopupMountInfo;

    public int Progress => 80;

    public void Go(ShotGame game, string[] args)
    {
        // The first word is used as the whole id. Without one it is mount_002, which is owned;
        // mount_004 is not among those that GoToStable unlocks.
        CompanionStock.GoToStable(game).OpenMountInfo(args.FirstOrDefault("mount_002"));
        game.Wait(1.5f);
    }
}
