using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Idle;

namespace HammerHatch.Workbench.Sim.Errands;

/// <summary>
/// The power fails in the middle of an entry, a settlement, a sweep and a claim: whatever lies on the disk at that moment is what the next
/// start finds. Each has to be done or not begun, never half.
/// </summary>
internal sealed class ErrandEnds(int seed)
{
    /// <summary>Frames after the tap in which the power fails; in the last one everything is on the disk.</summary>
    private static readonly int[] Moments = [0, 1, 2, 8, 60];

    private static readonly DungeonDoor Door = RushSystem.Doors[0];

    /// <summary>All that may change, and only together.</summary>
    private readonly record struct State(int Keys, int Level, int Biscuits, int Tokens, int Coins, bool IsFireFull)
    {
        public static State Now => new(
            ItemControl.GetItemNum(Door.KeyItemName), DungeonSystem.userdata.GetLevel(Door.FeatureName), ItemControl.GetItemNum(ItemConstant.MAT_PET_FOOD),
            ItemControl.GetItemNum(ItemConstant.TOKEN_GACHA), ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN), AFKSystem.Instance.GetSnapshot().isCapped);
    }

    /// <returns>How many starts found something half done.</returns>
    public int Run()
    {
        (string Name, Action<FastGame, DungeonData> Do, Func<State, State> Done)[] deeds =
        [
            ("entry", static (_, barn) => Enter(barn), static state => state),
            ("settlement", Win, static state => state with { Keys = state.Keys - 1, Level = state.Level + 1, Biscuits = state.Biscuits + 2100, Tokens = state.Tokens + 100 }),
            ("sweep", static (_, barn) => DungeonSystem.Instance.TrySweepPreviousLevelAsync(barn, Door.KeyItemName).Forget(),
                static state => state with { Keys = state.Keys - 1, Biscuits = state.Biscuits + 1960, Tokens = state.Tokens + 100 }),
            ("claim", static (_, _) => AFKSystem.Instance.ClaimReward(), static state => state with { Coins = state.Coins + 14400, IsFireFull = false }),
        ];
        int faults = 0, done = 0;
        foreach (var deed in deeds)
        {
            string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
            try
            {
                State before = Play(folder, deed.Do);
                foreach (int moment in Moments)
                {
                    using var game = new FastGame(seed, Path.Combine(folder, $"{moment}"));
                    bool isHome = game.RunHome();
                    State found = isHome ? State.Now : default;
                    if (found == deed.Done(before)) done++;
                    else if (found != before || moment == Moments[^1])
                    {
                        faults++;
                        Console.WriteLine($"    {deed.Name}, after {moment} frames: {found} after {before}");
                    }
                    faults += game.Faults;
                }
            }
            finally { Directory.Delete(folder, recursive: true); }
        }
        Console.WriteLine($"{deeds.Length * Moments.Length} ends in the middle of something: {done} starts found it done, {faults} faults");
        return faults;
    }

    /// <summary>Does something and copies the disk at each of the moments.</summary>
    /// <returns>How it was before.</returns>
    private State Play(string folder, Action<FastGame, DungeonData> act)
    {
        string disk = Path.Combine(folder, "disk");
        Directory.CreateDirectory(disk);
        using var game = new FastGame(seed, disk);
        if (!game.RunHome()) throw new InvalidOperationException("The game does not start.");
        CampaignSystem.userdata.completedLevelCount = 40;
        DungeonSystem.userdata.dictDungeonLevel![Door.FeatureName] = 5;
        AFKSystem.Instance.TryStartAccumulation();
        Task<bool> save = GameSaver.Instance.SaveNowAsync("sim");
        while (!save.IsCompleted) game.Step();
        State before = State.Now;
        AllDungeon.TryGet(Door.FeatureName, out DungeonData? barn);
        act(game, barn!);
        for (int frame = 0; frame <= Moments[^1]; frame++)
        {
            for (int i = 0; i < 5 && frame == Moments[^1]; i++) game.Step(); // it waits for whoever still writes
            if (Moments.Contains(frame)) Copy(disk, Path.Combine(folder, $"{frame}"));
            game.Program.Runtime.Step(1 / 60f, draw: false);
        }
        return before;
    }

    private static void Enter(DungeonData barn) => DungeonSystem.Instance.OnPlayDungeon(barn, Door.KeyItemName, null, BattleReturnDestination.Lobby);

    private static void Win(FastGame game, DungeonData barn)
    {
        Enter(barn);
        while (BattleSystem.Instance.CurrentBattleState != BattleStates.FightRun) game.Step();
        BattleSystem.Instance.OnBattleEnd();
    }

    private static void Copy(string from, string to)
    {
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // What is just being written or renamed is not there yet when the power fails; the lock goes with its program.
            try { File.Copy(file, copy); }
            catch (IOException) { }
        }
    }
}
