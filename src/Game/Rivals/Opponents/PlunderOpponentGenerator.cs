using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Spells;

namespace HammerHatch.Rivals;

/// <summary>
/// Makes up opponents from what the player himself has: other gear, pets and tunes of the same worth, brought together to a chosen
/// strength. The same seed always makes the same opponent for the same player, so the order of the draws never changes.
/// </summary>
public static class PlunderOpponentGenerator
{
    /// <summary>The row of the hero, his own and every other's.</summary>
    public const string PlayerUnitId = "player";

    public const string OpponentSquadPrefix = "plunder_local_random";

    /// <summary>Keeps the mount of an opponent who could not be made up apart from other draws.</summary>
    private const int FallbackSeed = 0x2C1B3C6D;

    private const float StrongFrom = 1.05f, EqualFrom = 0.95f, SmallestRatio = PlunderOpponentGenerationResult.SmallestPowerRatio;
    private const float LeastScale = 0.25f, MostScale = 4, LeastHeroFactor = 0.5f, MostHeroFactor = 2;
    private const int ScalePasses = 2;

    /// <summary>A fresh seed for an opponent whom nobody has met.</summary>
    public static int CreateSeed()
    {
        Span<byte> bytes = stackalloc byte[sizeof(int)];
        GameRandom.Source.NextBytes(bytes);
        return BinaryPrimitives.ReadInt32LittleEndian(bytes);
    }

    /// <summary>An opponent whose strength follows from the seed.</summary>
    /// <inheritdoc cref="TryGenerate(int, GearSystem?, BattleGearRuntimeSnapshot?, int, int, BattlePetLoadoutSnapshot?, PlunderConfig?, BattleOpponentStrengthTier, float, out PlunderOpponentGenerationResult?)"/>
    public static bool TryGenerate(
        int seed, GearSystem? gearSystem, BattleGearRuntimeSnapshot? localGear, int growthDamage, int growthHealth, BattlePetLoadoutSnapshot? localPets,
        PlunderConfig? config, [NotNullWhen(true)] out PlunderOpponentGenerationResult? result)
    {
        result = null;
        if (config == null) return false;
        BattleOpponentStrengthTier tier = config.ResolveOpponentStrengthTier(seed);
        return TryGenerate(seed, gearSystem, localGear, growthDamage, growthHealth, localPets, config, tier, config.ResolveOpponentPowerRatio(tier, seed), out result);
    }

    /// <summary>An opponent of a chosen strength.</summary>
    /// <inheritdoc cref="TryGenerate(int, GearSystem?, BattleGearRuntimeSnapshot?, int, int, BattlePetLoadoutSnapshot?, PlunderConfig?, BattleOpponentStrengthTier, float, out PlunderOpponentGenerationResult?)"/>
    public static bool TryGenerate(
        int seed, GearSystem? gearSystem, BattleGearRuntimeSnapshot? localGear, int growthDamage, int growthHealth, BattlePetLoadoutSnapshot? localPets,
        PlunderConfig? config, float targetTotalPowerRatio, [NotNullWhen(true)] out PlunderOpponentGenerationResult? result) =>
        TryGenerate(seed, gearSystem, localGear, growthDamage, growthHealth, localPets, config, ResolveStrengthTier(targetTotalPowerRatio), targetTotalPowerRatio, out result);

