using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

public enum ItemType
{
    Generic = 0,
    Battle = 1,
    Currency = 2,
    Mat = 3,
    Key = 4,
    Token = 5,
    Card = 6,
    Pass = 7,
    Point = 8,
    Shard = 9,
    Live = 10,
    Module = 11,
}

public enum ItemInventoryVisibility
{
    Hidden = 0,
    Visible = 1,
}

public enum ItemExpiryPolicy
{
    None = 0,
    ExpireAfterDays = 1,
}

public enum ItemDailyRefreshPolicy
{
    None = 0,
    TopUpTo = 1,
}

/// <summary>Something countable that the player can own. Saves refer to it by the row's name.</summary>
public sealed class ItemData : DataAsset
{
    /// <summary>The item's key: the row's name.</summary>
    public string itemName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>The rarity that its frame shows.</summary>
    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Text key of the name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayNameKey { get; set; } = "";

    /// <summary>Text key of the description.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string infoKey { get; set; } = "";

    /// <summary>Address of the icon.</summary>
    public AssetReference icon { get; set; }

    /// <summary>Kind of item.</summary>
    public ItemType itemType { get; set; }

    /// <summary>Whether the bag lists it.</summary>
    public ItemInventoryVisibility inventoryVisibility { get; set; } = ItemInventoryVisibility.Visible;

    /// <summary>Whether what was gained is lost again after some days.</summary>
    public ItemExpiryPolicy expiryPolicy { get; set; }

    /// <summary>Days that each gained batch lasts.</summary>
    public int expiryDays { get; set; }

    /// <summary>Whether each day brings some of it.</summary>
    public ItemDailyRefreshPolicy dailyRefreshPolicy { get; set; }

    /// <summary>The count up to which a new day fills it.</summary>
    public int dailyTopUpTarget { get; set; }

    /// <summary>Sound when it drops.</summary>
    [Address]
    public string sfxDrop { get; set; } = "";

    /// <summary>Sound when it is collected.</summary>
    [Address]
    public string sfxCollect { get; set; } = "";

    /// <summary>Features where it can be had.</summary>
    public List<string> listObtainNavigatorName { get; set; } = [];

    /// <summary>The count up to which a new day fills it; 0 where days bring none.</summary>
    public int ResolvedDailyTopUpTarget => dailyRefreshPolicy == ItemDailyRefreshPolicy.TopUpTo ? Math.Max(0, dailyTopUpTarget) : 0;
}

/// <summary>The item table.</summary>
public sealed class ItemDataCollection : GameDataCollectionBase
{
    /// <summary>The items.</summary>
    [AllRows]
    public List<ItemData?>? listItemData { get; set; }

    public override void InitializeRuntime() => AllItem.Initialize(this);
}

/// <summary>An item with a count, as a field of other tables: fixed, or drawn between two numbers.</summary>
public sealed class ItemDataSlot
{
    /// <summary>The item.</summary>
    public ItemData? itemData { get; set; }

    /// <summary>How many, unless drawn.</summary>
    public int num { get; set; }

    /// <summary>Whether the count is drawn.</summary>
    public bool isRandom { get; set; }

    /// <summary>The least that is drawn.</summary>
    public int min { get; set; }

    /// <summary>The most that is drawn.</summary>
    public int max { get; set; }
}
