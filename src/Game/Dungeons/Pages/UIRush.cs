using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

/// <summary>The street of errands: its doors, and for which of them the player has a key. The other file builds it.</summary>
public sealed partial class UIRush : TabPage
{
    public const string Address = UIModeHome.PagePrefix + RushSystem.UIName;
    public const string PetDungeonTutorialButtonId = "btn_dungeon_pet";

    private const float DoorTop = 142, DoorStep = 528;

    /// <summary>No counters: the page shows there when new keys come. While the street is closed nothing would stand there, so the purse does.</summary>
    public override PageLook Look => new(FeatureUtility.CheckIsUnlock(RushSystem.FeatureName) ? "" : "header_lobby");

    /// <summary>From the top down. Those that are closed are hidden, and the others move up.</summary>
    public required IReadOnlyList<ErrandDoor> Doors { get; init; }

    /// <summary>Says below the doors which opens next, and when.</summary>
    public required SceneObject Coming { get; init; }

    public required Image ComingPicture { get; init; }

    public required Label ComingName { get; init; }

    public required LockedLine ComingWhen { get; init; }

    public required TimeViewBase DailyRefreshTime { get; init; }

    public RushViewType selectedView { get; private set; }

    public override void Refresh()
    {
        RefreshDungeonEntries();
        RefreshDungeonKeyCounts();
        RefreshDailyRefreshTime();
    }

    /// <summary>A tap on a door: knocks, and asks what waits behind it.</summary>
    public void OnButtonDungeon(ErrandDoor door) => KnockAsync(door).Forget();

    protected override void OnCreate() => DailyRefreshTime.Completed += OnDailyRefreshCompleted;

    protected override void OnDestroy()
    {
        DailyRefreshTime.Completed -= OnDailyRefreshCompleted;
        base.OnDestroy();
    }

    protected override void OnShow()
    {
        Listen<UIRushArgs>(EventNameRush.EVENT_RUSH_REFRESH_UI, OnRefresh);
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, args =>
        {
            if (RushSystem.Doors.Any(door => door.KeyItemName == args.itemName)) RefreshDungeonKeyCounts();
        });
        Listen<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, _ => RefreshDungeonEntries());
        RefreshDungeonEntries();
        int place = 0;
        foreach (ErrandDoor door in Doors)
            if (door.Object.Active) door.ComeIn(place++);
    }

    private void OnRefresh(UIRushArgs? args)
    {
        selectedView = args?.viewType ?? RushViewType.Main;
        Refresh();
    }

    private void RefreshDungeonEntries()
    {
        int place = 0;
        foreach (ErrandDoor door in Doors)
        {
            door.Object.Active = door.Door.IsUnlocked;
            if (door.Object.Active) door.PutAt(DoorTop + DoorStep * place++);
        }
        Coming.Active = place < Doors.Count;
        if (!Coming.Active) return;
        string next = Doors.First(static door => !door.Object.Active).Door.FeatureName;
        Coming.Rect.Place(0, DoorTop + DoorStep * place, 1080, 400);
        ComingPicture.Sprite = KitArt.Sprite(DoorScene.ByFeature[next].Building);
        ComingName.Say("feature:" + next + ".name");
        ComingWhen.Say(FeatureUtility.GetLockedText(next));
    }

    /// <summary>The first door with a key is the yellow one.</summary>
    private void RefreshDungeonKeyCounts()
    {
        ErrandDoor? next = Doors.FirstOrDefault(static door => door.Object.Active && ItemControl.CountOwned(door.Door.KeyItemName) > 0);
        foreach (ErrandDoor door in Doors) door.Refresh(isNext: door == next);
    }

    private void RefreshDailyRefreshTime()
    {
        DailyRefreshTime.OnInitUntil(ServerTime.NextUtcDayStartTimestamp);
        DailyRefreshTime.OnSetTimerTick();
    }

    /// <summary>Keys may come a moment later: their count follows them, not the clock.</summary>
    private void OnDailyRefreshCompleted()
    {
        RefreshDungeonKeyCounts();
        RefreshDailyRefreshTime();
    }

    private static async Task KnockAsync(ErrandDoor door)
    {
        if (!door.Door.IsUnlocked || !await door.KnockAsync()) return;
        AllDungeon.TryGet(door.Door.FeatureName, out DungeonData? dungeon);
        RushControl.OpenDungeonInfo(dungeon, door.Door.KeyItemName);
    }
}