    /// <summary>Makes up an opponent; false where the tables do not allow one.</summary>
    /// <param name="seed">What he is made from.</param>
    /// <param name="gearSystem">Knows what the player wears.</param>
    /// <param name="localGear">The same as it goes into the duel, with his mount.</param>
    /// <param name="growthDamage">What the player has learned, in percent.</param>
    /// <param name="growthHealth">The same for his health.</param>
    /// <param name="localPets">The player's pets.</param>
    /// <param name="config">How opponents are.</param>
    /// <param name="strengthTier">How he compares with the player.</param>
    /// <param name="targetTotalPowerRatio">How strong he is altogether, the player's strength being 1.</param>
    /// <param name="result">The opponent.</param>
    public static bool TryGenerate(
        int seed, GearSystem? gearSystem, BattleGearRuntimeSnapshot? localGear, int growthDamage, int growthHealth, BattlePetLoadoutSnapshot? localPets,
        PlunderConfig? config, BattleOpponentStrengthTier strengthTier, float targetTotalPowerRatio, [NotNullWhen(true)] out PlunderOpponentGenerationResult? result)
    {
        result = null;
        if (gearSystem == null || localGear == null || config == null) return false;
        var random = new Random(seed);
        IReadOnlyList<BattleSpellLoadoutEntry> localSpells = GrowSpellSystem.ResolveBattleLoadout();
        BattleOpponentAdvantageSlot advantage = ResolveAdvantageSlot(strengthTier, localGear.mountId, localPets, localSpells, config, random);
        if (OpponentGear.Draw(gearSystem, localGear.mountId, strengthTier, advantage == BattleOpponentAdvantageSlot.Mount, random) is not var (gear, gearSummary)) return false;
        if (HeroCombatStats.Of(localGear, growthDamage, growthHealth) is not { } local) return false;
        if (HeroCombatStats.Of(gear, growthDamage, growthHealth) is not { } opponent) return false;
        if (OpponentPets.Draw(seed, localPets, config, strengthTier, advantage == BattleOpponentAdvantageSlot.Pet, random) is not var (pets, petSummary)) return false;
        (IReadOnlyList<BattleSpellLoadoutEntry> spells, string spellSummary) =
            OpponentSpells.Draw(localSpells, strengthTier, advantage == BattleOpponentAdvantageSlot.Spell, random);

        MountBonus mounts = MountBonus.OfPlayer(growthDamage, growthHealth);
        float correction = config.ResolvedOpponentBalanceCorrectionRange;
        var side = new Side(
            opponent, BattlePlunderSnapshotUtility.ScalePetLoadout(pets, mounts.PetDamage, mounts.PetHealth), spells,
            Correct(local.Dps, opponent.Dps, correction) * config.opponentHeroDamageMultiplier * mounts.HeroDamage,
            Correct(local.Health, opponent.Health, correction) * config.opponentHeroHealthMultiplier * mounts.HeroHealth);

        long localHero = local.GetPower(mounts.HeroDamage, mounts.HeroHealth);
        long localPet = CompanionPower.OfPets(localPets, mounts.PetDamage, mounts.PetHealth);
        long localSpell = CompanionPower.OfSpells(localSpells, local, mounts.HeroDamage, mounts.HeroHealth);
        long localTotal = SaturatingAdd(SaturatingAdd(localHero, localPet), localSpell);
        side = side.ScaleBy(FindScale(side, localTotal, targetTotalPowerRatio));

        // Strength counts a shooter's damage for neighbours whom a duel does not have, and tunes that never sound; what is told of it stays as it was.
        double localCompany = config.GetDuelWorth(CompanionPower.OfPets(localPets, mounts.PetDamage, mounts.PetHealth, inDuel: true), localSpell);
        double company = config.GetDuelWorth(CompanionPower.OfPets(side.Pets, 1, 1, inDuel: true), side.SpellPower);
        float fair = config.GetDuelWeaponFactor(GetWeaponCategory(localGear), GetWeaponCategory(gear))
            * ResolveDuelHeroFactor((double)side.TotalPower / Math.Max(1, localTotal), localHero, localCompany, side.HeroPower, company);
        var hero = new BattlePlunderHeroSnapshot(gear, growthDamage, growthHealth, side.Damage * fair, side.Health * fair);
        var squad = new BattlePlunderSquadSnapshot(string.Create(CultureInfo.InvariantCulture, $"{OpponentSquadPrefix}_{seed:X8}"), hero, side.Pets, spells, null);
        if (!squad.IsValid) return false;
        result = new(
            seed, squad, localHero, side.HeroPower, localPet, side.PetPower, localSpell, side.SpellPower,
            strengthTier, advantage, targetTotalPowerRatio, gearSummary, petSummary, spellSummary);
        return true;
    }

    /// <summary>The kind of a strength beside the player's.</summary>
    public static BattleOpponentStrengthTier ResolveStrengthTier(float powerRatio) =>
        powerRatio > StrongFrom ? BattleOpponentStrengthTier.Strong
        : powerRatio is <= 0 or >= EqualFrom ? BattleOpponentStrengthTier.Equal
        : BattleOpponentStrengthTier.Weak;

    /// <summary>The player's own gear on another mount, for an opponent who could not be made up.</summary>
    public static BattleGearRuntimeSnapshot CreateFallbackGearSnapshot(BattleGearRuntimeSnapshot? localGear, int seed, BattleOpponentStrengthTier strengthTier)
    {
        BattleGearRuntimeSnapshot copy = BattlePlunderSnapshotUtility.CloneGearSnapshot(localGear);
        copy.mountId = OpponentGear.DrawMount(copy.mountId, strengthTier, false, new Random(seed ^ FallbackSeed));
        return copy;
    }

    /// <summary>By how much an opponent must grow or shrink to have a chosen strength; 1 where somebody has none.</summary>
    public static float ResolveTargetPowerScale(long localTotal, long opponentTotal, float ratio) =>
        localTotal < 1 || opponentTotal < 1 ? 1 : Math.Clamp((float)(localTotal * (double)MathF.Max(ratio, SmallestRatio) / opponentTotal), LeastScale, MostScale);

