/*
 * Turns the list of effect rows into the static lookup by key that VFXManager checks before it
 * plays anything. Until InitializeRuntime has run, the lookup is empty and no key is found.
 */
using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>The table of visual effects.</summary>
public sealed class VFXDataCollection : GameDataCollectionBase
{
    /// <summary>The effects.</summary>
    [AllRows]
    public List<VFXData?>? listVFXData { get; set; }

    public override void InitializeRuntime() => AllVFX.Initialize(this);
}

/// <summary>Visual effects by key.</summary>
public static class AllVFX
{
    public static Dictionary<string, VFXData> dictData { get; private set; } = new(StringComparer.Ordinal);

    public static void Initialize(VFXDataCollection? collection)
    {
        // Replaced before the null check, so a missing collection leaves an empty table, not the
        // earlier rows.
        dictData = new(StringComparer.Ordinal);
        if (collection?.listVFXData == null)
        {
            GLog.LogError("=== AllVFX: all_vfx or listVFXData is null ===");
            return;
        }
        foreach (VFXData? row in collection.listVFXData)
        {
            // A null row and a nameless one both end here; of two rows with one key the first
            // stays.
            if (string.IsNullOrEmpty(row?.vfxKey)) GLog.LogError("=== AllVFX: invalid vfx data or key ===");
            else if (!dictData.TryAdd(row.vfxKey, row)) Report(row, "=== AllVFX: duplicate vfx key - " + row.vfxKey + " ===");
        }
    }
}
