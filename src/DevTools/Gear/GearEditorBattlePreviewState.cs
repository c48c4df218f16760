/*
 * Keeps one set of choices in static properties, which Set replaces together and the preview reads
 * when it starts. HasState tells real choices from the blank values.
 */
namespace HammerHatch.DevTools;

/// <summary>What the gear editor hands over to its battle preview. It outlives the change of scenes and is never saved.</summary>
public static class GearEditorBattlePreviewState
{
    /// <summary>
    /// The catalog finds a land by a seed's place here: 1003 is at index 2, the third land. Both
    /// lists must keep the same order and length.
    /// </summary>
    public static readonly int[] BackgroundSeeds = [1001, 1002, 1003, 1004];

    public static bool HasState { get; private set; }

    public static string HelmetId { get; private set; } = "";

    public static string ClothesId { get; private set; } = "";

    public static string WeaponId { get; private set; } = "";

    public static string MountId { get; private set; } = "";

    public static bool HasMount { get; private set; }

    public static int BackgroundSeed { get; private set; }

    public static void Set(string helmetId, string clothesId, string weaponId, string mountId, bool hasMount, int backgroundSeed)
    {
        (HelmetId, ClothesId, WeaponId) = (helmetId, clothesId, weaponId);
        (MountId, HasMount, BackgroundSeed) = (mountId, hasMount, backgroundSeed);
        HasState = true;
    }

    public static void Clear()
    {
        Set("", "", "", "", hasMount: false, 0);
        // Must follow Set, which has just raised it.
        HasState = false;
    }

    /// <summary>
    /// The upper bound is exclusive, so four seeds give indexes 0 to 3.
    /// </summary>
    public static int CreateRandomSeed() => BackgroundSeeds[GameRandom.Source.Next(BackgroundSeeds.Length)];
}
