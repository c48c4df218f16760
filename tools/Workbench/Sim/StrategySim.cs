/*
 * Sets up the strategy code over a simulated native part and a temporary data folder, then
 * questions one node in two ways. First it asks many times with the opened windows cleared, to get
 * the share of each item. Then it shows, clicks and completes item after item until nothing more
 * is served, to find a cap. Prepare must come before Ask, since date and user record decide what a
 * node serves.
 */
using System.Globalization;
using HammerHatch.Engine.Content;
using HammerHatch.Sdk;
using HammerHatch.Workbench.Recipes;

namespace HammerHatch.Workbench.Sim;

/// <summary>Asks a node of the publisher's strategy many times and tells what it served: shares, and where caps and windows ended it.</summary>
internal static class StrategySim
{
    public static int Run(string[] args)
    {
        string node = args.FirstOrDefault("");
        int count = Arguments.Number(args, "--count", 1000);
        Log.ToConsole = false;
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;
        // Set before the runtime and the strategy host are started, so that they begin with the
        // temporary folder.
        DataFolder.Path = folder;
        _ = new EngineRuntime();
        KVHost.Begin(Arguments.Number(args, "--seed", 7));
        SdkModule.Simulate(new KVNativeSimulator());
        KVOPStrategy.Instance.Use(KVOPStrategyModel.Read(File.ReadAllText(ContentFolder.Find().PathOf(LockedStrategy.Plain))));
        try
        {
            Prepare(args);
            if (KVOPStrategy.Instance.GetOPSNodeByName(node) == null)
            {
                Console.WriteLine("sim strategy <node>. Nodes: " + string.Join(", ", KVOPStrategy.Instance.GetNode().Select(row => row.NODE).Distinct()));
                return 2;
            }
            Ask(node, count);
            return 0;
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    private static void Prepare(string[] args)
    {
        // Read as UTC whatever the machine's zone and culture. Without the option the clock stays
        // as it was.
        if (Arguments.Text(args, "--at") is { } date) KVHost.Clock = new FixedClock(DateTime.Parse(date, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal));
        for (int i = 0; i + 1 < args.Length; i++)
        {
            if (args[i] != "--set") continue;
            // Splits at the first equals sign only, so "a=b=c" sets field a to "b=c". A text
            // without one, or a field the record refuses, ends the run with a message.
            if (args[i + 1].Split('=', 2) is not [var field, var value] || KVUtil.AmendUserData(field, value) == null) throw new ArgumentsException($"'--set {args[i + 1]}' sets no field of the record");
        }
    }

    private static void Ask(string node, int count)
    {
        var served = new SortedDictionary<string, int>(StringComparer.Ordinal);
        for (int i = 0; i < count; i++)
        {
            // Each request is one of its own: windows that the last has opened would else decide.
            KVDUserData.GetInstance().m_List_EffectiveTime.Clear();
            string id = KVOPSMgr.Instance.GetOPSItem(node)?.m_KVOPSItemModel?.ID ?? "nothing";
            served[id] = served.GetValueOrDefault(id) + 1;
        }
        // With a count of 0 nothing was served, so the division is never reached. 250 of 1000
        // prints as 25.0 %.
        foreach ((string id, int times) in served) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{id} {times} of {count} ({100.0 * times / count:0.0} %)"));
        KVOPSItem? item = null;
        int clicks = 0;
        // Here the windows are not cleared between requests, so what one completed item sets off
        // bears on the next. Reaching the full count means only that no cap showed within that
        // many.
        for (; clicks < count && (item = KVOPSMgr.Instance.GetOPSItem(node)) != null; clicks++)
        {
            item.ActionShow();
            KVOPersona.Instance.SetClickByNode(node);
            KVOPSLoopType.Complete(item.m_KVOPSItemModel!);
        }
        Console.WriteLine(clicks == count ? "no cap" : string.Create(CultureInfo.InvariantCulture, $"served {clicks} times in one moment, then no more"));
    }

    /// <summary>Stands still, so that every request comes in the same moment.</summary>
    private sealed class FixedClock(DateTime now) : ISdkClock
    {
        public DateTime UtcNow => now;

        /// <summary>
        /// Constant like the date, so no time passes between requests by either measure.
        /// </summary>
        public long Ticks => 1_000_000;

        public TimeSpan OffsetAt(DateTime utc) => TimeSpan.Zero;
    }
}
