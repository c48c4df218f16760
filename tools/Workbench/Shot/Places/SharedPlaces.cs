/*
 * Brings the game to popups, notices, system messages, start-up screens and the curtain, so that
 * ShotCommand can photograph them. ShotCommand finds these classes through IShotPlace, picks one
 * by its Name and calls Go on a game that is already running. Go may wait for something to appear,
 * and when it returns ShotCommand waits BestMoment seconds more, or the times of "--at", before it
 * draws. A wait inside Go is therefore added to that time. The words after the place's name arrive
 * as args.
 */
using HammerHatch.Idle;
using HammerHatch.Platform;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>The rules of something. The lines are borrowed from the loading screen.</summary>
internal sealed class HowToPlayPlace : IShotPlace
{
    public string Name => "how-to-play";

    /// <summary>
    /// ShotCommand.Everything compares this address with the names of places that open by name and
    /// leaves a match out, so the popup gets one picture on the sheet instead of two.
    /// </summary>
    public string? Popup => PopupHowToPlay.Address;

    public void Go(ShotGame game, string[] args)
    {
        // The format 000 pads the number to three digits, so the five keys run from
        // loading:hint_001 to loading:hint_005.
        PopupControl.OpenInternal(new PopupHowToPlayArgs { listKey = [.. Enumerable.Range(1, 5).Select(number => $"loading:hint_{number:000}")] });
        game.Wait(2);
    }
}

internal sealed class PurchaseConfirmPlace : IShotPlace
{
    public string Name => "purchase-confirm";

    public string? Popup => PopupIAPConfirm.Address;

    public void Go(ShotGame game, string[] args)
    {
        // A first word after the place's name chooses another product; without one it is
        // iap_shop_gem_3.
        AllIap.TryGet(args.FirstOrDefault("iap_shop_gem_3"), out IAPData? product, out _);
        PopupControl.OpenInternal(new PopupIAPConfirmArgs { iapData = product, textIapTitle = LocalizationResolver.GetLocalization("shop:gem_3.name") });
    }
}

internal sealed class PurchaseTestPlace : IShotPlace
{
    public string Name => "purchase-test";

    public string? Popup => PopupPurchaseTest.Address;

    public void Go(ShotGame game, string[] args)
    {
        const string product = "iap_shop_gem_3";
        // The price is asked from the running game's IAPControl, so it can only be read inside Go,
        // after the game has started.
        PopupControl.OpenInternal(new PopupPurchaseTestArgs { productID = product, price = IAPControl.Instance.GetLocalPriceString(product) });
        game.Wait(0.5f);
    }
}

/// <summary>A film, for somebody who could use a ticket instead.</summary>
internal sealed class AdTicketPlace : IShotPlace
{
    public string Name => "ad-ticket";

    public void Go(ShotGame game, string[] args)
    {
        // The tickets must be in the bag before the film is asked for, because the picture is of a
        // player who has the choice.
        ItemControl.GainItem(ItemConstant.TOKEN_TICKET_AD, 3);
        AdControl.Instance.PlayRewarded("ad_rewarded_afk_quick", null, null, null);
    }
}

/// <summary>The question before a film that brings something.</summary>
internal sealed class AdOfferPlace : IShotPlace
{
    public string Name => "ad-offer";

    /// <summary>
    /// Levels won before the shot. A chapter has ten, so 16 means that 2-6 is won; "--progress"
    /// overrides it.
    /// </summary>
    public int Progress => 16;

    public void Go(ShotGame game, string[] args)
    {
        AFKSystem.Instance.Open();
        // Gives the page that Open has called a second to stand before its button is pressed.
        game.Wait(1);
        game.Press("btn_patrol");
    }
}

/// <summary>The newspaper page that stands in for a film; "shot ad-standin done": when it may be closed.</summary>
internal sealed class AdStandInPlace : IShotPlace
{
    public string Name => "ad-standin";

    public string? Popup => PopupAdFilm.Address;

    /// <summary>
    /// On the full sheet each entry becomes a shot of its own after the plain one, here
    /// "ad-standin" and then "ad-standin done"; the entry is split at spaces to make the args.
    /// </summary>
    public string[] Moments => ["done"];

