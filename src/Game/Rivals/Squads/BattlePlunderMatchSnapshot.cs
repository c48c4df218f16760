using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Spells;

namespace HammerHatch.Rivals;

/// <summary>Both sides of a duel against another player's hero, fixed before it begins. It never changes.</summary>
public sealed class BattlePlunderMatchSnapshot(
    BattlePlunderSquadSnapshot? localSquad, BattlePlunderSquadSnapshot? opponentSquad, Vector2 opponentSpawnOffset, float maxDurationSeconds)
{
    /// <summary>The player's own side.</summary>
    public BattlePlunderSquadSnapshot? LocalSquad { get; } = localSquad?.Clone();

    public BattlePlunderSquadSnapshot? OpponentSquad { get; } = opponentSquad?.Clone();

    /// <summary>Where the opposing hero stands, from the player's.</summary>
    public Vector2 OpponentSpawnOffset { get; } = opponentSpawnOffset;

    /// <summary>Seconds of real time after which the duel is lost.</summary>
    public float MaxDurationSeconds { get; } = MathF.Max(1, maxDurationSeconds);

    public bool IsValid => LocalSquad is { IsValid: true } && OpponentSquad is { IsValid: true }
        && float.IsFinite(OpponentSpawnOffset.X) && float.IsFinite(OpponentSpawnOffset.Y) && OpponentSpawnOffset.X > 0;

    public BattlePlunderMatchSnapshot Clone() => new(LocalSquad, OpponentSquad, OpponentSpawnOffset, MaxDurationSeconds);
}

/// <summary>One side of a duel.</summary>
public sealed class BattlePlunderSquadSnapshot(
    string? squadId, BattlePlunderHeroSnapshot? hero, BattlePetLoadoutSnapshot? pets, IEnumerable<BattleSpellLoadoutEntry>? spells,
    BattleParticipantDisplaySnapshot? display)
{
    private const int MostCompanions = 3;

    /// <summary>A side without tunes.</summary>
    public BattlePlunderSquadSnapshot(string? squadId, BattlePlunderHeroSnapshot? hero, BattlePetLoadoutSnapshot? pets, BattleParticipantDisplaySnapshot? display)
        : this(squadId, hero, pets, null, display)
    {
    }

    public string SquadId { get; } = squadId ?? "";

    public BattlePlunderHeroSnapshot? Hero { get; } = hero?.Clone();

    public BattlePetLoadoutSnapshot Pets { get; } = BattlePlunderSnapshotUtility.ClonePetLoadout(pets);

    /// <summary>Entries that name no tune are left out.</summary>
    public IReadOnlyList<BattleSpellLoadoutEntry> Spells { get; } = BattlePlunderSnapshotUtility.CloneSpellLoadout(spells);

    /// <summary>Whom one sees at the head of this side.</summary>
    public BattleParticipantDisplaySnapshot? Display { get; } = display?.Clone();

    public bool IsValid => Hero != null && Pets.Count <= MostCompanions && Spells.Count <= MostCompanions;

    public BattlePlunderSquadSnapshot Clone() => new(SquadId, Hero, Pets, Spells, Display);
}

/// <summary>Name and face of one who duels. It never changes.</summary>
public sealed class BattleParticipantDisplaySnapshot(string? displayName, UserAvatarDynamicData? avatarDynamic, UserGender gender)
{
    public string DisplayName { get; } = displayName ?? "";

    public UserAvatarDynamicData? AvatarDynamic { get; } = avatarDynamic?.Clone();

    public UserGender Gender { get; } = gender;

    public BattleParticipantDisplaySnapshot Clone() => new(DisplayName, AvatarDynamic, Gender);
}

/// <summary>A hero as he goes into a duel.</summary>
public sealed class BattlePlunderHeroSnapshot(
    BattleGearRuntimeSnapshot? gearSnapshot, int growthDamage, int growthHealth, float damageMultiplier, float healthMultiplier)
{
    private const float SmallestMultiplier = 0.01f;

    public BattleGearRuntimeSnapshot GearSnapshot { get; } = BattlePlunderSnapshotUtility.CloneGearSnapshot(gearSnapshot);

    /// <summary>What he has learned, in whole percent.</summary>
    public int GrowthDamage { get; } = Math.Max(0, growthDamage);

    /// <inheritdoc cref="GrowthDamage"/>
    public int GrowthHealth { get; } = Math.Max(0, growthHealth);

    public float DamageMultiplier { get; } = MathF.Max(SmallestMultiplier, damageMultiplier);

    public float HealthMultiplier { get; } = MathF.Max(SmallestMultiplier, healthMultiplier);

    public BattlePlunderHeroSnapshot Clone() => ScaleBy(1);

    /// <summary>The same hero, so many times as strong.</summary>
    public BattlePlunderHeroSnapshot ScaleBy(float factor) => new(GearSnapshot, GrowthDamage, GrowthHealth, DamageMultiplier * factor, HealthMultiplier * factor);
}
