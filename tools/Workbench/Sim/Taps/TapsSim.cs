using System.Runtime.CompilerServices;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Spells;
using HammerHatch.Start;
using HammerHatch.Workbench.Shot;
using HammerHatch.Workbench.Shot.Places;

namespace HammerHatch.Workbench.Sim.Taps;

/// <summary>Somebody who taps at random, with the real screen: he may find nothing that breaks, holds him, or grows without end.</summary>
public static class TapsSim
{
    private const int MostFaults = 12;

    /// <summary>Seconds between two looks at the lobby, and acts between two starts of the program on average.</summary>
    private const int Round = 150, ActsBetweenStarts = 1500;

    /// <summary>How often a line says what the game holds.</summary>
    private const int MinutesBetweenLines = 10;

    /// <summary>Frames after which a page's pictures are there at the latest.</summary>
    private const int LongestPainting = 12;

    private static TextEngine? letters;

    internal static int Run(string[] args)
    {
        int minutes = Arguments.Number(args, "--minutes", 60), seed = Arguments.Number(args, "--seed", 7);
        int progress = Arguments.Number(args, "--progress", 0);
        return Play(seed, progress, minutes * 60, Arguments.Text(args, "--pictures")) == 0 ? 0 : 1;
    }

    /// <returns>How many different faults he found; they are printed with what he did before.</returns>
    /// <param name="seed">The same seed taps the same.</param>
    /// <param name="progress">Campaign levels that he has won; 0 for somebody new.</param>
    /// <param name="seconds">How long he plays.</param>
    /// <param name="pictures">Folder for a picture of each fault.</param>
    public static int Play(int seed, int progress, double seconds, string? pictures = null)
    {
        using var diary = new TapDiary();
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-taps-").FullName;
        var random = new Random(seed);
        var tries = new Dictionary<string, int>(StringComparer.Ordinal);
        var gauges = new List<GameGauge>();
        FastGame? game = null;
        diary.Found = number =>
        {
            if (pictures == null || game == null) return;
            game.Program.Runtime.Step(0);
            PictureShot.Save(game.Program.Runtime.Picture, Path.Combine(pictures, $"taps_{progress}_{seed}_{number}.png"));
        };
        try
        {
            game = Start(folder, seed, FastGame.FirstDay, progress);
            diary.Forget(); // a new player has no save yet
            double look = Round;
            for (int starts = 1; PlayUntilClosed(game, ref look); starts++)
            {
                diary.Note("close the program and start it again");
                long now = TimeManager.Instance.GetCurrentTimeStamp() + 60;
                game.Dispose();
                game = Start(folder, seed + starts, now);
            }
        }
        finally
        {
            game?.Dispose();
            Directory.Delete(folder, recursive: true);
        }
        foreach (string growth in GameGauge.FindGrowth(gauges)) diary.Fault(growth);
        foreach (IGrouping<int, GameGauge> stretch in gauges.GroupBy(gauge => (int)(gauge.Minute / MinutesBetweenLines))) Console.WriteLine(stretch.Last());
        Console.WriteLine(FormattableString.Invariant($"seed {seed}, {progress} levels won: {diary.Deeds} deeds ({diary.Code}) in {diary.Time / 60:0} minutes, {diary.Faults} faults"));
        return diary.Faults;

        // Not inlined: else the closed program would stay on the stack, and in memory.
        [MethodImpl(MethodImplOptions.NoInlining)]
        bool PlayUntilClosed(FastGame game, ref double look)
        {
            var hand = new RandomHand(game, random, diary, tries);
            while (diary.Time < seconds && diary.Faults < MostFaults)
            {
                hand.Act();
                bool isLost = false;
                if (diary.Time >= look)
                {
                    look = diary.Time + Round;
                    isLost = !hand.GoHome();
                    if (isLost) diary.Fault("There is no way back to the lobby.");
                    else
                    {
                        hand.Wait(2);
                        gauges.Add(GameGauge.Take(diary.Time, game.Program.Runtime));
                    }
                }
                foreach ((string item, int count) in GameData.userData == null ? [] : ItemSystem.userdata.userItemDict)
                    if (count < 0) diary.Fault($"There are {count} of {item}.");
                diary.TellLog();
                if (isLost || game.Program.Runtime.IsEndRequested || random.Next(ActsBetweenStarts) == 0) return true;
            }
            return false;
        }
    }

    /// <param name="folder">Where the save lies.</param>
    /// <param name="seed">For the game's own draws.</param>
    /// <param name="now">Unix seconds.</param>
    /// <param name="progress">Changes the save to that of somebody who has everything.</param>
    internal static FastGame Start(string folder, int seed, long now, int progress = 0)
    {
        var game = new FastGame(seed, folder, now, faultsShown: 0);
        // Which fonts this machine has is no fault of the game.
        UiSystem.Text = letters ??= new TextEngine(static _ => { });
        // A window paints what a page shows first, which takes a few frames.
        var painting = new Random(seed);
        game.Program.Runtime.PicturePreparer = async (_, _) =>
        {
            for (int frames = painting.Next(LongestPainting); frames > 0; frames--) await Wait.NextFrame();
        };
        Until(() => GameData.userData != null);
        if (progress > 0) ShotGame.Advance(progress);
        Until(() => game.Program.IsHome && !UILanding.IsShowing);
        if (progress == 0) return game;

        GearStock.Dress(progress);
        GearStock.Fill();
        GrowSpellSystem.SetUserData(Songbook.Write());
        Friends.Own("mount_001");
        foreach (string item in AllItem.dictData!.Keys) ItemControl.GainItem(item, 500);
        return game;

        void Until(Func<bool> condition)
        {
            if (!game.Program.RunUntil(condition)) throw new InvalidOperationException("The game does not start.");
        }
    }
}
