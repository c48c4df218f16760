/*
 * Puts the game through bad time servers, a sleeping machine and a store that answers late and
 * repeatedly, and reports each result through say. Run shares one TimeServer among the clock
 * trials, so each of them has to leave it answering for the next, while its time carries over.
 * Each of those trials starts a game of its own through Start. Pay needs no time server; its three
 * games share a folder instead, so that a purchase can outlive the window it was made in.
 */
using HammerHatch.Assets;
using HammerHatch.Program;
using HammerHatch.Sdk;
using HammerHatch.Shop;
using HammerHatch.Start;
using HammerHatch.Tests;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Sim.Operations;

/// <summary>
/// Servers that are slow, silent or endless, a night's sleep, and a store that answers twice, late and after a restart: the player keeps
/// his time and gets what he has paid for, once.
/// </summary>
internal sealed class NetworkTrouble(int seed, Action<string, bool, string> say)
{
    private const string Pack = "shop_gem_1", StoreName = "hammerhatch_0099";
    private const int Night = 8 * 3600, TenMinutes = 600;

    private static int Gems => ItemControl.GetItemNum(ItemConstant.CURRENCY_GEM);

    public void Run()
    {
        using var server = new TimeServer { Now = new DateTime(2030, 1, 5, 22, 0, 0, DateTimeKind.Utc) };
        Clock("a slow time server", server, TimeServerWay.Answers, delay: 3);
        Clock("an endless time server", server, TimeServerWay.Endless, delay: 0);
        Sleep(server);
        GoOn(server, isBackSoon: false);
        GoOn(server, isBackSoon: true);
        // The purchase trial gets a fresh folder, deleted even if a step throws, so no saved
        // purchase reaches a later run.
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        try { Pay(folder); }
        finally { Directory.Delete(folder, recursive: true); }
    }

    private OperationsGame Start(TimeServer server)
    {
        // AskedServer is added to the usual modules and points the game at the scripted server.
        var game = new OperationsGame(seed, (config, files) => [.. Additions.For(config, files), new AskedServer(server.Address)]);
        // Errors are expected while servers misbehave, so they are neither counted nor shown. Pay
        // builds its games without this method, and there errors do count.
        game.Faults.AreMeant = true;
        return game;
    }

    private void Clock(string what, TimeServer server, TimeServerWay way, double delay)
    {
        (server.Way, server.Delay) = (way, delay);
        using OperationsGame game = Start(server);
        bool isHome = game.WaitFor(() => game.Program.IsHome, 60);
        // Coming up is not enough: the clock must also be less than a minute from the server's.
        // Without a home screen the lag is left out of the message.
        say(what, isHome && Lag(server) < 60, isHome ? $"the game starts, {Lag(server)} s beside the true time" : "no start");
        (server.Way, server.Delay) = (TimeServerWay.Answers, 0);
    }

    /// <summary>The machine sleeps: eight hours pass everywhere but for its clock of ticks.</summary>
    private void Sleep(TimeServer server)
    {
        using OperationsGame game = Start(server);
        game.WaitFor(() => game.Program.IsHome, 60);
        Turn(game, away: true);
        // Moving the server's time alone makes the game's clock 28800 seconds late, so a lag under
        // 60 shows that it has asked again on waking.
        server.Now += TimeSpan.FromSeconds(Night);
        Turn(game, away: false);
        bool isMorning = game.WaitFor(() => Lag(server) < 60, 5);
        say("after a night", isMorning, isMorning ? "it is morning at the first look" : $"the clock is {Lag(server)} s behind");

        Turn(game, away: true);
        server.Now += TimeSpan.FromSeconds(Night);
        // The server falls silent before the game wakes, so its first question after this night
        // gets no answer.
        server.Way = TimeServerWay.Silent;
        Turn(game, away: false);
        // A condition that is never true makes this a plain wait of its full length, long enough
        // for the game to meet the silence before the server answers again.
        game.WaitFor(() => false, 12);
        server.Way = TimeServerWay.Answers;
        isMorning = game.WaitFor(() => Lag(server) < 60, 60);
        say("after a night, the network awakes late", isMorning, isMorning ? "the clock follows" : $"the clock is {Lag(server)} s behind");
    }

