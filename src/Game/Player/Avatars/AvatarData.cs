using HammerHatch.Engine.Assets;

namespace HammerHatch.Player;

/// <summary>An avatar that can be chosen. Saves refer to it by the row's name.</summary>
public sealed class AvatarData : DataAsset
{
    /// <summary>The avatar's key: the row's name.</summary>
    public string avatarName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Text key of its name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    /// <summary>Address of its picture.</summary>
    public AssetReference icon { get; set; }

    public string GetLocalizedName() => string.IsNullOrEmpty(displayKey) ? avatarName : LocalizationResolver.GetLocalization(displayKey);
}

/// <summary>The table of avatars.</summary>
public sealed class AvatarDataCollection : GameDataCollectionBase
{
    /// <summary>The avatars; of two with one name the first counts.</summary>
    [AllRows]
    public List<AvatarData?>? listAvatarData { get; set; }

    public override void InitializeRuntime() => AllAvatar.Initialize(this);
}

/// <summary>The avatars by name.</summary>
public static class AllAvatar
{
    /// <summary>None until the table was brought up.</summary>
    public static Dictionary<string, AvatarData>? dictData { get; private set; }

    public static void Initialize(AvatarDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        if (collection?.listAvatarData == null)
        {
            GLog.LogError("=== AllAvatar: all_avatar or listAvatarData is null ===");
            return;
        }
        foreach (AvatarData? data in collection.listAvatarData)
        {
            if (data == null) GLog.LogError("=== AllAvatar: listAvatarData contains null asset ===");
            else if (string.IsNullOrWhiteSpace(data.avatarName)) Report(data, $"=== AllAvatar: avatarName is empty, asset={data.Name} ===");
            else
            {
                if (!data.icon.IsValid) Report(data, $"=== AllAvatar: icon is missing, avatar={data.avatarName}, asset={data.Name} ===");
                if (!dictData.TryAdd(data.avatarName, data)) Report(data, $"=== AllAvatar: duplicate avatarName={data.avatarName}, asset={data.Name} ===");
            }
        }
    }

    /// <summary>All avatars in the order of their names.</summary>
    public static List<AvatarData> GetAvatarList() => dictData == null ? [] : [.. dictData.Values.OrderBy(avatar => avatar.avatarName, StringComparer.Ordinal)];

    public static AvatarData? GetRNDAvatarData() => dictData is { Count: > 0 } ? GetAvatarList()[GameRandom.Source.Next(dictData.Count)] : null;
}
