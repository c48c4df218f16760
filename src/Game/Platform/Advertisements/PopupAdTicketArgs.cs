using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Asks whether to watch a film, either for a feature's reward or in place of a ticket.</summary>
public sealed class PopupAdTicketArgs() : PopupArgs(AdControl.POPUP_AD_TICKET)
{
    /// <summary>Watch it.</summary>
    public Action? onAd;

    /// <summary>Take a ticket instead.</summary>
    public Action? onTicket;

    /// <summary>Neither.</summary>
    public Action? onClose;

    /// <summary>Key of the question; "" for the popup's own.</summary>
    public string contentLocalizationKey = "";

    /// <summary>The advertisement whose plays of today are shown.</summary>
    public string adName = "";

    /// <summary>Watch it, in a feature's own offer; null for <see cref="onAd"/>.</summary>
    public Action? onConfirm;

    /// <summary>Decline a feature's own offer; null for <see cref="onClose"/>.</summary>
    public Action? onCancel;

    /// <summary>The player has chosen. Set before the popup closes.</summary>
    public bool hasSubmitted;
}
