namespace HammerHatch.Ui;

public static class EventNameModeHome
{
    /// <summary>A sub-page of the home mode was chosen.</summary>
    public const string EVENT_HOME_ONSELECT_UI = "EVENT_HOME_ONSELECT_UI";

    /// <summary>No sub-page is chosen any more.</summary>
    public const string EVENT_HOME_HIDE_CURRENT_UI = "EVENT_HOME_HIDE_CURRENT_UI";
}

/// <summary>What travels with the choice of a home sub-page.</summary>
public sealed class UIModeHomeArgs : UIBaseArgs
{
    /// <summary>Whether the new page lies to the left of the old one.</summary>
    public bool isMovingLeft;

    /// <summary>Name of the chosen sub-page, without its prefix.</summary>
    public string targetPage = "";

    public string displayArgs = "", leftPage = "", rightPage = "";
}

/// <summary>Which sub-page of the home mode is chosen. The home page and the footer follow it.</summary>
public static class ModeHomeSelectionState
{
    /// <summary>"" for none.</summary>
    public static string CurrentPage { get; private set; } = "";

    /// <summary>Forgets the choice and tells nobody.</summary>
    public static void Reset() => CurrentPage = "";

    /// <summary>Chooses a sub-page and tells everybody, also when it is chosen already.</summary>
    public static void SelectPage(string targetPage, bool isMovingLeft)
    {
        CurrentPage = targetPage;
        EventManager.TriggerEvent(EventNameModeHome.EVENT_HOME_ONSELECT_UI, new UIModeHomeArgs { targetPage = targetPage, isMovingLeft = isMovingLeft });
    }

    public static void ClearPage()
    {
        CurrentPage = "";
        EventManager.TriggerEvent(EventNameModeHome.EVENT_HOME_HIDE_CURRENT_UI, new UIModeHomeArgs());
    }
}
