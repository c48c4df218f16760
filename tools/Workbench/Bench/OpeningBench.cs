/*
 * Plays a game with progress, gear and spells filled in through a real window, and triggers a
 * table of openings one after another to see whether their first frames come with gaps. Run lets
 * the window settle, preloads again and waits for complete pictures, then gives each opening the
 * same number of frames before closing it. Each frame goes through the local Frame, so the
 * window's state read afterwards belongs to the frame just presented. Only the counts of gaps
 * decide the result; the times are just printed.
 */
using System.Diagnostics;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Player;
using HammerHatch.Shop;
using HammerHatch.Spells;
using HammerHatch.Ui;
using HammerHatch.Workbench.Shot;
using HammerHatch.Workbench.Shot.Places;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// Opens what the lobby leads to for the first time since the start, at the pace of a real screen, and counts the frames in which
/// pictures were missing.
/// </summary>
internal static class OpeningBench
{
    /// <summary>
    /// QuietFrames is both the unbroken run of complete pictures to wait for and the pause between
    /// openings; LongestWait caps that wait, so a picture that never completes cannot hang the
    /// bench.
    /// </summary>
    private const int QuietFrames = 90, Frames = 60, LongestWait = 1200;

    /// <summary>More would be seen as a flicker.</summary>
    private const int Budget = 1;

    /// <summary>
    /// The delegates put off every lookup of a system until Run calls them, when the game exists.
    /// Order counts: whatever an earlier entry loads is already there for a later one.
    /// </summary>
    private static readonly (string Name, Action Open)[] Openings =
    [
        ("profile", () => Popup(new PopupProfileInfoArgs { popupName = ProfileSystem.POPUP_PROFILE_INFO })),
        ("item_info", () => Popup(new PopupItemInfoArgs { popupName = ItemSystem.POPUP_ITEM_INFO, itemName = ItemConstant.CURRENCY_COIN })),
        ("settings", () => SettingManager.Instance.Open()),
        ("matching", static () => Rivals.MatchingSystem.Instance.PlayDemoAsync(null).Forget()),
        ("gear", () => FeatureUtility.OnTab(GearSystem.FeatureName)),
        ("odds", () => Popup(PopupRarityUtility.CreateReadOnlyArgs(() => PopupRarityUtility.CreateSummonSnapshot(2, 5, PopupRarityUtility.AllRarities, (_, _) => 0.1f)))),
        ("merge", () => Popup(new PopupGearMergeArgs { popupName = GearSystem.PopupGearMergeName })),
        ("shop", () => FeatureUtility.OnTab(ShopSystem.FeatureName)),
        ("fund", () => FundSystem.OpenFund(FundSystem.DefaultFundId)),
        ("practice", () => GrowControl.Open()),
        ("tunes", () => GrowNavigationSystem.Instance.Refresh(GrowViewType.Spell)),
        ("tune", () => Popup(new GrowSpellInfoArgs { spellName = "battle_spell_1001" })),
        ("arena", static () => UIScreen.Open(Arena.ArenaSystem.UIName)),
        ("bag", () => UIRouter.OpenAsync(new UIRouteRequest { PageName = UIGearBag.PageName }).Forget()),
    ];

    public static bool Run()
    {
        Log.ToConsole = false;
        // One constant feeds both the game's progress and the gear, which keeps them in step;
        // being a constant also lets the static lambda use it.
        const int levelsWon = 34;
        using var game = new ShotGame(levelsWon, pack: static () => GearStock.Dress(levelsWon));
        GearStock.Fill();
        GrowSpellSystem.SetUserData(Songbook.Write());
        EngineRuntime runtime = game.Program.Runtime;
        using DesktopWindow? window = FrameMeter.OpenWindow("openings", runtime);
        if (window == null) return false;

        // The game came up without a window: what it then does in one is made up for.
        for (int i = 0; i < QuietFrames; i++) Frame();
        UIPreloadControl.ResetRuntimeState();
        UIPreloadControl.Preload(GameConfig.main!.sharedUIPreloadProfile);
        int quiet = 0;
        double longestBefore = 0;
        // A single incomplete picture sets the count back to zero: 89 complete frames and one gap
        // mean another 90 are needed.
        for (int i = 0; i < LongestWait && quiet < QuietFrames; i++)
        {
            longestBefore = Math.Max(longestBefore, Frame());
            quiet = window.IsPictureComplete ? quiet + 1 : 0;
        }
        Console.WriteLine(FormattableString.Invariant($"opening_preload_longest_frame {longestBefore:0.0} ms"));

        bool good = true;
        foreach ((string name, Action open) in Openings)
        {
            // This call lies outside the clock in Frame, so the longest frame covers only the
            // steps and presentations that follow it.
            open();
            int holes = 0;
            double longest = 0;
            for (int i = 0; i < Frames; i++)
            {
                longest = Math.Max(longest, Frame());
                if (window.Holes > 0) holes++;
            }
            Console.WriteLine(FormattableString.Invariant($"opening_{name}_holes {holes} frames"));
            Console.WriteLine(FormattableString.Invariant($"opening_{name}_longest_frame {longest:0.0} ms"));
            // One frame with holes passes, two fail. A failure sticks, yet the remaining openings
            // are still measured and printed.
            good &= holes <= Budget;
            PopupControl.CloseAll();
            Rivals.MatchingSystem.Instance.Close();
            for (int i = 0; i < QuietFrames; i++) Frame();
        }
        return good;

        double Frame()
        {
            // Input is polled before the clock starts; the time covers the step and the
            // presentation.
            InputFrame input = window.Poll();
            long start = Stopwatch.GetTimestamp();
            runtime.Step(FrameMeter.Frame, input);
            window.Present(runtime.Picture);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }

    private static void Popup(PopupArgs args) => PopupControl.OpenInternal(args);
}
