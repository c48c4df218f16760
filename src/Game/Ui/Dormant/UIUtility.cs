using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

public static class UIUtility
{
    /// <summary>Whether the screen is narrower than a ratio of width to height.</summary>
    public static bool IsScreenOverRatio(float ratio)
    {
        float screen = (float)Screen.Width / Screen.Height;
        GLog.LogFormat("屏幕宽度: {0} 像素, 屏幕高度: {1} 像素", Screen.Width, Screen.Height);
        GLog.LogFormat("屏幕比例: {0}", screen);
        return screen < ratio;
    }
}

/// <summary>Holds secondary pages, which are all hidden at first.</summary>
public sealed class SecondaryPageHandler : Component
{
    protected override void OnStart()
    {
        foreach (SceneObject page in Object.Children.ToArray()) page.Active = false;
    }
}

/// <summary>Has all layout done at once each time it is shown, for pages that read sizes right away.</summary>
public sealed class UIForceCanvaUpdateHandler : Component
{
    protected override void OnEnable() => Layout.UpdateAllNow();
}
