using HammerHatch.Engine.Assets;

namespace HammerHatch.Rewards;

/// <summary>A chest: how it looks, and what lies in it.</summary>
public sealed class ChestData : DataAsset
{
    /// <summary>Address of its picture. The open chest has the same with "_open".</summary>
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
    /// <summary>The look of the old chest beside the hero.</summary>
    public const int OldChest = 3;

    public static OrderedDictionary<string, ChestData>? dictData { get; private set; }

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

    /// <summary>The look for a rarity: the rows in their order, the last one for all above. Null without a table.</summary>
    public static ChestData? LookOf(int rarity) => dictData is { Count: > 0 } ? dictData.GetAt(Math.Clamp(rarity, 0, dictData.Count - 1)).Value : null;
}
