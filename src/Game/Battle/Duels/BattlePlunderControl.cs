using System.Globalization;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Rivals;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>How a duel ended.</summary>
public enum BattlePlunderRunState
{
    Aborted = 0,
    Victory = 1,
    Defeat = 2,
}

/// <summary>
/// Fights duels: the player's hero with pets and tunes against somebody else's. The other side is made from a snapshot, and it goes
/// as a whole where a part of it cannot come.
/// </summary>
public static class BattlePlunderControl
{
    private static readonly List<UnitBase> opponentPets = [];
    private static readonly List<BattlePetBrain> opponentPetBrains = [];
    private static BattlePlunderMatchSnapshot? currentMatch;

    /// <summary>The opposing hero; null where nobody duels.</summary>
    public static UnitBase? OpponentHero { get; private set; }

    /// <summary>Brings the other side to the battlefield; false where that cannot be done.</summary>
    /// <param name="matchSnapshot">Both sides.</param>
    /// <param name="levelData">Where they fight.</param>
    /// <param name="isRequestActive">Whether the duel is still wanted; null for always.</param>
    public static async Task<bool> PrepareAsync(BattlePlunderMatchSnapshot? matchSnapshot, LevelData? levelData, Func<bool>? isRequestActive)
    {
        ForgetOpponent();
        if (matchSnapshot is not { IsValid: true, OpponentSquad: { } squad } || levelData == null || !IsWanted(isRequestActive))
        {
            GLog.LogError("=== BattlePlunderControl: Plunder 准备参数无效 ===");
            return false;
        }
        if (BattleUnitControl.PlayerUnit is not { IsAlive: true, RootTransform: { } root } player || !player.Exists())
        {
            GLog.LogError("=== BattlePlunderControl: 本方英雄无效 ===");
            return false;
        }
        currentMatch = matchSnapshot.Clone();
        var place = new Vector2(root.LocalPosition.X, root.LocalPosition.Y) + matchSnapshot.OpponentSpawnOffset;
        place = BattlefieldControl.ClampLocalPosition(place, player.BodyRadius);
        OpponentHero = await BattleUnitControl.CreatePlunderHeroUnit(squad.Hero, new Vector3(place, 0), squad.Display ?? new BattleParticipantDisplaySnapshot(null, null, UserGender.None));
        if (IsWanted(isRequestActive) && OpponentHero is { } hero && await CreatePetsAsync(hero, squad.Pets, isRequestActive))
        {
            // There is no way to a duel on which the player's pets could find their places, and his hero would stand alone.
            BattlePetControl.RestoreCombatFormation();
            BattlePetControl.TakePlaces();
            BattlefieldFlowControl.Prepare();
            if (BattlefieldFlowControl.PlanSingleBattlefield(0)) return true;
        }
        DestroyOpponent();
        return false;
    }

    /// <summary>Runs the duel to its end. Where both heroes fall at once, and when time is up, it is lost.</summary>
    public static async Task<BattlePlunderRunState> RunAsync(Func<bool>? isBattleActive)
    {
        UnitBase? player = BattleUnitControl.PlayerUnit;
        if (currentMatch is not { } match || !player.Exists() || !OpponentHero.Exists() || !IsWanted(isBattleActive)) return BattlePlunderRunState.Aborted;
        if (!await BattlefieldFlowControl.ActivateSingleBattlefieldAsync(0, isBattleActive, CancellationToken.None) || !IsWanted(isBattleActive))
            return BattlePlunderRunState.Aborted;

        UnitBase opponent = OpponentHero;
        try
        {
            BattleSpellSystem.BeginCompetitive(player);
            BattleOpponentSpellSystem.Begin(opponent);
            BattlePetControl.BeginWaveCombat();
            foreach (BattlePetBrain brain in opponentPetBrains) brain.BeginWaveCombat();

            // Seconds that the player has seen pass: none of a pause, and none of a window that was put away.
            for (double seconds = 0; ; seconds += Time.Scale > 0 ? Time.UnscaledDelta : 0)
            {
                if (!IsWanted(isBattleActive)) return BattlePlunderRunState.Aborted;
                if (IsBeaten(player)) return BattlePlunderRunState.Defeat;
                if (IsBeaten(opponent)) return BattlePlunderRunState.Victory;
                if (seconds >= match.MaxDurationSeconds) return BattlePlunderRunState.Defeat;
                await Wait.NextFrame();
            }
        }
        finally { StopCombat(); }
    }

    /// <summary>Stops both sides and forgets the other one; its bodies go with all others.</summary>
    public static void Clear()
    {
        StopCombat();
        ForgetOpponent();
    }

    private static async Task<bool> CreatePetsAsync(UnitBase hero, BattlePetLoadoutSnapshot loadout, Func<bool>? isRequestActive)
    {
        if (!BattlePetControl.TryValidateLoadout(loadout, out string error))
        {
            GLog.LogError("=== BattlePlunderControl: 对手宠物编队无效 - " + error + " ===");
            return false;
        }
        for (int i = 0; i < loadout.Count; i++)
        {
            BattlePetLoadoutEntry entry = loadout.Entries[i];
            Vector2 offset = BattlePetControl.GetFormationOffset(i, UnitCamp.Enemy), place = BattlePetControl.ResolveFormationPosition(hero, null, offset);
            if (BattleSceneContext.UnitRoot is { } units) place = units.ToLocal(place);
            string id = string.Create(CultureInfo.InvariantCulture, $"plunder_opponent_{entry.PetData!.PetId}_{i + 1}");
            UnitBase? pet = await BattleUnitControl.CreateUnit(id, entry.PetData.unitData, UnitCamp.Enemy, new Vector3(place, 0),
                data => BattlePetControl.ApplyEntryValues(data, entry), UnitRole.Pet);
            if (pet != null) opponentPets.Add(pet);
            if (pet == null || !IsWanted(isRequestActive)) return false;
            pet.SetBattleFacingDirection(-1);
            opponentPetBrains.Add(BattlePetControl.Accompany(pet, hero, entry, offset, i));
        }
        return true;
    }

    private static bool IsWanted(Func<bool>? isActive) => isActive?.Invoke() ?? true;

    private static bool IsBeaten(UnitBase hero) => !hero.Exists() || hero.isDead;

    /// <summary>Also a tune that is still in the air must not hurt the winner.</summary>
    private static void StopCombat()
    {
        BattleSpellSystem.Stop();
        BattleOpponentSpellSystem.Stop();
        BattlePetControl.EndWaveCombat();
        foreach (BattlePetBrain brain in opponentPetBrains) brain.EndWaveCombat();
    }

    private static void DestroyOpponent()
    {
        foreach (UnitBase pet in opponentPets) BattlePetControl.Remove(pet);
        BattlePetControl.Remove(OpponentHero);
        ForgetOpponent();
    }

    private static void ForgetOpponent()
    {
        foreach (BattlePetBrain brain in opponentPetBrains) brain.Stop();
        opponentPetBrains.Clear();
        opponentPets.Clear();
        OpponentHero = null;
        currentMatch = null;
    }
}
