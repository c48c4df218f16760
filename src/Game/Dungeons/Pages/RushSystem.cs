using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

/// <summary>A door of the street: its feature, which is also its dungeon's name, and what opens it.</summary>
/// <param name="KeyFilm">The film that brings a key.</param>
public sealed record DungeonDoor(string FeatureName, string KeyItemName, string RedDotKey, string KeyFilm)
{
    public bool IsUnlocked => AllFeature.Find(FeatureName) != null && FeatureUtility.CheckIsUnlock(FeatureName);
}

/// <summary>Opens and closes the street of errands, and marks the doors for which the player has a key.</summary>
public sealed class RushSystem : GameSystem<RushSystem>
{
    public const string FeatureName = "rush", UIName = "rush";
    public const string PopupDungeonInfoName = "popup_dungeon_info";
    public const string PetDungeonFeatureName = "dungeon_pet", ForgeDungeonFeatureName = "dungeon_forge", SkillDungeonFeatureName = "dungeon_skill";

    /// <summary>From the top of the street down.</summary>
    public static readonly IReadOnlyList<DungeonDoor> Doors =
    [
        new(PetDungeonFeatureName, ItemConstant.KEY_DUNGEON_001, "red_dot_rush_pet", "ad_rewarded_dungeon_001_key"),
        new(ForgeDungeonFeatureName, ItemConstant.KEY_DUNGEON_002, "red_dot_rush_forge", "ad_rewarded_dungeon_002_key"),
        new(SkillDungeonFeatureName, ItemConstant.KEY_DUNGEON_003, "red_dot_rush_skill", "ad_rewarded_dungeon_003_key"),
    ];

    private static readonly HomeTab Tab = new(UIName, FeatureName);

    public async Task Init()
    {
        await Tab.Init(Open);
        // Where an item can be had, a single door is named: it is found in the street.
        foreach (DungeonDoor door in Doors) FeatureUtility.OnAddFeature(door.FeatureName, Open);
        foreach (DungeonDoor door in Doors) Mark(door.RedDotKey, () => ShouldShowDungeonRedDot(door.FeatureName, door.KeyItemName));
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        Listen<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, OnFeatureEntranceInit);
    }

    /// <summary>Brings the street to the front.</summary>
    public void Open()
    {
        if (Tab.Open()) Refresh(RushViewType.Main);
    }

    public void Close() => Tab.Close();

    public void Refresh(RushViewType viewType) =>
        EventManager.TriggerEvent(EventNameRush.EVENT_RUSH_REFRESH_UI, new UIRushArgs { viewType = viewType });

    /// <summary>Fights in a dungeon at once; the player comes back to the street.</summary>
    public void EnterDungeon(DungeonData? dungeonData, string keyName)
    {
        if (dungeonData == null) GLog.LogError("=== RushSystem: DungeonData 未配置 ===");
        else if (!DungeonSystem.TryGetInstance(out DungeonSystem? dungeons)) GLog.LogError("=== RushSystem: DungeonSystem 未初始化 ===");
        else dungeons.OnPlayDungeon(dungeonData, keyName, null, BattleReturnDestination.Rush);
    }

    /// <summary>Shows what waits behind a door.</summary>
    public void OpenDungeonInfo(DungeonData? dungeonData, string? keyName)
    {
        if (dungeonData == null || string.IsNullOrEmpty(keyName))
        {
            GLog.LogError("=== RushSystem: 打开Dungeon信息时缺少数据或钥匙ID ===");
            return;
        }
        PopupControl.OpenInternal(new PopupDungeonInfoArgs
        {
            dungeonData = dungeonData,
            entryCostItemName = keyName,
            returnDestination = BattleReturnDestination.Rush,
        });
    }

    /// <summary>Whether a door can be opened now, and the street is open at all.</summary>
    public static bool ShouldShowDungeonRedDot(string featureName, string keyName) =>
        AllFeature.Find(FeatureName) != null && FeatureUtility.CheckIsUnlock(FeatureName)
        && AllFeature.Find(featureName) != null && FeatureUtility.CheckIsUnlock(featureName) && ItemControl.CountOwned(keyName) > 0;

    private void OnItemChanged(ItemChangeArgs args)
    {
        foreach (DungeonDoor door in Doors)
            if (door.KeyItemName == args.itemName) RedDotControl.Refresh(door.RedDotKey);
    }

    private void OnFeatureEntranceInit(UIFeatureEntranceArgs args)
    {
        foreach (DungeonDoor door in Doors) RedDotControl.Refresh(door.RedDotKey);
    }
}

/// <summary>The door to the street for buttons.</summary>
public static class RushControl
{
    public static void Open() => RushSystem.Instance.Open();

    public static void Close() => RushSystem.Instance.Close();

    public static void EnterDungeon(DungeonData? dungeonData, string keyName) => RushSystem.Instance.EnterDungeon(dungeonData, keyName);

    public static void OpenDungeonInfo(DungeonData? dungeonData, string? keyName) => RushSystem.Instance.OpenDungeonInfo(dungeonData, keyName);
}
