using HammerHatch.Assets;

namespace HammerHatch.Ui;

/// <summary>Shows and hides the picture behind all pages when <see cref="UIBackgroundControl"/> asks.</summary>
public sealed class UIBackground : UIBase
{
    private readonly Listeners listeners = new();

    /// <summary>Everything that is to be seen of it.</summary>
    public required SceneObject objMain { get; init; }

    /// <summary>Made when it is first seen.</summary>
    public Image? imgBG { get; private set; }

    /// <summary>Puts it on a layer, hidden until somebody asks for it.</summary>
    public static void AddTo(SceneObject layer)
    {
        SceneObject main = layer.Layer("main");
        main.Active = false;
        layer.Add(new UIBackground { objMain = main });
    }

    public void OnShowUIBackground(UIBackgroundArgs? args)
    {
        imgBG ??= objMain.Backdrop();
        objMain.Active = true;
    }

    public void OnHideUIBackground(UIBackgroundArgs? args) => objMain.Active = false;

    public void OnRefreshUIBackground(UIBackgroundArgs args)
    {
        imgBG ??= objMain.Backdrop();
        GameAssetControl.AssignPicture("ui_bg_" + args.themeName, imgBG);
    }

    protected override void OnStart()
    {
        listeners.Add<UIBackgroundArgs>(UIBackgroundEventName.UI_BG_SHOW, OnShowUIBackground);
        listeners.Add<UIBackgroundArgs>(UIBackgroundEventName.UI_BG_HIDE, OnHideUIBackground);
        listeners.Add<UIBackgroundArgs>(UIBackgroundEventName.UI_BG_REFRESH, OnRefreshUIBackground);
    }

    protected override void OnDestroy()
    {
        listeners.End();
    }
}
