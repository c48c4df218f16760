namespace HammerHatch.Guide;

/// <summary>How far the home has come since it was entered.</summary>
public enum SequenceTriggerPhase
{
    HomeEntered = 0,

    /// <summary>Its pages stand.</summary>
    HomeUIReady = 1,

    /// <summary>The world behind the lobby lives.</summary>
    HomeWorldReady = 2,
}

/// <summary>Tells whoever presents things at home when there is a home to present them on.</summary>
public static partial class SequenceHostControl
{
    /// <summary>Raised after each change.</summary>
    public static event Action? StateChanged;

    public static bool IsActive { get; private set; }

    public static SequenceTriggerPhase CurrentPhase { get; private set; }

    /// <summary>The player is home.</summary>
    public static void Activate() => Set(true, SequenceTriggerPhase.HomeEntered);

    /// <summary>The home has come further; it never goes back.</summary>
    public static void AdvancePhase(SequenceTriggerPhase phase)
    {
        if (IsActive && phase > CurrentPhase) Set(true, phase);
    }

    /// <summary>The player leaves.</summary>
    public static void Deactivate() => Set(false, SequenceTriggerPhase.HomeEntered);

    public static void ResetRuntimeState()
    {
        StateChanged = null;
        IsActive = false;
        CurrentPhase = SequenceTriggerPhase.HomeEntered;
    }

    private static void Set(bool active, SequenceTriggerPhase phase)
    {
        IsActive = active;
        CurrentPhase = phase;
        // It is called while the home is being entered, which nothing here may stop.
        try { StateChanged?.Invoke(); }
        catch (Exception exception) { GLog.LogError("=== SequenceHostControl: 状态监听异常 ===\n" + exception); }
    }
}
