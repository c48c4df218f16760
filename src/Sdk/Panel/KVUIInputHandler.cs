using System.Runtime.CompilerServices;

namespace HammerHatch.Sdk;

/// <summary>Tells the one who cares last when a field of the panel was written.</summary>
public sealed class KVUIInputHandler : KVSingleton<KVUIInputHandler>
{
    private readonly ConditionalWeakTable<TextField, Listener> listeners = [];

    /// <summary>Hears the final text of a field. Who listened to it before does no longer.</summary>
    public void OnEndEdit(SceneObject input, Action<string> action)
    {
        if (input.Get<TextField>() is not { } field) return;
        if (!listeners.TryGetValue(field, out Listener? listener))
        {
            listeners.Add(field, listener = new Listener());
            field.EditEnded += listener.Hear;
        }
        listener.Action = action;
    }

    private sealed class Listener
    {
        public Action<string>? Action { get; set; }

        public void Hear(string text) => Action?.Invoke(text);
    }
}

/// <summary>Does something when a field is chosen to be written.</summary>
public sealed class KVInputFieldEvents : Component
{
    public Action? onSelect { get; set; }

    protected override void OnCreate() => Object.Get<TextField>()!.FocusChanged += focused =>
    {
        if (focused) onSelect?.Invoke();
    };
}

/// <summary>Tells a long press from a short one.</summary>
public sealed class KVLongPressButton : Component, IPointerPress, IFrameUpdate
{
    /// <summary>Seconds of the game after which a press is a long one.</summary>
    private const float LongPressSeconds = 1;

    private bool m_ClickAllowed, m_IsPressing;
    private float m_PressTime;
    private Action? m_OnClick, m_OnLongPress;

    public void AddClickListener(Action action) => m_OnClick = action;

    public void AddLongPressListener(Action action) => m_OnLongPress = action;

    public void OnPointerDown(PointerEvent e)
    {
        if (Object.Get<Button>() is { CanInteract: false }) return;
        m_ClickAllowed = m_IsPressing = true;
        m_PressTime = 0;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!m_IsPressing && !m_ClickAllowed) return;
        m_IsPressing = false;
        if (m_ClickAllowed) m_OnClick?.Invoke();
        m_ClickAllowed = false;
    }

    public void FrameUpdate()
    {
        if (!m_IsPressing || (m_PressTime += Time.Delta) < LongPressSeconds) return;
        m_IsPressing = m_ClickAllowed = false;
        m_OnLongPress?.Invoke();
    }
}
