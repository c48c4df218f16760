/*
 * Turns the table of tricks into a lookup by skill id. The collection hands itself to Initialize,
 * which fills dictData with the rows that pass their own TryValidate. Before that, and after
 * ResetRuntime, TryGet finds nothing and GetAll gives an empty list.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Pets;

/// <summary>The table of tricks.</summary>
public sealed class PetSkillDataCollection : GameDataCollectionBase
{
    /// <summary>All tricks.</summary>
    [AllRows]
    public List<PetSkillData?>? listPetSkillData { get; set; }

    public override void InitializeRuntime() => AllPetSkill.Initialize(this);
}

/// <summary>The tricks by id, in the order of their table. Rows with a fault are left out.</summary>
public static class AllPetSkill
{
    /// <summary>Null before the table is up.</summary>
    public static OrderedDictionary<string, PetSkillData>? dictData { get; private set; }

    public static void Initialize(PetSkillDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        // A missing collection or list counts as an empty table: dictData is then empty, not null.
        foreach (PetSkillData? data in collection?.listPetSkillData ?? [])
        {
            if (data == null) continue;
            // TryAdd does not overwrite, so of two rows with one id the earlier stays and the
            // later is only reported.
            if (!data.TryValidate(out string error)) Report(data, "=== AllPetSkill: invalid PetSkillData - " + data.Name + " / " + error + " ===");
            else if (!dictData.TryAdd(data.skillId, data)) Report(data, "=== AllPetSkill: duplicate pet skill id - " + data.skillId + " ===");
        }
    }

    public static IReadOnlyList<PetSkillData> GetAll() => dictData?.Values ?? (IReadOnlyList<PetSkillData>)[];

    public static bool TryGet(string? skillId, [NotNullWhen(true)] out PetSkillData? data)
    {
        data = string.IsNullOrEmpty(skillId) ? null : dictData?.GetValueOrDefault(skillId);
        return data != null;
    }

    public static void ResetRuntime() => dictData = null;
}
