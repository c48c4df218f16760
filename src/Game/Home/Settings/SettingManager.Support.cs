using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Home;

public sealed partial class SettingManager
{
    /// <summary>Leads to the people who help. Without the publisher's service that is an address, which is copied too.</summary>
    public void OnSupport()
    {
        if (OperationsSupportProvider.Open(GameLoginSession.Current?.PlayerId ?? "", LocalizationControl.GetActiveLanguageCode())) return;
        if (GameConfig.main?.supportEmail is not { Length: > 0 } address) return;
        Device.CopyText(address);
        MessageControl.OnGenericMessage(LocalizationResolver.GetLocalization("setting:support", [address]));
    }
}
