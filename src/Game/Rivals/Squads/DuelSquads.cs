using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Spells;

namespace HammerHatch.Rivals;

/// <summary>Whom the player is to meet.</summary>
/// <param name="Seed">What he is made from.</param>
/// <param name="Tier">How he compares with the player.</param>
/// <param name="PowerRatio">How strong he is altogether, the player's strength being 1.</param>
/// <param name="Display">His name and face.</param>
/// <param name="FallbackSquadId">The name of his side if he has to be a copy of the player.</param>
/// <param name="FallbackScale">How strong that copy is.</param>
public sealed record OpponentRequest(
    int Seed, BattleOpponentStrengthTier Tier, float PowerRatio, BattleParticipantDisplaySnapshot Display, string FallbackSquadId, float FallbackScale = 1);

/// <summary>Draws up both sides of a duel, for every mode in which one is fought.</summary>
public static class DuelSquads
{
    /// <summary>The player as he is now, with pets, tunes, mount and all that he has learned.</summary>
    public static BattlePlunderSquadSnapshot OfPlayer(string squadId, GearSystem gearSystem)
    {
        BattleGearRuntimeSnapshot gear = gearSystem.BuildBattleGearRuntimeSnapshot();
        if (MountSystem.TryGetInstance(out MountSystem? mounts)) gear.mountId = mounts.GetEquippedMount()?.battleMountName ?? "";
        GrowAttributeTotals growth = GrowSystem.TryGetInstance(out GrowSystem? grow) ? grow.GetAttributeTotals() : default;
        BattlePetLoadoutSnapshot pets = GrowPetSystem.TryGetInstance(out GrowPetSystem? nest) ? nest.BuildBattleLoadoutSnapshot() : BattlePetLoadoutSnapshot.Empty;
        UIProfileArgs profile = ProfileSystem.CreateUIArgs();
        return new(
            squadId, new(gear, growth.damage, growth.health, 1, 1), pets, GrowSpellSystem.ResolveBattleLoadout(),
            new(ProfileSystem.GetDisplayUserName(), profile.avatarDynamic, profile.userGender));
    }

    /// <summary>Somebody who suits the player; where the tables do not allow one, somebody who has just what the player has.</summary>
    public static BattlePlunderSquadSnapshot OfOpponent(OpponentRequest wanted, BattlePlunderSquadSnapshot player, GearSystem gearSystem, PlunderConfig config)
    {
        BattlePlunderHeroSnapshot local = player.Hero!;
        if (PlunderOpponentGenerator.TryGenerate(
                wanted.Seed, gearSystem, local.GearSnapshot, local.GrowthDamage, local.GrowthHealth, player.Pets, config, wanted.Tier, wanted.PowerRatio,
                out PlunderOpponentGenerationResult? made))
            return new(made.Squad!.SquadId, made.Squad.Hero!.ScaleBy(GameRandom.Between(1 - config.duelForm, 1 + config.duelForm)), made.Squad.Pets, made.Squad.Spells, wanted.Display);

        float scale = wanted.FallbackScale;
        return new(
            wanted.FallbackSquadId,
            new(PlunderOpponentGenerator.CreateFallbackGearSnapshot(local.GearSnapshot, wanted.Seed, wanted.Tier), local.GrowthDamage, local.GrowthHealth,
                config.opponentHeroDamageMultiplier * scale, config.opponentHeroHealthMultiplier * scale),
            BattlePlunderSnapshotUtility.ScalePetLoadout(player.Pets, config.opponentPetDamageMultiplier * scale, config.opponentPetHealthMultiplier * scale),
            player.Spells, wanted.Display);
    }
}