    /// <summary>
    /// What the opposing hero must be multiplied with so that both sides stand in a duel as their strengths say, although pets and tunes are
    /// worth less or more there than they are counted.
    /// </summary>
    /// <param name="ratio">How strong the opponent is altogether, the player's strength being 1.</param>
    /// <param name="localHero">Strength of the player's hero.</param>
    /// <param name="localCompany">What his pets and tunes are worth in a duel.</param>
    /// <param name="hero">Strength of the opposing hero.</param>
    /// <param name="company">What that one's pets and tunes are worth.</param>
    public static float ResolveDuelHeroFactor(double ratio, long localHero, double localCompany, long hero, double company) =>
        localHero < 1 || hero < 1 ? 1 : (float)Math.Clamp((ratio * (localHero + localCompany) - company) / hero, LeastHeroFactor, MostHeroFactor);

    /// <inheritdoc cref="PowerSystem.SaturatingAdd"/>
    public static long SaturatingAdd(long left, long right) => PowerSystem.SaturatingAdd(left, right);

    private static BattleOpponentAdvantageSlot ResolveAdvantageSlot(
        BattleOpponentStrengthTier tier, string? mountId, BattlePetLoadoutSnapshot? pets, IReadOnlyList<BattleSpellLoadoutEntry> spells, PlunderConfig config, Random random)
    {
        if (tier != BattleOpponentStrengthTier.Strong) return BattleOpponentAdvantageSlot.None;
        if (random.NextDouble() >= Math.Clamp(config.strongOpponentAdvantageChance, 0, 1)) return BattleOpponentAdvantageSlot.None;
        List<BattleOpponentAdvantageSlot> slots = [];
        if (OpponentPets.HasRarerThan(pets)) slots.Add(BattleOpponentAdvantageSlot.Pet);
        if (OpponentSpells.HasRarerThan(spells)) slots.Add(BattleOpponentAdvantageSlot.Spell);
        if (OpponentGear.HasMountAbove(mountId)) slots.Add(BattleOpponentAdvantageSlot.Mount);
        return slots.Count == 0 ? BattleOpponentAdvantageSlot.None : slots[random.Next(slots.Count)];
    }

    /// <summary>Brings a value of another gear back towards the player's, as far as allowed.</summary>
    private static float Correct(float local, float opponent, float range) => local > 0 && opponent > 0 ? Math.Clamp(local / opponent, 1 - range, 1 + range) : 1;

    /// <summary>Strength does not grow evenly with the scale: a first guess is made better in fixed steps.</summary>
    private static float FindScale(Side side, long localTotal, float ratio)
    {
        if (ratio <= 0) return 1;
        float scale = ResolveTargetPowerScale(localTotal, side.TotalPower, ratio);
        for (int pass = 0; pass < ScalePasses; pass++)
            scale = Math.Clamp(scale * ResolveTargetPowerScale(localTotal, side.ScaleBy(scale).TotalPower, ratio), LeastScale, MostScale);
        return scale;
    }

    private static BattleWeaponCategory? GetWeaponCategory(BattleGearRuntimeSnapshot gear) =>
        AllBattleGear.dictData?.GetValueOrDefault(gear.unitLoadout.GetGearName(BattleGearType.Weapon))?.weaponCategory;

    /// <summary>An opponent with his pets and tunes, as strong as he is for now.</summary>
    private sealed record Side(HeroCombatStats Hero, BattlePetLoadoutSnapshot Pets, IReadOnlyList<BattleSpellLoadoutEntry> Spells, float Damage, float Health)
    {
        public long HeroPower => Hero.GetPower(Damage, Health);

        public long PetPower => CompanionPower.OfPets(Pets, 1, 1);

        public long SpellPower => CompanionPower.OfSpells(Spells, Hero, Damage, Health);

        public long TotalPower => SaturatingAdd(SaturatingAdd(HeroPower, PetPower), SpellPower);

        public Side ScaleBy(float scale) => UtilityNumberRule.IsNearly(scale, 1) ? this
            : this with { Pets = BattlePlunderSnapshotUtility.ScalePetLoadout(Pets, scale, scale), Damage = Damage * scale, Health = Health * scale };
    }

    /// <summary>What the player's mounts add to hero and pets, as factors: opponents have the same.</summary>
    private readonly record struct MountBonus(float HeroDamage, float HeroHealth, float PetDamage, float PetHealth)
    {
        public static MountBonus OfPlayer(int growthDamage, int growthHealth)
        {
            MountGlobalAttributeBonus bonus = MountSystem.TryGetInstance(out MountSystem? mounts) ? mounts.GetGlobalAttributeBonus() : default;
            float damage = 1 + 0.01f * Math.Max(growthDamage, 0), health = 1 + 0.01f * Math.Max(growthHealth, 0);
            return new((damage + bonus.damageRate) / damage, (health + bonus.healthRate) / health, 1 + bonus.damageRate, 1 + bonus.healthRate);
        }
    }
}
