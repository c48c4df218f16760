/*
 * Puts one question before a film and passes the player's choice to a callback in the arguments.
 * OnOpen picks between two layouts: ticket or film if onTicket is set, otherwise a feature's own
 * offer with accept and decline. The button handlers end in Submit, which lets a single answer
 * through, closes the popup and then runs the chosen callback. Only OnButtonConfirm may hold back,
 * when AdControl reports the film as unavailable; it then refreshes the remaining count and leaves
 * the popup open.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>
/// Asks before a film: whether a ticket shall take its place, or whether a feature's reward is worth it. Accepts one answer.
/// </summary>
public sealed class PopupAdTicket : PopupBase
{
    private const string RemainLocalizationKey = "dynamic:remaining_x", AdFailedToastLocalizationKey = "toast:ad_failed";

    private PopupAdTicketArgs? popupAdTicketArgs;

    /// <summary>How many tickets the player has.</summary>
    public Label? textTicket { get; init; }

    /// <summary>The question.</summary>
    public UILocalizationHandler? textContentLocalization { get; init; }

    /// <summary>How often the film may still be watched today.</summary>
    public UILocalizationHandler? textRemainLocalization { get; init; }

    /// <summary>What shows when a ticket may be used, and what in a feature's own offer.</summary>
    public SceneObject[] WithTicket { get; init; } = [];

    /// <inheritdoc cref="WithTicket"/>
    public SceneObject[] WithOffer { get; init; } = [];

    /// <summary>What a film costs, and what a ticket.</summary>
    public PriceTag[] FilmPrices { get; init; } = [];

    /// <inheritdoc cref="FilmPrices"/>
    public PriceTag? TicketPrice { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        popupAdTicketArgs = args as PopupAdTicketArgs;
        if (textTicket.Exists()) textTicket.Text = string.Create(CultureInfo.InvariantCulture, $"({ItemControl.GetItemNum(ItemConstant.TOKEN_TICKET_AD)})");
        // A blank key leaves the question as it stands, which after Build is the popup's own.
        if (popupAdTicketArgs is { contentLocalizationKey: { } key } && !string.IsNullOrWhiteSpace(key))
        {
            if (textContentLocalization.Exists()) textContentLocalization.SetLocalizationKey(key);
            else GLog.LogError("=== PopupAdTicket: Text Content Localization 未绑定 ===");
        }
        // The presence of onTicket alone decides the layout. FilmOffer sets none, so its question
        // shows the newspaper with decline and watch.
        foreach (SceneObject part in WithTicket) part.Active = popupAdTicketArgs?.onTicket != null;
        foreach (SceneObject part in WithOffer) part.Active = popupAdTicketArgs?.onTicket == null;
        foreach (PriceTag price in FilmPrices) price.Show(LocalizationResolver.GetLocalization("button:free"));
        TicketPrice?.Show("1");
        RefreshRemainCount();
    }

    /// <summary>Watch, if that is possible today; else it stays open.</summary>
    public void OnButtonConfirm()
    {
        // Tested before the availability check, so that a press after the answer brings neither
        // another check nor its toast.
        if (popupAdTicketArgs is not { hasSubmitted: false } args) return;
        if (CanConfirmRewardedAd(args)) Submit(args.onConfirm ?? args.onAd);
        else RefreshRemainCount();
    }

    /// <summary>
    /// With neither callback set the popup still closes, as Submit accepts null.
    /// </summary>
    public void OnButtonCancel() => Submit(popupAdTicketArgs?.onCancel ?? popupAdTicketArgs?.onClose);

    /// <summary>
    /// Goes straight to Submit, without the availability check that OnButtonConfirm makes.
    /// </summary>
    public void OnAds() => Submit(popupAdTicketArgs?.onAd);

    public void OnTicket() => Submit(popupAdTicketArgs?.onTicket);

    /// <summary>The cross, a touch beside it.</summary>
    public new void Close() => Submit(popupAdTicketArgs?.onClose);

    /// <summary>
    /// Runs at most one callback for a set of arguments. A later press, or a popup opened without
    /// PopupAdTicketArgs, ends at the first line and does not even close.
    /// </summary>
    private void Submit(Action? action)
    {
        if (popupAdTicketArgs is not { hasSubmitted: false } args) return;
        // Set before closing, because FilmOffer's callback reads it to tell an answer from a popup
        // that was closed from elsewhere. Set later, an accepted offer could count as ended before
        // its film begins.
        args.hasSubmitted = true;
        OnClose();
        // Comes after OnClose, so that whatever the callback opens follows the closing of this
        // popup.
        action?.Invoke();
    }

    private void RefreshRemainCount()
    {
        // Without a name or an AdControl there is no count to ask for, so the line is hidden.
        if (string.IsNullOrWhiteSpace(popupAdTicketArgs?.adName) || !AdControl.TryGetInstance(out AdControl? control))
        {
            if (textRemainLocalization.Exists()) textRemainLocalization.Object.Active = false;
            return;
        }
        // Below 0 there is nothing to count down and the line is hidden; 0 is still shown, in the
        // warning colour.
        int remaining = control.GetRemainAdCount(popupAdTicketArgs.adName);
        if (!textRemainLocalization.Exists())
        {
            // A missing label is worth an error only when there is a count it should have shown.
            if (remaining >= 0) GLog.LogError("=== PopupAdTicket: Text Remain Localization 未绑定 ===");
            return;
        }
        textRemainLocalization.Object.Active = remaining >= 0;
        if (remaining < 0) return;
        textRemainLocalization.SetLocalizedText(RemainLocalizationKey, UILocalizationArgument.Raw(remaining.ToString(CultureInfo.InvariantCulture)));
        if (textRemainLocalization.Object.Get<Label>() is { } label) label.Color = remaining == 0 ? KitColors.Bad : KitColors.Quiet;
    }

    private static bool CanConfirmRewardedAd(PopupAdTicketArgs args)
    {
        // An offer that names no advertisement has no availability to look up, so it may go ahead.
        if (string.IsNullOrWhiteSpace(args.adName)) return true;
        if (AdControl.TryGetInstance(out AdControl? control)) return control.CheckRewardedAvailability(args.adName, true);
        GLog.LogError("=== PopupAdTicket: AdControl 未初始化 ===");
        // Tells the player why the press had no effect, since the popup stays open.
        ToastManager.Say(AdFailedToastLocalizationKey);
        return false;
    }

    public static SceneObject Build()
    {
        const string ticket = "icon_item_token_ticket_ad", film = "icon_glyph_video";
        // Filled in further down; the button lambdas read it only when pressed, so they can be
        // made before the popup exists.
        PopupAdTicket? popup = null;
        PopupFrame frame = FrameKit.Popup(AdControl.POPUP_AD_TICKET, "popup_ad_ticket:title", PopupSize.Small, 730, () => popup!.Close());
        SceneObject panel = frame.Panel;
        Image sun = panel.Icon("sun", "sunburst", 432, 216, 460);
        sun.Color = Rgba.Hex("FFD98A").WithAlpha(0.63f);
        sun.Object.Add(new Turning());
        Image picture = panel.Icon("ticket", ticket, 432, 210, 230);
        picture.Transform.LocalRotation = 6;
        Label held = panel.Title("held", Words.Plain(), 596, 284, 200, 46, line: KitColors.LinePrimary);
        // Takes the same place as the sun and the ticket picture. That works because OnOpen shows
        // only one of the two sets.
        SceneObject paper = Gazette(panel, 432, 216);
        Label question = panel.Paragraph("question", "popup_ad_ticket:question", 62, 346, 740, 112, 38, align: TextAlign.Center, stand: TextStand.Middle);
        Label remaining = panel.Note("remaining", Words.Plain(), 432, 490, 740, 30, KitColors.Quiet, TextAlign.Center);

        // Two pairs share the places at the foot: these two for the ticket question, the next two
        // for an offer. A button added here must also go into WithTicket or WithOffer, or it will
        // lie over another.
        PriceTag free = frame.FootPrice("btn_ads", ButtonLook.Secondary, "button:watch", film, Foot.Left, () => popup!.OnAds());
        PriceTag one = frame.FootPrice("btn_ticket", ButtonLook.Primary, "button:use_it", ticket, Foot.Right, () => popup!.OnTicket());
        SceneObject no = frame.FootButton("btn_cancel", ButtonLook.Secondary, "button:no_thanks", Foot.Left, () => popup!.OnButtonCancel()).Object;
        PriceTag watch = frame.FootPrice("btn_confirm", ButtonLook.Primary, "button:watch", film, Foot.Right, () => popup!.OnButtonConfirm());

        // For the price tags the parents are listed, so that what holds a tag is switched along
        // with it.
        popup = frame.Root.Add(new PopupAdTicket
        {
            textTicket = held,
            textContentLocalization = question.Object.Get<UILocalizationHandler>(),
            textRemainLocalization = remaining.Object.Get<UILocalizationHandler>(),
            WithTicket = [sun.Object, picture.Object, held.Object, free.Object.Parent!, one.Object.Parent!],
            WithOffer = [paper, no, watch.Object.Parent!],
            FilmPrices = [free, watch],
            TicketPrice = one,
        });
        return frame.Root;
    }

    /// <summary>A folded newspaper with a picture on its front.</summary>
    private static SceneObject Gazette(SceneObject parent, float x, float y)
    {
        SceneObject paper = parent.Icon("gazette", "pic_gazette", x, y, 250).Object;
        paper.Transform.LocalRotation = 5;
        paper.Note("name", "popup_ad_ticket:title", 152, 40, 250, 38, KitColors.Ink, TextAlign.Center);
        paper.Stand("neighbour", KitArt.Figure("unit_001_common", "water"), 86, 202, 0.29f);
        return paper;
    }
}
