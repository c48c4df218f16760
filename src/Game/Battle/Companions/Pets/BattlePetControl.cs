using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// The pets that stand beside the hero, in the lobby and in battle. This file makes them and takes them away; the others tell where
/// they stand and whether they are those that the player chose.
/// </summary>
public static partial class BattlePetControl
{
    /// <summary>Slower than this no pet is made.</summary>
    private const float SlowestPace = 0.1f;

    /// <summary>What his gear and his mount promise for pets, and not for himself alone.</summary>
    private static readonly AttributeType[] FromHero = [AttributeType.PetDamage, AttributeType.SkillCooldown];

    private static readonly List<UnitBase> currentPets = [];

    /// <summary>How each of them thinks, and what it was made from.</summary>
    private static readonly List<(BattlePetBrain Brain, BattlePetLoadoutEntry Entry)> companions = [];

    /// <summary>Moves on whenever the pets are forgotten: whoever is still making some then has been overtaken.</summary>
    private static int spawnVersion;

    /// <summary>In the order of their places.</summary>
    public static IReadOnlyList<UnitBase> CurrentPets => currentPets;

    /// <summary>
    /// Lets the pets of a loadout stand beside the hero, in the place of those who stood there. Either all of them come or none; one
    /// who is overtaken by another call, or by the end of the world, takes away what he made.
    /// </summary>
    public static async Task<IReadOnlyList<UnitBase>> CreatePreviewPetsAsync(UnitBase? hero, BattlePetLoadoutSnapshot? loadout)
    {
        DestroyCurrentPets();
        int version = spawnVersion;
        if (!hero.Exists() || hero.RootTransform == null) return CurrentPets;
        loadout ??= BattlePetLoadoutSnapshot.Empty;
        if (!TryValidateLoadout(loadout, out string error))
        {
            GLog.LogError("=== BattlePetControl: 宠物编队无效 - " + error + " ===");
            return CurrentPets;
        }
        for (int i = 0; i < loadout.Count; i++)
        {
            UnitBase? pet = await CreateAsync(hero, loadout.Entries[i], i);
            if (version != spawnVersion)
            {
                Remove(pet);
                return CurrentPets;
            }
            if (pet == null)
            {
                DestroyCurrentPets();
                return CurrentPets;
            }
            Join(pet, hero, loadout.Entries[i], i);
        }
        return CurrentPets;
    }

    /// <summary>Whether a pet has an attribute from its hero's gear and mount.</summary>
    internal static bool TakesFromHero(AttributeType type) => FromHero.Contains(type);

    /// <summary>Adds what one pet has beyond its kind. Damage, health and tempo of an entry hold its share of them already.</summary>
    public static void ApplyInstanceAttributes(UnitRuntimeData? runtimeData, IReadOnlyList<BattlePetAttributeSnapshot>? values)
    {
        if (runtimeData?.attributes is not { } attributes) return;
        foreach (BattlePetAttributeSnapshot value in values ?? [])
        {
            if (value.AttributeType is AttributeType.Damage or AttributeType.Health or AttributeType.AttackSpeed or AttributeType.HealthPercent) continue;
            attributes.Modify(value.AttributeType, value.Value, AttributeModifierOp.Add);
        }
    }

    /// <summary>Works out once more what the pets are worth: what their hero wears and rides adds to it.</summary>
    /// <param name="hero">Their hero.</param>
    public static void RefreshValues(UnitBase hero)
    {
        for (int i = 0; i < currentPets.Count; i++)
        {
            (BattlePetBrain brain, BattlePetLoadoutEntry entry) = companions[i];
            if (!currentPets[i].Exists() || !BattleUnitControl.RefreshValues(currentPets[i], null, data => ApplyEntry(data, entry))) continue;
            KeepUp(currentPets[i], hero);
            brain.StartPreview();
        }
    }

    /// <summary>The lobby is over: all stop and get their health bars.</summary>
    public static void EndPreview()
    {
        foreach (UnitBase pet in currentPets)
            if (pet.Exists()) pet.OnPreviewEnd();
    }

