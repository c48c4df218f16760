/*
 * Measures how long a save holds up the calling thread when a module with many gear-like records
 * is registered. Run turns the data folder to a temporary one, starts the engine and modules, and
 * repeats the save, letting each write finish before the next begins. The median decides the
 * result, while the slower rounds and the file size are only printed. The registration and the
 * folder are removed at the end, even after an exception.
 */
using System.Diagnostics;
using HammerHatch.Start;

namespace HammerHatch.Workbench.Bench;

/// <summary>How long a save keeps a frame waiting when a player owns much.</summary>
internal static class SaveBench
{
    private const int Records = 2000, Rounds = 200;
    private const double Budget = 4;

    public static bool Run()
    {
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-bench-").FullName;
        Log.ToConsole = false;
        try
        {
            // Set before the modules and GameData start, so that the bench works on its own folder
            // from the outset.
            DataFolder.Path = folder;
            _ = new EngineRuntime();
            Modules.Begin();
            List<Piece> pieces = [.. Enumerable.Range(0, Records).Select(i => new Piece(i))];
            Bag bag = new() { pieces = pieces };
            // The first delegate hands over the current bag, the second replaces it with a record
            // passed in.
            UserDataManager.Register("Bench", () => bag, record => bag = record);
            GameData.Init();
            // Init can swap the bag through the second delegate, so the full one is put back
            // before anything is timed.
            bag = new Bag { pieces = pieces };

            var times = new double[Rounds];
            for (int i = 0; i < Rounds; i++)
            {
                long start = Stopwatch.GetTimestamp();
                GameData.SyncModuleData();
                // The clock covers collecting the data and the part of the write that runs before
                // its task is returned. Waiting for the task comes after the time is taken.
                Task write = ReadWrite.WriteUserDataAsync(GameData.userData!);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                while (!write.IsCompleted) EngineRuntime.Current.Step(0, draw: false);
            }
            // In ascending order, index 100 of 200 gives the median and index 180 the time that
            // about nine rounds in ten stay within.
            Array.Sort(times);
            // The first rounds also compile the code; a player meets them behind the loading screen.
            double median = times[Rounds / 2], late = times[Rounds * 9 / 10];
            Console.WriteLine(FormattableString.Invariant($"save_main_thread {median:0.00} ms"));
            Console.WriteLine(FormattableString.Invariant($"save_main_thread_90 {late:0.00} ms"));
            Console.WriteLine(FormattableString.Invariant($"save_file {new FileInfo(ReadWrite.UserDataPath).Length / 1024} KB"));
            return median < Budget;
        }
        finally
        {
            UserDataManager.entries.Remove("Bench");
            Directory.Delete(folder, recursive: true);
        }
    }

    private sealed class Bag
    {
        public List<Piece> pieces { get; set; } = [];
    }

    /// <summary>As large as the record of a piece of gear with two affixes.</summary>
    private sealed class Piece(int number)
    {
        public Piece() : this(0) { }

        public string instanceId { get; set; } = $"{number:x32}";
        public string gearName { get; set; } = "battle_gear_weapon_b_0001";
        /// <summary>
        /// Runs through 1 to 7: number 6 gives 7, and number 7 gives 1 again.
        /// </summary>
        public int rarity { get; set; } = 1 + number % 7;
        public int level { get; set; } = number % 100;
        public int qualityPercent { get; set; } = 100;
        public bool isLocked { get; set; }
        public List<Affix> affixes { get; set; } = [new() { type = 3, value = 0.05f }, new() { type = 7, value = 0.12f }];
    }

    private sealed class Affix
    {
        public int type { get; set; }
        public float value { get; set; }
    }
}