    /// <summary>
    /// Without "done" the picture comes after 2 seconds, while the page is still running; with it
    /// after 5.5, when the page may be closed.
    /// </summary>
    public float BestMoment(string[] args) => args.Contains("done") ? 5.5f : 2;

    public void Go(ShotGame game, string[] args) => PopupControl.OpenInternal(new PopupAdFilmArgs());
}

/// <summary>The question before another language: "shot message-confirm".</summary>
internal sealed class MessageConfirmPlace : IShotPlace
{
    public string Name => "message-confirm";

    public void Go(ShotGame game, string[] args)
    {
        game.Press("btn_setting");
        game.Press("btn_language");
        // The question is about a change, so the language pressed must differ from the active one:
        // French when German is active, German otherwise.
        game.Press(LocalizationControl.GetActiveLanguageCode() == "de" ? "btn_fr" : "btn_de");
    }
}

/// <summary>A notice, by default the longest, and a tooltip of two lines: "shot toast toast:ad_failed".</summary>
internal sealed class ToastPlace : IShotPlace
{
    public string Name => "toast";

    public void Go(ShotGame game, string[] args)
    {
        // The first word is a localization key, not the text itself, so the notice follows
        // "--language".
        ToastManager.Instance.Show(LocalizationResolver.GetLocalization(args.FirstOrDefault("end:not_saved")));
        TooltipControl.ShowText([.. new[] { "chest:won", "chest:peek" }.Select(LocalizationResolver.GetLocalization)], null, new(860, 800), Direction.Up);
    }
}

/// <summary>The curtain between two pages: "shot transit --at 0.1,0.3,0.6,1.1" follows it down.</summary>
internal sealed class TransitPlace : IShotPlace
{
    public string Name => "transit";

    public void Go(ShotGame game, string[] args)
    {
        // Go is not asynchronous, so the task is kept and watched by Until while the game runs on.
        // The times of "--at" count from its completion: 0.1 is a tenth of a second after the
        // curtain has been called.
        Task opened = TransitControl.OpenTransit();
        game.Until(() => opened.IsCompleted, "the curtain is called");
    }
}

internal sealed class MessageGenericPlace : IShotPlace
{
    public string Name => "message-generic";

    public void Go(ShotGame game, string[] args) => MessageControl.OnGenericMessage(LocalizationResolver.GetLocalization("setting:support", ["help@example.com"]));
}

internal sealed class MessageLoadingPlace : IShotPlace
{
    public string Name => "message-loading";

    public void Go(ShotGame game, string[] args)
    {
        MessageControl.OnLoading();
        game.Wait(1);
    }
}

internal sealed class MessageRestartPlace : IShotPlace
{
    public string Name => "message-restart";

    public void Go(ShotGame game, string[] args) => MessageControl.OnRestart("Something new has arrived. Start again to unpack it.");
}

internal sealed class MessageTimeoutPlace : IShotPlace
{
    public string Name => "message-timeout";

    public void Go(ShotGame game, string[] args) => MessageControl.OnTimeout();
}

internal sealed class StartFailurePlace : IShotPlace
{
    public string Name => "startup-failure";

    /// <summary>
    /// The exception is only built and handed over, never thrown, so the game runs on and the
    /// overlay can be drawn.
    /// </summary>
    public void Go(ShotGame game, string[] args) => StartupFailureOverlay.Show("preset.font", new InvalidOperationException("font_en_content is missing"));
}

/// <summary>The loading screen, on half of its way.</summary>
internal sealed class LoadingPlace : IShotPlace
{
    public string Name => "loading";

    public void Go(ShotGame game, string[] args)
    {
        UILanding.Show();
        // Raised after Show, so that the screen is there to take the new progress; 0.48 puts the
        // bar just short of its middle.
        EventManager.TriggerEvent(EventNameLoading.EVENT_LOADING_REFRESH_UI, new LandingUIArgs { currentProgress = 0.48f, isShowHintText = true });
        game.Wait(0.5f);
    }
}
