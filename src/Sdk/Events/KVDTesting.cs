using System.Globalization;

namespace HammerHatch.Sdk;

/// <summary>Variants of levels that the game ships with.</summary>
public sealed class ABLevels
{
    public List<ABLevel> ABLevel = [];
}

public sealed class ABLevel
{
    public string ID = "", START = "", RES_PATH = "";
}

/// <summary>The variant that the player is in, and how far into it.</summary>
public sealed class ABlevelObject
{
    public string ID = "";
    public string? Data;
    public int INDEX;
}

/// <summary>A test of level variants that needs no server: at the level where one begins, a coin decides.</summary>
public sealed class KVDTesting : KVSingleton<KVDTesting>
{
    public const string LOCAL = KVDText.Variant, UNDIFIND = KVDText.VariantGone;

    private ABLevels? levels;
    private bool isTest;

    public void getLocalABLevel() => levels = KVJson.Read<ABLevels>(KVHost.ReadText(KVDText.LevelTestFile));

    /// <summary>Lets the coin always fall for the variant.</summary>
    public void SetTest(bool isOn) => isTest = isOn;

    /// <exception cref="FormatException">A row does not say where it begins.</exception>
    public ABlevelObject getABTestLevel(int level)
    {
        if (levels == null) getLocalABLevel();
        if (levels == null) return new ABlevelObject { ID = LOCAL };
        foreach (ABLevel row in levels.ABLevel)
            if (StartOf(row) == level) return Keep(isTest || KVUtil.GetRandomRange(1, 100) > 50 ? row.ID : LOCAL);
        string stored = KVStorage.GetString(KVDText.LevelTestKey);
        if (stored.Length == 0 || stored == LOCAL) return new ABlevelObject { ID = LOCAL };
        int index = IndexOfABLevel(stored);
        return index < 0 ? Keep(UNDIFIND) : new ABlevelObject { ID = stored, INDEX = level - StartOf(levels.ABLevel[index]) };
    }

    public static ABlevelObject resetABTestLevel() => Keep(LOCAL);

    public int IndexOfABLevel(string id) => levels?.ABLevel.FindIndex(row => row.ID == id) ?? -1;

    private static int StartOf(ABLevel row) => (int)double.Parse(row.START, CultureInfo.InvariantCulture);

    private static ABlevelObject Keep(string id)
    {
        KVStorage.SetString(KVDText.LevelTestKey, id);
        return new ABlevelObject { ID = id };
    }
}
