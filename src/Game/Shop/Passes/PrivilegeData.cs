using HammerHatch.Engine.Assets;
using HammerHatch.Platform;

namespace HammerHatch.Shop;

/// <summary>What a pass is good for.</summary>
public enum PrivilegeType
{
    None = 0,

    /// <summary>No films between battles.</summary>
    InterstitalAdFree = 1,

    BattleCoinBonus = 2,
}

/// <summary>A pass of the toll gate: gifts at once, and gifts to collect once for each purchase.</summary>
public sealed class PrivilegeData : DataAsset, IValidatedRow
{
    /// <summary>Its key in saves: the row's name.</summary>
    public string privilegeName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Bought once and for good.</summary>
    public bool isPermanent { get; set; }

    /// <summary>Text key of its name.</summary>
    [LocalizationKey]
    public string displayName { get; set; } = "";

    /// <summary>What is paid: a product of the table of purchases.</summary>
    [RowName(typeof(IAPData))]
    public string productID { get; set; } = "";

    /// <summary>Who has this item has the pass. How long it lasts stands with the item.</summary>
    [RowName(typeof(ItemData))]
    public string privilegeItemName { get; set; } = "";

    /// <summary>The gift at once, such as "item_currency_gem^300".</summary>
    [RowName(typeof(ItemData), End = '^')]
    public string unlockReward { get; set; } = "";

    /// <summary>The gifts to collect.</summary>
    [RowName(typeof(ItemData), End = '^')]
    public List<string> claimReward { get; set; } = [];

    public List<PrivilegeType> listPrivilegeType { get; set; } = [];

    /// <summary>False with what a player would pay for in vain.</summary>
    public bool TryValidate(out string error)
    {
        error = displayName.Length == 0 || productID.Length == 0 || privilegeItemName.Length == 0 ? "needs a displayName, a productID and a privilegeItemName"
            : claimReward.Count == 0 || !claimReward.Append(unlockReward).All(IsReward) ? "needs an unlockReward and claimReward such as 'item_currency_gem^300'"
            : claimReward.Distinct().Count() < claimReward.Count ? "names the same claimReward twice"
            : listPrivilegeType.Count == 0 || listPrivilegeType.Distinct().Count() < listPrivilegeType.Count ? "needs what it is good for, each once"
            : "";
        return error.Length == 0;
    }

    private static bool IsReward(string text) => text.Split('^') is [{ Length: > 0 }, var count] && int.TryParse(count, out int number) && number > 0;
}

/// <summary>The table of passes.</summary>
public sealed class PrivilegeDataCollection : GameDataCollectionBase
{
    /// <summary>All rows.</summary>
    [AllRows]
    public List<PrivilegeData>? listPrivilegeData { get; set; }

    public override void InitializeRuntime() => AllPrivilege.Initialize(this);
}

/// <summary>The passes by name.</summary>
public static class AllPrivilege
{
    public static Dictionary<string, PrivilegeData> dictData { get; private set; } = [];

    public static void Initialize(PrivilegeDataCollection? collection) =>
        dictData = (collection?.listPrivilegeData ?? []).ToDictionary(static pass => pass.privilegeName, StringComparer.Ordinal);
}
