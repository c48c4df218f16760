using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

public static class EventNameToast
{
    public const string EVENT_TOAST_SHOW = "EVENT_TOAST_SHOW", EVENT_TOAST_CLEAR = "EVENT_TOAST_CLEAR";
}

/// <summary>A short notice.</summary>
public class UIToastArgs : UIBaseArgs
{
    public string content = "";
}

/// <summary>A notice with a view of its own; features add what their view shows.</summary>
public class UIToastCustomArgs : UIToastArgs
{
    public Template? prefab;
}

/// <summary>Takes requests for notices and hands them to the layer that shows them.</summary>
public sealed class ToastManager : Singleton<ToastManager>
{
    public void Init() { }

    /// <summary>Shows a text; one without letters is ignored.</summary>
    public void Show(string? content)
    {
        if (!string.IsNullOrWhiteSpace(content)) EventManager.TriggerEvent(EventNameToast.EVENT_TOAST_SHOW, new UIToastArgs { content = content });
    }

    /// <summary>Shows the text of a key, once notices are up at all.</summary>
    public static void Say(string? key)
    {
        if (TryGetInstance(out ToastManager? toasts)) toasts.Show(LocalizationResolver.GetLocalization(key));
    }

    /// <summary>Shows a notice with its own view; one without a template is ignored.</summary>
    public void ShowCustom(UIToastCustomArgs? args)
    {
        if (args?.prefab != null) EventManager.TriggerEvent<UIToastArgs>(EventNameToast.EVENT_TOAST_SHOW, args);
    }

    /// <summary>Takes away a notice with its own view that is still showing.</summary>
    public void ClearCustom() => EventManager.TriggerEvent<UIBaseArgs>(EventNameToast.EVENT_TOAST_CLEAR, null);
}
