/*
 * Loads the game's content without drawing, then makes each campaign stage in order and checks its
 * enemies, waves and rewards. Faults come from these checks and from errors in the log, and one
 * counter takes both. The walk goes forward through the preload window as play would, so it also
 * shows how many stages are held at once and whether all are let go at the end. The result is 0
 * only if every stage could be resolved and nothing was at fault.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Engine.Content;
using HammerHatch.Start;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Walks the whole road as the game does, stage by stage, and tells where one has no land, no waves or enemies that cannot fight.
/// Prints a line a chapter.
/// </summary>
internal static class StagesSim
{
    private const int LargestWave = 20;

    public static int Run(string[] args)
    {
        int faults = 0;
        void Fault(string text)
        {
            faults++;
            Console.WriteLine(text);
        }
        // The log is silenced and errors are printed by the handler instead. It is attached before
        // the runtime is made, so errors while loading count too.
        Log.ToConsole = false;
        Log.Written += (message, _, kind) =>
        {
            if (kind >= LogKind.Error) Fault(message);
        };

        var runtime = new EngineRuntime();
        GameContent content = GameAssetSources.AddTo(runtime, ContentFolder.Find().Root);
        Modules.Begin();
        LocalizationControl.InitializeRuntimeLocalization();
        content.Tables.Find<GameDataCollection>(GameDataCollection.AssetName)!.Init();
        // Loading moves on only while the runtime is stepped, so the task is polled with steps of
        // no length and its result read once it is done.
        Task<bool> texts = LocalizationResolver.ReloadAsync();
        while (!texts.IsCompleted) runtime.Step(0, draw: false);
        if (!texts.GetAwaiter().GetResult()) Fault("the texts could not be read");

        int stages = 0, mostHeld = 0;
        for (int chapter = 1; chapter <= CampaignSystem.CampaignChapterCount; chapter++)
        {
            int enemies = 0, elites = 0, bosses = 0;
            HashSet<UnitData> kinds = [];
            ThemeData? theme = null;
            for (int level = 1; level <= CampaignSystem.CampaignLevelsPerChapter; level++)
            {
                // Counts from zero over the whole road: with ten levels a chapter, 2-1 would be
                // index 10.
                int index = (chapter - 1) * CampaignSystem.CampaignLevelsPerChapter + level - 1;
                // Both must hold: the window is loaded and the stage's data is there. Otherwise
                // the walk goes on with the next level, so one run shows all the gaps.
                if (!CampaignStageRuntime.PreloadWindowAsync(index).GetAwaiter().GetResult() || CampaignSystem.GetCampaignLevelData(index) is not { } stage)
                {
                    Fault($"{chapter}-{level}: the stage cannot be made");
                    continue;
                }
                mostHeld = Math.Max(mostHeld, CampaignStageRuntime.LoadedStageSnapshotCount);
                if (!EncounterResolver.TryResolve(stage, out ResolvedEncounterData? encounter, out string error))
                {
                    Fault($"{chapter}-{level}: {error}");
                    continue;
                }
                // Counted as soon as the encounter resolves, even if a check below fails; the
                // final result therefore asks for the faults as well.
                stages++;
                theme = encounter.environmentTheme;
                // Enemy levels count from one along the whole road, so index 10 wants level 11.
                if (encounter.unitLevel != index + 1) Fault($"{chapter}-{level}: enemies have level {encounter.unitLevel}");
                if (stage.firstClearRewards.Count == 0 || stage.repeatClearRewards.Count == 0) Fault($"{chapter}-{level}: brings nothing");
                foreach (WaveData wave in encounter.waves)
                {
                    int size = 0;
                    foreach ((UnitData? unit, int count) in wave.Groups)
                    {
                        // The unit must be the very entry the table holds under its name; another
                        // one with the same name is a fault.
                        if (!unit!.CanBeUsedAsEnemy || AllUnit.dictData!.GetValueOrDefault(unit.unitName) != unit) Fault($"{chapter}-{level}: '{unit.Name}' is no enemy");
                        kinds.Add(unit);
                        size += count;
                        if (unit.enemyRank == EnemyRank.Elite) elites += count;
                        if (unit.enemyRank == EnemyRank.Boss) bosses += count;
                    }
                    if (size is < 1 or > LargestWave) Fault($"{chapter}-{level}: a wave of {size}");
                    enemies += size;
                }
            }
            // No stage of this chapter resolved; the faults are already printed and there is no
            // land to name.
            if (theme == null) continue;
            Console.WriteLine($"chapter {chapter,3}  {theme.GetLocalizedDisplayName(),-16} {CampaignSchedule.HourOf(chapter),-8} {enemies,4} enemies of {kinds.Count} kinds, {elites} elites, {bosses} boss");
        }
        CampaignStageRuntime.Reset();
        if (mostHeld > 2) Fault($"{mostHeld} stages were held at once");
        // Looked at only after the reset, when no campaign or wave asset should be held any
        // longer.
        string[] left = [.. runtime.Assets.Held.Where(address => address.StartsWith("campaign_", StringComparison.Ordinal) || address.StartsWith("wave_", StringComparison.Ordinal))];
        if (left.Length > 0) Fault("still held: " + string.Join(", ", left));
        Console.WriteLine($"{stages} of {CampaignSystem.CampaignLogicalLevelCount} stages can be fought, {faults} faults");
        return stages == CampaignSystem.CampaignLogicalLevelCount && faults == 0 ? 0 : 1;
    }
}
