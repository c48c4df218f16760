using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

public static class EventNameTalent
{
    /// <summary>The page is to show how talents stand. Carries <see cref="UITalentArgs"/>.</summary>
    public const string EVENT_TALENT_REFRESH_UI = "EVENT_TALENT_REFRESH_UI";

    /// <summary>A talent was raised; that cannot happen yet.</summary>
    public const string EVENT_TALENT_CHANGED = "EVENT_TALENT_CHANGED";
}

public sealed class UITalentArgs : UIBaseArgs
{
    public TalentUpgradeResult? upgradeResult;
}

/// <summary>The page of talents: nothing but the marsh in which their lanterns will hang. Its cover lies over it.</summary>
public sealed class UITalent : TabPage
{
    public const string Address = UIModeHome.PagePrefix + TalentSystem.UIName;

    public override PageLook Look { get; } = new("header_talent");

    public void Open() => Object.Active = true;

    public void Close() => Object.Active = false;

    protected override void OnCreate() => EventManager.StartListening<UITalentArgs>(EventNameTalent.EVENT_TALENT_REFRESH_UI, OnRefresh);

    protected override void OnDestroy() => EventManager.StopListening<UITalentArgs>(EventNameTalent.EVENT_TALENT_REFRESH_UI, OnRefresh);

    private void OnRefresh(UITalentArgs args) => Open();

    internal static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen(Address);
        root.Backdrop();
        root.HeaderPlate();
        root.Add(new UITalent());
        return root;
    }
}
