using HammerHatch.Engine.Assets;

namespace HammerHatch.Player;

/// <summary>A frame around a face. Saves refer to it by the row's name, and its picture is "ui_" + that name.</summary>
public sealed class AvatarFrameData : DataAsset
{
    /// <summary>The frame's key: the row's name.</summary>
    public string avatarFrameName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Text key of its name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    /// <summary>Text key of what it takes to get it.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string unlockConditionDescription { get; set; } = "";

    /// <summary>Chapter of the campaign level that brings it; 0 for none.</summary>
    public int unlockChapterID { get; set; }

    /// <summary>Place of that level in its chapter.</summary>
    public int unlockLevelID { get; set; }

    /// <summary>Shown beside it as a share of the gear's attack; nothing adds it.</summary>
    public float gearAttackBonus { get; set; }

    /// <summary>Shown beside it as health; nothing adds it.</summary>
    public int baseHealthBonus { get; set; }

    /// <summary>Worn by who has chosen none. It is not owned for that.</summary>
    public bool isDefault { get; set; }
}

/// <summary>The table of frames.</summary>
public sealed class AvatarFrameDataCollection : GameDataCollectionBase
{
    /// <summary>The frames, each name once.</summary>
    [AllRows]
    public List<AvatarFrameData>? listAvatarFrameData { get; set; }

    public override void InitializeRuntime() => AllAvatarFrame.Initialize(this);
}

/// <summary>The frames by name.</summary>
public static class AllAvatarFrame
{
    /// <summary>None until the table was brought up.</summary>
    public static Dictionary<string, AvatarFrameData>? dictData { get; private set; }

    /// <exception cref="ArgumentException">Two frames have one name.</exception>
    public static void Initialize(AvatarFrameDataCollection collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (AvatarFrameData data in collection.listAvatarFrameData ?? []) dictData.Add(data.avatarFrameName, data);
    }
}
