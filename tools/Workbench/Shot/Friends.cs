/*
 * Gives the player three pets, each with a chosen trick, and a mount if one is named. Join waits
 * for the preview world, lets Own change the player's data and then waits until the pets have
 * appeared; Own can also be called by itself, without any waiting.
 */
using HammerHatch.Battle;
using HammerHatch.Mounts;
using HammerHatch.Pets;

namespace HammerHatch.Workbench.Shot;

/// <summary>Three pets and a mount for the player of a picture.</summary>
internal static class Friends
{
    private static readonly (string Pet, string Trick)[] Pets =
        [("pet_fire_common_01", "pet_skill_look_at_me"), ("pet_leaf_common_01", "pet_skill_hum"), ("pet_wind_common_01", "pet_skill_hard_shell")];

    /// <param name="mount">Which mount; null to stay on foot.</param>
    public static void Join(ShotGame game, string? mount)
    {
        game.Until(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview, "the land lies behind the lobby");
        Own(mount);
        // The number of pets alone is not enough: the preview may still be refreshing when it is
        // reached.
        game.Until(() => BattlePetControl.CurrentPets.Count == Pets.Length && !BattleSystem.Instance.IsRefreshingHomePreview, "the friends are there");
        game.Wait(2);
    }

    /// <summary>Gives them to the player, who takes them along.</summary>
    public static void Own(string? mount)
    {
        GrowPetSystem nest = GrowPetSystem.Instance;
        foreach ((string pet, string trick) in Pets)
        {
            if (!nest.TryAddPet(pet, out GrowPetEntry? owned)) throw new InvalidOperationException($"'{pet}' cannot be owned.");
            // Level and trick are set before the pet is equipped, so it comes along with them.
            owned.userPet.level = 60;
            owned.userPet.activeSkillId = trick;
            owned.userPet.hasFixedSkillLoadout = true;
            nest.TryEquipPet(owned.userPet.instanceId);
        }
        if (mount != null)
        {
            var ridden = UserMountInstance.Create(mount);
            // The mount is put straight into the player's list, without unlocking, and must be
            // there before it is equipped by its id.
            MountSystem.userdata.mountInstances.Add(ridden);
            MountSystem.Instance.TryEquipMount(ridden.instanceId);
        }
    }
}
