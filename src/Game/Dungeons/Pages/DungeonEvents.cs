using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

/// <summary>What the street of errands shows.</summary>
public enum RushViewType
{
    Main = 0,
}

public sealed class UIRushArgs : UIBaseArgs
{
    public RushViewType viewType;
}

public static class EventNameRush
{
    /// <summary>The street shall bring itself up to date.</summary>
    public const string EVENT_RUSH_REFRESH_UI = "EVENT_RUSH_REFRESH_UI";
}

public static class EventNameDungeon
{
    public const string EVENT_ON_DUNGEON_REFRESH_UI = "EVENT_ON_DUNGEON_REFRESH_UI";
    public const string EVENT_ON_DUNGEON_CLOSE_UI = "EVENT_ON_DUNGEON_CLOSE_UI";
}