    /// <summary>Nobody answers at the start, and the player does not want to wait.</summary>
    /// <param name="isBackSoon">The servers answer while the game is still coming up, not later.</param>
    private void GoOn(TimeServer server, bool isBackSoon)
    {
        server.Way = isBackSoon ? TimeServerWay.HangsUp : TimeServerWay.Silent;
        using OperationsGame game = Start(server);
        var hand = new UiPointer(game.Program.Runtime);
        // The message counts once the landing screen no longer shows beside it.
        bool isTold = game.Program.RunUntil(() => UIMessage.IsShowing && !UILanding.IsShowing);
        hand.Wait(60);
        if (isTold) hand.Click("btn_continue");
        // Five hours lie between the server's time and the device's, so a difference under 60
        // seconds tells which of the two clocks the game follows.
        server.Now = DateTime.UtcNow.AddHours(5);
        if (isBackSoon) server.Way = TimeServerWay.Answers;
        // If the message did not come, nothing was clicked; isTold then makes this false without
        // waiting, and the checks that build on it fail too.
        bool isHome = isTold && game.WaitFor(() => game.Program.IsHome, 60);
        // Has to be measured before the server answers again below, since the clock is then
        // expected to leave the device's time.
        long apart = Math.Abs(ServerTime.CurrentTimestamp - DevelopmentRuntimeTimeProvider.DeviceTimestamp);
        if (!isBackSoon) say("going on without the servers", isHome && apart < 60, isHome ? "the game runs by the device's clock" : "the game does not go on");
        server.Way = TimeServerWay.Answers;
        bool isRight = isHome && game.WaitFor(() => Lag(server) < 60, 30);
        say(isBackSoon ? "the servers are back before the lobby" : "the servers are back", isRight, isRight ? "the clock follows them" : $"the clock is {Lag(server)} s behind");
    }

    /// <summary>The window is closed while the store thinks. It says yes when the next one has stood for ten minutes, and says so twice.</summary>
    private void Pay(string folder)
    {
        int before;
        // The block closes this game before the next opens on the same folder, as closing the
        // window would. The count of gems from before the purchase is kept outside, because all
        // three windows are measured against it.
        using (var game = new OperationsGame(seed, Additions.For, folder))
        {
            game.Program.RunHome();
            game.Wait(5);
            before = Gems;
            ((KVNativeSimulator)KVHost.Native).Script.Add(new ScriptedAnswer(0x601, 0, null));
            Buy();
            game.WaitFor(() => false, 1); // the note reaches the disk
            game.Wait(40);
            // The player is free when the shop has no purchase open, no message covers the screen
            // and the store's own flag is down. The check on gems beside it makes sure that
            // silence is not taken for a payment.
            bool isFree = !ShopSystem.Instance.IsPurchasing(AllShop.Find(Pack)) && !UIMessage.IsShowing && !KVUIAP.Instance.m_IsBuy;
            say("a silent store", isFree && Gems == before, isFree ? "the player goes on" : "the player waits under a cover");
            say("is quiet", game.Faults.Count == 0, game.Faults.Count + " errors");
        }
        int goods = AllShop.Find(Pack)!.PrimaryReward!.num;
        using (var game = new OperationsGame(seed + 1, Additions.For, folder))
        {
            game.Program.RunHome();
            game.Wait(TenMinutes, 0.25f);
            // The store says yes twice in a row, and one delivery is expected.
            for (int i = 0; i < 2; i++) Sdk.Korvo.KorvoSDK.OnNativeReply($"{0x601},true%{StoreName}%late");
            bool hasGoods = game.WaitFor(() => Gems > before, 10);
            // The wait above ends with the first gems, so a second delivery gets three more
            // seconds to show itself. With 100 gems before and a pack of 60, 160 passes and 220
            // does not.
            game.WaitFor(() => false, 3);
            say("paid, and told ten minutes later in a new window", hasGoods && Gems == before + goods, $"{Gems - before} gems of {goods}");
            say("is quiet", game.Faults.Count == 0, game.Faults.Count + " errors");
        }
        using (var game = new OperationsGame(seed + 2, Additions.For, folder))
        {
            game.Program.RunHome();
            // The same answer comes once more after a restart. An unchanged sum shows both that
            // the gems were saved and that the purchase is still known as delivered.
            Sdk.Korvo.KorvoSDK.OnNativeReply($"{0x601},true%{StoreName}%late");
            game.WaitFor(() => false, 3);
            say("the same after one more start", Gems == before + goods, $"{Gems - before} gems of {goods}");
        }
    }

    private static void Buy() => ShopSystem.Instance.Purchase(AllShop.Find(Pack));

    private static void Turn(OperationsGame game, bool away)
    {
        // Leaving takes the focus first and then pauses; coming back undoes this in reverse, so
        // the game is running again when it regains the focus.
        if (away) game.Program.Runtime.NotifyFocused(false);
        game.Program.Runtime.NotifyPaused(away);
        if (!away) game.Program.Runtime.NotifyFocused(true);
    }

    /// <summary>Seconds between the game's clock and the server's.</summary>
    private static long Lag(TimeServer server) => Math.Abs(ServerTime.CurrentTimestamp - new DateTimeOffset(server.Now).ToUnixTimeSeconds());

    /// <summary>A build that asks a server for the time.</summary>
    private sealed class AskedServer(string address) : GameModule
    {
        public override void Begin()
        {
            KVHost.Settings.timeServers.https.Add(address);
            SdkModule.Simulate(new KVNativeSimulator());
        }
    }
}
