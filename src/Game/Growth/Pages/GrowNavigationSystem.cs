using HammerHatch.Guide;

namespace HammerHatch.Growth;

/// <summary>Opens and closes the page of practice, nest and tunes.</summary>
public sealed class GrowNavigationSystem : Singleton<GrowNavigationSystem>
{
    public const string FeatureName = "grow", UIName = "grow";

    private static readonly HomeTab Tab = new(UIName, FeatureName);

    public Task Init() => Tab.Init(() => Open());

    /// <summary>Brings the page to the front with a tab. Where it is in front already, the player keeps his tab.</summary>
    public void Open(GrowViewType viewType = GrowViewType.Grow)
    {
        if (Tab.Open()) Refresh(viewType);
    }

    public void Close() => Tab.Close();

    /// <summary>Lets the page choose a tab.</summary>
    public void Refresh(GrowViewType viewType = GrowViewType.Grow) =>
        EventManager.TriggerEvent(EventNameGrow.EVENT_GROW_REFRESH_UI, new UIGrowArgs { viewType = viewType });
}

/// <summary>The door to the page for buttons.</summary>
public static class GrowControl
{
    public static void Open(GrowViewType viewType = GrowViewType.Grow) => GrowNavigationSystem.Instance.Open(viewType);

    public static void Close() => GrowNavigationSystem.Instance.Close();
}
