namespace HammerHatch.Ui;

public static class UIBackgroundEventName
{
    public const string UI_BG_SHOW = "UI_BG_SHOW";
    public const string UI_BG_HIDE = "UI_BG_HIDE";
    public const string UI_BG_REFRESH = "UI_BG_REFRESH";
}

public sealed class UIBackgroundArgs : UIBaseArgs
{
    public string? themeName;
}

/// <summary>The picture behind all pages, for times when no world shows there.</summary>
public static class UIBackgroundControl
{
    private static string? currentThemeName;

    public static void OnShowUIBackground() => EventManager.TriggerEvent(UIBackgroundEventName.UI_BG_SHOW, new UIBackgroundArgs());

    public static void OnHideUIBackground() => EventManager.TriggerEvent(UIBackgroundEventName.UI_BG_HIDE, new UIBackgroundArgs());

    /// <summary>Shows the picture of a theme, if it is another one than before.</summary>
    public static void OnRefreshUIBackground(string? themeName)
    {
        if (string.Equals(themeName, currentThemeName, StringComparison.Ordinal)) return;
        currentThemeName = themeName;
        EventManager.TriggerEvent(UIBackgroundEventName.UI_BG_REFRESH, new UIBackgroundArgs { themeName = themeName });
    }

    public static void ResetRuntimeState() => currentThemeName = null;
}