    public static void BeginWaveCombat()
    {
        foreach ((BattlePetBrain brain, _) in companions) brain.BeginWaveCombat();
    }

    public static void EndWaveCombat()
    {
        foreach ((BattlePetBrain brain, _) in companions) brain.EndWaveCombat();
    }

    /// <summary>Forgets the pets; their bodies are somebody else's affair.</summary>
    public static void ClearTracking()
    {
        spawnVersion++;
        foreach ((BattlePetBrain brain, _) in companions) brain.Stop();
        currentPets.Clear();
        companions.Clear();
    }

    public static void DestroyCurrentPets()
    {
        foreach (UnitBase pet in currentPets) Remove(pet);
        ClearTracking();
    }

    private static Task<UnitBase?> CreateAsync(UnitBase hero, BattlePetLoadoutEntry entry, int slotIndex)
    {
        Vector2 place = ResolveFormationPosition(hero, null, GetPreviewFormationOffset(slotIndex));
        if (BattleSceneContext.UnitRoot is { } root) place = root.ToLocal(place);
        string id = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{entry.PetData!.PetId}_{slotIndex + 1}");
        return BattleUnitControl.CreateUnit(id, entry.PetData.unitData, UnitCamp.Ally, new Vector3(place, 0), data => ApplyEntry(data, entry), UnitRole.Pet);
    }

    /// <summary>What a pet is worth is worked out where it is kept; what the hero wears adds to it, as does what he rides.</summary>
    private static void ApplyEntry(UnitRuntimeData runtimeData, BattlePetLoadoutEntry entry)
    {
        foreach (AttributeType type in FromHero) runtimeData.attributes?.SetBase(type, BattleData.gearAttributes.GetUnitValue(type));
        ApplyEntryValues(runtimeData, entry);
    }

    /// <summary>Makes a new pet as strong as its entry says, on whatever side it fights.</summary>
    internal static void ApplyEntryValues(UnitRuntimeData runtimeData, BattlePetLoadoutEntry entry)
    {
        if (runtimeData.attributes is not { } attributes) return;
        attributes.SetBase(AttributeType.Damage, entry.Damage);
        attributes.SetBase(AttributeType.Health, entry.Health);
        attributes.SetBase(AttributeType.Defense, 0);
        attributes.SetBase(AttributeType.AttackSpeed, entry.AttackInterval);
        ApplyInstanceAttributes(runtimeData, entry.Attributes);
        runtimeData.currentHealth = entry.Health;
    }

    /// <summary>Gives a new pet its hero and its tricks, and lets it keep up with him.</summary>
    internal static BattlePetBrain Accompany(UnitBase pet, UnitBase hero, BattlePetLoadoutEntry entry, Vector2 slotOffset, int slotIndex)
    {
        KeepUp(pet, hero);
        var brain = new BattlePetBrain();
        pet.ReplaceBattleBrain(brain);
        brain.Setup(hero, entry.PetData, slotOffset, entry.Skills, slotIndex);
        return brain;
    }

    /// <summary>One whose row names no pace has that of its hero.</summary>
    private static void KeepUp(UnitBase pet, UnitBase hero)
    {
        if (!(pet.MoveSpeed > 0)) pet.RuntimeData?.attributes?.SetBase(AttributeType.MoveSpeed, MathF.Max(SlowestPace, hero.MoveSpeed));
    }

    private static void Join(UnitBase pet, UnitBase hero, BattlePetLoadoutEntry entry, int slotIndex)
    {
        BattlePetBrain brain = Accompany(pet, hero, entry, GetPreviewFormationOffset(slotIndex), slotIndex);
        currentPets.Add(pet);
        companions.Add((brain, entry));
        pet.OnPreviewStart();
        brain.StartPreview();
    }

    /// <summary>Nobody may find it any more, not even in this frame: the next pet may bear its name.</summary>
    internal static void Remove(UnitBase? pet)
    {
        if (pet == null) return;
        BattleUnitRegistry.Unregister(pet);
        if (pet.Exists()) (pet.RootTransform ?? pet.Transform).Object.Destroy();
    }
}
