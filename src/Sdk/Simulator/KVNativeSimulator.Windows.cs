/*
 * Plays the parts of advertisements, the store, the permission question and notifications. Each
 * request arrives from AnswerLater and ends in calls of Reply, which hand the outcome to the game
 * as a phone would. With a window the person picks the outcome in SimulatorWindow; without one,
 * advertisements, purchases and permission succeed by themselves. Replies without delay go out
 * before the next statement runs, so their order in the code is the order the game sees.
 */
using System.Globalization;
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// What a phone would show itself: films, the store, permissions, notifications.
public sealed partial class KVNativeSimulator
{
    private const float FilmSeconds = 5, StoreSeconds = 1;

    /// <summary>
    /// The number of the latest schedule for each push id; FirePushAsync goes on only while its own
    /// number still stands here.
    /// </summary>
    private readonly Dictionary<string, int> pushes = new(StringComparer.Ordinal);
    private int pushCount;

    /// <summary>
    /// The first replies go out before the request itself has returned, so the game's handlers must
    /// already be in place.
    /// </summary>
    private void PlayFilm(int code, string placement)
    {
        string type = code == 0x504 ? "rewarded" : code == 0x502 ? "interstitial" : "splash";
        void End(string kind)
        {
            Reply(0x112, "", 0);
            Reply(code, kind, 0);
            Notice("ad_close", type);
            // Cancelled and failed films stop here: they uncover the game and report the close,
            // but bring neither reward nor revenue.
            if (kind != KVDText.AdCompleted) return;
            if (code == 0x504) Notice("ad_reward", type);
            Reply(0x118, $"{type}&0.000018&{KVDText.KindAd}&sample&{online.country}&1", 0);
            Reply(0x119, $"simulator_sample_{type}_unit_0.000018_{KVDText.Currency}", 0);
            Reply(0x121, $"{KVDText.RevenueAd}&0.000018&{KVDText.Currency}", 0);
        }
        Reply(0x111, "", 0);
        Reply(code, KVDText.AdShown, 0);
        Notice("ad_show", type);
        if (HasWindow)
        {
            SimulatorWindow.Ask($"Simulated advertisement ({type})", placement, FilmSeconds,
                ("Complete", () => End(KVDText.AdCompleted)), ("Cancel", () => End(KVDText.AdFailed)), ("Fail", () => End(KVDText.AdFailed)));
        }
        else Later(FilmSeconds, () => End(KVDText.AdCompleted));
    }

    private void Notice(string notice, string type) => Reply(0x521, $"{notice}&{type}&simulator", 0);

    private void Sell(string product)
    {
        void End(string answer)
        {
            // Three fields parted by %: the answer, the product and a purchase id. The id is made
            // from the clock's ticks on success and left empty otherwise.
            Reply(0x601, string.Create(CultureInfo.InvariantCulture, $"{answer}%{product}%{(answer == KVDText.Yes ? "sim" + KVHost.Clock.UtcNow.Ticks : "")}"), StoreSeconds);
            if (answer == KVDText.Yes) Reply(0x121, $"{KVDText.RevenueIap}&{product}", StoreSeconds);
        }
        if (HasWindow)
        {
            SimulatorWindow.Ask("Simulated purchase: no money moves", product, 0,
                ("Complete", () => End(KVDText.Yes)), ("Cancel", () => End(KVDText.BuyCanceled)), ("Fail", () => End(KVDText.BuyFailed)));
        }
        else End(KVDText.Yes);
    }

    private void AskPermission()
    {
        if (HasWindow) SimulatorWindow.Ask("May the game send notifications?", "", 0, ("Allow", () => Reply(0x801, KVDText.Yes, 0)), ("Deny", () => Reply(0x801, KVDText.PushDenied, 0)));
        else Reply(0x801, KVDText.Yes, Soon);
    }

    private void SchedulePush(string request)
    {
        // A request that cannot be read as a table, or has a missing or empty id, is dropped,
        // since the id is what cancelling and replacing go by.
        if (KVJson.Read<Dictionary<string, string>>(request) is not { } push || push.GetValueOrDefault(KVDText.PushId, "") is not { Length: > 0 } id) return;
        // Numbers start at 1 and are not reused. If one id is scheduled twice, as 1 and then 2,
        // the first task wakes, finds 2 and ends.
        pushes[id] = ++pushCount;
        FirePushAsync(id, pushCount, push).Forget();
    }

    /// <summary>Fires until the push is cancelled or replaced.</summary>
    private async Task FirePushAsync(string id, int number, Dictionary<string, string> push)
    {
        long delay = KVUtil.ParseLong(push.GetValueOrDefault(KVDText.PushDelay)), repeat = KVUtil.ParseLong(push.GetValueOrDefault(KVDText.PushRepeat));
        do
        {
            await Wait.UnscaledSeconds(delay);
            // Checked after the wait, because the push may have been cancelled meanwhile. A
            // removed id yields 0, which matches no number.
            if (pushes.GetValueOrDefault(id) != number) return;
            string title = push.GetValueOrDefault(KVDText.PushTitle, ""), text = push.GetValueOrDefault(KVDText.PushText, "");
            log.Add(0x802, "fires", string.Create(CultureInfo.InvariantCulture, $"{id}: {title}"), "");
            if (HasWindow) SimulatorWindow.Ask(title, text, 0, ("Open", () => Reply(0x802, id, 0)), ("Dismiss", static () => { }));
            else KorvoSDK.UIHint(title);
            // The first wait is the delay, each later one the repeat interval; a repeat of 0 ends
            // the loop after one firing.
            delay = repeat;
        }
        while (repeat > 0);
    }

    private static void Later(float seconds, Action action) => LaterAsync(seconds, action).Forget();

    /// <summary>
    /// The action runs only after the wait, so it must not rely on the state at the time of the
    /// call.
    /// </summary>
    private static async Task LaterAsync(float seconds, Action action)
    {
        await Wait.UnscaledSeconds(seconds);
        action();
    }
}
