using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>A chest and what lies in it.</summary>
public sealed class ChestData : DataAsset
{
    /// <summary>Address of its picture.</summary>
    public AssetReference icon { get; set; }

    /// <summary>Its key.</summary>
    public string chestName { get; set; } = "";

    /// <summary>Its name.</summary>
    public string displayName { get; set; } = "";

    /// <summary>What lies in it.</summary>
    public List<ItemDataSlot> listRewardSlot { get; set; } = [];
}

/// <summary>The chest table.</summary>
public sealed class ChestDataCollection : GameDataCollectionBase
{
    /// <summary>The chests.</summary>
    [AllRows]
    public List<ChestData?>? listChestData { get; set; }

    public override void InitializeRuntime() => AllChest.Initialize(this);
}

/// <summary>The chests by name.</summary>
public static class AllChest
{
    public static Dictionary<string, ChestData>? dictData { get; private set; }

    /// <exception cref="Exception">A row is missing, has no name or one that is taken; the game cannot start so.</exception>
    public static void Initialize(ChestDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (ChestData? chest in collection!.listChestData!)
        {
            if (chest!.chestName.Length == 0) throw new ArgumentException($"'{chest.Name}' has no chestName.");
            dictData.Add(chest.chestName, chest);
        }
    }
}
