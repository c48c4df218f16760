namespace HammerHatch.Ui;

public static class EventNameMsg
{
    /// <summary>Show a message.</summary>
    public const string EVENT_MESSAGE_UI = "EVENT_MESSAGE_UI";

    /// <summary>Take the loading cover away.</summary>
    public const string EVENT_MESSAGE_CLOSE_LOADING_UI = "EVENT_MESSAGE_CLOSE_LOADING_UI";
}

/// <summary>One request for a message.</summary>
public class MsgArgs : EventArgs
{
    /// <summary>Called when the player agrees.</summary>
    public Action? onConfirm;

    public string? content;

    /// <summary>Address of the message's template.</summary>
    public string msgName = "";
}
