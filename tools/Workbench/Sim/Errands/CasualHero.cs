using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Errands;

/// <summary>Who the casual player is on a day: how far down the road, how strong, and with which pets.</summary>
internal sealed record CasualHero(int Stage, float Power, int PetLevel)
{
    private static readonly (int Day, CasualHero Hero)[] Days =
    [
        (1, new(57, 16, 20)), (2, new(61, 23, 25)), (3, new(76, 38, 36)), (5, new(94, 68, 51)), (7, new(116, 106, 64)),
        (10, new(154, 267, 84)), (14, new(183, 470, 108)), (21, new(251, 1010, 149)), (30, new(307, 1920, 197)),
    ];

    private static readonly string[] Pets = ["pet_leaf_common_01", "pet_water_common_01", "pet_fire_common_01"];

    public static CasualHero On(int day)
    {
        (int Day, CasualHero Hero) from = Days.Last(entry => entry.Day <= Math.Max(1, day)), to = Days.FirstOrDefault(entry => entry.Day >= day, from);
        if (to.Day == from.Day) return from.Hero;
        float way = (float)(day - from.Day) / (to.Day - from.Day);
        return new((int)float.Lerp(from.Hero.Stage, to.Hero.Stage, way), float.Lerp(from.Hero.Power, to.Hero.Power, way), (int)float.Lerp(from.Hero.PetLevel, to.Hero.PetLevel, way));
    }

    /// <summary>Puts him where he stands on the road, with as many pets as may come along there.</summary>
    public void Appear()
    {
        CampaignSystem.userdata.completedLevelCount = Stage;
        GrowPetSystem nest = GrowPetSystem.Instance;
        foreach (string pet in Pets)
        {
            UserPetInstance? own = GrowPetSystem.userdata.petInstances.Find(instance => instance.petId == pet);
            if (own == null && nest.TryAddPet(pet, out GrowPetEntry? added)) own = added.userPet;
            own!.level = PetLevel;
            nest.TryEquipPet(own.instanceId);
        }
    }

    /// <summary>Makes the naked hero of a fight as strong as he is.</summary>
    public void Strengthen()
    {
        UnitBase hero = BattleUnitControl.PlayerUnit!;
        hero.RuntimeData!.attributes!.Modify(AttributeType.Health, Power, AttributeModifierOp.Multiply);
        hero.RuntimeData.attributes.Modify(AttributeType.Damage, Power, AttributeModifierOp.Multiply);
        hero.InitHealth(hero.RuntimeData.GetAttribute(AttributeType.Health), -1);
    }
}
