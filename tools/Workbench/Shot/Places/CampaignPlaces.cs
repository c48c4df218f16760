using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Who waits on the next stage, and what it pays.</summary>
internal sealed class CampaignInfoPlace : IShotPlace
{
    public string Name => "campaign-info";

    public string? Popup => "popup_campaign_info";

    public void Go(ShotGame game, string[] args)
    {
        game.Press("btn_info");
        game.Until(() => PopupControl.HasActivePopup, "the popup opens");
        game.Wait(1);
    }
}
