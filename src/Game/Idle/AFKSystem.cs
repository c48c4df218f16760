namespace HammerHatch.Idle;

/// <summary>Income for the time away. There is none yet.</summary>
public sealed partial class AFKSystem : Singleton<AFKSystem>
{
    public void Init()
    {
    }

    /// <summary>Credits the time that the program lay in the background, once the clock is right again.</summary>
    public void OnApplyBackendTime()
    {
    }
}
