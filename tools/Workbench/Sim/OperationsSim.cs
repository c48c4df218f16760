/*
 * Plays the game without drawing through scripted scenes with the simulated native part, prints a
 * line for each check and returns 0 only if all of them held. Run starts with Whole, where one
 * game goes through videos, a purchase, events, a push and a restart; Silent then starts another
 * game whose native part does not answer, and NetworkTrouble follows. They all report through Say,
 * which gathers the verdict in the static isSound.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Platform;
using HammerHatch.Program;
using HammerHatch.Sdk;
using HammerHatch.Start;
using HammerHatch.Ui;
using HammerHatch.Workbench.Sim.Operations;

namespace HammerHatch.Workbench.Sim;

/// <summary>Starts the game as the publisher's build in Dev, with the stand-in for the native part, and plays through what passes between them.</summary>
internal static class OperationsSim
{
    private const string AdName = "ad_rewarded_grow";

    private static bool isSound;

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7);
        // Static, so it is set anew here: a failed run earlier in the same process would otherwise
        // spoil this one.
        isSound = true;
        Whole(seed);
        Silent(seed);
        new NetworkTrouble(seed, Say).Run();
        // This setting is static too and outlives the games, so whatever the scenes left in it,
        // the caller finds Desktop.
        Device.Platform = DevicePlatform.Desktop;
        return isSound ? 0 : 1;
    }

    private static void Whole(int seed)
    {
        using var game = new OperationsGame(seed, Additions.For);
        Say("starts", game.Program.RunHome() && OperationsSdkRuntime.LastResult is { State: OperationsSdkInitState.Initialized, SdkVersion: "260" },
            $"{OperationsSdkRuntime.State}, version {OperationsSdkRuntime.LastResult?.SdkVersion}, strategy {OperationsStrategyVersionProvider.GetVersion()}");
        // The later checks script or listen to the simulator; without it they are skipped and the
        // run counts as failed.
        if (KVHost.Native is not KVNativeSimulator part)
        {
            Say("simulates", false, "the settings in content/sdk have no simulator");
            return;
        }
        game.Wait(2);
        Film(game, part, "watched", [new(0x504, 0, "show"), new(0x504, 0, null)], "success", "done");
        Film(game, part, "left", [new(0x504, 0, "show"), new(0x504, 0, null)], "cancel", "interrupted");
        Film(game, part, "failed", [new(0x504, 0.5f, "cancel")], null, "interrupted");
        // No end is sent by hand here, so the game has to give up by itself within 40 seconds. The
        // next video shows that this does not block a later one.
        Film(game, part, "unanswered", [new(0x504, 0, null)], null, "interrupted");
        Film(game, part, "watched after that", [new(0x504, 0, "show")], "success", "done");
        Purchase(game);
        Events(game, part);
        Push(game, part);
        GameReloader.RestartApplication();
        // Home must be left first, or the check below could be met by the home screen from before
        // the restart.
        game.Program.RunUntil(() => !game.Program.IsHome);
        Say("a restart from the beginning", game.Program.RunHome() && OperationsSdkRuntime.State == OperationsSdkInitState.Initialized, OperationsSdkRuntime.State.ToString());
        // Comes last, so that errors from the restart count as well.
        Say("is quiet", game.Faults.Count == 0, game.Faults.Count + " errors");
    }

    private static void Film(OperationsGame game, KVNativeSimulator part, string what, ScriptedAnswer[] script, string? end, string expected)
    {
        part.Script.Clear();
        part.Script.AddRange(script);
        // The callbacks append, so one that comes twice gives "donedone" and fails the comparison.
        string answer = "";
        AdControl.Instance.PlayRewardedDirect(AdName, () => answer += "done", () => answer += "interrupted", () => answer += "failed");
        game.Wait(2);
        // The code goes out in decimal: 0x504 with "success" becomes "1284,success".
        if (end != null) Sdk.Korvo.KorvoSDK.OnNativeReply($"{0x504},{end}");
        // Passed counts from the end of the wait above. Running out of time also ends the loop,
        // but leaves the answer empty, which matches no expected one.
        bool hasEnded = game.Program.RunUntil(() => answer.Length > 0 || game.Passed > 40);
        game.Wait(0.2f);
        Say("a video " + what, hasEnded && answer == expected, answer);
    }

    private static void Purchase(OperationsGame game)
    {
        var product = new OperationsIapProduct("test", "test", 0.99f);
        List<OperationsIapPurchaseResult> results = [];
        OperationsIapRuntime.Service.PurchaseConsumable(product, results.Add);
        // No frame runs between the two calls, so the first is still open and the second must be
        // refused at once.
        OperationsIapRuntime.Service.PurchaseConsumable(product, results.Add);
        Say("a second purchase meanwhile", results is [OperationsIapPurchaseResult.Failed], string.Join(", ", results));
        game.Program.RunUntil(() => results.Count > 1 || game.Passed > 40);
        Say("a purchase", results is [_, OperationsIapPurchaseResult.Completed], results[^1].ToString());
    }

    private static void Events(OperationsGame game, KVNativeSimulator part)
    {
        game.Wait(3); // what was reported before
        List<(double Time, string Value)> sent = [];
        void Hear(int code, string json)
        {
            if (code == 0x400) sent.Add((Time.Now, KVJson.Read<Dictionary<string, string>>(json)!.GetValueOrDefault(KVDText.CustomValue, "")));
        }
        part.Asked += Hear;
        double begun = Time.Now;
        for (int i = 0; i < 10; i++) KVDEvent.Instance.buyProgress(i.ToString(CultureInfo.InvariantCulture));
        game.Wait(3);
        part.Asked -= Hear;
        // A lost, doubled or swapped event breaks this equality; the pace alone would pass even
        // for an empty list.
        bool isInOrder = sent.Select(entry => entry.Value).SequenceEqual(Enumerable.Range(0, 10).Select(i => KVDText.BuyNative + i));
        // Ten events leave nine gaps of at least 0.149 seconds, about 1.34 in all, which fits into
        // the 3 seconds waited.
        bool isPaced = sent.Zip(sent.Skip(1)).All(pair => pair.Second.Time - pair.First.Time >= 0.149);
        Say("ten events", isInOrder && isPaced, string.Join(" ", sent.Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Time - begun:0.00}"))) + " s");
    }

    private static void Push(OperationsGame game, KVNativeSimulator part)
    {
        bool isScheduled = false;
        // Once true it stays true, whatever is asked later. The quotes keep a longer number such
        // as 1103 from matching.
        void Hear(int code, string json) => isScheduled |= code == 0x802 && json.Contains("\"103\"", StringComparison.Ordinal);
        part.Asked += Hear;
        Sdk.Korvo.KorvoSDK.PushSend("push_egg", 3, 0);
        game.Wait(4);
        part.Asked -= Hear;
        string log = File.ReadAllText(DataFolder.File("publisher.log"));
        Say("a push", isScheduled && log.Contains("fires 103", StringComparison.Ordinal), "shown when it was due");
    }

    /// <summary>The same start where the native part never says anything, and no server tells the time.</summary>
    private static void Silent(int seed)
    {
        using var game = new OperationsGame(seed, (config, files) => [.. Additions.For(config, files), new SilentPart()]);
        game.Faults.AreMeant = true;
        // Either outcome will do, home or a message; only hanging between them fails.
        game.Program.RunUntil(() => game.Program.IsHome || UIMessage.IsShowing);
        Say("a silent native part", game.Program.IsHome || UIMessage.IsShowing, game.Program.IsHome ? "the game runs on" : "the game says that it has no time: " + RuntimeTimeStartupState.ErrorCode);
    }

    private static void Say(string what, bool isGood, string result)
    {
        // One bad result keeps this false for the rest of the run.
        isSound &= isGood;
        Console.WriteLine($"{what}: {result}{(isGood ? "" : "   <- not as it should be")}");
    }

    private sealed class SilentPart : GameModule
    {
        public override void Begin() => SdkModule.Simulate(new KVNativeSimulator { IsSilent = true });
    }
}
